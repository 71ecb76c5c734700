namespace Tests;

// Combining, forging, reforging and salvaging.
partial class Player
{
    /// <summary>In one visit: items whose affixes he thinks about, and rolls for each.</summary>
    const int ItemsToReforge = 2, Rolls = 3;

    /// <summary>Steps of enhancement. With more of them left, forging an item would bring nothing yet.</summary>
    const int NearItsLimit = 10;

    /// <summary>An affix that he likes as much as this stays.</summary>
    const int GoodEnough = 2;

    /// <summary>How much he likes an affix with these words. Gold, experience, speed and resistances win no fight.</summary>
    static readonly (string words, int liking)[] Tastes =
    [
        ("% weapon damage", 3), ("% damage", 3), ("attack speed", 3), ("critical", 3), ("% health", 2), ("% defence", 2), ("sooner", 2),
        ("dodge", 2), ("block", 2), ("heals", 2), ("Heals", 2), ("ultimate", 1), ("skill", 1),
    ];

    /// <summary>How many lay unworn in the forge's list.</summary>
    readonly Dictionary<(Grade grade, string kind), int> _spare = [];

    /// <summary>The items that he doesn't want to reforge any more.</summary>
    readonly HashSet<Look> _reforged = [];

    /// <summary>The rarity that he still collects for the forge. What is below it he salvages.</summary>
    Grade _collected;
    int _combines;
    bool _hasForged;

    int Spare(Grade grade) => _spare.Where(spare => spare.Key.grade == grade).Sum(static spare => spare.Value);

    /// <summary>The large frame at the left of the tab.</summary>
    void OpenPicker()
    {
        Press(Await(() => View.Controls.Find(static slot => slot is { Area.Width: > 80 and < 95, Area.Height: > 80, Middle.X: < 100 })));
        Await(() => Lit("Filter"));
    }

    /// <summary>The smith's film is known to him.</summary>
    void TakeFromTheSmith()
    {
        if (Lit("Continue") is null)
            Tap(Middle, pause: 0);
        Pause(1);
        Press("Continue");
    }

    /// <summary>Four spare items of a kind become one, for each class in turn.</summary>
    void Combine()
    {
        if (!TryPress(Lit("Forge")))
            return;
        while (true)
        {
            OpenPicker();
            var spare = Browse().Select(LookOf)
                .Select(look => (look, what: _pictures.GetValueOrDefault(look.Picture, (kind: "", whose: "")))).ToList();
            _spare.Clear();
            foreach (var (key, count) in spare.CountBy(static item => (item.look.Grade, item.what.kind)))
                _spare[key] = count;
            // Once better things lie about unworn, the lesser ones aren't worth the smith's time.
            if (_collected < Grade.Epic && Spare(_collected + 1) >= 8)
                _collected++;
            var four = spare.Where(item => item.look.Grade >= _collected && item.look.Grade <= Grade.Epic && item.what.kind != "")
                .GroupBy(static item => (item.look.Grade, item.what.kind)).FirstOrDefault(static kind => kind.Count() >= 4);
            if (four is null)
                return;
            var first = four.MinBy(item => (Array.IndexOf(Classes, item.what.whose) + 1 + _combines) % 3).look;
            Press(Find(card => IsItem(card) && LookOf(card) == first));
            Press("Auto-fill");
            if (!TryPress(View.Controls.Find(static button => button.Says("Craft") && button.TextFrom("[Coin]") is not null)))
                return;
            (_combines, _hasForged) = (_combines + 1, true);
            TakeFromTheSmith();
        }
    }

