/*
 * Plays a game as a player of the given age and calls a look callback after each rest, so that a
 * test can check what is on the screen just then. Take sets up the game and its language, then
 * either plays a newcomer through the tutorial or leads an older player round menus, popups,
 * services and two dungeons. A way is a list of controls that Go presses in order. A step that
 * fails ends only its own way and is noted in _barred, which the newcomer's and the rich player's
 * tours assert to be empty.
 */
using Tests;

namespace Game.Tests;

/// <summary>Leads through every screen of the game, as far as a player of some age is let in, and stops for a look after each step.</summary>
sealed class GrandTour
{
    /// <summary>
    /// Static fields are initialised in the order of the text, so these prefixes must stay above
    /// OtherWays, which spreads them into its ways.
    /// </summary>
    static readonly string[] Map = ["Map"], Overview = [.. Map, "Overview"], Expedition = [.. Map, "Expedition Arrow"];
    static readonly string[] Settings = ["Settings Button"], Contracts = ["Quests", "Tabs/Contracts"];

    /// <summary>Where neither the heroes' and the forge's tours nor the monkey's errands lead.</summary>
    static readonly string[][] OtherWays =
    [
        [.. Settings, "Support", "OK", "Privacy choices", "Save", "Dropdown"],
        [.. Contracts, "Accept"],
        [.. Contracts, "Give back", "Keep it"],
        ["Ranking", "Inspect", "Hero Slot"],
        [.. Overview, "Change Tier", "Next", "Previous", "Previous"],
        [.. Expedition, "Details"],
        ["PLAY", "Buttons/Party"],
        ["Store", "Iron Chest/More", "Open Several", "Cancel"],
        ["Store", "Wooden Chest/FreeChest", "Video/Close without the reward"],
        ["Store", "Tabs/Diamonds", "Tabs/Market", "Tabs/Other"],
        ["Quests"],
    ];

    readonly Monkey _monkey;
    readonly Action _look;

    /// <summary>Ways that ended early, up to the step that couldn't be taken.</summary>
    readonly List<string> _barred = [];

    GrandTour(Monkey monkey, Action look) => (_monkey, _look) = (monkey, look);

    RealGame Game => _monkey.Game;

    public static void Take(Age age, string language, Action look)
    {
        // Disposal runs in reverse order, so the monkey ends before the folder it plays in.
        using var folder = new SaveFolder();
        using var monkey = age == Age.Newcomer
            ? new(folder, seed: 1, isReturning: false, prepare: static () => Simulation.Tell("consent.answer", null))
            : Monkey.At(age, folder, seed: 1);
        World.Advance(seconds: 8, frame: .1);
        // Throws unless exactly one available locale has this code.
        Locales.Selected = Locales.Available.Single(locale => locale.Code == language);
        var tour = new GrandTour(monkey, look);
        if (age == Age.Newcomer)
            tour.BeTaught();
        else
            tour.SeeEverything(isRich: age == Age.End);
        Assert.DoesNotContain(monkey.Game.Errors, static error => !Monkey.IsExpected(error));
    }

    void BeTaught()
    {
        Rest(1);
        Go("Consent Banner/Window/Details", "Close", "Accept");
        // Remembers the run whose pause menu was already visited. Without it, the novice would
        // stop at once after "Resume", as the pause button is in reach again, and never play on.
        DungeonManager? paused = null;
        var novice = new Novice { Looks = _ => _look() };
        while (!EventManager.IsTutorialCompleted(0))
        {
            novice.PlayUntil(() => EventManager.IsTutorialCompleted(0)
                || Novice.Shown is null && Game.Run != paused && Hand.Reach("Pause") is not null);
            if ((paused = Game.Run) != null)
                Go("Pause", "Resume");
        }
        Assert.Empty(_barred);
    }

    void SeeEverything(bool isRich)
    {
        // Achievements that were earned in the other language are still being told.
        Rest(20);
        _monkey.GoHome(strays: false);
        if (isRich)
            Shortcut.Win(OfflineEarningsManager.Instance.dungeons[0].dungeonSO);
        MeetPopups();
        MeetServices();
        FollowAll(OtherWays);
        VisitMine();

        // The beginner is let in too, with his empty purse and bag.
        HeroTour.FinishQuests();
        if (isRich)
        {
            ForgeTour.StockUp();
            // The forge's ways take the first card, and want one with many affixes whatever the gifts have brought.
            HeroTour.Find(CharacterClass.Mage, ItemType.Helm, Rarity.Mythic, stage: 400);
        }
        FollowAll([.. HeroTour.Ways.Values, .. ForgeTour.Ways.Values]);
        Delve(isWon: false);
        Delve(isWon: true);
        if (isRich)
            Assert.True(_barred.Count == 0, string.Join('\n', _barred));

        // How far these lead depends on what was found on the way.
        FollowAll([.. Monkey.Errands.Values.Where(static way => way[^1] != "ENTER")]);
        // Comes after the check of _barred, as do the errands, so a way that ends early from here
        // on doesn't fail the tour. The last ways are walked once null was set for each slot of
        // the party.
        for (int slot = 0; slot < Game.State.selectedCharacterGroup.Count; slot++)
            EventManager.CharacterInSelectedGroupChanged(null, slot);
        FollowAll([["PLAY", "Buttons/Party"], ["Heroes"], ["Store", "Daily Gift"]]);
    }

    void FollowAll(string[][] ways)
    {
        foreach (string[] way in ways)
        {
            ForgeTour.ForgetReforging();
            Follow(way);
        }
    }

