namespace Tests;

// Which dungeon he plays, and what he does in it.
partial class Player
{
    /// <summary>Seconds between two looks at a fight.</summary>
    const double Glance = .5;

    /// <summary>Beaten, he comes back when his rating has grown by so much, or after so many other runs.</summary>
    const double GrowthForAnotherTry = 1.06;
    const int RunsForAnotherTry = 2;

    /// <summary>So many cards he opens in one search.</summary>
    const int Tries = 4;

    /// <summary>Among his defeats: whichever dungeon he tried first at a tier.</summary>
    const string Door = "The first one";

    /// <summary>Where he was beaten last, by the name on the card: with which rating, and after how many runs.</summary>
    readonly Dictionary<(string place, int tier), (double rating, int runs)> _defeats = [];
    string _entered = "";
    double _rating;
    int _runs;
    bool _hasLost, _hasMetInvaders, _isStoryOver;

    /// <summary>At a higher tier: the map will open where he has to go on.</summary>
    bool _isOnTheRoad;

    bool IsFighting => View.Signs("Pause").Any();

    /// <summary>The first line of the open card's heading.</summary>
    string Place => View.Within(View.Text("Recommended")!.Area.Grow(new Vector2(300, 24))).All
        .Find(static mark => mark.Words.Contains('\n'))!.Words.Split('\n')[0];

    /// <summary>The card's plate of the tier is green.</summary>
    bool IsCardWon => View.Text(Numerals[_tier]) is { } plate && View.Within(plate.Area).Picture("Tag")?.Hue == Hue.Green;

    /// <summary>Invaders once in a visit, then onwards. Where he can't go on: invaders, contracts, and the best loot that he can get.</summary>
    void EnterDungeon()
    {
        _rating = View.NumberAt(Await(() => View.Text("Your rating")))!.Number;
        // The camp names the next dungeon of the story.
        bool daresStory = !_isStoryOver && View.All.TrueForAll(mark => DaresTo(mark.Words, 1));
        bool seeksInvaders = !_hasMetInvaders && Lit("Ranking") is not null, wasOnTheRoad = _isOnTheRoad;
        Press(daresStory && !WantsExpeditionStep && !seeksInvaders ? "PLAY" : "MAP");
        AwaitMap();
        if (_isStoryOver)
            ChooseTier();
        (wasOnTheRoad, _isOnTheRoad) = (wasOnTheRoad && _isOnTheRoad && !seeksInvaders && !WantsExpeditionStep, false);
        if (!(IsCardOpen || TryChooseExpeditionStep() || seeksInvaders && TryInvaders()
            || (_isStoryOver ? TryOnwards(wasOnTheRoad) : daresStory && TryPress(Lit("Continue")))
            || TryInvaders() || TryContract()))
        {
            ChooseEasyDungeon();
        }
        _hasMetInvaders |= seeksInvaders && View.Control("ENTER") is not null;
        Enter();
    }

    bool DaresTo(string place, int tier) => !_defeats.TryGetValue((place, tier), out var defeat)
        || _rating >= defeat.rating * GrowthForAnotherTry || _runs >= defeat.runs + RunsForAnotherTry
        // At the very beginning there is little to be had anywhere else.
        || _runs < 12;

    /// <summary>Closes the card of a dungeon that he doesn't want.</summary>
    bool Keeps(bool isWanted)
    {
        if (!isWanted)
            CloseCard();
        return isWanted;
    }

    /// <summary>Those furthest north first: they have the best loot. An arrow at the edge leads to those out of sight.</summary>
    bool TryInvaders()
    {
        for (int tried = 0; tried < Tries; tried++)
        {
            var arrows = Badges(InvadersAhead);
            if (arrows.Concat(InvadedPins()).OrderByDescending(static place => place.Y).Skip(tried).ToList() is not [var place, ..])
                return false;
            if (arrows.Contains(place))
            {
                Tap(place, pause: .8);
                place = InvadedPins().DefaultIfEmpty(Middle).MinBy(static pin => Vector2.Distance(pin, Middle));
            }
            if (TryOpenCard(place) && Keeps(View.Says("Invaded: better loot") && DaresTo(Place, _tier)))
                return true;
        }
        return false;
    }