    /// <summary>
    /// Lets what the party wears be enhanced further, the item that is nearest to its limit first. A legendary one takes three more of its kind,
    /// a mythic one Darizavare.
    /// </summary>
    void ForgeWornItems()
    {
        foreach (var (where, item) in _worn.Where(static worn => worn.Value.Room <= NearItsLimit).OrderBy(static worn => worn.Value.Room).ToList())
        {
            var materials = (Grade.Legendary, KindOf(where.hero, where.slot));
            if (item.Look.Grade < Grade.Legendary || item.Look.Grade == Grade.Legendary && _spare.GetValueOrDefault(materials) < 3)
                continue;
            if (IsHome)
                Press("Forge");
            OpenPicker();
            Press("Filter");
            OpenTab("Show worn items");
            Press("Show items");
            if (!PickWorn(item.Look))
                continue;
            if (TryPress(Lit("Auto-fill")))
                _spare[materials] -= 3;
            if (!TryPress(Lit("Upgrade")))
                continue;
            TakeFromTheSmith();
            _worn[where] = item with { Room = item.Room + 5 };
            _rates.Remove(where);
        }
    }

    bool PickWorn(Look look)
    {
        if (TryPress(Seek(card => card.Says("Worn") && IsItem(card) && LookOf(card) == look)))
            return true;
        Back();
        return false;
    }

    /// <summary>Rolls the worst affix of the party's rarest items anew, while that costs a small part of what he has.</summary>
    void Reforge()
    {
        var items = _worn.Values.Select(static item => item.Look).Where(look => look.Grade >= Grade.Epic && !_reforged.Contains(look))
            .OrderByDescending(static look => (look.Grade, look.Level)).Take(ItemsToReforge).ToList();
        if (items.Count == 0 || Wallet("Crystals") == 0 || !TryPress(Lit("Forge")))
            return;
        OpenTab("Reforge");
        foreach (var item in items)
        {
            OpenPicker();
            if (!PickWorn(item) || RollWorstAffix())
                _reforged.Add(item);
        }
    }

    /// <summary>True when he is content with the item.</summary>
    bool RollWorstAffix()
    {
        for (int roll = 0; ; roll++)
        {
            var worst = View.Controls.Where(static row => row.Area.Width > 300 && row.Shows("Medallion")).MinBy(static row => Liking(row.Words));
            if (worst is null || Liking(worst.Words) >= GoodEnough)
                return true;
            if (roll == Rolls)
                return false;
            if (!worst.IsOn)
                Press(worst);
            if (Priced() is not { IsLit: true } button || button.TextFrom("[Coin]")!.Numbers is not [var gold, var stones]
                || gold > Wallet("Coin") / 10 || stones > Wallet("Crystals") / 4)
                return false;
            Press(button);
            Press(Await(Priced), pause: 1);
            var (keep, take) = (Await(() => Lit("Keep old")), Await(() => Lit("Take new")));
            string offered = View.Within(Area.Around(new(0, keep.Area.Y), new(PhoneFrame.Width, take.Area.Top))).Words;
            Press(Liking(offered) > Liking(worst.Words) ? take : keep);
            Press("Continue");
        }

        Control? Priced() => View.Controls.Find(static button => button.TextFrom("[Coin]") is not null);

        static int Liking(string affix) => Array.Find(Tastes, taste => affix.Contains(taste.words, StringComparison.Ordinal)).liking;
    }

    /// <summary>What he doesn't collect, and what nobody has wanted although the smith can't make anything better of it.</summary>
    void Salvage()
    {
        // Two of each kind wait for their third, as long as a legendary item is worn.
        int kept = _worn.Values.Any(static item => item.Look.Grade == Grade.Legendary) ? 2 * Kinds.Length : 3;
        var useless = Enum.GetValues<Grade>().Where(grade => Spare(grade) > grade switch
        {
            Grade.Mythic => 3,
            Grade.Legendary => kept,
            _ => grade < _collected ? 0 : int.MaxValue,
        }).ToList();
        if (useless.Count == 0)
            return;
        Press("Forge");
        OpenTab("Salvage");
        foreach (var grade in useless)
        {
            Press($"{grade}");
            if (!TryPress(Lit("Salvage")))
                Press("Not yet");
        }
        _spare.Clear();
    }
}
