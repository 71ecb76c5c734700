using Tests;

namespace Game.Tests;

/// <summary>
/// Plays the whole game as somebody would who likes it: three visits of a quarter of an hour a day, with the game closed in between.
/// He knows what the screens show him and what he remembers of them, and he acts through the pointer alone. He pays for nothing and watches no video.
/// </summary>
/// <param name="folder">His data folder, empty at first.</param>
sealed partial class Player(string folder, int seed)
{
    static readonly int[] HoursOfVisits = [8, 13, 20];
    static readonly DateTime FirstDay = new(2026, 1, 5, 0, 0, 0, DateTimeKind.Utc);

    /// <summary>With less of the visit left than this, in seconds, he begins no run.</summary>
    const double ShortestRest = 75;

    /// <summary>So often in one visit he may find that a screen doesn't do what he expects, before he gives the game up.</summary>
    const int MostStumbles = 5;

    readonly Novice _novice = new();
    readonly Queue<(string name, Action deed)> _plan = [];

    /// <summary>He never takes a hero of this class along once the first lessons are over.</summary>
    public CharacterClass Without { get; init; }

    public double SecondsOfAVisit { get; init; } = 15 * 60;

    /// <summary>Those behind him.</summary>
    public int Visits { get; set; }

    public int Day => Visits / HoursOfVisits.Length + 1;

    public bool IsEvening => Visits % HoursOfVisits.Length == 0;

    /// <summary>Looks over his shoulder. He never reads it.</summary>
    public Chronicle Chronicle { get; } = new();

    /// <summary>Starts the game, plays until his time is up, and closes it.</summary>
    public void Visit()
    {
        var now = FirstDay.AddDays(Day - 1).AddHours(HoursOfVisits[Visits % HoursOfVisits.Length]);
        using var world = World.Start(new() { DataFolder = folder, Seed = seed * 1000 + Visits, Utc = now, IsUnseen = true });
        GameStart.Begin(Shortcut.Content);
        World.Step(Frame);
        using (Chronicle.Watch(Day))
        {
            Play();
            World.Quit();
        }
        Visits++;
    }

    void Play()
    {
        _plan.Clear();
        _rates.Clear();
        _hasMetInvaders = _hasSeenContracts = false;
        bool hasArrived = true;
        for (int stumbles = 0; ; hasArrived = false)
        {
            try
            {
                GoHome();
                if (_plan.Count == 0)
                    MakePlan(hasArrived);
                var (name, deed) = _plan.Peek();
                if (name == Chronicle.Dungeons && Clock.RealTime > SecondsOfAVisit - ShortestRest)
                    return;
                Chronicle.Doing = name;
                deed();
                _plan.Dequeue();
            }
            catch (Interruption)
            {
                // What he was about to do comes after it.
            }
            catch (TimeoutException endless)
            {
                Chronicle.Faults.Add($"Day {Day}: {endless.Message}");
                return;
            }
            catch (Stumble stumble) when (++stumbles < MostStumbles)
            {
                Chronicle.Faults.Add($"Day {Day}, {Chronicle.Doing}: {stumble.Message}");
                _plan.TryDequeue(out _);
            }
        }
    }

    /// <summary>The round through the camp, then a run. The longer errands are for the beginning of a visit.</summary>
    void MakePlan(bool hasArrived)
    {
        // The guide and the popups take a moment to speak up.
        _plan.Enqueue(("Gifts", static () => Pause(1)));
        _plan.Enqueue(("Quests", ClaimQuests));
        if (hasArrived)
            _plan.Enqueue(("Store", Shop));
        _plan.Enqueue(("Party", ChooseParty));
        _plan.Enqueue(("Party", TendHeroes));
        if (hasArrived || _runs % 3 == 0)
        {
            _plan.Enqueue(("Forge", Combine));
            _plan.Enqueue(("Party", DressAfterForging));
            _plan.Enqueue(("Salvage", Salvage));
        }
        if (hasArrived)
        {
            _plan.Enqueue(("Expedition", FillExpedition));
            _plan.Enqueue(("Mines", TendMines));
            _plan.Enqueue(("Retiring", Retire));
            _plan.Enqueue(("Legacy", BuyLegacy));
        }
        if (hasArrived || _hasLost || _runs % 2 == 0)
            _plan.Enqueue(("Training", SpendGold));
        _plan.Enqueue((Chronicle.Dungeons, EnterDungeon));
    }
}
