namespace Game;

/// <summary>Checks the whole content without starting the game. A <see cref="World"/> must have been started.</summary>
public static class ContentCheck
{
    /// <summary>Returns all problems in the content. Each names its file and entry and says how to fix it.</summary>
    public static IReadOnlyList<string> Problems(string contentFolder)
    {
        try
        {
            // Read the splash screen's models first: it may only use those from its own folder.
            foreach (var picture in GameStart.ReadCover(contentFolder))
                Model.Get(picture.Name).Build();
            GameStart.ReadContent(contentFolder);
            GameStart.RequireContent();
            // Models are only built when they are first shown, so build them here. Parts are skipped, because the model that wears them
            // colours them.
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
