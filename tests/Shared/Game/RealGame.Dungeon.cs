using Tests;

namespace Game.Tests;

// The one way into a dungeon, and what a test finds there.
partial class RealGame
{
    public DungeonManager Run => Scenes.Find<DungeonManager>()!;

    public EnemySpawner Spawner => Scenes.Find<EnemySpawner>()!;

    /// <summary>In the order of their slots, the dead too.</summary>
    public List<PlayableCharacter_Base> Heroes => [.. PlayableCharacter_Base.Party];

    /// <summary>The living ones, tile by tile.</summary>
    public List<Enemy_Base> Enemies =>
        [.. Spawner.enemySpawnPoints.SelectMany(static tile => tile.enemies).Select(static enemy => enemy.Get<Enemy_Base>()!)];

    /// <summary>A returning player whose fight has just begun. Nobody has moved yet.</summary>
    /// <param name="party">By slots, NA for an empty one. None: the one hero that everybody begins with.</param>
    /// <param name="dungeon">Chooses it. None: <see cref="SmallDungeon"/>.</param>
    /// <param name="before">Runs in the camp.</param>
    public static RealGame InDungeon(
        CharacterClass[]? party = null, Func<DungeonData_SO>? dungeon = null, Action<RealGame>? before = null, int seed = 7, string? folder = null)
    {
        var game = BeforeDungeon(party, seed, folder);
        try
        {
            before?.Invoke(game);
            game.Enter(dungeon?.Invoke() ?? SmallDungeon());
            return game;
        }
        catch
        {
            game.Dispose();
            throw;
        }
    }

    /// <summary>In the camp's first frame, for those who want to <see cref="Enter"/> by themselves.</summary>
    public static RealGame BeforeDungeon(CharacterClass[]? party = null, int seed = 7, string? folder = null)
    {
        var game = new RealGame(folder, seed: seed);
        game.Until(() => game.State.gameState == GameState.InMainScene);
        if (party is not null)
            Delver.Hire(party);
        return game;
    }

    /// <summary>The first dungeon of the campaign, cut down to these tiles between its start and its boss.</summary>
    public static DungeonData_SO SmallDungeon(params TileKind[] between)
    {
        var dungeon = GlobalVariables.Instance.allDungeons[0];
        dungeon.dungeonFlow = Shortcut.FlowOf(dungeon.biome, between);
        (dungeon.customDungeon, dungeon.enemyToSpawnPercentage) = (true, 100);
        return dungeon;
    }

    /// <summary>As from the map, until the fight begins.</summary>
    public void Enter(DungeonData_SO dungeon)
    {
        EventManager.StartDungeon(dungeon);
        Until(() => State.gameState == GameState.InGameScene);
    }

    /// <summary>Until the next fight has begun.</summary>
    public void Restart()
    {
        var before = Run;
        before.RestartDungeon();
        Until(() => before == null && InGameStats.Instance?.DungeonFinishTime > 0);
    }

    /// <summary>All fighters stand still from now on, and can still be hit.</summary>
    public void Truce() => Scenes.FindAll<Character_InGame>().ForEach(static fighter =>
    {
        fighter.StopAllRoutines();
        fighter.IsEnabled = false;
    });

    /// <summary>All enemies fall, and the run is decided.</summary>
    public void Win()
    {
        Enemies.ForEach(static enemy => enemy.Die());
        Until(() => Run.dungeonCompleted, seconds: 1);
    }

    public void Lose() => Heroes.ForEach(static hero => hero.Die());

    public void WaitForResult() => Until(() => Run.dungeon == null, seconds: 6);
}
