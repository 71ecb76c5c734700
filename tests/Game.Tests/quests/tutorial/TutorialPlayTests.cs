/*
 * Plays whole tutorials with a Novice, who follows the hand, and checks the steps he sees, the
 * party he ends up with and where a stopped game goes on. AtStep starts a game at a stored place,
 * and PlayWinning carries the novice on while it cuts the fights short. The slow tests go through
 * all three tutorials: one inspects the screen at every step with FaultsOf, the other copies the
 * save at every step and later starts a game from each copy. The remaining tests leave the path on
 * purpose, by losing, clicking twice, changing the party or closing screens. Saves and their
 * copies lie in a temporary folder that Dispose deletes.
 */
using Tests;
using static Game.CharacterClass;

namespace Game.Tests;

/// <summary>Plays the tutorials like a new player.</summary>
public sealed class TutorialPlayTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance for each test case, so no two cases share this folder. The
    /// played game and the copies of its save each get a subfolder.
    /// </summary>
    readonly string _folders = Directory.CreateTempSubdirectory("lessons-").FullName;

    /// <summary>The ids of all steps of the tutorials, in the order in which a player meets them.</summary>
    static int[] Course => [.. LessonsOf(Tutorial.Starting), .. LessonsOf(Tutorial.Retire), .. LessonsOf(Tutorial.Invasion)];

    public void Dispose() => Directory.Delete(_folders, recursive: true);

    static IEnumerable<int> LessonsOf(int tutorial) => TutorialData_SO.ByPriority[tutorial]!.tutorialSteps.Select(static step => step.tutorialId);

    static RealGame AtStep(int index, string? folder = null) =>
        new(folder, isReturning: false, prepare: () => Preferences.Set("TutorialStep_0", index));

    /// <summary>
    /// Lets the novice play until the condition is true. Fights are ended at once,
    /// because they would take too long: the first one is lost, all others are won.
    /// </summary>
    static void PlayWinning(Novice novice, RealGame game, Func<bool> isDone) => novice.PlayUntil(() =>
    {
        // A fight is left alone while a step is shown, after the run is completed, and while
        // Welcome or TheCage is the current step, because these two have to appear during the run.
        // Without a current step, the fight is ended, too.
        if (game.State.gameState == GameState.InGameScene && Novice.Shown is null && game.Run is { dungeonCompleted: false }
            && EventManager.GetCurrentTutorialStep()?.tutorialId is not (Lesson.Welcome or Lesson.TheCage))
        {
            if (game.State.isFirstFightScene)
                game.Lose();
            else
                game.Win();
        }
        // Asked after the fight has been ended, so that the condition already sees the result.
        return isDone();
    });

    /// <summary>
    /// Describes the party that the lessons lead to, so it has to be adapted when a lesson gives or
    /// trains something else. It holds after the starting tutorial, no matter how often the game
    /// was restarted on the way.
    /// </summary>
    static void AssertPartyOfHisOwn(RealGame game)
    {
        Assert.Equal([Warrior, Mage, Rogue], game.State.allCharacters.Select(static hero => hero.characterClass));
        var (warrior, mage) = (game.State.allCharacters[0], game.State.allCharacters[1]);
        Assert.Equal([mage, warrior, null], game.State.selectedCharacterGroup);
        Assert.Equal(4, Training.Level(warrior));
        // The level in the first slot and the sum over all skills are both 1, so no other skill
        // has been learned.
        Assert.Equal((1, 1), (warrior.selectedSkills[0]?.skillLevel, warrior.skillDatas.Sum(static skill => skill.skillLevel)));
        Assert.Equal(2, mage.equippedItems.GetItemBySlot(EquipmentSlotType.Weapon)?.Get<int>("Upgrade"));
    }

    [Fact, Trait("Speed", "Slow")]
    public void WhoOnlyFollowsTheHandComesThroughAllThree()
    {
        // Without this key no daily gift counts as taken, so the popup is due and must hold back
        // until the tutorial is over.
        using var game = new RealGame(isReturning: false, seed: 1, prepare: static () => Preferences.Delete(DailyRewardManager.SAVE_KEY));
        List<int> completed = [];
        List<string> faults = [];
        EventManager.OnTutorialCompleted += completed.Add;
        // Faults are collected instead of asserted, so that one run reports those of all steps,
        // each with its id. AddRange runs through the iterator at once, while the step is still on
        // the screen.
        var novice = new Novice { Looks = step => faults.AddRange(FaultsOf(step).Select(fault => $"{step.tutorialId}: {fault}")) };

        novice.Finish(Tutorial.Starting);
        AssertPartyOfHisOwn(game);
        // The daily gifts only come when the tutorial is over.
        novice.PlayUntil(static () => Scenes.Find<PopUp_DailyReward>() is not null, seconds: 40);
        // The sign-in comes then, too, and brings the weekly event.
        game.Until(static () => Week.Events.GetCommunityEventData() is not null, seconds: 2);
        novice.FinishLaterTutorials();
        Assert.True(Scenes.Find<SimulatedAchievements>()!.IsEarned("first_lantern"));

        // Equal lists mean that no step was left out, repeated or shown out of order.
        Assert.Equal(Course, novice.Seen);
        Assert.Equal([Tutorial.Starting, Tutorial.Retire, Tutorial.Invasion], completed);
        Assert.True(faults is [], string.Join('\n', faults));
        Assert.Null(TutorialManager.RetiringHero);
        Assert.Equal((Tutorial.None, 1f), (EventManager.GetCurrentTutorialId(), Clock.Scale));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Yields one text for each fault of the shown step. Enumerating it has an effect: it switches
    /// the language.
    /// </summary>
    static IEnumerable<string> FaultsOf(Tutorial_SO step)
    {
        var panel = TutorialPanel.Current!;
        // Compares two truth values: a clock at 0 in the camp gives true != false, which is a
        // fault, and so does a running clock in a dungeon.
        if (Clock.Scale == 0 != (GlobalVariables.Instance.gameState == GameState.InGameScene))
            yield return "the clock stands in dungeons, and only there";
        if (panel.Transform != panel.Transform.Parent!.Children[^1] || LayoutCheck.Of(panel.Object) is not [])
            yield return "the overlay is not whole, or not in front";
        if (Scenes.Find<Popup_Base>() is { } popup)
            yield return $"{popup.Name} is open";
        // Numbers of a fight can only cover a target in the world, so targets in the interface are
        // left out.
        if (panel.Target is { Transform: not RectTransform } && Scenes.Find<CombatText>() is not null)
            yield return "numbers hang before the target";
        // Words differ in length, so cut-off text and a covered target are looked for in every
        // language. Going backwards leaves the first language selected at the end.
        foreach (var locale in Locales.Available.Reverse())
        {
            Locales.Selected = locale;
            foreach (string cut in LayoutCheck.CutOff(panel))
                yield return cut;
            if (panel.Target is { } target && panel.Container!.Covers(TutorialScene.PointOf(target)))
                yield return "the speech covers the target";
        }
        // Checks what really answers a tap, whereas LitControls below checks what merely looks as
        // if it did.
        foreach (var control in Scenes.FindAll<Selectable>()
            .Where(control => control.GetInParents<TutorialPanel>() is null && control.Object != panel.Target))
        {
            if (Hand.Reach(control.Object) is not null)
                yield return $"{control.Object.Path} can be pressed too";
        }
        foreach (var control in LitControls(panel))
            yield return $"{control.Path} is lit and doesn't answer";
    }

    /// <summary>
    /// Returns the controls that the player could press although the step doesn't ask for them, because they aren't darkened.
    /// </summary>
    static HashSet<SceneObject> LitControls(TutorialPanel panel)
    {
        // The distance between two sample points. A smaller one finds smaller controls but needs
        // many more hit tests.
        const float Step = 16;
        HashSet<SceneObject> lit = [];
        List<SceneObject> hits = [];
        // A visible background darkens the whole screen, so nothing is lit.
        if (panel.Container!.background.Opacity > 0)
            return lit;
        // The light area is the gap described by the dark frame, or the whole screen if that frame
        // is off.
        var light = panel.dark.Object.ActiveSelf ? Area.Around(Corner(0), Corner(1)) : new(0, 0, PhoneFrame.Size.X, PhoneFrame.Size.Y);
        for (float x = light.X + Step / 2; x < light.Right; x += Step)
        {
            for (float y = light.Y + Step / 2; y < light.Top; y += Step)
            {
                Pointer.HitAll(PhoneFrame.ToPixel(new(x, y)), hits);
                // The first hit outside the panel is what the player sees at this point. The hit
                // may be a picture or a text inside a control, so the control is looked for among
                // its parents.
                if (hits.Find(hit => hit.GetInParents<TutorialPanel>() is null)?.GetInParents<Selectable>() is { Interactable: true } control
                    && control.Object != panel.Target)
                    lit.Add(control.Object);
            }
        }
        return lit;

        // Gives the lower left corner for 0 and the upper right one for 1, because the factor
        // becomes -.5 or .5. A frame of 200 by 100 around (300, 400) reaches from (200, 350) to
        // (400, 450).
        Vector2 Corner(int far) => panel.dark.Transform.Position.AsVector2() + panel.dark.Rect.SizeDelta * (far - .5f);
    }

    /// <summary>
    /// Copies the saved game at every step, as if the game had been killed there, and checks at which step each copy goes on.
    /// </summary>
    [Fact, Trait("Speed", "Slow")]
    public void KilledAtAnyStepItGoesOnAtItsCheckpoint()
    {
        // The course stays empty until the first game runs, and is needed again after that game is
        // gone. The checkpoints are ids of steps, not places.
        int[] course = [], checkpoints =
        [
            Lesson.Welcome, Lesson.TheCamp, Lesson.ToTheMap, Lesson.ToTheFirstQuest, Lesson.ToTheHeroes, Lesson.ToTheSecondQuest, Lesson.ToTheStore,
            Lesson.TheCage, Lesson.AnOldFriend, Lesson.ToTheLegacy, Lesson.Invaders, Lesson.DrivenOut,
        ];
        string played = Path.Combine(_folders, "played");
        // Names each copy after the id of its step, which is how the second loop finds it again.
        var novice = new Novice { Looks = step => Copy(played, $"{step.tutorialId}") };
        using (var game = new RealGame(played, isReturning: false))
        {
            course = Course;
            foreach (int tutorial in (int[])[Tutorial.Starting, Tutorial.Retire, Tutorial.Invasion])
            {
                if (tutorial != Tutorial.Starting)
                    novice.Reach(tutorial);
                PlayWinning(novice, game, () => EventManager.IsTutorialCompleted(tutorial));
            }
        }

        // Each copy is started after the first game has been disposed. Its expected step is the
        // last checkpoint at or before the step where it was copied: a game killed at Train goes
        // on at TheCamp.
        foreach (int id in novice.Seen)
        {
            // Once the player has confirmed the retirement, only the Medals are left to explain. The last step isn't repeated.
            int? expected = id switch
            {
                Lesson.LeaveTheRoster or Lesson.LeaveTheParty => Lesson.ToTheLegacy,
                Lesson.Legacy => null,
                _ => course[..(Array.IndexOf(course, id) + 1)].Last(checkpoints.Contains),
            };
            using var game = new RealGame(Path.Combine(_folders, $"{id}"), isReturning: false);
            // The tutorial about the first invasion only begins after the next run.
            Assert.Equal((id, expected == Lesson.Invaders ? null : expected), (id, EventManager.GetCurrentTutorialStep()?.tutorialId));
            // Playing every copy to its end would take too long, so a few steps from different
            // stretches stand for the others. The id of the tutorial is read first, because it
            // changes once the tutorial is completed.
            if (id is Lesson.ChooseTheSkill or Lesson.ToTheMap or Lesson.Enhance or Lesson.TheFreeChest or Lesson.Farewell)
            {
                int tutorial = EventManager.GetCurrentTutorialId();
                PlayWinning(new(), game, () => EventManager.IsTutorialCompleted(tutorial));
                if (tutorial == Tutorial.Starting)
                    AssertPartyOfHisOwn(game);
            }
            Assert.Empty(game.Errors);
        }
    }

    void Copy(string folder, string name)
    {
        // Preferences are written in the background. Without this wait, the copy could hold a
        // half-written or an older state.
        SpinWait.SpinUntil(static () => Preferences.Writing.IsCompleted);
        string copy = Directory.CreateDirectory(Path.Combine(_folders, name)).FullName;
        // File.Copy throws if the file exists, so a step that the novice sees twice fails the test
        // here.
        File.Copy(Preferences.FileIn(folder), Preferences.FileIn(copy));
        foreach (string items in Directory.GetFiles(folder, "*.dat"))
            File.Copy(items, Path.Combine(copy, Path.GetFileName(items)));
    }

    /// <summary>
    /// Each row holds the place to start from, the id of the step that waits during the run, the
    /// place stored after the defeat and the id of the step shown next. The steps left in the lost
    /// run are passed over: from AnEnemy it goes straight to TheCamp.
    /// </summary>
    [Theory]
    [InlineData(Lesson.Place.Welcome, Lesson.AnEnemy, Lesson.Place.TheCamp, Lesson.TheCamp)]
    [InlineData(Lesson.Place.Welcome, Lesson.TheUltimate, Lesson.Place.TheCamp, Lesson.TheCamp)]
    [InlineData(Lesson.Place.ToTheMap, Lesson.AChest, Lesson.Place.ToTheFirstQuest, Lesson.ToTheFirstQuest)]
    public void ARunCannotBeLeftWhileAStepWaitsAndLostItTakesItsStepsAlong(int from, int waiting, int goesOnAt, int nextShown)
    {
        using var game = AtStep(from);
        var novice = new Novice();
        novice.PlayUntil(() => EventManager.GetCurrentTutorialStep()!.tutorialId == waiting && game.State.gameState == GameState.InGameScene);
        game.Until(static () => Hand.Reach("Pause") is not null);
        HeroTour.Walk("Pause");
        // While a step waits, the pause menu still opens and can be closed, but offers no way out
        // of the run.
        Assert.Equal((null, null), (Hand.Reach("Leave"), Hand.Reach("Start over")));
        HeroTour.Walk("Resume");

        game.Lose();
        Assert.Equal(goesOnAt, Preferences.GetInt("TutorialStep_0"));

        // The count is taken after the defeat, so the loop ends with the first step that appears
        // from then on.
        int seen = novice.Seen.Count;
        PlayWinning(novice, game, () => novice.Seen.Count > seen);
        Assert.Equal(nextShown, novice.Seen[^1]);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The skill tree and the hero's screen have their close buttons at the
    /// same place. The second click must not close the hero's screen, too.
    /// </summary>
    [Fact]
    public void ADoubleClickDoesNotSlipPastTheGuide()
    {
        using var game = AtStep(Lesson.Place.TheCamp);
        new Novice().PlayUntil(static () => EventManager.GetCurrentTutorialStep()!.tutorialId == Lesson.SkillSlot);
        Scenes.Find<SkillOverlayPanel>()!.Object.SetActive(false);
        World.Advance(1.01);
        // The point is remembered before the first tap, which removes the button. No time passes
        // between the taps, so the second one meets whatever lies behind it.
        var back = Hand.Reach("Skill Tree Panel/CloseButton")!.Value;
        Hand.Tap(back);
        Hand.Tap(back);
        World.Advance(1);
        Assert.Equal(Lesson.SkillSlot, Novice.Shown?.tutorialId);
    }

    /// <summary>
    /// The first hero moves to the first free seat: seat 1 in the first row, seat 2 in the second.
    /// In the third row no seat is free, so the warrior leaves the party.
    /// </summary>
    [Theory]
    [InlineData(new[] { Warrior, NA, NA }, new[] { Mage, Warrior, NA })]
    [InlineData(new[] { Warrior, Rogue, NA }, new[] { Mage, Rogue, Warrior })]
    [InlineData(new[] { Warrior, Rogue, Rogue }, new[] { Mage, Rogue, Rogue })]
    public void WhoeverSitsOnTheFirstSeatMakesRoomForTheMage(CharacterClass[] party, CharacterClass[] after)
    {
        using var game = AtStep(Lesson.Place.ToTheFirstQuest);
        game.WaitForCamp();
        var warrior = game.State.allCharacters[0];
        // Empties seat 1 before the loop fills the seats from 0 on. Otherwise, whoever sits there
        // would still be there while seat 0 is given away.
        EventManager.CharacterInSelectedGroupChanged(null, 1);
        foreach (var (seat, one) in party.Index())
            EventManager.CharacterInSelectedGroupChanged(one == NA ? null : one == Warrior ? warrior : HeroTour.Hire(one, Rarity.Common), seat);

        PlayWinning(new(), game, static () => Novice.Shown?.tutorialId == Lesson.PartySlot);
        // The seat must already be empty when the hand points at it.
        Assert.Null(TutorialPanel.Current!.Target!.GetInParents<HeroSlotPanel>()!.characterData);
        PlayWinning(new(), game, static () => Novice.Shown?.tutorialId == Lesson.Enhance);
        Assert.Equal(after, game.State.selectedCharacterGroup.Select(static hero => hero?.characterClass ?? NA));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void TheHandGivesTheMageTheBestOfHisStaffs()
    {
        using var game = AtStep(Lesson.Place.ToTheFirstQuest);
        game.WaitForCamp();
        // The best staff is neither the first nor the last, so picking by order would fail. ToList
        // makes the staffs right here and just once, before the novice goes on.
        var staffs = ((int[])[30, 50, 40]).Select(static damage =>
        {
            var staff = HeroTour.Find(Mage, ItemType.Weapon, Rarity.Common, stage: 0);
            staff.Set("Damage", damage);
            return staff;
        }).ToList();
        PlayWinning(new(), game, static () => Novice.Shown?.tutorialId == Lesson.TheWeapon);
        Assert.Same(staffs[1], TutorialPanel.Current!.Target!.GetInParents<ItemListUi>()!.item);
    }

    [Theory]
    [InlineData(Lesson.Place.TheCamp, Lesson.Train)]
    [InlineData(Lesson.Place.ToTheFirstQuest, Lesson.Enhance)]
    public void WhoeverHoldsTheFreeButtonOfALessonPaysNothing(int from, int lesson)
    {
        using var game = AtStep(from);
        game.WaitForCamp();
        // With gold at hand, a second purchase that isn't free would show in the amount.
        Shortcut.SetMoney(CurrencyType.Gold, 1000);
        PlayWinning(new(), game, () => Novice.Shown?.tutorialId == lesson);
        double gold = Shortcut.Money(CurrencyType.Gold);
        // Holds on far longer than a tap, so that the finger is still down when the free purchase
        // has been made and the lesson has moved on.
        Hand.Hold(TutorialPanel.Current!.WantedTap!.Value, seconds: 6);
        Assert.NotEqual(lesson, EventManager.GetCurrentTutorialStep()?.tutorialId);
        Assert.Equal(gold, Shortcut.Money(CurrencyType.Gold));
    }

    [Fact]
    public void TheFreedHeroIsMadeAnewWhenTheSaveHasLostHim()
    {
        using var game = RealGame.InCamp();
        // The hero must exist before Init. Without him, the tutorial would pass over the steps
        // about him.
        var hero = HeroRescueCage.CreateRetiringHero(EventManager.GetSideQuestSO(SideQuestManager.Rescue)!);
        Preferences.Set("TutorialStep_2", Lesson.Place.AnOldFriend);
        // The game is already running, so the tutorials have to read the stored place again.
        Novice.Tutorials.Init();
        var novice = new Novice();
        novice.PlayTo(Lesson.ToTheOldHero);
        game.State.allCharacters.Remove(hero);

        novice.PlayTo(Lesson.TheOldHero);
        Assert.Equal(TutorialManager.RetiringHeroName, TutorialPanel.Current!.Target!.Get<HeroCardUi>()!.CharacterData.characterName);
        // The target bears the same name, but the hero behind it must be a new object.
        Assert.NotSame(hero, TutorialManager.RetiringHero);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void WhoWandersOffIsTakenUpAgainAndPaysAsUsual()
    {
        using var game = AtStep(Lesson.Place.TheCamp);
        var novice = new Novice();
        novice.PlayTo(Lesson.Stronger);
        Assert.DoesNotContain("Free", Hand.Read("Train Button"));

        // The player closes the skill tree and the screen behind it before the tutorial can react.
        novice.PlayUntil(static () => EventManager.GetCurrentTutorialStep()!.tutorialId == Lesson.SkillSlot);
        // Raises the clicks directly, since a tap would have to get past the panel. Both screens
        // close without any time in between.
        foreach (string screen in (string[])["Skill Tree Panel", "Skills Menu"])
            SceneObject.Find($"{screen}/CloseButton")!.Get<Button>()!.Clicked.Raise();
        World.Advance(5);
        Assert.Null(Novice.Shown);
        // The step stays hidden while its screen is closed. Once the player has found the way back
        // himself, the tutorial must go on.
        HeroTour.Walk("Quests", "CloseButton", "Heroes", "Tabs/Skills");

        PlayWinning(novice, game, static () => EventManager.GetCurrentTutorialStep()!.tutorialId == Lesson.ToTheSecondQuest);
        // The lesson has used up its free enhancement, so the button must ask for the usual price
        // again.
        Assert.DoesNotContain("Free", Hand.Read(Scenes.Find<ItemUpgradeUi>()!._buyButton.Object));
        PlayWinning(novice, game, static () => EventManager.IsTutorialCompleted(Tutorial.Starting));
        AssertPartyOfHisOwn(game);
        Assert.Empty(game.Errors);
    }
}
