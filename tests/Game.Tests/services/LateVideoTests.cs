/*
 * Checks that a video which comes late pays for what was on offer at the click, and does so
 * without disturbing what the player does by then. Each Offer bundles the steps to open an offer,
 * the button, a distraction and the amount to measure, so that the same test can run through all
 * of them by name. A test opens the offer, reads the amount, presses the button, lets the game
 * give up waiting and compares the growth after the video's time has passed. The helpers at the
 * end bring the game into the state that an offer needs. They act on the one running game, which
 * must exist before any of them is called.
 */
using Tests;
using static Game.Tests.Shopper;
using static Game.Tests.Traveller;

namespace Game.Tests;

/// <summary>Tests every offer of a video. The player does something else before the video comes.</summary>
public sealed class LateVideoTests : IDisposable
{
    /// <param name="Button">Name of the control that asks for the video.</param>
    /// <param name="Meanwhile">What the player does when the game has stopped waiting for the video.</param>
    /// <param name="Owned">Returns the amount that the offer can increase.</param>
    /// <param name="Alone">By how much this amount grows if no video comes.</param>
    sealed record Offer(Action Open, string Button, Action Meanwhile, Func<double> Owned, double Alone, double WithVideo);

    /// <summary>
    /// xUnit creates the class anew for each case, so each starts with its own game. The
    /// initializer runs before the constructor, which already needs the game to finish the quests.
    /// </summary>
    readonly RealGame _game = RealGame.InCamp(prepare: static () => Shortcut.KnowTheMap());
    readonly Dictionary<string, Offer> _offers;

    public LateVideoTests()
    {
        HeroTour.FinishQuests();
        // The entries only hold delegates; nothing opens until a test calls Open. The last two
        // numbers are the growth without and with the video. An earnings popup of 1000 pays 1000
        // alone and 2000 doubled, while the gold of a run is already paid, so only the additional
        // 1000 counts.
        _offers = new()
        {
            ["retirement"] = new(static () => AskToRetire(CharacterClass.Rogue), "Watch and retire", static () =>
            {
                // The Mage is hired after the first count, which explains the growth of 1 in both
                // cases. With the video it also shows that the Rogue, whose panel was left, isn't
                // retired: otherwise the sum would be 0.
                HeroTour.Walk("Not yet", "CloseButton");
                AskToRetire(CharacterClass.Mage);
            }, static () => Heroes.Count, 1, 1),
            ["contract"] = new(AskToExchange, "Reroll_Ad", AskToGiveBack, static () => Contracts.Count(static one => one.isActive), 0, 0),
            ["earnings popup"] = new(ShowEarnings, "OfflineEarningsPopup", static () => Press("Claim"), static () => Gold, 1000, 2000),
            ["event popup"] = new(ShowEvent, "CommunityEventReward", static () => Press("Claim"), static () => Diamonds, 150, 300),
            ["expedition"] = new(ShowExpedition, "ExpeditionDouble", static () => Press("Claim"), static () => Gold, 1000, 2000),
            ["chest"] = new(static () => Shopper.Open(StoreOpenState.GearChest), "FreeChest", static () => Press("CloseButton"),
                static () => GlobalVariables.Instance.packBoughtCounts.Sum(static one => one.boughtCount), 0, 1),
            ["hero for sale"] = new(static () => Shopper.Open(StoreOpenState.Heroes), "StoreHeroFree", RenewShop,
                static () => Heroes.Count + (Store.storeHeroesUi.charactersOnSaleData[0].data.isBought ? 10 : 0), 0, 1),
            ["gold of a run"] = new(ShowResult, "GoldMultiplier", GoHome, static () => Gold, 0, 1000),
        };
    }

    static List<Contract_Data_Base> Contracts => EventManager.GetAllContracts();

