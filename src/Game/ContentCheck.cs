namespace Game;

/// <summary>Checks the whole content without starting the game. A <see cref="World"/> must have been started.</summary>
public static class ContentCheck
{
    /// <summary>Returns all problems in the content. Each names its file and entry and says how to fix it.</summary>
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
