using static Tests.Shortcut;

namespace Game.Tests;

public sealed class PopupTests : IDisposable
{
    readonly RealGame _game = RealGame.InCamp();

    static uint? Shown => Scenes.FindAll<Popup_Base>().SingleOrDefault()?.popupId;

    static (int, bool) Queue => EventManager.GetPopupCountWithStates([PopupType.MainMenuUiOpen]);

    public void Dispose() => _game.Dispose();

    static void Reward(string header = "", Action? claim = null) =>
        EventManager.AddPopupToShowList(PopupId.Reward,
            new PopUpRewardData { header1Text = header, buttonText = "Mine", onClickClaim = claim });

    static PopUp_CommunityEventReward Event(CommunityEventReward_SO? reward, string version = "one", bool isWon = true)
    {
        EventManager.AddPopupToShowList(PopupId.CommunityEventReward, new CommunityEventRewardPopupInfo
        {
            communityEventReward = reward,
            isSuccesfull = isWon,
            leaderboardVersion = version,
        });
        World.Advance(1);
        return Scenes.Find<PopUp_CommunityEventReward>(inactive: true)!;
    }

    [Fact]
    public void TheyComeOneAtATimeByPriorityAndEachOnlyOnce()
    {
        int claims = 0;
        EventManager.AddPopupToShowList(PopupId.DailyReward, Scenes.Find<DailyRewardManager>());
        EventManager.AddPopupToShowList(PopupId.OfflineEarnings, null);
        Reward("First", () => claims++);
        Reward("Second", () => claims += 10);
        World.Advance(1);
        Assert.Equal((PopupId.Reward, (2, true)), (Shown, Queue));
        Assert.Contains("First", Hand.Texts());

        // Even a popup that should appear at once must wait until the visible one is closed.
        EventManager.AddPopupToShowList(PopupId.Notification, new DailyReward_RewardSO { rewardType = DailyRewardType.ItemRandom });
        Hand.Tap("Mine");
        List<uint?> seen = [];
        for (; Shown is not null; World.Advance(.6))
        {
            seen.Add(Shown);
            Scenes.Find<Popup_Base>()!.ClosePopup();
        }
        Assert.Equal([PopupId.OfflineEarnings, PopupId.DailyReward, PopupId.Notification], seen);
        Assert.Equal((1, (0, false)), (claims, Queue));
        Assert.NotNull(Hand.Reach("Heroes"));
    }

    [Fact]
    public void ThoseThatWaitForTheWayHomeComeWhenItsCurtainHasGoneAndEachAfterTheOther()
    {
        var kinds = Scenes.Find<PopupManager>()!.popups;
        for (int kind = 0; kind < kinds.Count; kind++)
            kinds[kind] = kinds[kind] with { PopupType = [PopupType.MainMenuOpen] };
        EventManager.AddPopupToShowList(PopupId.OfflineEarnings, null);
        Reward();
        World.Advance(1);
        Assert.Null(Shown);

        EventManager.OpenLoadingPanel(GameManager.MainScene, null);
        World.Advance(4);
        Assert.Equal(PopupId.Reward, Shown);
        Hand.Tap("Mine");
        World.Advance(.1);
        Assert.Equal(PopupId.OfflineEarnings, Shown);
    }

    [Fact]
    public void NoneComesOverTheMapARevealOrALesson()
    {
        Tutorial_SO? lesson = null;
        EventManager.OnGetCurrentTutorialStep += () => lesson;
        foreach (var state in (MainMenuState[])[MainMenuState.Map, MainMenuState.ItemClaim, MainMenuState.Normal])
        {
            (_game.State.mainMenuState, lesson) = (state, new() { isActive = state == MainMenuState.Normal });
            Reward();
            World.Advance(2);
            Assert.Null(Shown);
            (_game.State.mainMenuState, lesson) = (MainMenuState.Normal, null);
            World.Advance(1);
            Hand.Tap("Mine");
            Assert.Equal((0, false), Queue);
        }

        // No popup may appear between two steps of a tutorial, either.
        lesson = new() { index = 1, isWaiting = true };
        Reward();
        World.Advance(2);
        Assert.Null(Shown);
        lesson = null;
        World.Advance(1);
        Assert.Equal(PopupId.Reward, Shown);
    }

    [Fact]
    public void AnIdThatTheHostLacksAndAChangeOfSceneBothCountAsClosed()
    {
        Scenes.Find<PopupManager>()!.popups.Add(new(9, [PopupType.MainMenuUiOpen], -1));
        EventManager.AddPopupToShowList(9, null);
        Reward();
        EventManager.AddPopupToShowList(PopupId.OfflineEarnings, null);
        World.Advance(1);
        Assert.Contains("no popup with the id 9", Assert.Single(_game.Errors));
        Assert.Equal(PopupId.Reward, Shown);

        Scenes.Load("MainScene");
        World.Advance(2);
        Assert.Equal((PopupId.OfflineEarnings, (0, true)), (Shown, Queue));
    }

