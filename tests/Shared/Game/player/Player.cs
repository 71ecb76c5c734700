namespace Tests;

/// <summary>
/// Plays the whole game as somebody would who likes it. He knows what his <see cref="Eyes"/> show him and what he remembers of that, and he acts
/// through the pointer alone: his files don't even use the game's namespace. He pays for nothing and watches no video.
/// </summary>
sealed partial class Player
{
    public const string Dungeons = "Dungeons";

    /// <summary>With less of the visit left than this, in seconds, he begins no run.</summary>
    const double ShortestRest = 75;

    /// <summary>So often in one visit he may find that a screen doesn't do what he expects, before he gives the game up.</summary>
    const int MostStumbles = 5;

    readonly Queue<(string name, Action deed)> _plan = [];

    /// <summary>The class that he never takes along once the first lessons are over.</summary>
    public required string Without { get; init; }

    public required double SecondsOfAVisit { get; init; }

    /// <summary>He buys Legacy upgrades of every kind, not only what makes heroes strong.</summary>
    public bool WantsAllLegacies { get; init; }

    /// <summary>The skills that he likes, the best first.</summary>
    public required string[] Favourites { get; init; }

    /// <summary>Those of them that he only learns because they lead to another.</summary>
    public required string[] OnlyOnTheWay { get; init; }

    // What he says aloud: what he turns to, that he has agreed to the terms, and what has gone wrong.
    public required Action<string> Begins { get; init; }
    public required Action Consents { get; init; }
    public required Action<string> Complains { get; init; }

    /// <summary>From the start of the game until his time is up.</summary>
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
                // What he was about to do comes after it.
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
