namespace Game;

/// <summary>Reads the whole content without starting the game. A world must have been started.</summary>
public static class ContentCheck
{
    /// <summary>Everything that is wrong, each with its file, its entry and the mend.</summary>
    public static IReadOnlyList<string> Problems(string contentFolder)
    {
        try
        {
            GameStart.ReadContent(contentFolder);
            return [];
        }
        catch (ContentException wrong)
        {
            return wrong.Problems;
        }
    }
}
