namespace Game;

/// <summary>Tells the player, once, that the disk has refused a save.</summary>
public sealed class SaveRefusedNotice : Component
{
    protected override void Frame()
    {
        if (Preferences.WasRefused)
            Tell();
    }

    internal void Tell()
    {
        IsEnabled = false;
        var ui = Ui.Canvas("Save Refused", CanvasOrder.Alarm);
        var canvas = ui.Here.Object;
        canvas.KeepAcrossScenes();
        canvas.Add<StopsFights>();
        ui.Popup<CanvasGroup>("Notice", _ =>
        {
            ui.Label("Not saved", Text.Title);
            ui.Label("The disk did not take your progress. It may be full or write-protected. The game keeps trying while it runs.", Text.Sentence);
            ui.Button("OK", () => Destroy(canvas), Theme.Confirm);
        });
    }
}
