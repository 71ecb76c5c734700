namespace Tests;

// What the player does on the map: markers, expedition, mines and world tiers.
partial class Player
{
    /// <summary>Number of dungeons that the player wins at tier 2 before he tries tier 3.</summary>
    const int WinsBeforeTheLastTier = 62;

    /// <summary>Pictures on the map: a dungeon that is won, a dungeon that isn't, the expedition, and the arrow towards invaders.</summary>
    const string WonBadge = "Medallion Check", OpenBadge = "Medallion CrossedSwords", Flag = "Medallion Flag", InvadersAhead = "Medallion Skull";

    const string LastIsland = "Gloomkeep Rock";

    static readonly string[] Numerals = ["", "I", "II", "III"];

    /// <summary>Number of dungeons won at each tier, when the player last looked.</summary>
    readonly int[] _wins = new int[Numerals.Length];

    /// <summary>
    /// Recommended rating for the next stage of the expedition, when the
    /// player last looked. Null if he has never seen the expedition's island.
    /// </summary>
    double? _expeditionRating;
    string _expeditionStep = "";
    int _tier = 1, _aim = 2;

    bool WantsExpeditionStep => _rating >= _expeditionRating
        && (!_defeats.TryGetValue((_expeditionStep, _tier), out var defeat) || _rating >= defeat.rating * 1.15);

    bool IsCardOpen => View.Says("Recommended") && View.Control("Party") is not null;

    /// <summary>The part of the screen that shows the map, between the banner at the top and the card at the bottom.</summary>
    static Area Land => new(8, 85, PhoneFrame.Width - 16, PhoneFrame.Size.Y - 215);

    /// <summary>Waits until the camera has arrived on the map, and no new island is rising from the sea any more.</summary>
    void AwaitMap()
    {
        Pause(1);
        Await(() => WayBack is not null || IsCardOpen);
        if (View.Shows(Flag))
            _expeditionRating ??= 0;
        _tier = Math.Max(1, Array.FindIndex(Numerals, numeral => View.Says($"Tier {numeral}")));
    }

    /// <summary>Returns the positions of all markers with this picture. Markers under a button are left out.</summary>
    List<Vector2> Badges(string picture) => [.. View.Within(Land).All.Where(mark => mark.Picture == picture)
        .Select(static badge => badge.Middle).Where(IsOnLand)];

    /// <summary>Returns the positions of all pins with a skull, which mark invaded dungeons.</summary>
    List<Vector2> InvadedPins() => [.. View.Within(Land).All
        .Where(pin => pin.Picture == "Pointer Medallion" && View.Within(pin.Area).Shows("Skull"))
        .Select(pin => View.Within(pin.Area).Picture("Skull")!.Middle).Where(IsOnLand)];

    bool IsOnLand(Vector2 place) => !View.Controls.Exists(control => control.Area.Grow(4).Contains(place));

    /// <summary>
    /// Taps a marker, and returns whether a dungeon's card has opened. The map moves this dungeon to the middle, and stays there.
    /// </summary>
    bool TryOpenCard(Vector2 marker)
    {
        Tap(marker, pause: .6);
        return IsCardOpen;
    }

    void CloseCard() => Close(pause: .7);

    /// <summary>Drags the map, and holds it for a moment at the end, so that it doesn't slide on.</summary>
    void Push(Vector2 way)
    {
        var grip = Middle - way / 2;
        while (!IsOnLand(grip))
            grip.Y += 20;
        for (int step = 0; step <= 6; step++)
        {
            Input.Feed(PhoneFrame.ToPixel(grip + way * Math.Min(step, 4) / 4), held: true);
            World.Step(Frame);
        }
        Input.Feed(Input.Pointer, held: false);
        Pause(Pace);
    }

    // ------------------------------------------------------------ the expedition

    /// <summary>Opens the expedition. Returns the row of its next stage, or null if all stages are won.</summary>
    Control? OpenExpedition()
    {
        Await(() => Lit("Heroes and gold") is not null || TapFlag());
        var next = Seek(static row => row.TextFrom("Stage ") is not null);
        (_expeditionRating, _expeditionStep) = (next?.TextFrom("[CrossedSwords]")!.Number ?? double.MaxValue, next?.TextFrom("Stage ")!.Words ?? "");
        return next;

        // The arrow to the expedition may be under a button. Or the map moves during the tap, so that a dungeon's card opens by mistake.
        bool TapFlag()
        {
            if (IsCardOpen)
                CloseCard();
            else if (!TryPress(View.Controls.Find(static sign => sign.Shows(Flag))))
                Push(new(-120, 120));
            return false;
        }
    }

