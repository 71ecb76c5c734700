/*
 * Brings up notices, empty lists, locked tiers and used-up limits by changing managers, saved
 * values or simulated services, and then stops at the result with Go, Follow and Rest.
 * SeeRareScreens runs the visits one after the other, and most of them undo their simulated
 * failures and go home, so that the next one starts from the camp. SeeBadDay restarts the game
 * with failing services and doesn't restore them, so it belongs at the end of the tour.
 */
using Tests;

namespace Game.Tests;

// Screens that a player rarely sees. Code prepares the game for each of them, and then the usual taps lead there.
partial class GrandTour
{
    /// <summary>Prefix for the names of stops that show tools for developers. Their texts aren't translated.</summary>
    public const string ForDevelopers = "extra-debug";

    void SeeRareScreens(bool isRich)
    {
        MeetNotices();
        SeeQuestsAtTheirEnd();
        SeeOtherClasses();
        FollowAll("extra store", [["Store", "Royal Chest/More"], ["Store", "Guild Hero/More"]]);
        if (isRich)
            FollowAll("extra store", [["Store", "Royal Chest/Open One", "Confirm"], ["Store", "Tavern Guest/Open One", "Confirm"]]);
        // A rich player fights in the last dungeon, a beginner in the first.
        FightEnragedInvader(Game.State.allDungeons[isRich ? ^1 : 0]);
        if (isRich)
            SeeLateMap();
        MeetRewardAndReminder();
        SeeLockedTier();
        SeeVideosUsedUp();
    }

    void MeetNotices()
    {
        _chapter = "extra notice";
        var cloud = Scenes.Find<CloudSavePanel>()!;
        // The two stops show the wait after .5 seconds and the failure 3 seconds later. The answer
        // is reset before Cancel, so that later reads work again.
        Simulation.Tell("savedGames.read", "late 3 fail");
        cloud.NormalLoadFailed();
        // This error is provoked on purpose. Take fails at the end if an unexpected error is still
        // in the list.
        Game.Errors.RemoveAll(static error => error.Contains("Normal load failed"));
        Rest(.5, "cloud waits");
        Rest(3, "cloud fails");
        Simulation.Tell("savedGames.read", null);
        Hand.Press("Failure Screen/Window/Row/Cancel");

        Simulation.Tell("backend", "fail");
        ServerTimeManager.Instance.FetchTimeFromServer();
        World.Advance(seconds: 1, frame: .1);
        // Go stops .3 seconds after the tap on Retry, so a late answer keeps the waiting state
        // visible at that stop.
        Simulation.Tell("backend", "late 3");
        Go("Retry");
        Simulation.Tell("backend", null);
        _monkey.GoHome(strays: false);

        Scenes.Find<SaveRefusedNotice>()!.Tell();
        Dismiss("not saved", "OK");
        var unreadable = UnreadableSaveNotice.Build("/srv/InventorySaveData.dat");
        Rest(1, "not read");
        EngineObject.Destroy(unreadable);
        Outside.Service<IAppUpdates>().StartImmediate(new(UpdateAvailability.Available, true), static _ => { });
        Dismiss("update", "OK");
        Outside.Service<IReminders>().RequestPermission("");
        Dismiss("reminders", "Allow");
        Simulation.Tell("purchases.pay", "fail");
        Go(Monkey.Errands["Diamonds"]);
        Simulation.Tell("purchases.pay", null);
        Dismiss("not bought", "OK");

        // Hand.Press throws if the button can't be reached, so a notice that doesn't appear fails
        // the tour at once. Go would only add it to the barred steps.
        void Dismiss(string stop, string button)
        {
            Rest(1, stop);
            Hand.Press(button);
            _monkey.GoHome(strays: false);
        }
    }

    /// <summary>
    /// Shows the contracts first without ordinary ones, then with long ones. Kinds count from 1 but
    /// contractSOs from 0, hence the kind - 1.
    /// </summary>
    void SeeQuestsAtTheirEnd()
    {
        var manager = Scenes.Find<ContractManager>()!;
        manager.contracts.RemoveAll(static contract => !contract.isBonusContract);
        QuestMenuMainQuestUi.showCompleteUiThisSession = true;
        FollowAll("extra no quests", [Contracts]);

        // Adds the contracts with the longest texts.
        foreach (int kind in (int[])[ContractKind.NamedDungeonInTime, ContractKind.NamedBoss, ContractKind.NamedDungeon, ContractKind.CombinedItem])
            manager.contracts.Add(manager.contractSOs[kind - 1].CreateNewContract());
        // Four contracts were just added, so the range of three can't run out of bounds, and at
        // least one ordinary contract stays inactive.
        manager.contracts.FindAll(static contract => !contract.isBonusContract)[..3].ForEach(static contract => contract.isActive = true);
        FollowAll("extra contracts", [[.. Contracts, "Exchange", "Keep it"]]);
        // Completes an active contract directly, without meeting its goal, only to make the toast
        // appear.
        manager.contracts.Find(static contract => contract.isActive && !contract.isBonusContract)!.OnComplete();
        Rest(.5, "toast");
    }

