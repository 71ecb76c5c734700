namespace Game.Tests;

/// <summary>A returning player who has started the real game with the tools, and stands in the camp. No error may go unnoticed.</summary>
sealed class Developer : IDisposable
{
    public Developer(string? folder = null, bool isReturning = true, int seed = 7)
    {
        Game = new(folder, isReturning, seed, withTools: true);
        Log.Written += Hear;
        if (isReturning)
            Game.WaitForCamp();
    }

    public RealGame Game { get; }

    /// <summary>All lines of the log.</summary>
    public List<string> Said { get; } = [];

    public static DebugOptions Options => DebugOptions.Current;

    public static DebugPanel Panel => Scenes.Find<DebugPanel>()!;

    public static GlobalVariables State => GlobalVariables.Instance;

    public static List<Character_Data> Party => [.. State.selectedCharacterGroup.OfType<Character_Data>()];

    /// <summary>Clicks the panel's buttons of these actions, wherever they lie.</summary>
    public static void Click(params string[] actions)
    {
        foreach (string action in actions)
            Panel.GetAllInChildren<Button>(inactive: true).Single(button => button.Name == action).Clicked.Raise();
    }

    /// <summary>The same, and none of them may fail.</summary>
    public void Do(params string[] actions)
    {
        Click(actions);
        World.Advance(seconds: .1);
        Assert.Empty(Game.Errors);
    }

    public void Dispose()
    {
        Log.Written -= Hear;
        Game.Dispose();
    }

    void Hear(LogLevel level, string text)
    {
        lock (Said)
            Said.Add(text);
    }
}
