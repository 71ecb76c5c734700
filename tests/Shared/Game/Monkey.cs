using Tests;

namespace Game.Tests;

public enum Age { Newcomer, FirstHour, Middle, End }

/// <summary>
/// Plays at random: taps, drags, turns the mouse wheel, minimises the window, changes the clock and the language, makes services fail, and
/// restarts the game. Checks after every action that nothing is broken. The same seed always does the same.
/// </summary>
sealed partial class Monkey : IDisposable
{
    /// <summary>Seconds after which a game in which nothing can be pressed counts as broken.</summary>
    const int LongestDeadEnd = 90;

    static readonly string?[] Conducts = [null, null, "fail", "late 3", "never"];

    /// <summary>Parts of the errors that the game logs on purpose when a service fails.</summary>
    static readonly string[] FailureReports =
    [
        "simulated", "The request failed.", "Nobody is signed in.", "No event found with id",
        "GPGS_SAVE_", "GPGS_LOAD_OPEN_ERROR", "GPGS_LOAD_READ_ERROR", "Load: no answer",
    ];

    readonly string _folder;
    readonly Queue<string> _lastDeeds = [];
    readonly Dictionary<string, int> _presses = [];
    readonly string[] _services;
    readonly Random _random;
    readonly int _seed;
    RealGame _game;
    int _done;
    string? _troubled;
    bool _hasFailed;

    /// <summary>Continues the saved game in this folder, or starts a new one there.</summary>
    public Monkey(string folder, int seed, bool isReturning = true, DateTime? utc = null, Action? prepare = null)
    {
        (_folder, _seed, _random) = (folder, seed, new(seed));
        _game = new(folder, isReturning, seed, utc, prepare);
        _services = [.. Scenes.FindAll<StandIn>().Select(static standIn => standIn.Service)];
    }

    /// <summary>Creates a monkey in a game that has already reached this stage. Playing that far would take weeks.</summary>
    public static Monkey At(Age age, string folder, int seed)
    {
        var monkey = new Monkey(folder, seed, isReturning: age != Age.Newcomer);
        if (age <= Age.FirstHour)
            return monkey;
        monkey._game.WaitForCamp();
        monkey._game.Conquer(islands: age == Age.End ? 6 : 2, tier: age == Age.End ? 2 : 1);
        HeroTour.BecomeVeteran();
        foreach (var currency in Enum.GetValues<CurrencyType>())
            EventManager.IncreaseCurrency(currency, age == Age.End ? 1e9 : 5000);
        monkey.Restart();
        return monkey;
    }

    public RealGame Game => _game;

    /// <summary>Paths of all controls that the monkey has pressed.</summary>
    public IEnumerable<string> Pressed => _presses.Keys;

    public void Play(int deeds)
    {
        while (_done < deeds)
        {
            Act();
            Check();
        }
        GoHome();
        Check();
    }

    public void Dispose() => _game.Dispose();

    void Check()
    {
        if (Fault() is { } fault)
            Fail(fault);
    }

    void Fail(string fault) => Assert.Fail(
        $"Seed {_seed}, deed {_done}: {fault}\nBefore it: {string.Join("\n  ", _lastDeeds)}\nShown: {string.Join(", ", Hand.Texts().TakeLast(30))}");

    void Act()
    {
        var pixel = new Vector2(_random.NextSingle(), _random.NextSingle()) * Input.ScreenSize;
        switch (_random.Next(1000))
        {
            case < 12:
                GoHome();
                Run(Errands.ElementAt(_random.Next(Errands.Count)).Value);
                break;
            case < 100 when TutorialPanel.Current?.WantedTap is { } wanted:
                Do("follow the guide", () => Hand.Tap(wanted));
                break;
            case < 760 and var roll when Control(isCurious: roll % 2 == 0) is var (name, place):
                Press(name, place);
                if (roll > 700)
                    Do("and once more", () => Hand.Tap(place));
                break;
            case < 850:
                Do($"tap at {pixel}", () => Hand.Tap(pixel));
                break;
            case < 900:
                Do($"drag at {pixel}", () => Hand.Drag(pixel, new(_random.Between(-200, 200), _random.Between(-400, 400)), seconds: .1));
                break;
            case < 920:
                Do($"wheel at {pixel}", () => Input.Feed(pixel, held: false, new(0, _random.Next(-6, 7))));
                break;
            case < 984:
                Do("wait", () => World.Advance(_random.Between(.5f, 4), frame: .05));
                break;
            case < 986:
                Do("set the clock", SetClock);
                break;
            case < 991:
                Do("minimise", Minimise);
                break;
            case < 994:
                Do("language", () => Locales.Selected = Locales.Available[_random.Next(Locales.Available.Count)]);
                break;
            case < 998:
                Trouble();
                break;
            default:
                Do("restart", () => Restart(Trouble));
                break;
        }
        World.Advance(_random.Between(0, .3f), frame: .05);
    }

