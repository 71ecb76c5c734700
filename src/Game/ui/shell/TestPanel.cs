namespace Game;

/// <summary>For developers: the way to what no player gets to. Only the hub opens it.</summary>
public sealed class TestPanel : Component
{
    public static TestPanel Build(Ui ui) => ui.Popup<TestPanel>("Test Panel", panel =>
    {
        ui.Label("For developers", Text.Heading);
        var training = ui.Button("Free training", null, Theme.Spend);
        training.Clicked.Bind(training.Object.Add<OpenCharacterPanel_Button>().OnClick);
        ClosePanelButton.On(ui.Button("Close", null), panel.Object).secondCloseButton = training;
    }, width: 260, hidden: true);
}
