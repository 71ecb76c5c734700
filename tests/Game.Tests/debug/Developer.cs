namespace Game.Tests;

/// <summary>A returning player in the camp of the real game, with the debug panel.</summary>
sealed class Developer : IDisposable
{
    public Developer(string? folder = null, bool isReturning = true, int seed = 7)
    {
        Game = new(folder, isReturning, seed, withTools: true);
        Log.Written += AddLine;
        if (isReturning)
            Game.WaitForCamp();
    }

    public RealGame Game { get; }

    /// <summary>All lines of the log since the start.</summary>
    public List<string> Said { get; } = [];

    public static DebugOptions Options => DebugOptions.Current;

    public static DebugPanel Panel => Scenes.Find<DebugPanel>()!;

    public static GlobalVariables State => GlobalVariables.Instance;

    public static List<Character_Data> Party => [.. State.selectedCharacterGroup.OfType<Character_Data>()];

    /// <summary>Presses buttons of the debug panel by their names, even if they are hidden.</summary>
    public static void Click(params string[] actions)
    {
        foreach (string action in actions)
            Panel.GetAllInChildren<Button>(inactive: true).Single(button => button.Name == action).Clicked.Raise();
    }

    /// <summary>Presses buttons of the debug panel, and checks that none of them causes an error.</summary>
    public void Do(params string[] actions)
    {
        Click(actions);
        World.Advance(seconds: .1);
        Assert.Empty(Game.Errors);
    }

    public void Dispose()
    {
        Log.Written -= AddLine;
        Game.Dispose();
    }

    void AddLine(LogLevel level, string text)
    {
        lock (Said)
            Said.Add(text);
    }
}