    void Do(string deed, Action work)
    {
        _done++;
        _lastDeeds.Enqueue(deed);
        if (_lastDeeds.Count > 12)
            _lastDeeds.Dequeue();
        work();
    }

    void Press(string name, Vector2 pixel)
    {
        _presses[name] = _presses.GetValueOrDefault(name) + 1;
        Do($"tap {name}", () => Hand.Tap(pixel));
    }

    /// <summary>Returns a random control that can be pressed now, or null.</summary>
    /// <param name="isCurious">If true, prefers the controls that were pressed least. Pure chance rarely gets far into a screen.</param>
    (string name, Vector2 pixel)? Control(bool isCurious = false)
    {
        var controls = Scenes.FindAll<Selectable>().Where(static control => control.CanBeUsed).ToArray();
        _random.Shuffle(controls);
        foreach (var control in isCurious ? [.. controls.OrderBy(one => _presses.GetValueOrDefault(one.Object.Path))] : controls)
        {
            if (Hand.Reach(control.Object) is { } pixel)
                return (control.Object.Path, pixel);
        }
        return null;
    }

    void Minimise()
    {
        World.Pause(true);
        SetClock();
        World.Pause(false);
    }

    void SetClock() => Clock.SetDevice(Clock.UtcNow.AddHours(_random.Between(-3, 30)));

    /// <summary>
    /// Makes a random service fail, answer late or work again. Only one service has
    /// problems at a time. Otherwise the game would hardly ever know the server's time.
    /// </summary>
    void Trouble()
    {
        if (_troubled is not null)
            Simulation.Tell(_troubled, null);
        var (service, conduct) = (_services[_random.Next(_services.Length)], Conducts[_random.Next(Conducts.Length)]);
        _hasFailed |= conduct is "fail" or "never";
        Do($"{service} = {conduct}", () => Simulation.Tell(_troubled = service, conduct));
    }

    public void Restart(Action? prepare = null, bool withTools = false)
    {
        var now = Clock.UtcNow.AddHours(_random.Between(0, 10));
        var errors = _game.Errors;
        _game.Dispose();
        _game = new(_folder, isReturning: false, _random.Next(), now, prepare, withTools: withTools);
        _game.Errors.AddRange(errors);
    }

    string? Fault()
    {
        if (_game.Errors.Find(error => !(_hasFailed && IsExpected(error))) is { } error)
            return error;
        var state = _game.State;
        if (Amounts().Any(static amount => amount is not (>= 0 and < double.MaxValue)))
            return "an amount is negative or not finite";
        var worn = state.allCharacters.SelectMany(static hero => hero.equippedItems.slotsAndItems)
            .Select(static slot => slot.item).OfType<Item>().ToList();
        if (worn.Distinct().Count() < worn.Count || !worn.TrueForAll(PlayerInventory.Items.Contains))
            return "an item is worn twice, or not owned";
        if (state.allCharacters.Exists(static hero => Workplaces(hero) > 1))
            return "a hero works in two places";
        return IsDeadEnd() ? "nothing can be pressed" : null;
    }

    /// <summary>
    /// Whether the game was right to log this error after a service had failed on purpose. Unhandled exceptions are never expected.
    /// </summary>
    public static bool IsExpected(string error) => FailureReports.Any(error.Contains)
        && (!error.Contains("   at ") || error.StartsWith(typeof(SignInException).FullName!));

    static List<InvasionIslandData> Islands => Scenes.Find<InvasionManager>()!.invasionGeneralData.islandDatas;

    /// <summary>
    /// Returns the player's money, the money that waits to be collected, and the skill points and experience of the heroes.
    /// </summary>
    static IEnumerable<double> Amounts() =>
    [
        .. Enum.GetValues<CurrencyType>().Select(Shortcut.Money),
        .. Islands.Select(static island => island.darizavareAmount),
        OfflineEarningsManager.Instance.expeditionData.accumulatedGold,
        .. GlobalVariables.Instance.allCharacters.SelectMany(static hero => (double[])[hero.skillPoints, hero.levelData.currentXpAmount]),
    ];

    static int Workplaces(Character_Data hero) => GlobalVariables.Instance.selectedCharacterGroup.Count(member => member == hero)
        + OfflineEarningsManager.Instance.expeditionData.selectedCharacterIDs.Count(id => id == hero.characterId)
        + Islands.Sum(island => EventManager.GetIslandMineAssignedCharacterIds(island.islandIndex).Count(id => id == hero.characterId));

    bool IsDeadEnd()
    {
        for (int second = 0; _done % 25 == 0 && Control() is null && TutorialPanel.Current?.WantedTap is null; second++)
        {
            if (second == LongestDeadEnd)
                return true;
            Hand.Tap(Input.ScreenSize / 2);
            World.Advance(seconds: 1, frame: .05);
        }
        return false;
    }
}
