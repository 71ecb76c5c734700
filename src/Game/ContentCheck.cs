namespace Game;

/// <summary>Checks the whole content without starting the game. A <see cref="World"/> must have been started.</summary>
public static class ContentCheck
{
    /// <summary>Returns the problems in the content, or an empty list. If one step finds problems, the next steps are skipped.</summary>
    public static IReadOnlyList<string> Problems(string contentFolder)
    {
        try
        {
            // Build the splash screen's models before reading all others. They may only use models from their own folder, because the game
            // shows them first.
            foreach (var picture in GameStart.ReadCover(contentFolder))
                Model.Get(picture.Name).Build();
            GameStart.ReadContent(contentFolder);
            GameStart.RequireContent();
            // Normally, a model is only built when it is first shown, so build all of them here. Parts are skipped, because their colours
            // come from the model that wears them.
            foreach (var model in Model.Everything.Where(static model => model.Skeleton.Frame != "part").ToArray())
                model.Build();
            return [];
        }
        catch (ContentException wrong)
        {
            return wrong.Problems;
        }
    }
}
