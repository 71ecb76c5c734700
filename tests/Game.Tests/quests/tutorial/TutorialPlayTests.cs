using Tests;
using static Game.CharacterClass;

namespace Game.Tests;

/// <summary>The tutorials as a new player meets them.</summary>
public sealed class TutorialPlayTests : IDisposable
{
    static readonly int[]
        Starting = [0, 36, 37, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 2, 3, 4, 5, 6, 20, 21, 22, 23,
            24, 25, 26, 27, 28, 29, 30, 32, 33, 34, 35],
        Retire = [200, 212, .. Enumerable.Range(201, 11)],
        Invasion = [.. Enumerable.Range(100, 10)];

    readonly string _folders = Directory.CreateTempSubdirectory("lessons-").FullName;

    public void Dispose() => Directory.Delete(_folders, recursive: true);

    static RealGame AtStep(int index, string? folder = null) =>
        new(folder, isReturning: false, prepare: () => Preferences.Set("TutorialStep_0", index));

    /// <summary>No need to wait for fights here.</summary>
    static void PlayWinning(Novice novice, RealGame game, Func<bool> isDone) => novice.PlayUntil(() =>
    {
        if (game.State.gameState == GameState.InGameScene && Novice.Shown is null && game.Run is { dungeonCompleted: false }
            && EventManager.GetCurrentTutorialStep()?.tutorialId is not (0 or 200))
        {
            if (game.State.isFirstFightScene)
                game.Lose();
            else
                game.Win();
        }
        return isDone();
    });

    static void AssertPartyOfHisOwn(RealGame game)
    {
        Assert.Equal([Warrior, Mage, Rogue], game.State.allCharacters.Select(static hero => hero.characterClass));
        var (warrior, mage) = (game.State.allCharacters[0], game.State.allCharacters[1]);
        Assert.Equal([mage, warrior, null], game.State.selectedCharacterGroup);
        Assert.Equal(4, Training.Level(warrior));
        Assert.Equal((1, 1), (warrior.selectedSkills[0]?.skillLevel, warrior.skillDatas.Sum(static skill => skill.skillLevel)));
        Assert.Equal(2, mage.equippedItems.GetItemBySlot(EquipmentSlotType.Weapon)?.Get<int>("Upgrade"));
    }

    [Fact]
    public void WhoOnlyFollowsTheHandComesThroughAllThree()
    {
        using var game = new RealGame(isReturning: false, seed: 1, prepare: static () => Preferences.Delete(DailyRewardManager.SAVE_KEY));
        List<int> completed = [];
        List<string> faults = [];
        EventManager.OnTutorialCompleted += completed.Add;
        var novice = new Novice { Looks = step => faults.AddRange(FaultsOf(step).Select(fault => $"{step.tutorialId}: {fault}")) };

        novice.Finish(TutorialData_SO.Starting);
        AssertPartyOfHisOwn(game);
        // The daily gifts have waited for the end.
        novice.PlayUntil(static () => Scenes.Find<PopUp_DailyReward>() is not null, seconds: 40);
        // So has the sign-in, which brings the guild's event.
        game.Until(static () => Week.Events.GetCommunityEventData() is not null, seconds: 2);
        novice.FinishLaterTutorials();
        Assert.True(Scenes.Find<SimulatedAchievements>()!.IsEarned("first_lantern"));

        Assert.Equal([.. Starting, .. Retire, .. Invasion], novice.Seen);
        Assert.Equal([0, 2, 1], completed);
        Assert.True(faults is [], string.Join('\n', faults));
        Assert.Null(TutorialManager.RetiringHero);
        Assert.Equal((-1, 1f), (EventManager.GetCurrentTutorialId(), Clock.Scale));
        Assert.Empty(game.Errors);
    }

    static IEnumerable<string> FaultsOf(Tutorial_SO step)
    {
        var panel = TutorialPanel.Current!;
        if (Clock.Scale == 0 != (GlobalVariables.Instance.gameState == GameState.InGameScene))
            yield return "the clock stands in dungeons, and only there";
        if (panel.Transform != panel.Transform.Parent!.Children[^1] || LayoutCheck.Of(panel.Object) is not [])
            yield return "the overlay is not whole, or not in front";
        if (Scenes.Find<Popup_Base>() is { } popup)
            yield return $"{popup.Name} is open";
        if (panel.Target is { Transform: not RectTransform } && Scenes.Find<CombatText>() is not null)
            yield return "numbers hang before the target";
        foreach (var locale in Locales.Available.Reverse())
        {
            Locales.Selected = locale;
            foreach (string cut in LayoutCheck.CutOff(panel))
                yield return cut;
            if (panel.Target is { } target && panel.Container!.Covers(TutorialScene.PointOf(target)))
                yield return "the speech covers the target";
        }
        foreach (var control in Scenes.FindAll<Selectable>()
            .Where(control => control.GetInParents<TutorialPanel>() is null && control.Object != panel.Target))
        {
            if (Hand.Reach(control.Object) is not null)
                yield return $"{control.Object.Path} can be pressed too";
        }
        foreach (var control in LitControls(panel))
            yield return $"{control.Path} is lit and doesn't answer";
    }

