namespace Game;

/// <summary>
/// Tells the player that the game must close, because a saved file can't be read. The notice lies in front of the splash screen, and needs
/// no content except the texts.
/// </summary>
static class UnreadableSaveNotice
{
    public static SceneObject Build(string file)
    {
        var ui = Ui.Canvas("Unreadable Save", CanvasOrder.Alarm);
        ui.Popup<CanvasGroup>("Notice", _ =>
        {
            ui.Label("Can't read your game", Text.Title);
            ui.Label("UnreadableFile", Text.Sentence);
            ui.Label("", Text.Sentence.Of(Theme.White)).Text = RichText.Escape(file);
            ui.Label("UnreadableFileAdvice", Text.Sentence);
            ui.Button("Close", static () => World.WantsToQuit = true, Theme.Confirm);
        });
        return ui.Here.Object;
    }
}
