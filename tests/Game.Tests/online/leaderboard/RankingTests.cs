/*
 * Tests the ranking panel and the screens that open from it, on a simulated service with a chosen
 * number of players. Open starts a game, runs an optional step while the event screen is open,
 * then taps Ranking and waits for the first rows. From there the tests scroll, jump to the next
 * week or inspect a party, and compare what is shown with the requests in Week.Service.Calls or
 * with values taken before. The list reuses its cells, so a row can be examined only while a cell
 * shows it.
 */
using Tests;

namespace Game.Tests;

public sealed class RankingTests
{
    static LeaderboardPanel Panel => Scenes.Find<LeaderboardPanel>(inactive: true)!;

    static PooledList List => Panel.ScrollRectController;

    static InspectPlayerPanel Inspection => Scenes.Find<InspectPlayerPanel>(inactive: true)!;

    /// <summary>Requests for pages of the ranking. Requests for the total score are left out.</summary>
    static List<string> Pages => [.. Week.Service.Calls.Where(static call => call.StartsWith("scores ") && !call.StartsWith("scores 1000"))];

    /// <summary>
    /// Single throws unless exactly one cell shows this index, so a test must scroll to a row
    /// before it asks for it.
    /// </summary>
    static LeaderboardOtherUserCard Row(int index) =>
        List.Cells.OfType<PooledLeaderboardCardView>().Single(cell => cell.Index == index).leaderboardOtherUserCard;

    static RealGame Open(int players = 450, Action? before = null)
    {
        var game = RealGame.InCamp(prepare: () => Simulation.Tell("leaderboard.players", $"{players}"));
        game.OpenEvents();
        // Runs before the ranking opens, so that a contribution made here is already in the first
        // page that the panel loads.
        before?.Invoke();
        Hand.Tap("Ranking");
        game.Until(static () => List.Cells.Count > 0);
        return game;
    }

    static void ScrollToEnd()
    {
        // Data holds just the rows loaded so far, so each call reaches the end of the known list,
        // and the two seconds leave time for a further page.
        List.SnapTo(List.Data.Count - 1);
        World.Advance(seconds: 2);
    }

    static int[] Ranks() => [.. List.Data.Cast<PooledLeaderboardCardData>().Select(static row => row.entry.Rank)];

    [Fact]
    public void PagesFollowTheScrollingAndBeginAnewWithTheWeek()
    {
        using var game = Open();
        Assert.DoesNotContain("own", Week.Service.Calls);
        Assert.Contains("You are not ranked yet", Hand.Texts());
        Assert.Equal("Ranking resets in 6d 11h", Panel.timerText.tmpUi!.PlainText);
        // Of 450 players the first page brings 200. The second asks for 300 and gets 250, and a
        // page that isn't full is the last one, so further scrolling must send no request.
        for (int i = 0; i < 3; i++)
            ScrollToEnd();
        Assert.Equal(["scores 200 from 0", "scores 300 from 200"], Pages);
        Assert.Equal(Enumerable.Range(0, 450), Ranks());

        Week.JumpTo(Week.First.AddDays(7));
        // The list has to shrink from 450 rows to one fresh page. The position of 1 below means
        // that it also stands at the top again.
        game.Until(static () => List.Data.Count == 200);
        Assert.StartsWith("Ranking resets in 6d 23h", Panel.timerText.tmpUi!.PlainText);
        Assert.Equal(1, List.View.NormalizedPosition.Y, 3);
        ScrollToEnd();
        Assert.Equal(["scores 200 from 0", "scores 300 from 200"], Pages[2..]);
        Assert.Empty(game.Errors);
    }