    void SeeOtherClasses()
    {
        foreach (var kind in (CharacterClass[])[CharacterClass.Mage, CharacterClass.Rogue])
        {
            // Each new hero takes slot 0, so the screens opened next show that class. A stop is
            // then called, for example, "extra-Mage-Heroes-Skills-SkillSlot4".
            EventManager.CharacterInSelectedGroupChanged(HeroTour.Hire(kind, Rarity.Legendary, level: 30), 0);
            FollowAll($"extra {kind}", [HeroTour.Ways["SkillTree"], [.. HeroTour.Ways["Skills"], "Skill Slot 4"], HeroTour.Ways["SlotList"]]);
        }
    }

    void FightEnragedInvader(DungeonData_SO dungeon)
    {
        _chapter = "extra invaded";
        dungeon.InvasionModeData.Invade();
        Shortcut.KnowTheMap(dungeon.islandIndex);
        EventManager.OpenMap(dungeon.id, type: -1);
        Rest(2, "card");
        dungeon.dungeonFlow = Shortcut.FlowOf(dungeon.biome);
        // The heroes can't die and deal no damage, so the boss survives until he is enraged. For
        // the same reason the loop below has to kill the guards itself.
        var options = DebugOptions.Current;
        (options.GodMode, options.HeroDamageMultiplierEnabled, options.HeroDamageMultiplier) = (true, true, 0);
        Game.Remote("EndGameGoldMultiplierAppearChance", "100");
        EventManager.StartDungeon(dungeon);
        Rest(.3, "loading");
        Game.Until(() => Game.State.gameState == GameState.InGameScene);
        // Prevents a surprise boss, who would keep the party from reaching the boss of the dungeon.
        Scenes.Find<SurpriseBossManager>()!.IsEnabled = false;
        var boss = Game.Enemies.OfType<Enemy_Boss>().First();
        boss.enemySO.enrageTime = 6;
        // FindAll returns a new list, so the loop isn't disturbed if a death changes Game.Enemies.
        foreach (var guard in Game.Enemies.FindAll(enemy => enemy != boss))
        {
            // If a miniboss dies with health left, the miniboss's health bar stays, and the boss doesn't get one.
            guard.currentHealth = 0;
            guard.Die();
        }
        // The long limit leaves the party time to walk to the boss, because the countdown only
        // shows once his health bar is there.
        Game.Until(static () => Scenes.Find<BossHealthBarUi>()?.enrageCountdown.ActiveInHierarchy == true, seconds: 60);
        Rest(2, "countdown");
        Game.Until(() => boss.isEnraged);
        Rest(1, "enraged");
        (options.GodMode, options.HeroDamageMultiplierEnabled) = (false, false);

        Game.Win();
        SeeResult();
        // The offer depends on the player's gold: 900 gold gives 900 / 3 + 50 = 350. The 50 keeps
        // it above zero for a player without gold.
        Scenes.Find<EndGameGoldMultiplierButton>()!.Init(new() { amount = Shortcut.Money(CurrencyType.Gold) / 3 + 50 });
        Rest(.3, "gold offer");
        Go("GoldMultiplier");
        Game.Until(static () => Hand.Reach("BaseCamp") is not null);
        Rest(1, "gold paid");
        _monkey.GoHome(strays: false);
    }

    void SeeLateMap()
    {
        var events = CommunityEventManager.Instance!;
        events.AddContribution(events.activeEventId, 1240);
        events.communityEventRewardManager.ActivateReward("2025-12-29", ServerTimeManager.Instance.serverTime.AddHours(-30), 0);
        Scenes.Find<InvasionManager>()!.invasionGeneralData.islandDatas[0].darizavareAmount = 1234;
        // Invades the dungeons of island 0, the island whose marker VisitMine taps below.
        Game.State.allDungeons.FindAll(static dungeon => dungeon.islandIndex == 0).ForEach(static dungeon => dungeon.InvasionModeData.Invade());
        _chapter = "extra guild";
        Go("Large Claim");
        Rest(2, "home");
        Follow("Ranking");
        Go("Quests");
        Hand.Wheel("Scroll View", -6);
        Rest(.5, "mined");
        _monkey.GoHome(strays: false);
        VisitMine();

        var stage = OfflineEarningsManager.Instance.dungeons[0].dungeonSO;
        // Spends until the count reaches 0, so the party screen shows what a player without
        // tickets sees. The loop relies on each call lowering the count.
        while (EventManager.GetCurrentTicketCount(stage.ticketType) > 0)
            EventManager.SpendTicket(stage.ticketType);
        FollowAll("extra no tickets", [[.. Expedition, "Card", "Buttons/Party"]]);
    }

