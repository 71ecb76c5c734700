namespace Tests;

/// <summary>
/// The simulated player. He plays the whole game like a person who likes it. He only knows what his
/// <see cref="Eyes"/> have shown him, and he only acts through the pointer. To make sure of that, the files of
/// this class don't use the game's namespace. He never pays and never watches a video.
/// </summary>
sealed partial class Player
{
    public const string Dungeons = "Dungeons";

    /// <summary>Seconds that must be left of a visit for the player to start another run.</summary>
    const double ShortestRest = 75;

    /// <summary>
    /// Number of surprises in one visit that end the whole playthrough with an
    /// exception. A surprise is a screen that doesn't do what the player expects.
    /// </summary>
    const int MostStumbles = 5;

    readonly Queue<(string name, Action deed)> _plan = [];

    /// <summary>Name of the class that the player keeps out of his party after the first tutorial.</summary>
    public required string Without { get; init; }

    public required double SecondsOfAVisit { get; init; }

    /// <summary>If true, the player buys legacy upgrades of every kind, not only those that make heroes stronger.</summary>
    public bool WantsAllLegacies { get; init; }

    /// <summary>Names of the skills that the player prefers, the best first.</summary>
    public required string[] Favourites { get; init; }

    /// <summary>Names of skills in <see cref="Favourites"/> that the player only learns because others need them.</summary>
    public required string[] OnlyOnTheWay { get; init; }

    // Called when the player begins something new, when he accepts the terms, and when something goes wrong.
    public required Action<string> Begins { get; init; }
    public required Action Consents { get; init; }
    public required Action<string> Complains { get; init; }

    /// <summary>Plays from the start of the game until the time for this visit is over.</summary>
    public void Play()
    {
        _eyes = new();
        _plan.Clear();
        _rates.Clear();
        (_hasMetInvaders, _hasSeenContracts, _triesEverySlot) = (false, false, true);
        bool hasArrived = true;
        for (int stumbles = 0; ; hasArrived = false)
        {
            try
            {
                GoHome();
                if (_plan.Count == 0)
                    MakePlan(hasArrived);
                var (name, deed) = _plan.Peek();
                if (name == Dungeons && Clock.RealTime > SecondsOfAVisit - ShortestRest)
                    return;
                Begins(name);
                deed();
                _plan.Dequeue();
            }
            catch (Interruption)
            {
                // The tutorial or a popup has interrupted the player. He deals with that first, and then begins the same task again.
            }
            catch (TimeoutException endless)
            {
                Complains(endless.Message);
                return;
            }
            catch (Stumble stumble) when (++stumbles < MostStumbles)
            {
                Complains(stumble.Message);
                _plan.TryDequeue(out _);
            }
        }
    }

    void MindTheTime()
    {
        if (Clock.RealTime > SecondsOfAVisit + 600)
            throw new TimeoutException($"He finds no end. He sees: {View.Words}");
    }

    /// <summary>
    /// Plans the player's next tasks: first those in the camp, then a run.
    /// Tasks that take long are mostly done at the beginning of a visit.
    /// </summary>
    void MakePlan(bool hasArrived)
    {
        // Waits, because the tutorial and popups need a moment to appear.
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
            _plan.Enqueue(("Forging", ForgeWornItems));
            _plan.Enqueue(("Salvage", Salvage));
        }
        if (hasArrived)
        {
            _plan.Enqueue(("Expedition", FillExpedition));
            _plan.Enqueue(("Mines", TendMines));
            _plan.Enqueue(("Retiring", Retire));
            _plan.Enqueue(("Legacy", BuyLegacy));
            _plan.Enqueue(("Reforging", Reforge));
        }
        if (hasArrived || _hasLost || _runs % 2 == 0)
            _plan.Enqueue(("Training", SpendGold));
        _plan.Enqueue((Dungeons, EnterDungeon));
    }
}
