/*
 * Plays the in-game cut-scenes in a real game and checks their timing, their cast and what they
 * leave behind. Listen turns events into entries of _heard, stamped with game time and real time,
 * and When and Has look them up. The first test follows a first fight through scenes 0, 1 and 2
 * into the camp and then into a second run, with WatchScene checking each scene while it runs. The
 * second test builds a timeline by hand and checks which objects its tracks are bound to.
 */
using Tests;

namespace Game.Tests;

public sealed class FilmTests
{
    /// <summary>
    /// Both clocks are needed: game time stands still during scenes 0 and 1, so their length can
    /// only be measured in real time.
    /// </summary>
    readonly List<(string what, double game, double real)> _heard = [];

    (double game, double real) When(string what) =>
        _heard.Find(news => news.what == what) is { what: not null } news ? (news.game, news.real) : (-1, -1);

    /// <summary>
    /// When yields -1 for news that hasn't been heard, because Find then returns a tuple whose text
    /// is null.
    /// </summary>
    bool Has(string what) => When(what).real >= 0;

    /// <summary>
    /// Must be called before the events of interest are raised, as earlier ones are not recorded.
    /// </summary>
    void Listen()
    {
        void Hear(string what) => _heard.Add((what, Clock.Time, Clock.RealTime));
        EventManager.OnPlayInGameTimeline += index => Hear($"play {index}");
        EventManager.OnInGameTimelineFinished += index => Hear($"end {index}");
        EventManager.OnStartDungeonGameplay += () => Hear("fight");
        EventManager.OnDungeonCompleted += (isWon, _) => Hear(isWon ? "won" : "lost");
        EventManager.OnOpenEndGameUi += (_, _) => Hear("result");
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void TheFirstFightPlaysAsAFilmWhateverTheRooms(int seed)
    {
        using var game = new RealGame(isReturning: false, seed: seed);
        Listen();
        game.Until(() => Has("play 0"));
        Novice.FightUnguided();
        var (heroes, boss) = (game.Heroes, Scenes.Find<Enemy_Boss>()!);
        var closeUp = Scenes.Find<CloseUp>()!.Transform;
        var (start, end) = (closeUp.Position, closeUp.Position);

        WatchScene(game, 0, [.. heroes]);
        Assert.All(heroes, static hero => Assert.True(hero.GetInChildren<FigureRenderer>()!.IsEnabled && hero.Mover!.RootMotion.Exists()));
        World.Advance(.1);
        Assert.All(heroes, static hero => Assert.True(IsInPicture(hero), $"{hero.Name} is not in the close-up"));
        game.Until(() => Has("fight"));
        Assert.Equal(5, When("fight").game - When("end 0").game, .04);
        // The close-up camera holds still through the scene and the 5 s after it, and only travels
        // once the fight has begun.
        Assert.Equal(start, closeUp.Position);
        // The last position is remembered on each check, because the object is destroyed at the
        // end of its way. It covers 17.5 units in 5 s, which is 3.5 per second.
        game.Until(() =>
        {
            end = closeUp.Object.IsDestroyed ? end : closeUp.Position;
            return closeUp.Object.IsDestroyed;
        });
        Assert.Equal(17.5f, Vector3.Distance(start, end), .075f);
        Assert.Equal(5, Clock.Time - When("fight").game, .04);

        game.Until(() => Has("play 1"), seconds: 60);
        WatchScene(game, 1, [boss, .. heroes]);
        game.Lose();
        // Scene 2 starts 2 s after the defeat, so the poison is applied about .2 s before it. The
        // check that it took hold keeps the later check for an empty list from passing for
        // nothing.
        World.Advance(1.8);
        boss.ApplyStatusEffect(new() { attackerCharacter = heroes[0], targetCharacter = boss }, new() { damage = 10 }, StatusEffect.Poison);
        Assert.NotEmpty(boss.statusEffects);
        game.Until(() => Has("play 2"));
        World.Advance(1.1);
        Assert.Empty(boss.statusEffects);
        Assert.Equal(2, When("play 2").game - When("lost").game, .04);
        // Scene 2 has already run for 1.1 s here. Its length is still right, since WatchScene
        // takes it from the recorded times.
        WatchScene(game, 2, [boss, .. heroes]);
        game.Until(() => game.State.gameState == GameState.InMainScene);
        Assert.Equal([null, game.State.allCharacters[0], null], game.State.selectedCharacterGroup);
        Assert.False(Has("result"));

        // In the next run, the first quest is still open, but the close-up of the first fight isn't shown again.
        game.Enter(RealGame.SmallDungeon());
        Assert.Null(Scenes.Find<CloseUp>());
        Assert.Contains("Chapter I", Hand.Texts());
        Assert.Equal(.1f, game.Run.DungeonStartWaitTimer);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// In viewport coordinates the picture reaches from 0 to 1, and a Z above 0 lies in front of
    /// the camera. The chest must also keep a tenth of the height away from the upper and lower
    /// edge.
    /// </summary>
    static bool IsInPicture(Character_InGame fighter) =>
        Camera.Main!.WorldToViewport(fighter.characterLimbs.chest.Transform.Position) is { X: > 0 and < 1, Y: > .1f and < .9f, Z: > 0 };

    /// <summary>
    /// Call this after "play" was heard for the scene, with Listen active. It returns when the
    /// scene has ended.
    /// </summary>
    void WatchScene(RealGame game, int index, Character_InGame[] cast)
    {
        var hud = Scenes.Find<InGameHeroesMenu>()!.Get<Canvas>()!;
        var (frames, empty) = (0, 0);
        World.Advance(.1);
        Assert.DoesNotContain(Scenes.FindAll<HpBar>(), static bar => bar.meshRenderer.IsEnabled);
        // The condition also does the checking: until the end is heard, it tests clock, HUD and
        // markers and counts how often nobody of the cast was in the picture. Only scene 2 lets
        // game time run on.
        game.Until(() =>
        {
            if (Has($"end {index}"))
                return true;
            Assert.Equal((index == 2 ? 1 : 0, false, false), (Clock.Scale, hud.IsEnabled, MarkerLayer.AreShown));
            (frames, empty) = (frames + 1, empty + (cast.Any(IsInPicture) ? 0 : 1));
            return false;
        });
        Assert.InRange(When($"end {index}").real - When($"play {index}").real, 4, 9);
        // The view may only be empty for a short time, while the Warrior is still falling from above.
        Assert.InRange(empty, 0, frames / 12);
        // After scene 2 the HUD stays hidden, as the fight is lost and the camp comes next.
        Assert.Equal((1, index != 2, true), (Clock.Scale, hud.IsEnabled, MarkerLayer.AreShown));
    }

    [Fact]
    public void ATimelineIsCastByNamesAndMayLackSomebody()
    {
        using var game = RealGame.InDungeon([CharacterClass.Warrior]);
        game.Truce();
        var (hero, boss) = (game.Heroes[0], Scenes.Find<Enemy_Boss>()!);
        var scene = new SceneObject("Scene");
        scene.SetActive(false);
        var timeline = scene.Add<Timeline>(static made => (made.PlaysOnActivation, made.IgnoreTimeScale) = (false, true));
        // The tracks get the indexes 0 to 4 in this order, and "Embers" becomes 5, the number
        // given in particleTrackIndexes below.
        foreach (string name in (string[])["Mage", "Warrior", "Sword", "Shield", "Boss"])
            timeline.Add(new SignalTrack(name));
        var sparks = timeline.Add(new ControlTrack("Embers", new ControlClip(0, .5f))).Clips[0];
        scene.Add<TimelineInGameObjectAdder>(static cast =>
        {
            (cast.addCharacters, cast.addBoss, cast.animationTrackNameBoss, cast.addBossParticle) = (true, true, "Boss", true);
            (cast.particleNames, cast.particleTrackNames, cast.particleTrackIndexes) = (["Sparks"], ["Embers"], [5]);
            cast.charactersAndItemsToAddToTimelines =
            [
                new() { cClass = CharacterClass.Mage, animationTrackName_Character = "Mage" },
                new()
                {
                    cClass = CharacterClass.Warrior, animationTrackName_Character = "Warrior",
                    addWeaponSlot = true, animationTrackName_Weapon = "Sword", animationTrackName_SecondHand = "Shield",
                },
            ];
        });
        Scenes.Find<InGameTimelineController>()!.playableDirectors[1] = timeline;

        // The second round shows that casting the same timeline again does no harm to its
        // bindings.
        for (int time = 0; time < 2; time++)
        {
            EventManager.PlayInGameTimeline(1);
            game.Until(static () => Clock.Scale == 1, seconds: 1);
        }
        // Nobody plays the Mage, so that track stays unbound. "Shield" stays unbound too, though
        // the Warrior names it, as only the weapon slot is asked for. The control track has no
        // binding of its own; its clip gets a source inside the boss instead.
        Assert.Equal([null, hero.animatorController.Object, hero.characterLimbs.weaponSlot, null, boss.animatorController.Object, null],
            timeline.Tracks.Select(static track => track.Binding));
        Assert.Same(boss, sparks.Source!.GetInParents<Enemy_Boss>(inactive: true));

        // If the player leaves during a cut-scene, the game time must go on in the camp.
        EventManager.PlayInGameTimeline(0);
        game.Run.EndDungeon();
        game.Until(() => game.State.gameState == GameState.InMainScene);
        Assert.Equal((1, true), (Clock.Scale, MarkerLayer.AreShown));
        Assert.Empty(game.Errors);
    }
}
