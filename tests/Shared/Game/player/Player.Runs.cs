namespace Tests;

// Which dungeon the player chooses, and how he fights in it.
partial class Player
{
    /// <summary>Seconds between two looks at the screen during a fight.</summary>
    const double Glance = .5;

    /// <summary>After a defeat, the player tries a dungeon again when his rating has grown by this factor.</summary>
    const double GrowthForAnotherTry = 1.06;

    /// <summary>After a defeat, the player also tries a dungeon again after this many other runs.</summary>
    const int RunsForAnotherTry = 2;

    /// <summary>Number of dungeons that the player looks at in one search.</summary>
    const int Tries = 4;

    /// <summary>Key in <see cref="_defeats"/> for a defeat at a tier at which the player hasn't won any dungeon yet.</summary>
    const string FirstAtTier = "The first one";

    /// <summary>
    /// The player's last defeat in each dungeon and at each tier: his rating, and the
    /// number of runs that he had played. The place is the name on the dungeon's card.
    /// </summary>
    readonly Dictionary<(string place, int tier), (double rating, int runs)> _defeats = [];
    string _entered = "";
    double _rating;
    int _runs;
    bool _hasLost, _hasMetInvaders, _isStoryOver;

    /// <summary>If true, the map will open near the dungeon that the player wants to play next. Only used at higher tiers.</summary>
    bool _isOnTheRoad;

    bool IsFighting => View.Signs("Pause").Any();

    /// <summary>Name of the dungeon whose card is open. It is the first line of the card's heading.</summary>
    string Place => View.Within(View.Text("Recommended")!.Area.Grow(new Vector2(300, 24))).All
        .Find(static mark => mark.Words.Contains('\n'))!.Words.Split('\n')[0];

    /// <summary>Whether the dungeon on the open card is won at the current tier. Then the tier is written on green.</summary>
    bool IsCardWon => View.Text(Numerals[_tier]) is { } plate && View.Within(plate.Area).Picture("Tag")?.Hue == Hue.Green;

    /// <summary>
    /// Chooses a dungeon and enters it. Once per visit the player fights invaders, otherwise he plays the next dungeon. If that is too hard
    /// for him, he looks for invaders, contracts and good loot elsewhere.
    /// </summary>
    void EnterDungeon()
    {
        _rating = View.NumberAt(Await(() => View.Text("Your power")))!.Number;
        // The camp shows the name of the next dungeon in the story. This checks whether the player has just lost there.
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
        // At the very beginning, the player always tries again, because there is hardly anything else to do.
        || _runs < 12;

    /// <summary>Closes the open card if the player doesn't want to enter that dungeon.</summary>
    bool CloseCardUnless(bool isWanted)
    {
        if (!isWanted)
            CloseCard();
        return isWanted;
    }

    /// <summary>
    /// Opens the card of an invaded dungeon. The ones in the north come first, because their loot is best. An arrow at the edge of the map
    /// leads to invaders that are out of sight.
    /// </summary>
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
            if (TryOpenCard(place) && CloseCardUnless(View.TextFrom("Invaded") is not null && DaresTo(Place, _tier)))
                return true;
        }
        return false;
    }

    /// <summary>
    /// Opens the next dungeon at a higher tier. It is on the first island where some
    /// aren't won yet. If all are won, this returns false and stays on the last island.
    /// </summary>
    bool TryOnwards(bool isThere)
    {
        // The banner at the top says how many dungeons of the island are won, such as "3 / 11".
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
        return _isOnTheRoad = CloseCardUnless(DaresTo(Place, _tier));
    }

    /// <summary>
    /// Opens the card of a dungeon on this island that isn't won. Searches from south
    /// to north, looks at invaded dungeons, too, and moves the map to both sides.
    /// </summary>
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
                if (TryOpenCard(open[tried]) && CloseCardUnless(!IsCardWon))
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
            if (IsCardOpen && CloseCardUnless((_tier == 1 || IsCardWon) && DaresTo(Place, _tier)))
                return true;
        }
        // Chooses a dungeon again from the beginning, without this contract.
        throw new Interruption();
    }

    /// <summary>
    /// Opens the card of a won dungeon in which the player has never lost, as near as possible to the dungeon that is too hard for him. If
    /// there is none nearby, he takes any won dungeon.
    /// </summary>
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
                && CloseCardUnless(tried >= Tries || !_defeats.ContainsKey((Place, _tier))))
                return;
        }
        // No such dungeon was found. "Continue" would lead to the expedition if the
        // last fight was there, so the player goes to the first island instead.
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
            // An expedition is entered from the screen of the party, which shows the price.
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

    /// <summary>
    /// Fights until the run is over or the tutorial speaks. The player uses every
    /// ultimate, and opens the chests that he sees. Returns false if there is no fight.
    /// </summary>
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
        _hasLost = View.Says("Failed") || View.Says("The invaders remain");
        if (_hasLost)
            _defeats[(_entered, _tier)] = (_rating, _runs);
        if (_isOnTheRoad && !_hasLost)
            _wins[_tier]++;
        else if (_isOnTheRoad && _wins[_tier] == 0)
            _defeats[(FirstAtTier, _tier)] = (_rating, _runs);
        Pause(1.5);
        TryPress(Onwards());
        Pause(1.5);
        return true;

        // If there is no loot, the button says "Continue". The map has such a button, too, but it also has a back arrow.
        Control? Onwards() => Lit("Claim loot") ?? (WayBack is null ? Lit("Continue") : null);
    }
}
