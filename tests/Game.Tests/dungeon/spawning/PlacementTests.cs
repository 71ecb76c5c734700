/*
 * Checks who is placed where when a dungeon starts, and what happens when somebody can't be.
 * Budgets are tested as plain numbers; the other tests change the dungeon or its assets before the
 * start, let a real game place the enemies and heroes, and look at the tiles, the gate, the door
 * and the logged errors. Unseen supplies enemies whose model fails to load. Later tests kill,
 * summon and restart in the placed dungeon to see that targets, counts and places still agree.
 */
using static Game.CharacterClass;

namespace Game.Tests;

public sealed class PlacementTests
{
    /// <summary>
    /// A custom percentage is cut to whole minions: 50% of 9 is 4.5 and gives 4. The multiplier
    /// comes on top but can't exceed the points: 70% of 10 times 2.5 would be 17.5 and gives 10. A
    /// percentage of 1 marks the rows without a custom dungeon, where the number is drawn from a
    /// range.
    /// </summary>
    [Theory]
    [InlineData(Biome.Cemetery, 50, 9, 0, 4, 4)]
    [InlineData(Biome.Grasslands, 33, 10, 0, 3, 3)]
    [InlineData(Biome.Grasslands, 1, 8, 0, 2, 3)]
    [InlineData(Biome.Grasslands, 1, 2, 0, 0, 0)]
    [InlineData(Biome.Cemetery, 1, 5, 0, 2, 5)]
    [InlineData(Biome.Cemetery, 1, 20, 0, 7, 7)]
    [InlineData(Biome.Cemetery, 70, 10, 2.5f, 10, 10)]
    public void ATileGetsItsShareOfMinions(Biome biome, float percentage, int points, float multiplier, int least, int most)
    {
        using var game = new CoreGame();
        DebugOptions.Current = new() { MobCountMultiplierEnabled = multiplier > 0, MobCountMultiplier = multiplier };
        var dungeon = new DungeonData_SO { biome = biome, customDungeon = percentage != 1, enemyToSpawnPercentage = percentage };
        // A hundred draws make it all but certain that both ends of a range turn up.
        int[] budgets = [.. Enumerable.Range(0, 100).Select(_ => EnemySpawner.BudgetOf(dungeon, points))];
        Assert.Equal((least, most), (budgets.Min(), budgets.Max()));
    }

    static Enemy_SO Kind(EnemyType rank) => Assets.All<Enemy_SO>().First(enemy => enemy.enemyType == rank);

    /// <summary>Returns an enemy whose model can't be loaded.</summary>
    internal static Enemy_SO Unseen(Enemy_SO like) =>
        new() { Name = "Unseen", monsterAdress = "figures/Nobody", enemyType = like.enemyType, enemyInGame = like.enemyInGame, baseHp = 5 };