    /// <summary>
    /// Goes home even if the way ended early, so that the next one has a known start. Go alone
    /// stays on the screen it reached.
    /// </summary>
    void Follow(params string[] way)
    {
        Go(way);
        _monkey.GoHome(strays: false);
    }

    void Go(params string[] way)
    {
        foreach (var (done, step) in way.Index())
        {
            if (!TryStep(step))
            {
                // Names the way up to and including the failed step: if "Overview" fails in Map,
                // Overview, Details, done is 1 and "Map, Overview" is noted.
                _barred.Add($"{string.Join(", ", way[..(done + 1)])}. Shown: {string.Join(", ", Hand.Texts().TakeLast(30))}");
                return;
            }
            Rest(.3);
        }
    }

    /// <summary>The monkey waits and scrolls for what can't be pressed at once.</summary>
    bool TryStep(string step)
    {
        // "Skip" counts as at hand when the crafting menu is open, and a forge card is sought by
        // the name of its instance. Such steps go to ForgeTour.Walk; for others the monkey's Run
        // decides, where null means success.
        bool isAtHand = step == "Skip" ? Scenes.Find<CraftingMenu>() is not null
            : Hand.Reach(step == ForgeTour.Card ? "Item Card(Clone)" : step) is not null;
        if (isAtHand)
            ForgeTour.Walk(step);
        return isAtHand || _monkey.Run([step]) is null;
    }

    void Rest(double seconds)
    {
        // Looks once, after the whole time has passed: .3 seconds are three frames and one look.
        World.Advance(seconds, frame: .1);
        _look();
    }

    void VisitMine()
    {
        Go(Overview);
        Rest(1.5);
        if (Scenes.FindAll<OverviewMapIslandIndicatorUi>().Find(static marker => marker.IslandIndex == 0) is { } island)
            Hand.Tap(island.GetInChildren<Button>()!.Object);
        Rest(1);
        _monkey.GoHome(strays: false);
    }

    void MeetPopups()
    {
        var calendar = Scenes.Find<DailyRewardManager>()!;
        calendar.DebugResetEvent();
        OfflineEarningsManager.Instance.expeditionData.accumulatedGold = 987_654_321;
        Meet(PopupId.OfflineEarnings, null);
        Meet(PopupId.DailyReward, calendar);
        Meet(PopupId.Notification, calendar.GetRewardSoForDay(2));
        // The null at the end shows the popup of a player without a reward. Each popup is dated a
        // week earlier: with two rewards, they are 7 and 14 days old, and the failure 21.
        foreach (var (weeks, reward) in Assets.All<CommunityEventReward_SO>().Append(null).Index())
        {
            Meet(PopupId.CommunityEventReward, new CommunityEventRewardPopupInfo
            {
                communityEventReward = reward,
                isSuccesfull = reward is not null,
                leaderboardVersion = $"{Clock.UtcNow.AddDays(-7 * (weeks + 1)):yyyy-MM-dd}",
            });
        }

        void Meet(uint popup, object? payload)
        {
            EventManager.ShowPopup(popup, payload);
            Rest(1.5);
            Scenes.Find<Popup_Base>()?.ClosePopup();
        }
    }

    void MeetServices()
    {
        Scenes.Find<ConsentManager>()!.ShowFirstLayer();
        AchievmentsManager.Instance!.KillSurpriseBoss();
        Rest(1);
        Follow("Consent Banner/Accept");

        Simulation.Tell("backend", "fail");
        ServerTimeManager.Instance.FetchTimeFromServer();
        Rest(1);
        // The failure is lifted before "Retry" is pressed, so that the new attempt doesn't meet it
        // again.
        Simulation.Tell("backend", null);
        Follow("Retry");

        const string description = "savetime:04/01/2026 21:15:09|goldAmount:1.5M|gemAmount:12345|itemAmount:87|heroAmount:9";
        // The login opens from the callback of the commit, so the cloud save has been handed over
        // before its window is shown.
        Outside.Service<ISavedGames>().Commit(new("save", description, TimeSpan.FromHours(931)), [1], static _ => EventManager.OpenGooglePlayLogin());
        Rest(1);
        Follow("Load the cloud save", "Back", "Keep this game", "Go On");
    }

    void Delve(bool isWon)
    {
        // A win takes the last completed dungeon, or the first of all if none is completed yet. A
        // loss takes the first one of the offline earnings.
        var dungeon = isWon ? Game.State.allDungeons.FindLast(static one => one.isCompleted) : OfflineEarningsManager.Instance.dungeons[0].dungeonSO;
        EventManager.StartDungeon(dungeon ?? Game.State.allDungeons[0]);
        Rest(.3);
        // Heroes and enemies are only touched once the dungeon's scene is running.
        Game.Until(() => Game.State.gameState == GameState.InGameScene);
        // Full ultimates and a health bar for each enemy put these displays before the look that
        // follows, without waiting for a fight to bring them.
        foreach (var skill in Game.Heroes.SelectMany(static hero => hero.characterData!.skillDatas))
            skill.ultimateCurrentFill = skill.ultimateMaxFill;
        Game.Enemies.ForEach(EventManager.ActivateBossHealthBar);
        Rest(1);
        Go("Pause", "Settings", "CloseButton", "Resume");
        if (isWon)
            Game.Win();
        else
            Game.Lose();
        Game.Until(static () => Scenes.Find<DungeonClearMenu>() is not null);
        Rest(3);
        Go("Summary", "Claim loot");
        Scenes.Find<ShowAcquiredLootsUi>()!.OnClickSkip();
        Rest(1);
        Follow("BaseCamp");
    }
}
