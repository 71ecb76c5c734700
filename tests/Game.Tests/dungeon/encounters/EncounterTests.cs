/*
 * Plays the encounters of a dungeon through taps and game events: chests and mimics, the door of
 * the boss room, vases and barrels, the caged hero and the surprise boss. Most tests build a small
 * dungeon, call Truce, and then clear the way by killing the enemies outside the boss room, which
 * opens its gate. LookAt puts the camera above an object and gives the pixel that Hand taps.
 * Counters kept in Preferences decide when a mimic or a surprise boss is due, so tests set them to
 * force one.
 */
using static Game.CharacterClass;

namespace Game.Tests;

public sealed class EncounterTests
{
    /// <summary>Points the camera straight down at an object, waits until nothing covers it, and returns its pixel.</summary>
    internal static Vector2 LookAt(SceneObject thing)
    {
        var camera = Camera.Main!;
        // Other components on this object could move the camera away again. They stay off for the
        // rest of the test, so the camera remains where it is put.
        foreach (var other in camera.Object.GetAll<Component>().Where(other => other != camera))
            other.IsEnabled = false;
        // The small offset in Z keeps the view from being exactly parallel to the up axis, where
        // LookAt has no clear direction.
        camera.Transform.Position = thing.Transform.Position + new Vector3(0, 14, .5f);
        camera.Transform.LookAt(thing.Transform.Position);
        // When a fight begins, the loading screen is still fading out and covers everything.
        for (int frames = 0; frames == 0 || frames < 120 && Hand.Reach(thing) is null; frames++)
            World.Step(1 / 60.0);
        // At least one frame has passed, so the new view is in effect. After 120 frames, which is
        // 2 s, the pixel is returned even if the object is still covered.
        return Hand.PixelOf(thing);
    }

    /// <summary>
    /// The optional action is handed on to InDungeon for settings that must be in place beforehand.
    /// </summary>
    static RealGame AmongChests(Action<RealGame>? before = null)
    {
        var game = RealGame.InDungeon([Warrior, Mage, Rogue],
            static () => RealGame.SmallDungeon(TileKind.Room, TileKind.Room, TileKind.Room, TileKind.Room), before);
        game.Truce();
        return game;
    }