    [Fact]
    public void ElitesComeInThreesAndTakeThePlaceOfMinionsAndThePartyWaitsForAll()
    {
        // The handler is attached before the start because the event is raised during loading. One
        // entry equal to the number of enemies shows that it came once, and only when all were
        // there.
        List<int> loaded = [];
        using var game = RealGame.InDungeon(dungeon: static () =>
        {
            var dungeon = RealGame.SmallDungeon(TileKind.Room, TileKind.Room);
            dungeon.enemies.AddRange([Kind(EnemyType.Elite), Kind(EnemyType.MiniBoss)]);
            // The layout doesn't have enough places for so many groups.
            (dungeon.customizeDifficulty, dungeon.numberOfEliteGroupsToSpawn, dungeon.numberOfMiniBossesToSpawn) = (true, 20, 2);
            return dungeon;
        }, before: _ => EventManager.OnAllEnemiesInstantiated += () => loaded.Add(EventManager.GetSpawnedEnemyCount()));

        Assert.Equal([game.Enemies.Count], loaded);
        // An enemy's parent is his spawn point, whose parent is the tile. Group ids are therefore
        // compared only together with the tile.
        var groups = game.Enemies.Where(static enemy => enemy is Enemy_Elite).Select(static elite => elite.Transform.Parent!)
            .CountBy(static point => (point.Parent, point.Object.Get<EnemySpawnPoint>()!.groupId)).ToArray();
        // Twenty groups were asked for and fewer fit, but those placed must be complete.
        Assert.True(groups.Length >= 2);
        Assert.All(groups, static group => Assert.Equal(3, group.Value));
        Assert.Equal(2, game.Enemies.Count(static enemy => enemy is Enemy_Miniboss));
        // No two enemies may share a spawn point.
        Assert.Distinct(game.Enemies.Select(static enemy => enemy.Transform.Parent));
        Assert.Same(game.Spawner.bossRoomSpawnPoints!.BossSpawnPoint, EventManager.GetBossObject()!.Transform.Parent);
        // Stronger enemies use up the weight of 7 that a tile's minions may fill. With a weight of
        // 5 in elites, minions may add 2. A tile without minions may go beyond 7.
        Assert.All(game.Spawner.enemySpawnPoints, static tile =>
        {
            var (minions, stronger) = (Weight(tile, EnemyType.Minion), Weight(tile, EnemyType.Elite) + Weight(tile, EnemyType.MiniBoss));
            Assert.True(minions == 0 || minions + stronger <= 7, $"{tile.Name}: {minions} minions beside a weight of {stronger}");
        });
        Assert.Empty(game.Errors);

        static int Weight(EnemySpawnPoints tile, EnemyType rank) =>
            tile.enemies.Select(static enemy => enemy.Get<Enemy_Base>()!.enemySO)
                .Where(kind => kind.enemyType == rank).Sum(static kind => kind.weight);
    }

    [Fact]
    public void AnEnemyWithoutAModelIsLeftOutAndAGateWithNobodyBeforeItIsOpen()
    {
        using var game = RealGame.InDungeon(before: static game => game.State.allDungeons[0].enemies = [Unseen(Kind(EnemyType.Minion))]);
        // The search includes inactive objects, so the failed minions must be gone and not merely
        // hidden.
        Assert.IsType<Enemy_Boss>(Assert.Single(Scenes.FindAll<Enemy_Base>(inactive: true)));
        Assert.NotEmpty(game.Errors);
        // The number of errors isn't fixed, but each must name the missing model.
        Assert.All(game.Errors, static error => Assert.Contains("figures/Nobody", error));
        Assert.False(Scenes.Find<BossRoomGate>()!.obstacles[0].IsEnabled);
    }

    /// <summary>
    /// Overriding the loading with nothing gives an enemy whose model neither arrives nor fails.
    /// Unseen alone would fail and be left out at once.
    /// </summary>
    sealed class Latecomer : Enemy_Base
    {
        public override void InstantiateCharacterPrefab() { }
    }

    [Fact]
    public void ThePartyWaitsTenSecondsForAModelThatNeverAnswers()
    {
        double placed = 0, came = 0;
        using var game = RealGame.InDungeon(before: game =>
        {
            var late = Unseen(Kind(EnemyType.Minion));
            late.enemyInGame = new("Latecomer", static body =>
            {
                body.Add<WalkAgent>();
                body.Add<Latecomer>();
            });
            game.State.allDungeons[0].enemies = [late];
            // Both moments are taken from events, so the time needed to generate the layout isn't
            // part of the ten seconds.
            EventManager.OnInstantiateEnemiesInGame += () => placed = Clock.Time;
            EventManager.OnAllEnemiesInstantiated += () => came = Clock.Time;
        });
        Assert.Equal(10, came - placed, .05);
    }

    [Fact]
    public void WithEnemiesInTheBossRoomOnlyThePartyWalksInAndTheLackOfMinionsIsReported()
    {
        using var game = RealGame.InDungeon(before: static game => game.State.allDungeons[0].enemies = []);
        // The message goes on with the names of the bosses, hence StartsWith.
        Assert.StartsWith("No minions spawned. dungeon 0, tier 1, invasionMode False, invaded False, seed 0\nenemies: \nbosses: ",
            Assert.Single(game.Errors));
        var door = Scenes.Find<BossRoomDoor>()!;
        // The door is shut although the boss already stands inside; it is a hero entering the room
        // who must open it.
        Assert.False(door.doorOpen);
        game.Until(() => game.Spawner.bossRoomSpawnPoints!.Covers(game.Heroes[0].Transform.Position));
        Assert.True(door.doorOpen);
    }

