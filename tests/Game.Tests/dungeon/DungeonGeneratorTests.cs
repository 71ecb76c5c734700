using Tests;

namespace Game.Tests;

/// <summary>
/// Generates whole dungeons from the game's content and checks that they can be played. `Enter`
/// sets the current dungeon, raises the generation event and lets time pass; `RuntimeDungeon` then
/// builds a layout, and `DungeonGeneratorCustom` on the same object judges it. The outcome arrives
/// in `_heard`, either as "finished" or as the name of the scene that is to be loaded. Tests read
/// this list together with the tagged marks in the scene.
/// </summary>
public sealed class DungeonGeneratorTests : IDisposable
{
    readonly CoreGame _game = new();
    readonly RuntimeDungeon _generator;
    readonly DungeonGeneratorCustom _adapter;
    /// <summary>
    /// Holds the events in the order they came, so a comparison with the full list also rules out
    /// extra or repeated ones.
    /// </summary>
    readonly List<string> _heard = [];

    /// <summary>
    /// xUnit creates a new instance for each case, so every row of a theory gets its own game,
    /// tables and generator.
    /// </summary>
    public DungeonGeneratorTests()
    {
        string content = Shortcut.Content;
        Model.ReadAll(content);
        Assets.LoadContent(Path.Combine(content, "dungeons"), typeof(Place).Assembly);
        foreach (var biome in new[] { Biome.Deep_Dungeons, Biome.Grasslands, Biome.Cemetery })
        {
            _game.Tables.biomes.Add(new()
            {
                biomeType = biome,
                dungeonFlow = Assets.Get<DungeonFlow>(biome.ToString()),
                dungeonFlow_Long = Assets.Get<DungeonFlow>(biome + "_Long"),
            });
        }
        EventManager.OnDungeonGenerationFinished += () => _heard.Add("finished");
        EventManager.OnOpenLoadingPanel += (scene, _) => _heard.Add(scene);
        var scene = new SceneObject("Generator");
        _generator = scene.Add<RuntimeDungeon>();
        _adapter = scene.Add<DungeonGeneratorCustom>();
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// `with` changes the dungeon before it becomes the current one, and so before generation reads
    /// it.
    /// </summary>
    void Enter(Biome biome, Action<DungeonData_SO>? with = null)
    {
        var dungeon = new DungeonData_SO { id = 4, biome = biome, dungeonNameKey = "Vault" };
        with?.Invoke(dungeon);
        _game.State.currentDungeon_SO = dungeon;
        EventManager.GenerateDungeon();
        World.Advance(1);
    }

    static List<DungeonTile> Tiles => SceneObject.Find("[Dungeon]")!.GetAllInChildren<DungeonTile>();

    [Theory]
    [InlineData(Biome.Deep_Dungeons)]
    [InlineData(Biome.Grasslands)]
    [InlineData(Biome.Cemetery)]
    [InlineData(Biome.OfflineEarnings)]
    public void ADungeonStandsWithAllItsMarks(Biome biome)
    {
        // This biome isn't among those the constructor adds. Its flow borrows the Grasslands steps
        // and has no long variant.
        if (biome == Biome.OfflineEarnings)
            _game.Tables.biomes.Add(new()
            {
                biomeType = biome,
                dungeonFlow = new() { Name = "Mine", biome = biome, steps = Assets.Get<DungeonFlow>("Grasslands").steps },
            });
        for (int seed = 1; seed <= 5; seed++)
        {
            _generator.seed = seed;
            // Without this, the "finished" of earlier seeds would pile up in the list.
            _heard.Clear();
            Enter(biome);

            Assert.Equal(["finished"], _heard);
            Assert.Equal(_generator.Plan!.Tiles, Tiles.Select(static tile => tile.placement));
            // Tiles on the main path must be numbered 0, 1, 2 and so on, in the order of the plan
            // and without gaps.
            int[] depths = [.. _generator.Plan.Tiles.Where(static tile => tile.IsOnMainPath).Select(static tile => tile.PathDepth)];
            Assert.Equal(Enumerable.Range(0, depths.Length), depths);
            for (int hero = 1; hero <= 3; hero++)
                Assert.Equal("PlayableCharacterSpawnPoint", SceneObject.Find("PlayableCharacterInstantiatePosition " + hero)?.Tag);

            var boss = SceneObject.FindAllWithTag("BossMonsterSpawnPoint").Single();
            var monsters = SceneObject.FindAllWithTag("MonsterSpawnPoint");
            // A mark left at the origin was never placed, and one without ground within 0.6 would
            // leave its character nowhere to stand.
            foreach (var point in monsters.Append(boss).Concat(SceneObject.FindAllWithTag("PlayableCharacterSpawnPoint")))
            {
                Assert.NotEqual(Vector3.Zero, point.Transform.Position);
                Assert.True(Ground.Nearest(point.Transform.Position, .6f, out _), $"Nobody can stand at {point.Path}.");
            }
            // Points are grouped by parent as well as id, so equal ids under different parents
            // aren't mixed. Marks without an `EnemySpawnPoint` are left out, and each remaining
            // group needs at least three points.
            Assert.All(monsters.Select(static point => point.Get<EnemySpawnPoint>())
                .Where(static point => point.Exists()).GroupBy(static point => (point!.Transform.Parent, point.groupId)),
                static group => Assert.True(group.Count() >= 3));
            Assert.NotEmpty(SceneObject.FindAllWithTag("Vase"));
            Assert.True(Scenes.FindAll<ChestSpawnPosition>().Count >= 3);
            Assert.Single(Scenes.FindAll<BossRoomCageHeroRescueSpawner>());
            // The player's taps must hit the ground, so the ground must be on one of these layers.
            Assert.True(Space.Ray(monsters[0].Transform.Position + new Vector3(0, 1, 0), -Vector3.UnitY, out var hit));
            Assert.Contains(hit.Collider.Object.Layer, new[] { 9, 10, 20 });
        }
    }

    [Fact]
    public void AShutGateKeepsEverybodyOutOfTheBossRoom()
    {
        Enter(Biome.Cemetery);
        var path = new WalkPath();
        var (start, boss) = (SceneObject.FindWithTag("PlayableCharacterSpawnPoint")!.Transform.Position,
            SceneObject.FindWithTag("BossMonsterSpawnPoint")!.Transform.Position);
        Ground.FindPath(start, boss, path);
        // With the gate shut, the search still returns a path, but one that ends short of the
        // boss.
        Assert.Equal(PathStatus.Partial, path.Status);

        EventManager.BossRoomGateStateChanged(true);
        Ground.FindPath(start, boss, path);
        Assert.Equal(PathStatus.Complete, path.Status);
    }

    /// <summary>
    /// The third row shows a custom flow winning over the length setting "2". In the fourth the
    /// invasion cancels it, and the biome's own flow is taken for length "1".
    /// </summary>
    [Theory]
    [InlineData(false, false, "1", "Cemetery")]
    [InlineData(false, false, "2", "Cemetery_Long")]
    [InlineData(true, false, "2", "Grasslands")]
    [InlineData(true, true, "1", "Cemetery")]
    public void ADungeonOfItsOwnKindIsForgottenInAnInvasion(bool isCustom, bool isInvasion, string length, string expected)
    {
        _game.Remote("DungeonLength", length);
        Enter(Biome.Cemetery, dungeon =>
        {
            (dungeon.customDungeon, dungeon.dungeonFlow) = (isCustom, Assets.Get<DungeonFlow>("Grasslands"));
            dungeon.InvasionModeData.isInInvasionMode = isInvasion;
        });
        Assert.Equal(expected, _generator.flow!.Name);
    }

    [Theory]
    [InlineData("BossMonsterSpawnPoint")]
    [InlineData("MonsterSpawnPoint")]
    public void ALayoutWithoutAWayIsReplacedASecondLater(string tag)
    {
        _generator.Completed += BreakLayout;
        // Handlers run in the order in which they were added. The first adapter would run before
        // BreakLayout, so a new one takes its place, which runs after it and sees the broken layout.
        _adapter.IsEnabled = false;
        var adapter = _generator.Object.Add<DungeonGeneratorCustom>();
        Enter(Biome.Deep_Dungeons);
        // A broken layout must neither be announced as finished nor send the player back.
        Assert.Empty(_heard);

        // Lets the replacement stay intact; otherwise it would be broken in the same way.
        _generator.Completed -= BreakLayout;
        World.Advance(2);
        Assert.Equal(["finished"], _heard);
        // Exactly one boss mark shows that the rejected layout is gone.
        Assert.Single(SceneObject.FindAllWithTag("BossMonsterSpawnPoint"));

        void BreakLayout(RuntimeDungeon generator)
        {
            // Two ways to spoil a layout: the boss mark disappears from the tag search, or one
            // monster point moves so far off that no path reaches it.
            if (tag == Marks.BossTag)
                SceneObject.FindWithTag(tag)!.Tag = "Untagged";
            else
                SceneObject.FindWithTag(tag)!.Transform.Position = new(500, 0, 500);
        }
    }

    [Fact]
    public void AFlowThatCannotBeBuiltLeadsBackToTheMap()
    {
        // Keeps the hopeless search short.
        _generator.maxAttempts = 3;
        Enter(Biome.Cemetery, dungeon =>
        {
            dungeon.customDungeon = true;
            // Two boss steps and nothing else can't become a dungeon, so each attempt fails.
            dungeon.dungeonFlow = new()
            {
                Name = "Two starts",
                biome = Biome.Cemetery,
                steps = [new() { tiles = TileKind.Boss }, new() { tiles = TileKind.Boss }],
            };
        });
        // The only event is the request for the main scene. The current dungeon is cleared too, so
        // nothing still points at the one that failed.
        Assert.Equal(["MainScene"], _heard);
        Assert.Null(_game.State.currentDungeon_SO);
        Assert.Null(_adapter.lastGenerationFailureReport);
        Assert.Equal(GenerationStatus.Failed, _generator.Status);
    }
}