    /// <summary>Whatever the player does when the week ends, and however late the server answers, he must see the new ranking.</summary>
    [Theory, Trait("Speed", "Slow")]
    [InlineData("closed")]
    [InlineData("inspecting")]
    [InlineData("scrolled")]
    [InlineData("closed", "leaderboard", "late 9")]
    [InlineData("open", "leaderboard", "late 9")]
    [InlineData("open", "leaderboard.scores", "fail")]
    public void AWeekNeverShowsTheListOfTheLast(string place, string? name = null, string? conduct = null)
    {
        using var game = Open(before: static () => Week.Events.AddContribution(Week.Events.activeEventId, 1_234_567));
        World.Advance(seconds: 1);
        // Leaves one reward, so that the result popup in the closed case offers the small claim
        // button.
        Week.Rewards.communityEventRewards.RemoveAll(static one => one.rewardId != 2);
        if (name is not null)
            Simulation.Tell(name, conduct);
        if (place == "inspecting")
            Hand.Tap(Row(1).infoButton.Object);
        else if (place == "scrolled")
            ScrollToEnd();
        if (place == "closed")
            Hand.Press("CloseButton");
        // These requests are still unanswered when the week ends.
        Week.Events.UpdateTotalScores().Detach();
        // Puts the panel's own requests under way as well, so that answers for the old week can
        // arrive after its end.
        if (place == "open")
            Panel.ResetLeaderboard();

        Week.JumpTo(Week.First.AddDays(7));
        game.Until(static () => Week.Events.communityEventSaveData.currentEventLeaderboardVersion == Week.Id(1), seconds: 60);
        // No row and no percentage of the old week may be left at the moment the version changes,
        // even if the new scores are still to come.
        Assert.Empty(List.Data);
        Assert.Equal(0, Week.Events.CalculateCompletedPercentage());
        World.Advance(seconds: 1);
        Simulation.Tell("leaderboard", null);
        Simulation.Tell("leaderboard.scores", null);
        Week.Events.AddContribution(Week.Events.activeEventId, 77);
        if (place is "closed" or "inspecting")
            World.Advance(seconds: 30, frame: .05);
        if (place == "inspecting")
            Hand.Press("CloseButton");
        if (place == "closed")
        {
            Hand.Tap(Scenes.Find<PopUp_CommunityEventReward>()!.smallClaimButton);
            World.Advance(seconds: 3);
            Hand.Tap("Ranking");
        }
        // An open list isn't touched any more and has to bring itself up to date within 330
        // seconds. In the other cases the ranking has just come back into view and gets 5.
        World.Advance(seconds: place is "open" or "scrolled" ? 330 : 5, frame: .05);

        var now = game.Await(Week.Service.GetScores(LeaderboardManager.EventLeaderboard, 0, 100, false));
        var shown = List.Data.Cast<PooledLeaderboardCardData>().Select(static row => row.entry.PlayerId + row.entry.PlayerName).ToList();
        Assert.Equal(200, shown.Count);
        // Compares sets of id and name, because places can still change between the panel's
        // request and this one. The service's answer must be contained in the longer list on the
        // panel.
        Assert.Subset(shown.ToHashSet(), now.Results.Skip(1).Select(static one => one.PlayerId + one.PlayerName).ToHashSet());
        Assert.Equal("77", Panel.youUi.scoreText.Text);
        Assert.StartsWith("Ranking resets in 6d 23h", Panel.timerText.tmpUi!.PlainText);
        Assert.InRange(Week.Events.totalScores, 78, now.Results.Sum(static one => one.Score) * 3);
    }

    [Fact]
    public void AFullPageKeepsPagingOnAndAFailedOneEndsIt()
    {
        using var game = Open(players: 1000);
        // With 1,000 players the request for 300 rows comes back full, so paging goes on at 500.
        // That next request fails.
        ScrollToEnd();
        Simulation.Tell("leaderboard.scores", "fail");
        ScrollToEnd();
        Simulation.Tell("leaderboard.scores", null);
        // Going to the top and back to the end gives the list a fresh occasion to ask. It must
        // not, so the 500 rows stay.
        List.SnapTo(0);
        ScrollToEnd();
        Assert.Equal(["scores 200 from 0", "scores 300 from 200", "scores 300 from 500"], Pages);
        Assert.Equal(500, List.Data.Count);
    }

