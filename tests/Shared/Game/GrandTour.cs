using Tests;

namespace Game.Tests;

/// <summary>
/// Leads through all screens that a player can see at a given point of the
/// game, and stops after each step, so that a test can look at the screen.
/// </summary>
sealed partial class GrandTour
{
    const double WidestAmount = 888.8e9;

    static readonly string[] Map = ["Map"], Overview = [.. Map, "Overview"], Expedition = [.. Map, "Expedition Arrow"];
    static readonly string[] Settings = ["Settings Button"], Contracts = ["Quests", "Tabs/Contracts"];

    /// <summary>
    /// Taps to the screens that aren't covered by <see cref="HeroTour"/>, <see cref="ForgeTour"/> and <see cref="Monkey.Errands"/>.
    /// </summary>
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
    readonly Action<string> _look;

    /// <summary>Steps that weren't possible, each with the steps before it.</summary>
    readonly List<string> _barred = [];

    /// <summary>Prefix for the names of the stops, because the same taps can lead to something else in another part of the tour.</summary>
    string _chapter = "";

    GrandTour(Monkey monkey, Action<string> look) => (_monkey, _look) = (monkey, look);

    RealGame Game => _monkey.Game;

    /// <param name="look">
    /// Called at each stop with its name. The names are the same in every language and at every point of the game.
    /// </param>
    /// <param name="window">Size of the window in pixels. Null: the usual size.</param>
    public static void Take(Age age, string language, Action<string> look, Vector2? window = null)
    {
        using var folder = new SaveFolder();
        using var monkey = age == Age.Newcomer
            ? new(folder, seed: 1, isReturning: false, prepare: static () => Simulation.Tell("consent.answer", null))
            : Monkey.At(age, folder, seed: 1);
        Arrive(window ?? Input.ScreenSize, language, seconds: age == Age.Newcomer ? .5 : 8);
        var tour = new GrandTour(monkey, look);
        if (age == Age.Newcomer)
            tour.BeTaught();
        else
            tour.SeeEverything(isRich: age == Age.End);
        Assert.DoesNotContain(monkey.Game.Errors, static error => !Monkey.IsExpected(error));
    }

    static void Arrive(Vector2 window, string language, double seconds)
    {
        Input.ScreenSize = window;
        World.Advance(seconds, frame: .1);
        Scenes.Find<GameSettingsManager>()!.LanguageChanged(Locales.Available.ToList().FindIndex(locale => locale.Code == language));
    }

    void SeeEverything(bool isRich)
    {
        foreach (var currency in isRich ? Enum.GetValues<CurrencyType>() : [])
            Shortcut.SetMoney(currency, WidestAmount);
        // Waits until no achievement is shown any more. Its text would still be in the language before the change.
        World.Advance(seconds: 20, frame: .1);
        _monkey.GoHome(strays: false);
        _chapter = "camp";
        Rest(0, "home");
        if (isRich)
            Shortcut.Win(OfflineEarningsManager.Instance.dungeons[0].dungeonSO);
        MeetPopups();
        MeetServices();
        FollowAll("camp", OtherWays);
        VisitMine();

        // Unlocks all screens. A beginner sees them with little money and few items.
        HeroTour.FinishQuests();
        if (isRich)
        {
            ForgeTour.StockUp();
            ForgeTour.FindManyAffixes();
        }
        FollowAll("camp", [.. HeroTour.Ways.Values, .. ForgeTour.Ways.Values]);
        Delve(isWon: false);
        Delve(isWon: true);
        ExpectNoneBarred();

        // These ways may end early, because they depend on random loot. So their failures don't count.
        FollowAll("camp", Monkey.Errands.Values.Where(static way => way[^1] != "ENTER"));
        _barred.Clear();
        SeeRareScreens(isRich);
        for (int slot = 0; slot < Game.State.selectedCharacterGroup.Count; slot++)
            EventManager.CharacterInSelectedGroupChanged(null, slot);
        FollowAll("alone", [["PLAY", "Buttons/Party"], ["Heroes"], ["Store", "Daily Gift"]]);
        SeeBadDay();
        ExpectNoneBarred();

        void ExpectNoneBarred() => Assert.True(!isRich || _barred.Count == 0, string.Join('\n', _barred));
    }

    void FollowAll(string chapter, IEnumerable<string[]> ways)
    {
        _chapter = chapter;
        foreach (string[] way in ways)
        {
            ForgeTour.ForgetReforging();
            Follow(way);
        }
    }

    void Follow(params string[] way)
    {
        Go(way);
        // Opening a chest takes some seconds, so this stops up to three times.
        for (int look = 1; look <= 3 && Scenes.Find<StoreItemClaimPanel>() is not null; look++)
            Rest(1.5, $"{NameOf(way)} {look}");
        _monkey.GoHome(strays: false);
    }

