namespace Tests;

// The map: its markers, the expedition, the mines and the world tiers.
partial class Player
{
    /// <summary>Of the dungeons of tier 2 he wins so many before he has a look at tier 3.</summary>
    const int WinsBeforeTheLastTier = 62;

    /// <summary>The badges of a dungeon that is won and of one that isn't, the expedition's sign, and the arrow towards invaders.</summary>
    const string WonBadge = "Medallion Check", OpenBadge = "Medallion CrossedSwords", Flag = "Medallion Flag", InvadersAhead = "Medallion Skull";

    const string LastIsland = "Gloomkeep Rock";

    static readonly string[] Numerals = ["", "I", "II", "III"];

    /// <summary>Dungeons won, by tier, as he last counted them.</summary>
    readonly int[] _wins = new int[Numerals.Length];

    /// <summary>The rating that the next step of the expedition asked for when he last looked. None before he has seen its island.</summary>
    double? _expeditionRating;
    string _expeditionStep = "";
    int _tier = 1, _aim = 2;

    bool WantsExpeditionStep => _rating >= _expeditionRating
        && (!_defeats.TryGetValue((_expeditionStep, _tier), out var defeat) || _rating >= defeat.rating * 1.15);

    bool IsCardOpen => View.Says("Recommended") && View.Control("Party") is not null;

    /// <summary>Between the banner and the card at the foot.</summary>
    static Area Land => new(8, 85, PhoneFrame.Width - 16, PhoneFrame.Size.Y - 215);

    /// <summary>Until the flight is over, and an island that rises has risen.</summary>
    void AwaitMap()
    {
        Pause(1);
        Await(() => WayBack is not null || IsCardOpen);
        if (View.Shows(Flag))
            _expeditionRating ??= 0;
        _tier = Math.Max(1, Array.FindIndex(Numerals, numeral => View.Says($"Tier {numeral}")));
    }

    /// <summary>Where the markers with this picture are, unless a button is in the way.</summary>
    List<Vector2> Badges(string picture) => [.. View.Within(Land).All.Where(mark => mark.Picture == picture)
        .Select(static badge => badge.Middle).Where(IsOnLand)];

    /// <summary>The heads of the pins with a skull.</summary>
    List<Vector2> InvadedPins() => [.. View.Within(Land).All
        .Where(pin => pin.Picture == "Pointer Medallion" && View.Within(pin.Area).Shows("Skull"))
        .Select(pin => View.Within(pin.Area).Picture("Skull")!.Middle).Where(IsOnLand)];

    bool IsOnLand(Vector2 place) => !View.Controls.Exists(control => control.Area.Grow(4).Contains(place));

    /// <summary>Taps a marker. The map moves until its dungeon lies in the middle, and stays so when the card is closed.</summary>
    bool TryOpenCard(Vector2 marker)
    {
        Tap(marker, pause: .6);
        return IsCardOpen;
    }

    void CloseCard() => Close(pause: .7);

    /// <summary>Drags the land, and holds it so that it doesn't glide on.</summary>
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

    /// <summary>The row of the step that is next. None when all are won.</summary>
    Control? OpenExpedition()
    {
        Await(() => Lit("Heroes and gold") is not null || TapFlag());
        var next = Seek(static row => row.TextFrom("Stage ") is not null);
        (_expeditionRating, _expeditionStep) = (next?.TextFrom("[CrossedSwords]")!.Number ?? double.MaxValue, next?.TextFrom("Stage ")!.Words ?? "");
        return next;

        // Its arrow may wait under a button, or slip from under the finger while clouds part and leave it on a dungeon.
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
        // What the step after it asks for, he will have to look up.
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

    /// <summary>The places with a plus, with the commonest of those who have nothing to do: rare heroes bring more when they retire.</summary>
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

    /// <summary>The plates of the islands that are open, from the south to the north as the story goes: "3 / 11".</summary>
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
        // The ranking opens with the first island that is won, as the mines do.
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

    /// <summary>After the story tier 2, and tier 3 once most of that is won. Beaten at the door of one, he grows in the one below.</summary>
    void ChooseTier()
    {
        _aim = Math.Max(Math.Max(_aim, _tier), _wins[2] >= WinsBeforeTheLastTier ? 3 : 2);
        int wanted = _wins[_aim] == 0 && !DaresTo(Door, _aim) ? _aim - 1 : _aim;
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
