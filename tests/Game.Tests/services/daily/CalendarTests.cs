using static Game.Tests.Shopper;

namespace Game.Tests;

public sealed class CalendarTests
{
    static DailyRewardManager Calendar => Scenes.Find<DailyRewardManager>()!;

    static PopUp_DailyReward? Popup => Scenes.Find<PopUp_DailyReward>();

    static List<int> ClaimedDays => Json.Records.Read<DailyRewardSaveData>(Preferences.GetText(DailyRewardManager.SAVE_KEY)).ClaimedDays;

    static void NewPlayer() => Preferences.Delete(DailyRewardManager.SAVE_KEY);

    static string Look(DailyRewardUi tile) => tile.claimedImg.ActiveSelf ? "claimed"
        : tile.leftBg.Get<ShineEffect>()!.IsPlaying ? "open"
        : tile.nextDayNotification.ActiveSelf ? "next" : "locked";

    [Fact]
    public void DaysOpenAtMidnightWaitForThePlayerAndAreClaimedTogether()
    {
        using var folder = new SaveFolder();
        using (var game = RealGame.InCamp(folder, utc: At("2025-03-10 23:50"), prepare: NewPlayer))
        {
            Press(Popup!.claimBtn);
            SeeReveal();
            Assert.Equal((1000, 0), (Gold, Calendar.GetAvailableClaimCount()));
            SetClocks("2025-03-10 23:59:59");
            Assert.False(Calendar.IsDayClaimable(1));
            SetClocks("2025-03-11 00:00");
            Assert.Equal(1, Calendar.GetFirstClaimableDayIndex());
        }
        using (var game = RealGame.InCamp(folder, utc: At("2025-03-14 10:00")))
        {
            List<(int, double)> reminders = [];
            EventManager.OnScheduleNotification += (id, minutes, _, _) => reminders.Add((id, minutes));
            Assert.Equal(["claimed", "open", "open", "open", "open", "next", "locked"], Popup!.dailyRewardUis.Select(Look));
            SetClocks("2025-03-14 10:00");
            Popup.Claim();
            Assert.Equal([0, 1, 2, 3, 4], ClaimedDays);
            Assert.Equal([(4, 840)], reminders);
            var (heroes, loot) = (Reveal.result_character!, Reveal.result_item!);
            Assert.Equal((Heroes[1], "Wolfwind Cape", 2),
                (heroes.characters.Single(), loot.selectedItems.Single().Name, loot.currencyDroppedAmounts.Count));
            Assert.Equal((301_000, 100, 1), (Gold, Diamonds, (int)GlobalStatsTracker.Instance!.Stats.HeroesCollected.Epic));
            SeeReveal();
            Assert.False(Reveal.Object.ActiveSelf);
            Assert.Empty(game.Errors);
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(7)]
    public void GiftsComeOnceWhenTheGameIsKilledAsTheyAreShown(int days)
    {
        SaveFolder killed;
        (double, double, int, int) claimed;
        using (RealGame.InCamp(prepare: NewPlayer))
        {
            Calendar.DebugAddDays(days - 1);
            Press(Popup!.claimBtn);
            (killed, claimed) = (SaveFolder.AfterAKill(), Belongings());
        }
        using (killed)
        using (RealGame.InCamp(killed))
            Assert.Equal((claimed, days, null), (Belongings(), ClaimedDays.Count, Popup));

        static (double, double, int, int) Belongings() => (Diamonds, Gold, Heroes.Count, PlayerInventory.Items.Stacks.Count);
    }

    [Fact]
    public void TheStoresTileShowsTheNextGiftAndGoesWithTheLast()
    {
        using var game = RealGame.InCamp(prepare: NewPlayer);
        Preferences.Set("NotificationPermissionRequested", 1);
        Press(Popup!.claimBtn);
        SeeReveal();
        Open();
        var holder = Store.storeDailyRewardContainer;
        Assert.Equal((1, "next"), (holder.dailyRewardUi.day, Look(holder.dailyRewardUi)));

        int reminders = 0;
        EventManager.OnScheduleNotification += (_, _, _, _) => reminders++;
        Calendar.DebugAddDays(30);
        Press(holder);
        World.Advance(.3);
        Press(Popup!.claimBtn);
        SeeReveal();
        Assert.Equal((7, 0, 0), (ClaimedDays.Count, Calendar.GetAvailableClaimCount(), reminders));
        Assert.Equal((true, false), (Store.Object.ActiveSelf, holder.Object.ActiveSelf));
    }

    [Fact]
    public void TheFirstTutorialHoldsPopupAndTileBackUntilItEnds()
    {
        using var game = RealGame.InCamp();
        int tutorial = Tutorial.Starting;
        EventManager.OnGetCurrentTutorialId += () => tutorial;
        NewPlayer();
        Calendar.Init();
        Open();
        World.Advance(1);
        Assert.Equal((null, false), (Popup, Store.storeDailyRewardContainer.Object.ActiveSelf));
        Hand.Press("CloseButton");
        tutorial = Tutorial.None;
        EventManager.TutorialCompleted(Tutorial.Starting);
        game.Until(() => Popup is not null, seconds: 1);
    }

    [Fact]
    public void AnOldRecordGetsItsThirdAndFifthGiftOnceMore()
    {
        using var game = RealGame.InCamp();
        int items = PlayerInventory.Items.Stacks.Count(static stack => stack.Item.Name == "Wolfwind Cape");
        Preferences.Set(DailyRewardManager.SAVE_KEY, """{"activeRewardID":1,"EventStartTimestamp":1,"ClaimedDays":[0,1,2,3,4,5,6]}""");
        Calendar.Init();
        Calendar.Init();
        Assert.Equal((2, items + 1), (Heroes.Count, PlayerInventory.Items.Stacks.Count(static stack => stack.Item.Name == "Wolfwind Cape")));
        Assert.False(Reveal.Object.ActiveSelf);
    }

    [Fact]
    public void OddClocksOpenNoMoreThanTheyShould()
    {
        using var game = RealGame.InCamp(utc: At("2026-01-05 12:00"), prepare: NewPlayer);
        SetClocks("2025-12-01 12:00");
        Assert.Equal(1, Calendar.GetUnlockedDaysCount());
        ServerTimeManager.Instance.serverTime = default;
        Assert.Equal((0, TimeSpan.Zero), (Calendar.GetAvailableClaimCount(), Calendar.GetRemainingTimeForNextDay()));

        Calendar.useTestMode = true;
        SetClocks("2026-01-05 12:11");
        Assert.Equal((3, 4), (Calendar.GetUnlockedDaysCount(), Calendar.GetRemainingTimeForNextDay().Minutes));
    }

    [Fact]
    public void TheFirstPopupOfALaunchIsSeenFromItsFirstFrameOn()
    {
        using var game = new RealGame(prepare: NewPlayer);
        game.Until(static () => Popup is not null);
        Assert.NotNull(Hand.Reach(Popup!.claimBtn.Object));
    }

    [Fact]
    public void MinimisingTheWindowBringsNoSecondCalendar()
    {
        using var game = RealGame.InCamp(prepare: NewPlayer);
        Preferences.Set("NotificationPermissionRequested", 1);
        int fetches = 0;
        EventManager.OnTimeFetchFromServerComplete += () => fetches++;
        World.Pause(true);
        World.Pause(false);
        game.Until(() => fetches > 0);
        World.Advance(1);
        Press(Popup!.claimBtn);
        SeeReveal();
        World.Advance(2);
        Assert.Null(Popup);
    }

    [Theory]
    [InlineData(1, "100")]
    [InlineData(4, "Epic Cape")]
    [InlineData(7, null)]
    public void TheQuestionForRemindersNamesTheGiftThatComesNext(int days, string? gift)
    {
        using var game = RealGame.InCamp(prepare: NewPlayer);
        Calendar.DebugAddDays(days - 1);
        Press(Popup!.claimBtn);
        SeeReveal();
        World.Advance(2);
        string? question = Hand.Texts().SingleOrDefault(static text => text.StartsWith("Tomorrow's gift"));
        Assert.Equal(gift is not null, question?.Contains(gift!) ?? false);
        Assert.Equal(gift is null, Scenes.Find<Popup_Base>() is null);
    }
}