    void Go(params string[] way)
    {
        foreach (var (done, step) in way.Index())
        {
            if (!TryStep(step))
            {
                _barred.Add($"{string.Join(", ", way[..(done + 1)])}. Shown: {string.Join(", ", Hand.Texts().TakeLast(30))}");
                return;
            }
            // The ranking needs many frames until it shows its first page.
            if (step == "Ranking")
                World.Advance(seconds: 2);
            Rest(.3, NameOf(way[..(done + 1)]));
        }
    }

    static string NameOf(string[] way) =>
        string.Join(' ', way.Select(static step => string.Concat(step.Replace("Tabs/", "").Replace("(Clone)", "").Where(char.IsAsciiLetterOrDigit))));

    /// <summary>
    /// Takes one step. If that isn't possible at once, the monkey waits and scrolls until it is. Returns false if it never is.
    /// </summary>
    bool TryStep(string step)
    {
        bool isAtHand = step == "Skip" ? Scenes.Find<CraftingMenu>() is not null
            : Hand.Reach(step == ForgeTour.Card ? "Item Card(Clone)" : step) is not null;
        if (isAtHand)
            ForgeTour.Walk(step);
        // A wide window has no arrow to the expedition's island, because the island itself is visible. Then its sign is tapped.
        return isAtHand || _monkey.Run([step]) is null || step == Expedition[^1] && TryStep("Expedition Sign");
    }

    void Rest(double seconds, string stop)
    {
        World.Advance(seconds, frame: .1);
        _look($"{_chapter} {stop}".Replace(' ', '-'));
    }

    void VisitMine()
    {
        Go(Overview);
        Rest(1.5, "islands");
        if (Scenes.FindAll<OverviewMapIslandIndicatorUi>().Find(static marker => marker.IslandIndex == 0) is { } island)
            Hand.Tap(island.GetInChildren<Button>()!.Object);
        Rest(1, "mine");
        _monkey.GoHome(strays: false);
    }

    void MeetPopups()
    {
        _chapter = "popup";
        foreach (var (stop, popup, payload) in Shortcut.Popups())
        {
            EventManager.ShowPopup(popup, payload);
            Rest(1.5, stop);
            Scenes.Find<Popup_Base>()?.ClosePopup();
        }
    }

    void MeetServices()
    {
        _chapter = "service";
        Scenes.Find<ConsentManager>()!.ShowFirstLayer();
        AchievmentsManager.Instance!.KillSurpriseBoss();
        Rest(1, "achievement");
        Follow("Consent Banner/Accept");

        Simulation.Tell("backend", "fail");
        ServerTimeManager.Instance.FetchTimeFromServer();
        Rest(1, "no time");
        Simulation.Tell("backend", null);
        Follow("Retry");

        const string description = "savetime:04/01/2026 21:15:09|goldAmount:1.5M|gemAmount:12345|itemAmount:87|heroAmount:9";
        Outside.Service<ISavedGames>().Commit(new("save", description, TimeSpan.FromHours(931)), [1], static _ => EventManager.OpenGooglePlayLogin());
        Rest(1, "cloud");
        Follow("Load the cloud save", "Back", "Keep this device's save", "Go On");
    }

    void Delve(bool isWon)
    {
        _chapter = isWon ? "won" : "lost";
        var dungeon = isWon ? Game.State.allDungeons.FindLast(static one => one.isCompleted) : OfflineEarningsManager.Instance.dungeons[0].dungeonSO;
        EventManager.StartDungeon(dungeon ?? Game.State.allDungeons[0]);
        Rest(.3, "loading");
        Game.Until(() => Game.State.gameState == GameState.InGameScene);
        foreach (var skill in Game.Heroes.SelectMany(static hero => hero.characterData!.skillDatas))
            skill.ultimateCurrentFill = skill.ultimateMaxFill;
        Game.Enemies.ForEach(EventManager.ActivateBossHealthBar);
        Rest(1, "fight");
        Go("Pause", "Settings", "CloseButton", "Resume");
        InGameStats.Instance!.TapDamageDone(123_400);
        if (isWon)
            Game.Win();
        else
            Game.Lose();
        SeeResult();
        Follow("BaseCamp");
    }

    void SeeResult()
    {
        Game.Until(static () => Scenes.Find<DungeonClearMenu>() is not null);
        Rest(3, "result");
        Go("Summary", "Claim loot");
        Scenes.Find<ShowAcquiredLootsUi>()!.OnClickSkip();
        Rest(1, "loot");
    }
}