    /// <summary>
    /// The panel must be found while it is closed too, hence the search among inactive objects.
    /// </summary>
    static QuestMenuPanel Quests => Scenes.Find<QuestMenuPanel>(inactive: true)!;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("retirement")]
    [InlineData("contract")]
    [InlineData("earnings popup")]
    [InlineData("event popup")]
    [InlineData("expedition")]
    [InlineData("chest")]
    [InlineData("hero for sale")]
    [InlineData("gold of a run")]
    public void AVideoBringsWhatWasOnOfferAtTheClickOrNothing(string name)
    {
        var offer = _offers[name];
        // The three rounds share one game, so each must leave it in a state in which the offer can
        // be opened again.
        foreach (string show in (string[])["never", "late 12 fail", "late 12"])
        {
            Simulation.Tell("videos.show", show);
            offer.Open();
            _game.Until(() => Hand.Reach(offer.Button) is not null);
            // Read after Open, because opening may change the amount itself: the retirement hires
            // its hero there.
            double before = offer.Owned();
            Hand.Press(offer.Button);
            // The video is still due at 12 seconds, but after 5.1 the game must run at normal
            // speed and with sound again.
            World.Advance(5.1);
            Assert.Equal((1, 0), (Clock.Scale, Mixer.GetFloat("sfxVolume")));
            offer.Meanwhile();
            // 5.1 and 12 make 17.1 seconds, so a video that is 12 seconds late has come by now.
            World.Advance(12);
            // The tuples carry the kind of show only so that a failure tells which round it was.
            Assert.Equal((show, show == "late 12" ? offer.WithVideo : offer.Alone), (show, offer.Owned() - before));
            Assert.Equal((1, 0), (Clock.Scale, Mixer.GetFloat("sfxVolume")));
            // A chest or hero may play its reveal, which has to end before the next round opens
            // the offer.
            if (Reveal.isTimelinePlaying)
                SeeReveal();
            // This is the question about the Mage that the retirement's distraction left open.
            if (Hand.TryFind("Not yet") is not null)
                HeroTour.Walk("Not yet", "CloseButton");
        }
        Assert.Empty(_game.Errors);
    }

    [Theory]
    [InlineData("retirement", -1)]
    [InlineData("earnings popup", 2000)]
    [InlineData("event popup", 300)]
    [InlineData("expedition", 2000)]
    [InlineData("chest", 2)]
    [InlineData("hero for sale", 11)]
    [InlineData("gold of a run", 1000)]
    public void WhoeverAsksAgainBecauseNoVideoCameGetsNoMoreThanIsThere(string name, double gain)
    {
        var offer = _offers[name];
        Simulation.Tell("videos.show", "late 12");
        offer.Open();
        _game.Until(() => Hand.Reach(offer.Button) is not null);
        double before = offer.Owned();
        Hand.Press(offer.Button);
        // At 7 seconds the game has given up waiting, but the first video is still to come at 12.
        // The second click thus leaves two requests open, and the 20 seconds below outlast both.
        World.Advance(7);
        // The store creates its heroes again each time it opens.
        if (name == "hero for sale")
            offer.Open();
        Hand.Press(offer.Button);
        World.Advance(20);
        // Only the chest pays twice. One hero can be retired only once, so the count falls by 1.
        // The hero for sale gives 11: 1 for the new hero and 10 because the shop marks him as
        // bought.
        Assert.Equal(gain, offer.Owned() - before);
        Assert.Equal((1, 0), (Clock.Scale, Mixer.GetFloat("sfxVolume")));
        Assert.Empty(_game.Errors);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AChestWhoseStoreIsLongClosedOpensWhenThePlayerStandsInTheCampAgain(bool isOnTheMap)
    {
        Simulation.Tell("videos.show", "late 10");
        Shopper.Open(StoreOpenState.GearChest);
        _game.Until(static () => Hand.Reach("FreeChest") is not null);
        int items = PlayerInventory.Items.Stacks.Count;
        Hand.Press("FreeChest");
        World.Advance(5.1);
        // 5.1 and 4.7 make 9.8, just short of the 10 of the video, so the journey begins right
        // before it comes.
        Press("CloseButton", 4.7);
        // The video comes while the player is on his way.
        if (isOnTheMap)
            Hand.Press("Map");
        else
            EventManager.StartDungeon(RealGame.SmallDungeon());
        World.Advance(5);
        // The items are in the inventory while the player is still away. Only the display of the
        // chest waits for the camp.
        Assert.True(PlayerInventory.Items.Stacks.Count > items);
        if (isOnTheMap)
        {
            // With the map's camera as the only one on, the reveal can't have started over the
            // map.
            Assert.Equal(["Map Camera"], CamerasOn);
            Press("Leave Map");
        }
        else
        {
            // The display of gold in a run must not wait for the chest, which only opens in the camp.
            EventManager.IncreaseCurrency(CurrencyType.Gold, 1000);
            World.Advance(3);
            Assert.Equal(Gold, Scenes.Find<CurrencyTextSetter>()!.LastAmount);
            _game.Run.EndDungeon();
        }
        _game.Until(static () => Scenes.Find<StoreItemClaimPanel>() is { claimButton.ActiveSelf: true });
        Press(Reveal.claimButton.Get<Button>());
        // After the claim the reveal must have given the view back to the camp, and the one video
        // counts as one watch.
        Assert.Equal(["Main Camera"], CamerasOn);
        Assert.Equal(1, Chest("Wooden Chest").adButton!.Get<AdLimiter>()!.CurrentWatchCount);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void AVideoThatARestoreOvertakesPaysNothingToTheOtherGame()
    {
        // The copy is taken before the popup opens, so it holds none of its diamonds.
        var copy = Cloud.Members();
        Simulation.Tell("videos.show", "late 12");
        var offer = _offers["event popup"];
        offer.Open();
        _game.Until(() => Hand.Reach(offer.Button) is not null);
        Hand.Press(offer.Button);
        World.Advance(6);
        // The restore happens 6 seconds after the click, halfway to the video. When that comes,
        // the restored game must have neither the 150 nor the 300.
        Cloud.Hold(copy, secondsPlayed: 0);
        Assert.Equal(Status.Success, Cloud.Restore());
        World.Advance(15);
        Assert.Equal(0, Diamonds);
        Assert.Equal((1, 0), (Clock.Scale, Mixer.GetFloat("sfxVolume")));
        Assert.Empty(_game.Errors);
    }

    /// <summary>
    /// Hires a new hero each time, so no round depends on one who was retired before.
    /// </summary>
    static void AskToRetire(CharacterClass characterClass)
    {
        EventManager.OpenRetireHeroPanel(HeroTour.Hire(characterClass, Rarity.Epic));
        World.Advance(.1);
        HeroTour.Walk("Retire with a video");
    }

    static void AskToExchange()
    {
        // The second contract is active so that the player has one to give back while the video
        // for the first is pending.
        Contracts[1].isActive = true;
        EventManager.OpenQuestMenuPanel();
        World.Advance(.1);
        Quests.panels.Find(static row => row.contract == Contracts[0])!.OnClickReroll();
    }

    static void AskToGiveBack()
    {
        // The question about the reroll has to be closed before the other row can be used.
        HeroTour.Walk("Keep it");
        Quests.panels.Find(static row => row.contract == Contracts[1])!.OnClickCancel();
    }

    static void ShowEarnings()
    {
        OfflineEarningsManager.Instance.expeditionData.accumulatedGold = 1000;
        EventManager.AddPopupToShowList(PopupId.OfflineEarnings, null);
    }

    /// <summary>
    /// The frame number makes the version differ from round to round, so a popup isn't the same
    /// event as the one before.
    /// </summary>
    static void ShowEvent() => EventManager.AddPopupToShowList(PopupId.CommunityEventReward, new CommunityEventRewardPopupInfo
    {
        communityEventReward = new()
        {
            rewardType = CommunityEventRewardType.Currency,
            rewardCurrencyType = CurrencyType.Diamonds,
            rewardAmount = 150,
        },
        isSuccesfull = true,
        leaderboardVersion = $"{Clock.Frame}",
    });

    static void ShowExpedition()
    {
        // The expedition needs a completed dungeon. The accumulated gold is set again on each
        // call, because a claim of the previous round has used it up.
        OfflineEarningsManager.Instance.dungeons[0].dungeonSO.DungeonCompleted();
        OfflineEarningsManager.Instance.expeditionData.accumulatedGold = 1000;
        EventManager.OpenOfflineEarningsMenu();
        World.Advance(1);
        if (Hand.Reach("Details") is not null)
            Press("Details");
    }

    /// <summary>
    /// Moves the device and the server by the same 8 hours, so they still agree but the shop offers
    /// new heroes. A late video then adds 1 for the hero and not 11, since the first hero now on
    /// sale isn't bought.
    /// </summary>
    static void RenewShop()
    {
        Clock.SetDevice(Clock.UtcNow.AddHours(8));
        ServerTimeManager.Instance.serverTime = ServerTimeManager.Instance.serverTime.AddHours(8);
    }

    void ShowResult()
    {
        _game.Enter(RealGame.SmallDungeon());
        _game.Lose();
        _game.WaitForResult();
        World.Advance(1.3);
        Press("Claim loot");
        var offer = Traveller.Find<EndGameGoldMultiplierButton>();
        // At a chance of 100 the button appears each time.
        _game.Remote("EndGameGoldMultiplierAppearChance", "100");
        // Init doesn't settle on the same multiplier each time, so it is repeated until the header
        // reads "x2". Only then does a reward of 1000 grow by exactly the 1000 that the table
        // expects.
        do
            offer.Init(new() { amount = 1000 });
        while (offer.multiplierHeaderText.Text != "x2");
    }

    void GoHome()
    {
        Press("Base Camp");
        _game.Until(() => _game.State.gameState == GameState.InMainScene);
    }
}
