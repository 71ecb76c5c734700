using Tests;

namespace Game.Tests;

// How a test gets into a dungeon, and what it can use there.
partial class RealGame
{
    public DungeonManager Run => Scenes.Find<DungeonManager>()!;

    public EnemySpawner Spawner => Scenes.Find<EnemySpawner>()!;

    /// <summary>All heroes of the party, including dead ones, in the order of their slots.</summary>
    public List<PlayableCharacter_Base> Heroes => [.. PlayableCharacter_Base.Party];

    /// <summary>All living enemies, in the order of the tiles of the dungeon.</summary>
    public List<Enemy_Base> Enemies =>
        [.. Spawner.enemySpawnPoints.SelectMany(static tile => tile.enemies).Select(static enemy => enemy.Get<Enemy_Base>()!)];

    /// <summary>
    /// Starts the game for a player who has finished the tutorials, and enters
    /// a dungeon. Returns at the start of the fight, before anybody has moved.
    /// </summary>
    /// <param name="party">
    /// Classes of the heroes by slot, with NA for an empty slot. Null: the one hero with whom every player starts.
    /// </param>
    /// <param name="dungeon">Chooses the dungeon. Null: <see cref="SmallDungeon"/>.</param>
    /// <param name="before">Called in the camp, before the party enters the dungeon.</param>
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

    /// <summary>Starts the game and stops in the first frame of the camp. The test then calls <see cref="Enter"/> itself.</summary>
    public static RealGame BeforeDungeon(CharacterClass[]? party = null, int seed = 7, string? folder = null)
    {
        var game = new RealGame(folder, seed: seed);
        game.Until(() => game.State.gameState == GameState.InMainScene);
        if (party is not null)
            Delver.Hire(party);
        return game;
    }

    /// <summary>Returns the first dungeon of the campaign, shortened to these tiles between its start and its boss.</summary>
    public static DungeonData_SO SmallDungeon(params TileKind[] between)
    {
        var dungeon = GlobalVariables.Instance.allDungeons[0];
        dungeon.dungeonFlow = Shortcut.FlowOf(dungeon.biome, between);
        (dungeon.customDungeon, dungeon.enemyToSpawnPercentage) = (true, 100);
        return dungeon;
    }

    /// <summary>Enters a dungeon in the same way as the map does, and waits until the fight begins.</summary>
    public void Enter(DungeonData_SO dungeon)
    {
        EventManager.StartDungeon(dungeon);
        Until(() => State.gameState == GameState.InGameScene);
    }

    /// <summary>Starts the same dungeon again, and waits until the new fight has begun.</summary>
    public void Restart()
    {
        var before = Run;
        before.RestartDungeon();
        Until(() => before == null && InGameStats.Instance?.DungeonFinishTime > 0);
    }

    /// <summary>Stops all fighters for good. They can still be hit.</summary>
    public void Truce() => Scenes.FindAll<Character_InGame>().ForEach(static fighter =>
    {
        fighter.StopAllRoutines();
        fighter.IsEnabled = false;
    });

    /// <summary>Kills all enemies, and waits until the run counts as won.</summary>
    public void Win()
    {
        Enemies.ForEach(static enemy => enemy.Die());
        Until(() => Run.dungeonCompleted, seconds: 1);
    }

    public void Lose() => Heroes.ForEach(static hero => hero.Die());

    public void WaitForResult() => Until(() => Run.dungeon == null, seconds: 6);
}