    /// <summary>What a player sees in full light and might press, beside what he is asked to.</summary>
    static HashSet<SceneObject> LitControls(TutorialPanel panel)
    {
        const float Step = 16;
        HashSet<SceneObject> lit = [];
        List<SceneObject> hits = [];
        if (panel.Container!.background.Opacity > 0)
            return lit;
        var light = panel.dark.Object.ActiveSelf ? Area.Around(Corner(0), Corner(1)) : new(0, 0, PhoneFrame.Size.X, PhoneFrame.Size.Y);
        for (float x = light.X + Step / 2; x < light.Right; x += Step)
        {
            for (float y = light.Y + Step / 2; y < light.Top; y += Step)
            {
                Pointer.HitAll(PhoneFrame.ToPixel(new(x, y)), hits);
                if (hits.Find(hit => hit.GetInParents<TutorialPanel>() is null)?.GetInParents<Selectable>() is { Interactable: true } control
                    && control.Object != panel.Target)
                    lit.Add(control.Object);
            }
        }
        return lit;

        Vector2 Corner(int far) => panel.dark.Transform.Position.AsVector2() + panel.dark.Rect.SizeDelta * (far - .5f);
    }

    /// <summary>At each step the disk is copied, as a killed game leaves it.</summary>
    [Fact]
    public void KilledAtAnyStepItGoesOnAtItsCheckpoint()
    {
        int[] checkpoints = [0, 8, 2, 21, 23, 32, 34, 200, 212, 210, 100, 106];
        string played = Path.Combine(_folders, "played");
        var novice = new Novice { Looks = step => Copy(played, $"{step.tutorialId}") };
        using (var game = new RealGame(played, isReturning: false))
        {
            foreach (int tutorial in (int[])[0, 2, 1])
            {
                if (tutorial != 0)
                    novice.Reach(tutorial);
                PlayWinning(novice, game, () => EventManager.IsTutorialCompleted(tutorial));
            }
        }

        int[] order = [.. Starting, .. Retire, .. Invasion];
        foreach (int id in novice.Seen)
        {
            // Once the farewell is confirmed, only the Medals are left to show, and the last words are not repeated.
            int? expected = id is 208 or 209 ? 210 : id == 211 ? null : order[..(Array.IndexOf(order, id) + 1)].Last(checkpoints.Contains);
            using var game = new RealGame(Path.Combine(_folders, $"{id}"), isReturning: false);
            // The first invasion waits for the end of the next run.
            Assert.Equal((id, expected == 100 ? null : expected), (id, EventManager.GetCurrentTutorialStep()?.tutorialId));
            if (id is 19 or 2 or 30 or 35 or 207)
            {
                int tutorial = EventManager.GetCurrentTutorialId();
                PlayWinning(new(), game, () => EventManager.IsTutorialCompleted(tutorial));
                if (tutorial == 0)
                    AssertPartyOfHisOwn(game);
            }
            Assert.Empty(game.Errors);
        }
    }

    void Copy(string folder, string name)
    {
        SpinWait.SpinUntil(static () => Preferences.Writing.IsCompleted);
        string copy = Directory.CreateDirectory(Path.Combine(_folders, name)).FullName;
        File.Copy(Preferences.FileIn(folder), Preferences.FileIn(copy));
        foreach (string items in Directory.GetFiles(folder, "*.dat"))
            File.Copy(items, Path.Combine(copy, Path.GetFileName(items)));
    }

