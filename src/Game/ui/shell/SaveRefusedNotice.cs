namespace Game;

/// <summary>Tells the player, once, that the disk has refused a save.</summary>
public sealed class SaveRefusedNotice : Component
{
    /// <summary>In front of everything else.</summary>
    const int Order = 10_000;

    protected override void Frame()
    {
        if (!Preferences.WasRefused)
            return;
        IsEnabled = false;
        var ui = Ui.Canvas("Save Refused", Order);
        var canvas = ui.Here.Object;
        canvas.KeepAcrossScenes();
        ui.Popup<CanvasGroup>("Notice", _ =>
        {
            ui.Label("Not saved", Text.Title);
            ui.Label("The disk did not take your progress. It may be full or write-protected. The game keeps trying while it runs.", Text.Sentence);
            ui.Button("OK", () => Destroy(canvas));
        });
    }
}