    [Fact]
    public void AChestOpensOnceUnderATapUnlessItsTimeHasComeToBeAMimic()
    {
        using var game = AmongChests();
        List<string> heard = [];
        EventManager.OnCreateDrop += (_, kind, from) => heard.Add($"{kind} {from}");
        EventManager.OnContractRequirementIncreased += (id, _, _) => heard.AddRange(id == 6 ? ["contract"] : []);
        var stats = InGameStats.Instance!;
        // The last chest will be the mimic. It must be near the heroes, or he would find no
        // target. It must not be in the boss's room, or he would wait there until the gate opens.
        var chests = Scenes.FindAll<ChestInGame>()
            .OrderBy(static chest => !Scenes.Find<EnemySpawner>()!.bossRoomSpawnPoints!.Covers(chest.Transform.Position))
            .ThenByDescending(chest => Vector3.Distance(chest.Transform.Position, game.Heroes[0].Transform.Position)).ToList();
        // False sorts before true, so a chest in the boss room comes first, and the last one is
        // the nearest of those outside.
        Assert.Equal((3, 3), (chests.Count, stats.ChestSpawnedAmount));

        Hand.Tap(LookAt(chests[0].Object));
        // The second tap on the open chest must add nothing: one contract step, one drop and one
        // opened chest are expected.
        Hand.Tap(LookAt(chests[0].Object));
        Assert.Equal(["contract", "Normal Chest"], heard);
        Assert.Equal((1, 1), (stats.ChestOpenedAmount, Preferences.GetInt("Mimic")));

        // With this count the next chest is due to be a mimic. While a tutorial step is active,
        // the chest opens normally and the count stays at 333, so the mimic is only put off until
        // the next chest.
        Preferences.Set("Mimic", 333);
        var lesson = EventManager.OnGetCurrentTutorialStep;
        EventManager.OnGetCurrentTutorialStep = static () => new();
        chests[1].OnClick();
        Assert.Equal((2, 333), (stats.ChestOpenedAmount, Preferences.GetInt("Mimic")));

        EventManager.OnGetCurrentTutorialStep = lesson;
        heard.Clear();
        Hand.Tap(LookAt(chests[2].Object));
        var mimic = game.Enemies.Single(static enemy => enemy.isMimic);
        // A chest that turns into a mimic isn't counted as opened, and the count starts again at
        // 0.
        Assert.Equal((2, 0), (stats.ChestOpenedAmount, Preferences.GetInt("Mimic")));
        Assert.Equal(chests[2].Transform.Position, mimic.Transform.Position);
        Assert.True(mimic.GetInParents<EnemySpawnPoints>()!.Covers(mimic.Transform.Position));
        World.Advance(.05);
        // The chest is hidden at once, but the mimic can't be attacked while it is still
        // appearing.
        Assert.False(chests[2].Object.ActiveSelf || mimic.isTargetable);
        game.Until(() => mimic.TargetFighter != null, seconds: 5);
        // No loot and no contract step come from the chest itself; the loot follows when the mimic
        // dies.
        Assert.Empty(heard);
        mimic.Die();
        Assert.Equal(["BossExtraDrop Enemy_Boss"], heard);
        game.ExpectAchievement(AchievmentsManager.MimicSlayer);
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(15, true)]
    [InlineData(120, false)]
    public void AChestOpensUnderAFingerThatSlipsButNotAtTheEndOfASweep(float way, bool opens)
    {
        using var game = AmongChests();
        var chest = Scenes.Find<ChestInGame>()!;
        // The drag starts left of the chest and ends on it. LookAt returns pixels, so the way is
        // scaled for the start. A slip of 15 still counts as a tap, and a sweep of 120 doesn't.
        Hand.Drag(LookAt(chest.Object) - new Vector2(way * PhoneFrame.Scale, 0), new(way, 0));
        Assert.Equal(opens, chest.isOpened);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AMimicOutsideShutsTheGateAgainUnlessThatWouldLockAHeroIn(bool isHeroInside)
    {
        // Must be set before the dungeon is built, so it goes in through the action for
        // AmongChests.
        using var game = AmongChests(static _ => DebugOptions.Current.GuaranteedMimic = true);
        var door = Scenes.Find<BossRoomDoor>()!;
        var room = game.Spawner.bossRoomSpawnPoints!;
        // A hero right in front of the door doesn't open it as long as enemies live outside the
        // boss room.
        game.Heroes[0].agent.Warp(door.Transform.Position + new Vector3(0, 0, 1.5f));
        World.Advance(.1);
        Assert.False(door.doorOpen);
        game.Enemies.FindAll(static enemy => !enemy.IsInBossRoom).ForEach(static enemy => enemy.Die());
        Assert.True(door.doorOpen);
        World.Advance(1);
        Assert.All(door.GetAllInChildren<TweenComponent>(),
            static leaf => Assert.InRange(Angle(leaf.Transform.LocalRotation, Quaternion.Identity), 100, 110));

        if (isHeroInside)
            game.Heroes[0].agent.Warp(room.BossSpawnPoint!.Position);
        // The mimic from this chest is a living enemy outside again, which is the reason for the
        // gate to shut.
        Scenes.FindAll<ChestInGame>().Find(chest => !room.Covers(chest.Transform.Position))!.OnClick();
        World.Advance(1);
        // Door and gate must agree: the obstacle that bars the way is on exactly when the door is
        // shut.
        Assert.Equal((isHeroInside, isHeroInside), (door.doorOpen, !Scenes.Find<BossRoomGate>()!.obstacles[0].IsEnabled));
        // A shut leaf has turned back to within one degree of its resting position.
        Assert.All(door.GetAllInChildren<TweenComponent>(),
            leaf => Assert.Equal(isHeroInside, Angle(leaf.Transform.LocalRotation, Quaternion.Identity) > 1));
    }

    [Fact]
    public void AnEnemyWhoStormsOutOfTheBossRoomPushesTheDoorOpenBeforeHim()
    {
        using var game = RealGame.InDungeon([Warrior], static () => RealGame.SmallDungeon(TileKind.Room));
        var (door, hero, boss) = (Scenes.Find<BossRoomDoor>()!, game.Heroes[0], Scenes.Find<Enemy_Boss>()!);
        // The hero is switched off so that he neither walks to the door nor fights, and only the
        // boss can move the leaves.
        hero.StopAllRoutines();
        hero.IsEnabled = false;
        game.Enemies.FindAll(enemy => enemy != boss).ForEach(static enemy => enemy.Die());
        World.Advance(.1);
        // An open gate and an open door are two things: the way is free here, but the leaves are
        // still shut.
        Assert.True(game.Spawner.bossRoomGateOpen && !door.doorOpen);

        (boss.aggroRange, boss.aggroRangeChanged) = (-1, true);
        // Waits until the edge of the boss's body is .3 from the door. The leaves must have swung
        // at least 60 degrees by then, or he would walk through them.
        game.Until(() => FlatDistance(boss.Transform.Position, door.Transform.Position) < EnemySpawner.BodyRadius(boss.Object) + .3f, seconds: 20);
        Assert.All(door.GetAllInChildren<TweenComponent>(),
            static leaf => Assert.InRange(Angle(leaf.Transform.LocalRotation, Quaternion.Identity), 60, 110));
    }

    [Fact]
    public void AVaseBreaksOnceUnderATapWhenNoLessonKeepsItAndItsPiecesGo()
    {
        using var game = AmongChests();
        var vase = Scenes.Find<VaseBreak>()!;
        int drops = 0;
        EventManager.OnCreateDrop += (place, kind, from) =>
            drops += (place, kind, from) == (vase.Transform, CreateDropType.GoldOnly, DropFrom.General) ? 1 : 0;
        Assert.Equal(SceneObject.FindAllWithTag("Vase").Count, InGameStats.Instance!.VaseSpawnedAmount);
        // The tap is tried during another lesson, during the vase's lesson without a mark, with
        // the mark while the lesson is waiting, and with the mark when it isn't. Only the last may
        // break the vase, since each round begins by checking that it is whole.
        foreach (var (id, isWaiting, isMarked) in new[]
        {
            (Lesson.AnEnemy, false, false), (Lesson.AVase, false, false), (Lesson.AVase, true, true), (Lesson.AVase, false, true),
        })
        {
            Assert.False(vase.isBroken);
            // Added once in the third round and kept for the fourth.
            if (isMarked && vase.Get<FingerSelectable>() is null)
                vase.Object.Add<FingerSelectable>();
            EventManager.OnGetCurrentTutorialStep = () => new() { tutorialId = id, isWaiting = isWaiting };
            Hand.Tap(LookAt(vase.Object));
            World.Advance(1);
        }
        Assert.True(vase.isBroken);

        var piece = vase.vaseRigidbodyParts[0];
        World.Advance(3);
        var rest = piece.Transform.Position;
        Assert.InRange(rest.Y, 0, 1.2f);
        // A tap beside a fallen piece pushes it, but drops no second gold.
        Hand.Tap(LookAt(piece.Object) + new Vector2(45, 0));
        World.Advance(.5);
        Assert.True(Vector3.Distance(rest, piece.Transform.Position) > .05f);
        Assert.Equal(1, drops);

        var barrel = Scenes.Find<DestructibleProp>()!;
        Hand.Tap(LookAt(barrel.Object));
        // The barrel ignores taps; it only breaks when Break is called.
        Assert.False(barrel.isBroken);
        barrel.Break(default, 1);
        Assert.False(barrel.propWhole.ActiveSelf || barrel.Get<Collider>()!.IsEnabled);
        // The pieces must vanish even while game time stands still.
        Clock.Scale = 0;
        World.Advance(8.1);
        Assert.Equal((0, 0), (vase.vasePieced.Transform.ChildCount, barrel.propPieces.Transform.ChildCount));
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(Tutorial.Retire, 0, true)]
    [InlineData(Tutorial.None, 0, true)]
    [InlineData(Tutorial.Retire, 5, false)]
    public void TheCageOfTheSideQuestBreaksAtTheThirdTap(int tutorial, int questDungeon, bool isThere)
    {
        using var game = RealGame.InDungeon(before: _ =>
        {
            // The quest is started before the dungeon is entered, because the cage is placed for
            // the quest that is active then. In the third case the quest names dungeon 5, and no
            // cage appears.
            Scenes.Find<SideQuestManager>()!.StartQuest("SideQuest_SaveHeroForRetireTutorial");
            var quest = EventManager.GetActiveSideQuestSO()!;
            (quest.dungeonID, quest.heroRarity, quest.heroClass) = (questDungeon, Rarity.Rare, Mage);
            EventManager.OnGetCurrentTutorialId = () => tutorial;
        });
        game.Truce();
        var cage = Scenes.Find<HeroRescueCage>();
        Assert.Equal(isThere, cage is not null);
        if (cage is null)
            return;
        // The cage sits two levels above its mesh.
        Assert.Same(cage.Transform, SceneObject.Find("SM_Prop_Cage_02_Cage_Whole")!.Transform.Parent!.Parent);
        var pixel = LookAt(cage.Object);
        // The cage stays hidden until the enemies outside the boss room are dead, so the pixel is
        // taken beforehand and tapped afterwards.
        Assert.False(cage.isVisible);
        game.Enemies.FindAll(static enemy => !enemy.IsInBossRoom).ForEach(static enemy => enemy.Die());
        Hand.Tap(pixel);
        Hand.Tap(pixel);
        Assert.True(cage.isVisible && cage.cageIntact.ActiveSelf && cage.sideQuestIndicator!.IsEnabled);
        Assert.Single(game.State.allCharacters);

        // Seen from the side, the marker above the cage doesn't overlap the bars. A tap on the marker counts, too.
        Camera.Main!.Transform.Position = cage.Transform.Position + new Vector3(0, 5, 14);
        Camera.Main.Transform.LookAt(cage.Transform.Position);
        World.Advance(.1);
        Hand.Tap("Cage Marker(Clone)/Above");
        Assert.False(cage.isClickable);
        // The third tap, on the marker, already broke the cage. This fourth one must not free a
        // second hero.
        Hand.Tap(LookAt(cage.Object));
        var freed = Assert.Single(Scenes.Find<DropManager>()!.RescuedHeroes);
        Assert.Equal((2, 1), (game.State.allCharacters.Count, Scenes.Find<SideQuestManager>()!.questHistory.Single().currentProgress));
        // The hero is saved at once, not only at the end of the dungeon.
        Assert.Contains(freed.characterId.ToString(), Preferences.GetText("characterSaveDatas"));
        // The rarity, name and class set for the quest only apply in the retire tutorial. Without
        // it the freed hero is Common, although the quest says Rare.
        Assert.Equal(tutorial == Tutorial.Retire ? Rarity.Rare : Rarity.Common, freed.characterRarity);
        Assert.Equal(tutorial == Tutorial.Retire, freed is { characterName: "RetireTutorialHeroName", modularCharacterId: 41, characterClass: Mage });
        Assert.Equal("Cheer", cage.heroSpawnPoint.Object.GetInChildren<Animator>()!.GetNextState().Name);
        Assert.False(cage.cageIntact.ActiveSelf || cage.sideQuestIndicator.IsEnabled);

        // The quest is fulfilled, so a new start of the dungeon has no cage.
        game.Restart();
        Assert.Null(Scenes.Find<HeroRescueCage>());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void TheSurpriseBossFallsOnThePartyWhenItsRoomIsClear()
    {
        using var game = RealGame.InDungeon([Warrior, Mage, Rogue], static () => RealGame.SmallDungeon(TileKind.Passage, TileKind.Room),
            static _ => Preferences.Set("SurpriseBoss", 199));
        var surprise = Scenes.Find<SurpriseBossManager>()!;
        // The count of 199 made the surprise due in this dungeon, and it starts again at 0 as soon
        // as the boss is planned.
        Assert.Equal(0, Preferences.GetInt("SurpriseBoss"));
        Assert.Same(game.Spawner.enemySpawnPoints[2], surprise.chosenRoom);
        game.Truce();
        List<string> heard = [];
        EventManager.OnAddBossToCameraFollow += _ => heard.Add("camera");
        EventManager.OnActivateBossHealthBar += _ => heard.Add("bar");
        EventManager.OnRemoveBossFromCameraFollow += _ => heard.Add("no camera");

        game.Enemies.FindAll(static enemy => !enemy.IsInBossRoom).ForEach(static enemy => enemy.Die());
        World.Advance(.25);
        // The gate first opens as after any cleared dungeon. When the boss appears, within .2 s,
        // it is shut again.
        Assert.True(game.Spawner.bossRoomGateOpen);
        game.Until(() => surprise.surpriseBoss != null, seconds: .2);
        var boss = surprise.surpriseBoss!;
        Assert.True(boss.enemySO.onlySpawnAsSurpriseBoss && boss.isSurpriseBoss && !boss.isTargetable && !game.Spawner.bossRoomGateOpen);
        // The boss appears close to the whole party, but can't be attacked while he is still
        // falling.
        Assert.All(game.Heroes, hero => Assert.InRange(Distance(hero), 0, 2.5f));

        game.Until(() => heard.Contains("bar"), seconds: 2);
        Assert.All(game.Heroes, static hero => Assert.True(hero.DoesStatusEffectExists(StatusEffect.Stun)));
        // Distances are taken when the health bar appears and the heroes are stunned. In the next
        // .35 s each of them is pushed at least .5 away, but not beyond 5.05 and not off the
        // ground.
        float[] before = [.. game.Heroes.Select(Distance)];
        World.Advance(.35);
        Assert.All(game.Heroes, (hero, i) =>
        {
            Assert.InRange(Distance(hero), before[i] + .5f, 5.05f);
            Assert.True(Ground.Nearest(hero.Transform.Position, .05f, out _));
        });
        // At least one hero is pushed nearly the full 5 units, so the push isn't just a small
        // step.
        Assert.Contains(game.Heroes, hero => Distance(hero) > 4.95f);

        game.Until(() => game.Heroes.TrueForAll(hero => hero.TargetFighter == boss), seconds: 3);
        boss.Die();
        Assert.Equal(["camera", "bar", "no camera"], heard);
        Assert.True(game.Spawner.bossRoomGateOpen);
        // The death of this boss opens the gate again but doesn't complete the dungeon.
        Assert.False(game.Run.dungeonCompleted);
        game.ExpectAchievement(AchievmentsManager.SurpriseBossSlayer);
        Assert.Empty(game.Errors);

        float Distance(PlayableCharacter_Base hero) => FlatDistance(hero.Transform.Position, boss.Transform.Position);
    }
}