    bool TryChooseExpeditionStep()
    {
        if (!WantsExpeditionStep)
            return false;
        var next = OpenExpedition();
        if (!WantsExpeditionStep)
        {
            Back(pause: 1);
            return false;
        }
        Press(next!);
        // The player doesn't know the recommended rating of the stage after this one. 0 makes him look it up next time.
        _expeditionRating = 0;
        return true;
    }

    void FillExpedition()
    {
        if (_expeditionRating is null)
            return;
        Press("MAP");
        AwaitMap();
        OpenExpedition();
        Press("Heroes and gold", pause: 1);
        TryPress(Lit("Claim"));
        Fill();
        Close();
    }

    /// <summary>
    /// Fills all empty places with heroes who have no work. The lowest rarity comes first, because rare heroes bring more when they retire.
    /// </summary>
    void Fill()
    {
        while (_idleHeroes > 0 && TryPress(View.Controls.Find(static place => place.Shows("Medallion Plus"))))
        {
            if (ReadRoster().Where(static card => card.IsIdle).MinBy(static card => card.Rarity) is { } idle)
                Assign(idle);
            else
                Back();
        }
    }

    // ------------------------------------------------------------ all islands

    /// <summary>
    /// Opens the overview, which shows for example "3 / 11" on each island. Returns the open islands from south to north, as in the story,
    /// each with its number of won dungeons and of all dungeons.
    /// </summary>
    List<(string name, int won, int all)> OpenOverview()
    {
        Press(Await(() => View.Signs("Folded Map").FirstOrDefault(static button => button.IsLit)), pause: 1.5);
        Await(() => View.Says("All Islands"));
        List<(string name, int won, int all)> islands = [.. View.Controls.Where(static plate => plate.Says("/"))
            .OrderBy(static plate => plate.Middle.Y)
            .Select(static plate => plate.All.FindAll(static mark => mark.Words != ""))
            .Select(static words => (words[0].Words, (int)words[1].Number, (int)words[3].Number))];
        _wins[_tier] = islands.Sum(static island => island.won);
        _isStoryOver |= _tier > 1 || islands.Exists(static island => island.name == LastIsland && island.won == island.all);
        return islands;
    }

    void GoToIsland(string name)
    {
        Press(name, pause: 1);
        Press("Go to the island");
        AwaitMap();
    }

    void TendMines()
    {
        // The mines open together with the ranking, when the first island is won.
        if (Lit("Ranking") is null)
            return;
        Press("MAP");
        AwaitMap();
        var islands = OpenOverview();
        foreach (var stone in View.Signs("Crystals").ToList())
            Press(stone);
        foreach (var (name, _, _) in islands.Where(island => _idleHeroes > 0 && (island.won > 0 || _tier > 1)))
        {
            Press(name, pause: 1);
            Fill();
            Back(pause: 1);
        }
    }

    /// <summary>
    /// Travels to tier 2 after the story, and to tier 3 when most of tier 2 is won. If the
    /// player loses his first run at a tier, he goes back to the one below for a while.
    /// </summary>
    void ChooseTier()
    {
        _aim = Math.Max(Math.Max(_aim, _tier), _wins[2] >= WinsBeforeTheLastTier ? 3 : 2);
        int wanted = _wins[_aim] == 0 && !DaresTo(FirstAtTier, _aim) ? _aim - 1 : _aim;
        if (wanted == _tier)
            return;
        OpenOverview();
        Press($"Tier {Numerals[_tier]}");
        for (int turn = 0; turn < Math.Abs(wanted - _tier); turn++)
            Press(Await(() => View.Signs(wanted > _tier ? "Forward" : "Back").FirstOrDefault()), pause: .8);
        Press("Travel there", pause: 1);
        Back();
        AwaitMap();
        _isOnTheRoad = false;
    }
}