    /// <summary>At a higher tier: on the first island where something is left. Where nothing is, he ends up on the last one.</summary>
    bool TryOnwards(bool isThere)
    {
        // The banner counts the dungeons of the island below it.
        bool isFound = isThere && View.All.Find(static mark => mark.Words.Contains('/') && mark.Middle.Y > Land.Top)?.Numbers is [var won, var all]
            && won < all && TryOpenUnwonDungeon();
        for (int passed = 0; !isFound; passed++)
        {
            var islands = OpenOverview();
            string? next = islands.Where(static island => island.won < island.all).ElementAtOrDefault(passed).name;
            GoToIsland(next ?? islands[^1].name);
            if (next is null)
                return false;
            isFound = TryOpenUnwonDungeon();
        }
        return _isOnTheRoad = Keeps(DaresTo(Place, _tier));
    }

    /// <summary>From the south to the north, as the roads go. Some may lie beyond either side of the window, or have invaders on them.</summary>
    bool TryOpenUnwonDungeon()
    {
        foreach (float push in (ReadOnlySpan<float>)[0, 150, -300])
        {
            if (push != 0)
                Push(new(push, 0));
            for (int tried = 0; tried < Tries; tried++)
            {
                var open = Badges(OpenBadge).Concat(InvadedPins()).OrderBy(static place => place.Y).ToList();
                if (tried >= open.Count)
                    break;
                if (TryOpenCard(open[tried]) && Keeps(!IsCardWon))
                    return true;
            }
        }
        return false;
    }

    bool TryContract()
    {
        if (!_contracted.TryDequeue(out string? contract))
            return false;
        GoHome();
        Press("Quests");
        if (TryPress(SeekContract("Go", contract)))
        {
            AwaitMap();
            if (IsCardOpen && Keeps((_tier == 1 || IsCardWon) && DaresTo(Place, _tier)))
                return true;
        }
        // He begins anew, without this one.
        throw new Interruption();
    }

    /// <summary>Back from the dungeon that holds him up, to the nearest one that has never beaten him.</summary>
    void ChooseEasyDungeon()
    {
        if (!_isStoryOver)
        {
            Press("Continue", pause: .6);
            CloseCard();
        }
        for (int tried = 1; tried <= 3 * Tries; tried++)
        {
            var won = Badges(WonBadge).Where(place => tried == 1 || place.Y < Middle.Y - 30).ToList();
            if (won.Count == 0)
                Push(new(tried % 2 == 0 ? 100 : -100, 150));
            else if (TryOpenCard(won.MinBy(static place => Vector2.Distance(place, Middle)))
                && Keeps(tried >= Tries || !_defeats.ContainsKey((Place, _tier))))
                return;
        }
        // He has lost his way. "Continue" would lead back to an expedition that was his last fight.
        GoToIsland(OpenOverview().First(static island => island.won > 0).name);
        if (!Badges(WonBadge).Exists(TryOpenCard))
            Press("Continue");
    }

    void Enter()
    {
        Await(() => IsCardOpen);
        Pause(1);
        _entered = Lit("ENTER") is null ? _expeditionStep : Place;
        if (Lit("ENTER") is null)
        {
            // The expedition's ticket is shown with the party.
            Press("Party", pause: 1);
            Press(Await(() => View.Controls.Find(static button => button.IsLit && button.Words.Contains("ENTER", StringComparison.Ordinal))));
        }
        else
        {
            Press("ENTER");
        }
        _hasLost = false;
        _runs++;
    }

    /// <summary>Fires what is ready and opens what he sees, until the guide speaks or the run is over. False outside a fight.</summary>
    bool Fight()
    {
        if (!IsFighting)
            return false;
        Begins(Dungeons);
        while (IsFighting && !GuideSpeaks)
        {
            var ultimate = View.Controls.Find(static button => button.IsLit && button.Middle.Y < 110 && button.Shows("Medallion"));
            if ((ultimate?.Middle ?? _eyes.SpotTreasure()) is { } place)
                Tap(place, pause: 0);
            World.Advance(Glance, Frame);
            MindTheTime();
        }
        return true;
    }

    bool LeaveDungeon()
    {
        if (Onwards() is null)
            return TryPress(Lit("Base Camp"));
        _hasLost = View.Says("Failed") || View.Says("They hold their ground");
        if (_hasLost)
            _defeats[(_entered, _tier)] = (_rating, _runs);
        if (_isOnTheRoad && !_hasLost)
            _wins[_tier]++;
        else if (_isOnTheRoad && _wins[_tier] == 0)
            _defeats[(Door, _tier)] = (_rating, _runs);
        Pause(1.5);
        TryPress(Onwards());
        Pause(1.5);
        return true;

        // It says "Continue" where nothing fell. So does the map, which has a way back.
        Control? Onwards() => Lit("Claim loot") ?? (WayBack is null ? Lit("Continue") : null);
    }
}
