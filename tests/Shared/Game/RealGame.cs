using Tests;

namespace Game.Tests;

/// <summary>
/// The whole game with its real content, started in the same way as by the program. Time only passes when the test lets it pass.
/// </summary>
sealed partial class RealGame : IDisposable
{
    const double Frame = 1 / 60.0;

    readonly IDisposable _world;
    readonly ErrorLog _errors;

    /// <param name="folder">
    /// The data folder. Null creates a new one that is deleted at the end.
    /// A second game in the same folder loads what the first one has saved.
    /// </param>
    /// <param name="isReturning">If true, the player has finished all tutorials.</param>
    /// <param name="prepare">
    /// Called when the content is loaded, but before the game starts. It can change
    /// the content and the saved data, and tell the simulated services how to behave.
    /// </param>
    /// <param name="outside">
    /// Folder for the profile, the scores and the cloud save. Null: a folder
    /// in the data folder, so that a test only has to delete one folder.
    /// </param>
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
        // Earlier tests may have left tables of their own.
        (GlobalVariables.instance, GameConstants.Instance) = (null, null!);
        GameStart.ReadContent(Shortcut.Content);
        prepare?.Invoke();
        GameStart.Begin(withTools);
        World.Step(Frame);
    }

    public GlobalVariables State => GlobalVariables.Instance;

    /// <summary>All errors that were logged since the start.</summary>
    public List<string> Errors => _errors;

    /// <summary>Starts the game for a player who has finished the tutorials, and waits until he can use the camp.</summary>
    public static RealGame InCamp(string? folder = null, int seed = 7, DateTime? utc = null, Action? prepare = null)
    {
        var game = new RealGame(folder, isReturning: true, seed, utc, prepare);
        game.WaitForCamp();
        return game;
    }

    /// <summary>Waits until the camp is loaded and the splash screen is gone.</summary>
    public void WaitForCamp()
    {
        Until(() => State.gameState == GameState.InMainScene);
        World.Advance(seconds: 4);
    }

    /// <summary>Waits until the player has earned the achievement. Fails the test if that takes more than a second.</summary>
    public void ExpectAchievement(AchievmentsManager.Achievement achievement) =>
        Until(() => Scenes.Find<SimulatedAchievements>()!.IsEarned(achievement.GoogleId), seconds: 1, achievement.GoogleId);

    /// <summary>Changes a remote value, and waits until the game knows it.</summary>
    public void Remote(string name, string value)
    {
        Simulation.Tell("value." + name, value);
        Until(() => RemoteConfigManager.GetRemoteValue(name, "") == value);
    }

    /// <summary>Runs the game until the condition is true. If that takes too long, the test fails and shows the logged errors.</summary>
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

    /// <summary>
    /// Wins all dungeons on the first islands, at each world tier up to this one. Also ends the invasions that this causes.
    /// </summary>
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

    /// <summary>Quits the game, which saves it, and removes all event handlers.</summary>
    public void Dispose()
    {
        World.Quit();
        _world.Dispose();
        _errors.Dispose();
        CoreGame.ResetStatics();
    }
}