    [Theory]
    [InlineData(0, 36, 4, 8)]
    [InlineData(0, 7, 4, 8)]
    [InlineData(16, 6, 22, 21)]
    public void ARunCannotBeLeftWhileAStepWaitsAndLostItTakesItsStepsAlong(int from, int waiting, int goesOnAt, int nextShown)
    {
        using var game = AtStep(from);
        var novice = new Novice();
        novice.PlayUntil(() => EventManager.GetCurrentTutorialStep()!.tutorialId == waiting && game.State.gameState == GameState.InGameScene);
        game.Until(static () => Hand.Reach("Pause") is not null);
        HeroTour.Walk("Pause");
        Assert.Equal((null, null), (Hand.Reach("Leave"), Hand.Reach("Start over")));
        HeroTour.Walk("Resume");

        game.Lose();
        Assert.Equal(goesOnAt, Preferences.GetInt("TutorialStep_0"));

        int seen = novice.Seen.Count;
        PlayWinning(novice, game, () => novice.Seen.Count > seen);
        Assert.Equal(nextShown, novice.Seen[^1]);
        Assert.Empty(game.Errors);
    }

    /// <summary>The ways back from the tree and from the hero lie on the same spot.</summary>
    [Fact]
    public void ADoubleClickDoesNotSlipPastTheGuide()
    {
        using var game = AtStep(4);
        new Novice().PlayUntil(static () => EventManager.GetCurrentTutorialStep()!.tutorialId == 18);
        Scenes.Find<SkillOverlayPanel>()!.Object.SetActive(false);
        World.Advance(1.01);
        var back = Hand.Reach("Skill Tree Panel/CloseButton")!.Value;
        Hand.Tap(back);
        Hand.Tap(back);
        World.Advance(1);
        Assert.Equal(18, Novice.Shown?.tutorialId);
    }

    [Theory]
    [InlineData(new[] { Warrior, NA, NA }, new[] { Mage, Warrior, NA })]
    [InlineData(new[] { Warrior, Rogue, NA }, new[] { Mage, Rogue, Warrior })]
    [InlineData(new[] { Warrior, Rogue, Rogue }, new[] { Mage, Rogue, Rogue })]
    public void WhoeverSitsOnTheFirstSeatMakesRoomForTheMage(CharacterClass[] party, CharacterClass[] after)
    {
        using var game = AtStep(22);
        game.WaitForCamp();
        var warrior = game.State.allCharacters[0];
        EventManager.CharacterInSelectedGroupChanged(null, 1);
        foreach (var (seat, one) in party.Index())
            EventManager.CharacterInSelectedGroupChanged(one == NA ? null : one == Warrior ? warrior : HeroTour.Hire(one, Rarity.Common), seat);

        PlayWinning(new(), game, static () => Novice.Shown?.tutorialId == 24);
        Assert.Null(TutorialPanel.Current!.Target!.GetInParents<HeroSlotPanel>()!.characterData);
        PlayWinning(new(), game, static () => Novice.Shown?.tutorialId == 30);
        Assert.Equal(after, game.State.selectedCharacterGroup.Select(static hero => hero?.characterClass ?? NA));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void TheFreedHeroIsMadeAnewWhenTheSaveHasLostHim()
    {
        using var game = RealGame.InCamp();
        var hero = HeroRescueCage.CreateRetiringHero(EventManager.GetSideQuestSO(HeroRescueCage.Quest)!);
        Preferences.Set("TutorialStep_2", 1);
        Novice.Tutorials.Init();
        var novice = new Novice();
        novice.PlayTo(201);
        game.State.allCharacters.Remove(hero);

        novice.PlayTo(203);
        Assert.Equal(TutorialManager.RetiringHeroName, TutorialPanel.Current!.Target!.Get<HeroCardUi>()!.CharacterData.characterName);
        Assert.NotSame(hero, TutorialManager.RetiringHero);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void WhoWandersOffIsTakenUpAgainAndPaysAsUsual()
    {
        using var game = AtStep(4);
        var novice = new Novice();
        novice.PlayTo(13);
        Assert.DoesNotContain("Free", Hand.Read("Train Button"));

        // Out of the skill tree and on to the camp, faster than the guide.
        novice.PlayUntil(static () => EventManager.GetCurrentTutorialStep()!.tutorialId == 18);
        foreach (string screen in (string[])["Skill Tree Panel", "Skills Menu"])
            SceneObject.Find($"{screen}/CloseButton")!.Get<Button>()!.Clicked.Raise();
        World.Advance(5);
        Assert.Null(Novice.Shown);
        HeroTour.Walk("Quests", "CloseButton", "Heroes", "Tabs/Skills");

        PlayWinning(novice, game, static () => EventManager.GetCurrentTutorialStep()!.tutorialId == 32);
        Assert.DoesNotContain("Free", Hand.Read(Scenes.Find<ItemUpgradeUi>()!._buyButton.Object));
        PlayWinning(novice, game, static () => EventManager.IsTutorialCompleted(0));
        AssertPartyOfHisOwn(game);
        Assert.Empty(game.Errors);
    }
}