    [Fact]
    public void RowsShowTheirPlaceAndThePlayerHasHisOwn()
    {
        using var game = Open(before: static () => Week.Events.AddContribution(Week.Events.activeEventId, 1_234_567));
        Assert.Equal(["1", "SimulatedDelver", "1,234,567"], [Panel.youUi.rankText.Text, Panel.youUi.nameText.Text, Panel.youUi.scoreText.Text]);
        Assert.Equal(game.State.GetPartyRating().ToString("N0"), Row(0).partyRatingText.Text);
        Assert.False(Panel.noContributionUi.ActiveSelf);
        Assert.Empty(LayoutCheck.Of(Panel.Object).Concat(LayoutCheck.Of(Inspection.Object)).Concat(LayoutCheck.CutOff(Panel)));

        Assert.Equal([90, 66, 66, 66], Enumerable.Range(0, 4).Select(static index => Row(index).Object.Rect.Height));
        // Each place follows from the row above, with a gap of 5: -2 - 90 - 5 = -97, then -97 - 66
        // - 5 = -168.
        Assert.Equal([-2, -97, -168, -239], Enumerable.Range(0, 4).Select(static index => Row(index).Object.Rect.AnchoredPosition.Y));
        Assert.Equal([true, true, true, false], Enumerable.Range(0, 4).Select(static index => Row(index).uiShiny!.IsPlaying));
        // Far down the list, the reused cells must have lost the first row's height and icon.
        List.SnapTo(100);
        Assert.All(List.Cells, static cell => Assert.Equal((66, false), (cell.Object.Rect.Height, Row(cell.Index).firstPlaceIcon!.ActiveSelf)));
    }