    void MeetRewardAndReminder()
    {
        _chapter = "extra rare";
        // The popup has no texts of its own. The texts of some reminders are used, because they exist in every language.
        EventManager.ShowPopup(PopupId.Reward, new PopUpRewardData
        {
            header1Text = Words("Reminder_1_Title"),
            header2Text = Words("Reminder_3_Title"),
            footerText = Words("Reminder_3_Text"),
            infoText = Words("Reminder_1_Text"),
            rewardText = "<sprite=0>888.8B",
            buttonText = Localizer.GetLocalizedString(LocalizationTable.UI, "Claim"),
        });
        Rest(1.5, "reward");
        Scenes.Find<Popup_Reward>()!.ClosePopup();
        // Waits until no achievement of the last fight is shown any more.
        World.Advance(seconds: 10, frame: .1);

        // .01 minutes are .6 seconds. Number 1 belongs to the texts of Reminder_2, which the next
        // line waits for in the current language.
        Scenes.Find<MobileNotificationManager>()!.ScheduleNotification(1, customTimeInMinutes: .01, null, null);
        Game.Until(static () => Hand.Texts().Contains(Words("Reminder_2_Title")));
        Rest(.5, "reminder");
        World.Advance(seconds: 5, frame: .1);

        static string Words(string key) => Localizer.GetLocalizedString(LocalizationTable.Notifications, key);
    }

    void SeeLockedTier()
    {
        // FinishQuests has unlocked all tiers, so a stricter handler replaces the usual one for
        // this visit. It must be put back, or later screens would show locked tiers too.
        var isUnlocked = EventManager.OnIsTierUnlocked;
        EventManager.OnIsTierUnlocked = static tier => tier <= EventManager.GetInvasionTier();
        Go(Map);
        var panel = Scenes.FindAll<WorldTierPanel>(inactive: true)[0];
        panel.Object.SetActive(true);
        World.Advance(seconds: .5, frame: .1);
        // Pages count from 0, so the highest tier is at HighestTier - 1. The check below needs a
        // player whose invasion tier is lower than that.
        panel.scrollSnap.GoTo(InvasionGeneralData.HighestTier - 1);
        Rest(1, "locked tier");
        Assert.False(panel.changeTierButton.Interactable);
        EventManager.OnIsTierUnlocked = isUnlocked;
        _monkey.GoHome(strays: false);
    }

    void SeeVideosUsedUp()
    {
        // Pretends that 99 videos were watched under each limit, starting now, so the screens show
        // countdowns. Watch(times: 0) at the end lifts the limits again.
        Watch(times: 99);
        FollowAll("extra countdown", [[.. Contracts, "Exchange", "Keep it"], HeroTour.Ways["RetireQuestion"], [.. Expedition, "Details"]]);
        Go("Store");
        // Limiters can share a timer, and one stop per timer is enough. The ten turns of .15
        // seconds give the list 1.5 seconds to scroll there.
        foreach (var limiter in Scenes.FindAll<AdLimiter>().DistinctBy(static limiter => limiter.timerId))
        {
            for (int turn = 0; turn < 10; turn++)
            {
                Monkey.ScrollTo(limiter.Name);
                World.Advance(seconds: .15, frame: .05);
            }
            Rest(1, limiter.timerId);
        }
        _monkey.GoHome(strays: false);
        Watch(times: 0);

        static void Watch(int times)
        {
            var record = new AdLimiterSaveData { currentWatchCount = times, contractCreationTime = ServerTimeManager.Instance.serverTime };
            foreach (string id in (string[])["FreeChest", "Reroll_Ad", "RetireHero", "ExpeditionDouble", StoreHeroesUi.LimiterId])
                Preferences.Set("AdLimiterSaveData_" + id, Json.General.Write(record));
        }
    }

    /// <summary>Starts the game again with the debug panel, and lets all online services fail.</summary>
    void SeeBadDay()
    {
        // Remembered before the restart, because Arrive has to set both again in the new game.
        var (window, language) = (Input.ScreenSize, Locales.Selected.Code);
        _monkey.Restart(withTools: true, prepare: static () =>
        {
            foreach (string call in (string[])["purchases.products", "videos.load", "leaderboard.scores", "account.signIn"])
                Simulation.Tell(call, "fail");
            Simulation.Tell("account.signedIn", "no");
        });
        Arrive(window, language, seconds: 8);
        _monkey.GoHome(strays: false);
        FollowAll("extra bad day", [["Store", "Tabs/Diamonds", "Tabs/Market", "Tabs/Other"], ["Store", "Bundle"], ["Ranking"], Settings]);

        _chapter = ForDevelopers;
        // SeeEverything has emptied the party before this, so the test dungeon needs a new hero.
        EventManager.CharacterInSelectedGroupChanged(HeroTour.Hire(CharacterClass.Warrior, Rarity.Rare), 0);
        Go("Debug");
        foreach (string page in DebugCategory.All)
            Go($"Categories/{page}");
        Go($"Categories/{DebugCategory.Ads}", nameof(DebugOptions.OpenTestSuite), "Load");
        Hand.Press("Video Test Suite/Window/Close");
        Hand.Press("Debug");
        Go($"Categories/{DebugCategory.TestDungeon}", nameof(DebugOptions.EnterTestDungeon), "Free training");
        // For a beginner, barred steps don't fail the tour. This check does, at any age, if the
        // test dungeon wasn't reached.
        Assert.NotNull(Scenes.Find<UpgradeButton>());
    }
}