    [Theory]
    [InlineData("Claim", 1000)]
    [InlineData("Claim double", 2000)]
    public void TheExpeditionPaysOnceOrTwice(string button, double gold)
    {
        (OfflineEarningsManager.Instance.expeditionData.accumulatedGold, _game.State.lastCloseTime) = (1000, Clock.UtcNow.AddMinutes(-135));
        double before = Money(CurrencyType.Gold);
        EventManager.AddPopupToShowList(PopupId.OfflineEarnings, null);
        World.Advance(1);
        Assert.Superset(new HashSet<string> { "2h 15m", "12h" }, Hand.Texts().ToHashSet());
        Hand.Press(button);
        World.Advance(4);
        Assert.Equal((gold, null), (Money(CurrencyType.Gold) - before, Shown));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void AnEventPaysWhatItsKindSaysAndOnlyOnce()
    {
        var diamonds = new CommunityEventReward_SO
        {
            rewardType = CommunityEventRewardType.Currency,
            rewardCurrencyType = CurrencyType.Diamonds,
            rewardAmount = 150,
        };
        (double before, int seen) = (Money(CurrencyType.Diamonds), 0);
        List<(PackCharacterResult? heroes, PackItemResult? items)> reveals = [];
        EventManager.OnCommunityEventRewardPopupSeen = () => seen++;
        EventManager.OnOpenStoreItemClaimPanel = (_, heroes, items, _) => reveals.Add((heroes, items));
        EventManager.OnDoesCommunityEventRewardHasRemainingTime = () => true;
        EventManager.OnGetCommunityEventRewardRemainingDuration = () => TimeSpan.FromHours(5);

        Hand.Tap(Event(diamonds).smallClaimButton);
        Event(diamonds);
        Assert.Equal((null, (0, false), 150), (Shown, Queue, Money(CurrencyType.Diamonds) - before));
        Hand.Tap(Event(diamonds, "two").adButton.Object);
        World.Advance(4);
        var lost = Event(diamonds, "three", isWon: false);
        Assert.Equal((false, false, "Continue"), (lost.rewardUi.ActiveSelf, lost.adButton.Object.ActiveSelf, Hand.Read(lost.claimButton)));
        Hand.Tap(lost.claimButton);
        Assert.Equal((450, 3), (Money(CurrencyType.Diamonds) - before, seen));

        var bonus = Event(new() { rewardType = CommunityEventRewardType.Timed, rewardAmount = 20 }, "four");
        Assert.Equal("20% Lasts 5h", Hand.Read(bonus.rewardTypeContainer2));
        Hand.Tap(bonus.claimButton);
        Hand.Tap(Event(new() { rewardType = CommunityEventRewardType.Item }, "five").claimButton);
        Hand.Tap(Event(new() { rewardType = CommunityEventRewardType.Chest, pack = Assets.All<Pack_Character_Random_SO>()[0] },
            "six").claimButton);
        Hand.Tap(Event(new() { rewardType = CommunityEventRewardType.Chest }, "seven").claimButton);
        Assert.Equal((2, 7), (reveals.Count, seen));
        Assert.Equal(Rarity.Mythic, Assert.Single(reveals[0].items!.selectedItems).Get<Rarity>("Rarity"));
        Assert.Contains(Assert.Single(reveals[1].heroes!.characters), _game.State.allCharacters);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void TheCoverOfAnEventGoesWhenThePercentageComesFailsOrTakesFiveSeconds()
    {
        var popup = Event(null, isWon: false);
        _ = popup.SetCompletePercentage(Task.FromException<double>(new IOException()));
        World.Advance(.1);
        Assert.False(popup.loadingPanel.ActiveSelf);

        var late = new TaskCompletionSource<double>();
        _ = popup.SetCompletePercentage(late.Task);
        World.Advance(4.9);
        Assert.True(popup.loadingPanel.ActiveSelf);
        World.Advance(.2);
        Assert.False(popup.loadingPanel.ActiveSelf);
        late.SetResult(57.456);
        World.Advance(.1);
        Assert.Equal(("57.46%", .57456f), (popup.currentTotalScoresText.Text, popup.progressSlider.Value));
    }

    [Fact]
    public void AfterTheFirstGiftThePlayerIsAskedOnceForReminders()
    {
        var calendar = Scenes.Find<DailyRewardManager>()!;
        calendar.DebugResetEvent();
        EventManager.ShowPopup(PopupId.DailyReward, calendar);
        World.Advance(1);
        var popup = Scenes.Find<PopUp_DailyReward>()!;
        Assert.Equal([true, false], popup.indicators.Take(2).Select(static dot => dot.Transform.GetChild(0).Object.ActiveSelf));
        Assert.Contains("Next gift in 11h 59m", Hand.Texts());
        Hand.Tap(popup.claimBtn.Object);
        Scenes.Find<StoreItemClaimPanel>()!.OnClickClaim();

        // If the player opens another screen before the question comes, it waits
        // until he is back in the camp. Short notifications must not wait for it.
        Hand.Press("Heroes");
        EventManager.ContractCompleted(Scenes.Find<ContractManager>()!.contracts[0]);
        World.Advance(1);
        Assert.Equal((null, true), (Shown, Scenes.Find<SmallNotificationUi>() is not null));
        Hand.Press("CloseButton");
        World.Advance(1);
        Assert.Contains(Hand.Texts(), static text => text.StartsWith("Tomorrow's gift:") && text.Contains("100"));

        Hand.Tap("No, thanks");
        popup.ClaimComplete();
        EventManager.RequestPermission();
        World.Advance(1);
        Assert.Equal((null, false), (Shown, Hand.Texts().Contains("Allow")));
    }
}