    [Fact]
    public void OtherPlayersTextsAreShownAsTheyCame()
    {
        using var game = Open();
        var row = Row(1);
        (string name, string rating, bool canInspect) Show(string name, string? metadata)
        {
            row.Init(new("", name, 7, 5, metadata));
            // Takes out U+2060, an invisible character that joins words, so that the visible text
            // can be compared.
            return (row.nameText.PlainText.Replace("\u2060", ""), row.partyRatingText.PlainText.Replace("\u2060", ""), row.infoButton.Interactable);
        }

        Assert.Equal(("<size=99>Ann", "<b>many", true), Show("<size=99>Ann＃1#2", """{"pr":"<b>many","ct":"tr","v":"1"}"""));
        Assert.Equal("TR", row.flagImg.Sprite!.Name);
        // Without metadata the row keeps the rating and the button state from the call before, so
        // the order of these calls matters.
        Assert.Equal(("Ann＃1", "<b>many", true), Show("Ann＃1", null));
        // A number gets its separator, while other text stays as it is. With a "v" of 2 the party
        // can't be inspected, although its rating is shown.
        Assert.Equal(("Bo", "12,345", false), Show("Bo#1", """{"pr":"12345","v":"2"}"""));
        Assert.Equal(("Cy", "", false), Show("Cy#1", "<html>"));
        Assert.Equal(("Di", "", false), Show("Di#1", """{"pr":{"deep":1},"v":"1"}"""));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void LookingAtAPartyAndItsHeroesChangesNothingOfThePlayers()
    {
        // Upgrades that the player has bought with Medals must not make other players' heroes stronger.
        using var game = Open(before: static () =>
        {
            for (int level = 0; level < 20; level++)
                GameConstants.Instance.retireUpgrades.ForEach(static upgrade => EventManager.IncreaseRetireUpgradeLevel(upgrade.ID));
        });
        // Writes the player's own heroes, items and saved data as one text. It's taken before and
        // after the visit, so a difference anywhere in it fails the test.
        string Own() => Json.General.Write(new object[]
        {
            new InventorySaverCustom().CreateSaveData(), ScoreMetadata.Of(game.State.GetPartyRating(), "", game.State.selectedCharacterGroup),
            game.State.allCharacters.Count, Preferences.GetText("characterSaveDatas"), Preferences.GetText("NotificationData"),
        });
        string before = Own();
        List.SnapTo(60);
        World.Advance(seconds: .1);
        var row = Row(60);
        string rating = row.partyRatingText.Text;
        Hand.Tap(row.infoButton.Object);
        World.Advance(seconds: .3);
        var heroes = Inspection.charactersData;
        // The row's rating comes with the ranking, and the powers are calculated here from the
        // heroes. They must agree in spite of the upgrades bought above.
        Assert.Equal(rating, heroes.Sum(static hero => hero!.GetHeroPower()).ToString("N0"));
        Assert.Equal(3, Inspection.instantiatedCharacters.Count(static model => model.GetInChildren<CharacterLimbs>() is not null));
        Assert.Equal([Inspection.secondaryCam], Camera.All.Select(static camera => camera.Object));
        Assert.Contains("Simulated", Hand.Texts());

        Hand.Tap(Inspection.heroSlotPanels[1].Object);
        World.Advance(seconds: .3);
        Assert.Same(heroes[1], Scenes.Find<HeroDetailsPanel>()!.characterData);
        static void ExpectAStranger() => Assert.DoesNotContain("your hero", string.Join('\n', Hand.Texts()), StringComparison.OrdinalIgnoreCase);
        foreach (string tab in (string[])["Skills", "Training", "Equipment"])
        {
            Hand.Press(tab);
            ExpectAStranger();
        }
        Assert.Equal(rating, heroes.Sum(static hero => hero!.GetHeroPower()).ToString("N0"));
        Hand.Tap(Scenes.Find<EquipmentSlotButton>()!.Object);
        World.Advance(seconds: .3);
        Assert.NotNull(Scenes.Find<ItemDetailsPanel>());
        ExpectAStranger();
        for (int screens = 0; screens < 2; screens++)
        {
            Hand.Press("CloseButton");
            World.Advance(seconds: .3);
        }
        Assert.Equal([Inspection.secondaryCam], Camera.All.Select(static camera => camera.Object));

        Hand.Press("CloseButton");
        World.Advance(seconds: .3);
        Assert.Equal((true, false), (Inspection.topPanel.ActiveSelf, Inspection.topPanelNameField.ActiveSelf));
        Assert.Equal(rating, Row(60).partyRatingText.Text);
        Hand.Press("CloseButton");
        Assert.Equal([Inspection.mainCam], Camera.All.Select(static camera => camera.Object));
        Assert.Empty(Scenes.FindAll<PlayableCharacter_InHeroDetailsPanel>());
        Assert.Equal(before, Own());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void ThePlayersOwnHeroesShowWhatTheyShowAtHomeButNoBadges()
    {
        List<string> home = [];
        using var game = Open(before: () =>
        {
            GameConstants.Instance.retireUpgrades.ForEach(static upgrade => EventManager.IncreaseRetireUpgradeLevel(upgrade.ID));
            HeroTour.Find(CharacterClass.Warrior, ItemType.Helm, Rarity.Rare);
            var party = GlobalVariables.Instance.selectedCharacterGroup.OfType<Character_Data>().ToList();
            party.ForEach(EventManager.CalculateCharacterStats);
            HeroTour.Walk([.. HeroTour.Ways["Stats"]]);
            home = StatsShown();
            HeroTour.Walk("CloseButton", "CloseButton");
            Week.Events.AddContribution(Week.Events.activeEventId, 1_234_567);
        });
        // The player's heroes can be reached by his own card and by his row, and the contribution
        // above puts him in row 0. Three closing steps at the end lead back to the ranking for the
        // next round.
        foreach (var button in (Button[])[Panel.youUi.infoButton, Row(0).infoButton])
        {
            Hand.Tap(button.Object);
            World.Advance(seconds: .3);
            Hand.Tap(Inspection.heroSlotPanels.Find(static slot => slot.characterData is not null)!.Object);
            World.Advance(seconds: .3);
            Assert.DoesNotContain(Scenes.FindAll<NotificationUI>(), static badge => badge.notificationObj.ActiveInHierarchy);
            HeroTour.Walk("All stats");
            Assert.Equal(home, StatsShown());
            HeroTour.Walk("CloseButton", "CloseButton", "CloseButton");
        }
        Assert.Empty(game.Errors);

        static List<string> StatsShown()
        {
            var stats = Scenes.Find<HeroStatDetailsPopUp>()!;
            Label[] labels = [stats.powerText, stats.damageDataText, stats.healthDataText, stats.defenceDataText, stats.utilityDataText];
            return [.. labels.Select(static label => label.Text)];
        }
    }

    [Fact]
    public void EachMedalHasItsStageAndADamagedPartyShowsWhatIsSound()
    {
        using var game = Open();
        var reader = new LeaderboardMetadataCompressor();
        CharacterSaveDataWithItems Hero() => reader.DecompressWholeParty(new() { ["pt"] = SnapshotTests.OneHero })[2]!;
        // Each call of Hero reads the record anew, so the damage done to one hero doesn't reach
        // the others.
        var (odd, stranger, freak) = (Hero(), Hero(), Hero());
        (stranger.CharacterData.characterClass, freak.CharacterData.characterRarity) = (9, 77);
        (odd.CharacterData.characterLevel, odd.CharacterData.modularCharacterId) = (0, -5);
        odd.CharacterData.upgradeSaveDatas =
            [.. odd.CharacterData.upgradeSaveDatas.Select(static training => training with { upgradeLevel = -3 })];
        odd.CharacterData.selectedSkillSaveDatas.Add(new() { skillSlot = 200 });
        odd.CharacterData.equippedItemsSaveDatas.Add(new() { slotType = 99, itemId = 2 });
        // In this record, the hero holds a helm as a weapon. Here it moves to his other hand, and he gets a real weapon instead.
        odd.DeepItemsData.Add(new() { itemId = 3, itemDefinitionId = odd.DeepItemsData[0].itemDefinitionId });
        odd.CharacterData.equippedItemsSaveDatas.Add(new() { slotType = (int)EquipmentSlotType.Shield, itemId = 3 });
        odd.DeepItemsData[0].itemDefinitionId = Character_Initer.StartingItems[CharacterClass.Warrior][0];
        odd.DeepItemsData[0].attributes.Find(static one => one.name == "Upgrade")!.value = int.MaxValue;
        int known = GameConstants.Instance.itemStatBonusSO_Bases[2].id;
        odd.DeepItemsData[0].attributes
            .Add(new() { name = "ItemBonusStats", value = new ItemBonusStats { statids = [9999, known], statValues = [1, .5f] } });

        List<(string, string)> stages = [];
        // The ranks count from 0. The first three have a stage each, and rank 3 shares the last
        // one with 250, which makes four different stages out of five entries.
        foreach (int rank in (int[])[0, 1, 2, 3, 250])
        {
            EventManager.OpenInspectPlayerPanel([stranger, freak, odd], new("", "Eve#1", rank, 1500, "no JSON"));
            World.Advance(seconds: .2);
            // The particles must share one parent, so the effect of the rank shown before has to
            // be gone.
            var effect = Assert.Single(Inspection.inspectPlayerCameraRigObj.GetAllInChildren<ParticleSystem>()
                .Select(static bits => bits.Transform.Parent!).Distinct());
            stages.Add((Inspection.rankBannerSprite.Sprite!.Name, effect.Object.Name));
        }
        Assert.Equal((4, 4, stages[3]),
            (stages.DistinctBy(static one => one.Item1).Count(), stages.DistinctBy(static one => one.Item2).Count(), stages[4]));
        Assert.Equal(Colour.FromHtml("#1F2728"), Inspection.secondaryCam.Get<Camera>()!.Background);
        Assert.Matches("^Rank: 251 .* Contribution: 1,500$", Inspection.playerRankAndScoreText.tmpUi!.PlainText);

        // An unknown class of 9 or rarity of 77 drops the whole hero. The odd one keeps his place
        // at index 2 instead of moving up.
        var hero = Assert.Single(Inspection.charactersData.OfType<Character_Data>());
        Assert.Equal(Inspection.spawnLocations[2].Position, Assert.Single(Inspection.instantiatedCharacters).Transform.Position);
        // Values that are too low become 1: level 0, training level -3 and character id -5.
        Assert.Equal((1, 1, 1), (hero.levelData.currentLevel, hero.upgrades[2].upgradeLevel, hero.modularCharacterId));
        // The helm in the shield slot and the item for slot 99 are dropped, so one item is left.
        // Its impossible upgrade becomes 1, and of its two bonuses the unknown id 9999 goes.
        var weapon = Assert.Single(hero.equippedItems.slotsAndItems, static slot => slot.item is not null).item!;
        Assert.Equal((2, 1), (weapon.Get<int>("Damage"), weapon.Get<int>("Upgrade")));
        Assert.Equal([known], ItemBonusStats.Of(weapon).statids);
        Assert.InRange(hero.GetHeroPower(), 1, 1000);
        // The damage belongs to another player's data, so the player's own save must not be marked
        // as corrupt.
        Assert.False(Preferences.Has("characterSaveDatas.corrupt"));
        Assert.Equal("", string.Concat(game.Errors.Where(static line => !line.Contains("SlotType: 99") && !line.Contains("\"Upgrade\" is"))));
    }
}