    /// <summary>
    /// Each row breaks one thing the start depends on. Whatever it is, the player must reach the
    /// main scene with no current dungeon, and the reason must be logged once.
    /// </summary>
    [Theory]
    [InlineData("boss", "has no boss")]
    [InlineData("hero", "No hero could enter")]
    [InlineData("place", "No hero could enter")]
    [InlineData("origin", "No hero could enter")]
    [InlineData("flow", "can't be generated")]
    [InlineData("listener", "never appeared")]
    public void WhenThereCanBeNoFightThePlayerGetsHome(string missing, string reason)
    {
        using var game = RealGame.BeforeDungeon();
        var dungeon = RealGame.SmallDungeon();
        if (missing == "boss")
            dungeon.bosses = [Unseen(dungeon.bosses[0])];
        // This event comes after the layout is ready but before the heroes are placed, so a change
        // made in it still reaches them.
        if (missing == "hero")
            EventManager.OnInstantiateEnemiesInGame += static () =>
                GameConstants.Instance.GetCharacterDataSO(Warrior)!.classPrefabAddressable = "figures/Nobody";
        if (missing == "place")
            EventManager.OnInstantiateEnemiesInGame += static () => SceneObject.Find("PlayableCharacterInstantiatePosition 1")!.Name = "Elsewhere";
        // A mark at the origin counts as no place at all, with the same outcome as a missing one.
        if (missing == "origin")
            EventManager.OnInstantiateEnemiesInGame += static () =>
                SceneObject.Find("PlayableCharacterInstantiatePosition 1")!.Transform.Position = default;
        // Without a custom dungeon the layout comes from the biome's flow, which is null here.
        if (missing == "flow")
            (dungeon.customDungeon, GameConstants.Instance.biomes.Find(biome => biome.biomeType == dungeon.biome)!.dungeonFlow) = (false, null!);
        if (missing == "listener")
            EventManager.OnInstantiateEnemiesInGame += static () => throw new InvalidOperationException("stumbled");

        EventManager.StartDungeon(dungeon);
        game.Until(() => game.Errors.Exists(error => error.Contains(reason)), seconds: 40);
        game.Until(() => game.State.gameState == GameState.InMainScene);
        Assert.Null(game.State.currentDungeon_SO);
        // Other errors, such as one for a failed model, may stand beside the reason.
        Assert.Single(game.Errors, error => error.Contains(reason));
    }

    [Fact]
    public void HeroesTakeTheFirstPlacesWhateverTheirSlotsAndGoOnWithoutOneWhoIsLost()
    {
        using var game = RealGame.InDungeon([Warrior, NA, Rogue]);
        // The empty slot in the middle leaves no gap: the Rogue from the third slot takes the
        // second place.
        Assert.Equal([(Warrior, 1), (Rogue, 2)], Places());

        Delver.Hire(NA, NA, Rogue);
        game.Restart();
        Assert.Equal([(Rogue, 1)], Places());
        Assert.Empty(game.Errors);

        Delver.Hire(Warrior, Mage, Rogue);
        GameConstants.Instance.GetCharacterDataSO(Mage)!.classPrefabAddressable = "figures/Nobody";
        game.Restart();
        // The Mage was given the second place before her model failed, so the Rogue keeps the
        // third and the gap stays.
        Assert.Equal([(Warrior, 1), (Rogue, 3)], Places());
        Assert.Equal(2, Scenes.FindAll<PlayableCharacter_Base>(inactive: true).Count);
        Assert.Contains("A hero stays at home", Assert.Single(game.Errors));

        // Finds the one mark within .3 metres of each hero and reads the place from the last digit
        // of its name, so "PlayableCharacterInstantiatePosition 1" gives 1. Call it right after a
        // start, before the heroes walk off.
        IEnumerable<(CharacterClass, int)> Places() => game.Heroes.Select(static hero => (hero.characterData!.characterClass,
            SceneObject.FindAllWithTag(Marks.PartyTag)
                .Single(mark => FlatDistance(mark.Transform.Position, hero.Transform.Position) < .3f).Name[^1] - '0'));
    }

