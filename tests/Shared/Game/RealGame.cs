using Tests;

namespace Game.Tests;

/// <summary>The whole game with its own content, started as the program starts it, on a stepped clock.</summary>
sealed partial class RealGame : IDisposable
{
    const double Frame = 1 / 60.0;

    readonly IDisposable _world;
    readonly ErrorLog _errors;

    /// <param name="folder">None for a new one that is gone afterwards. In the same folder, the next game finds what this one has saved.</param>
    /// <param name="isReturning">The first fight and the first lessons lie behind the player.</param>
    /// <param name="prepare">Changes the content or the saved texts before anything reads them, and tells the stand-ins how to behave.</param>
    /// <param name="outside">Of profile, scores and cloud save. None: within the data folder, so that a test has only one to clear away.</param>
    public RealGame(
        string? folder = null, bool isReturning = true, int seed = 7, DateTime? utc = null, Action? prepare = null, string? outside = null,
        bool withTools = false, string language = "en")
    {
        outside ??= folder is null ? null : Path.Combine(folder, "outside");
        _world = World.Start(new()
        {
            DataFolder = folder,
            OutsideFolder = outside,
            Seed = seed,
            Utc = utc ?? new WorldSettings().Utc,
            Language = language,
        });
        _errors = new();
        if (isReturning)
            Novice.Graduate();
        Simulation.Tell("consent.answer", "accept");
        HeroTour.SkipDailyGifts();
        Kinds.ForgetContent();
        // Other tests put in tables of their own.
        (GlobalVariables.instance, GameConstants.Instance) = (null, null!);
        GameStart.ReadContent(Shortcut.Content);
        prepare?.Invoke();
        GameStart.Begin(withTools);
        World.Step(Frame);
    }

    public GlobalVariables State => GlobalVariables.Instance;

    /// <summary>Errors of the log since the start.</summary>
    public List<string> Errors => _errors;

    /// <summary>A returning player who stands in the camp.</summary>
    public static RealGame InCamp(string? folder = null, int seed = 7, DateTime? utc = null, Action? prepare = null)
    {
        var game = new RealGame(folder, isReturning: true, seed, utc, prepare);
        game.WaitForCamp();
        return game;
    }

    /// <summary>Until nothing covers it any more.</summary>
    public void WaitForCamp()
    {
        Until(() => State.gameState == GameState.InMainScene);
        World.Advance(seconds: 4);
    }

    /// <summary>Waits until the player's account has it.</summary>
    public void ExpectAchievement(AchievmentsManager.Achievement achievement) =>
        Until(() => Scenes.Find<SimulatedAchievements>()!.IsEarned(achievement.GoogleId), seconds: 1, achievement.GoogleId);

    /// <summary>As if the service had just said so.</summary>
    public void Remote(string name, string value)
    {
        Simulation.Tell("value." + name, value);
        Until(() => RemoteConfigManager.GetRemoteValue(name, "") == value);
    }

    /// <summary>Steps until it is true, and fails with the log's errors when that takes too long.</summary>
    public void Until(Func<bool> isTrue, double seconds = 30,
        [System.Runtime.CompilerServices.CallerArgumentExpression(nameof(isTrue))] string what = "")
    {
        for (double time = 0; !isTrue(); time += Frame)
        {
            if (time > seconds)
                Assert.Fail($"Not within {seconds} s: {what}\n{string.Join('\n', Errors.Distinct().Take(5))}");
            World.Step(Frame);
        }
    }

    /// <summary>Wins all dungeons of the first islands at each tier up to this one, and drives out the invasions that this brings.</summary>
    public void Conquer(int islands, int tier = 1)
    {
        var dungeons = State.allDungeons.FindAll(dungeon => dungeon.islandIndex < islands);
        for (int level = 1; level <= tier; level++)
        {
            Scenes.Find<InvasionManager>()!.invasionGeneralData.tier = level;
            Shortcut.Win(dungeons.Concat(dungeons.Where(dungeon => dungeon.InvasionModeData.isInvaded)));
        }
        dungeons.ForEach(dungeon => dungeon.InvasionModeData.TierChanged());
    }

    /// <summary>The player leaves.</summary>
    public void Dispose()
    {
        World.Quit();
        _world.Dispose();
        _errors.Dispose();
        CoreGame.SilenceHub();
        DebugOptions.Current = new();
    }
}
