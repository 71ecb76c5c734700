namespace Game;

/// <summary>Reads the whole content without starting the game. A world must have been started.</summary>
public static class ContentCheck
{
    /// <summary>Everything that is wrong, each with its file, its entry and the mend.</summary>
    public static IReadOnlyList<string> Problems(string contentFolder)
    {
        try
        {
            // The first picture is made of its own folder alone.
            foreach (var picture in GameStart.ReadCover(contentFolder))
                Model.Get(picture.Name).Build();
            GameStart.ReadContent(contentFolder);
            GameStart.RequireContent();
            // A model is only put together when somebody wants to see it. Parts are dyed by whoever wears them.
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