    [Fact]
    public void HeroesAreSentFromTileToTileAndToTheBossLast()
    {
        using var game = RealGame.InDungeon(dungeon: static () => RealGame.SmallDungeon(TileKind.Room));
        game.Truce();
        var hero = game.Heroes[0];
        List<bool> gate = [];
        EventManager.OnBossRoomGateStateChanged += gate.Add;
        // The tiles are expected in the order in which the heroes visit them, with the boss room
        // last. Killing everybody in one makes the next the target.
        foreach (var tile in game.Spawner.enemySpawnPoints)
        {
            // The gate reports once, with true, when only the boss room is left.
            Assert.Equal(tile == game.Spawner.bossRoomSpawnPoints ? [true] : [], gate);
            // ConvertAll makes a separate list, so the deaths below can't disturb the loop over
            // it.
            var here = tile.enemies.ConvertAll(static enemy => enemy.Get<Enemy_Base>()!);
            // One enemy is made untargetable to show that the queries skip him, but never the only
            // one, as Average fails on an empty sequence.
            here[0].isTargetable = here.Count == 1;
            var targets = here.FindAll(static enemy => enemy.isTargetable);
            Assert.Equal(targets, EventManager.GetEnemiesByRange(hero.agent, 500, true));
            Assert.Same(targets.MinBy(Way), EventManager.GetClosestEnemy(hero.agent));
            // The range is compared with the length of the walk, not the straight line. The
            // average is used because it includes at least one target.
            Assert.Equal(targets.Where(enemy => Way(enemy) <= targets.Average(Way)),
                EventManager.GetEnemiesByRange(hero.agent, targets.Average(Way), false));
            here.ForEach(static enemy => enemy.Die());
        }
        Assert.Null(EventManager.GetClosestEnemy(hero.agent));
        Assert.Equal(EventManager.GetSpawnedEnemyCount(), EventManager.GetKilledEnemyAmount());
        Assert.Equal(EventManager.GetKilledEnemyAmount(), InGameStats.Instance!.KilledEnemies.Count);
        Assert.Empty(game.Errors);

        // Measures the path the hero would have to walk to this enemy.
        float Way(Enemy_Base enemy)
        {
            var path = new WalkPath();
            hero.agent.CalculatePath(enemy.Transform.Position, path);
            return path.Length;
        }
    }

    [Fact]
    public void SummonsStandApartAndNeverBehindTheShutGate()
    {
        using var game = RealGame.InDungeon();
        game.Truce();
        var summoner = game.Enemies[0];
        var room = game.Spawner.bossRoomSpawnPoints!;
        var gate = Scenes.Find<BossRoomGate>()!.Transform.Position;
        List<SceneObject> came = [];
        // All thirty are asked for at the same point by the gate, so they have to spread out. A
        // null means that no free place was found.
        for (int i = 0; i < 30; i++)
        {
            if (summoner.SummonEnemy(summoner.enemySO, gate, Quaternion.Identity) is { } summon)
                came.Add(summon);
        }
        Assert.True(came.Count >= 10);
        Assert.All(came, summon =>
        {
            Assert.Contains(summon, game.Spawner.GetEnemiesInSameTile(summoner.Object)!);
            // A summon must be on the near side of the gate or outside the boss room altogether.
            Assert.True(summon.Transform.Position.Z > gate.Z || !room.Covers(summon.Transform.Position));
            Assert.DoesNotContain(came, other => other != summon && FlatDistance(other.Transform.Position, summon.Transform.Position) < .9f);
        });
        // Far from any ground there is no place, so nobody comes.
        Assert.Null(summoner.SummonEnemy(summoner.enemySO, new(500, 0, 500), Quaternion.Identity));
        World.Advance(.1);
        // Refused summons may leave nothing behind, not even an inactive enemy.
        Assert.Equal(game.Enemies.Count, Scenes.FindAll<Enemy_Base>(inactive: true).Count);
    }
}
