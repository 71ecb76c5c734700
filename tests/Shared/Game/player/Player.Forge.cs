namespace Tests;

// Combining, forging, reforging and salvaging.
partial class Player
{
    /// <summary>Number of items that the player reforges in one visit, and number of rerolls for each of them.</summary>
    const int ItemsToReforge = 2, Rolls = 3;

    /// <summary>
    /// The player raises the limit of an item when the item can only be enhanced
    /// this many more times. Before that, a higher limit brings nothing.
    /// </summary>
    const int NearItsLimit = 10;

    /// <summary>Lowest liking in <see cref="Tastes"/> for which the player keeps an affix.</summary>
    const int GoodEnough = 2;

    /// <summary>
    /// How much the player likes an affix whose text contains these words. Gold,
    /// experience, movement speed and resistances are missing, because they win no fights.
    /// </summary>
    static readonly (string words, int liking)[] Tastes =
    [
        ("% weapon damage", 3), ("% damage", 3), ("attack speed", 3), ("critical", 3), ("% health", 2), ("% defence", 2), ("cooldowns", 2),
        ("dodge", 2), ("block", 2), ("heals", 2), ("Heals", 2), ("ultimate", 1), ("skill", 1),
    ];

    /// <summary>Number of unused items that the player last saw in the forge's list, by rarity and type.</summary>
    readonly Dictionary<(Grade grade, string kind), int> _spare = [];

    /// <summary>Items that the player doesn't want to reforge any more.</summary>
    readonly HashSet<Look> _reforged = [];

    /// <summary>Lowest rarity that the player still combines in the forge. Everything below is salvaged.</summary>
    Grade _collected;
    int _combines;
    bool _hasForged;

    int Spare(Grade grade) => _spare.Where(spare => spare.Key.grade == grade).Sum(static spare => spare.Value);

    /// <summary>Opens the list of items, by tapping the large frame on the left side.</summary>
    void OpenPicker()
    {
        Press(Await(() => View.Controls.Find(static slot => slot is { Area.Width: > 80 and < 95, Area.Height: > 80, Middle.X: < 100 })));
        Await(() => Lit("Filter"));
    }

    /// <summary>Skips the animation of the smith, and takes the finished item.</summary>
    void TakeFromTheSmith()
    {
        if (Lit("Continue") is null)
            Tap(Middle, pause: 0);
        Pause(1);
        Press("Continue");
    }

    /// <summary>
    /// Combines four unused items of the same type and rarity into a better one, until there are no four left. The hero classes take turns.
    /// </summary>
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
            // When there are enough unused items of the next rarity, the player stops combining this one.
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
    /// Raises the limit to which the party's items can be enhanced. The item that is nearest to its limit comes first. A legendary item
    /// costs three others of its type, and a mythic one costs Darizavare.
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
            OpenTab("Show equipped items");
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
        if (TryPress(Seek(card => card.Says("Equipped") && IsItem(card) && LookOf(card) == look)))
            return true;
        Back();
        return false;
    }

    /// <summary>
    /// Rerolls the worst affix on each of the party's rarest items, as long as that costs only a small part of the player's money.
    /// </summary>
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

    /// <summary>Rerolls the worst affix of the item in the forge. Returns true if all its affixes are good enough.</summary>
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
            var (keep, take) = (Await(() => Lit("Keep old")), Await(() => Lit("Keep new")));
            string offered = View.Within(Area.Around(new(0, keep.Area.Y), new(PhoneFrame.Width, take.Area.Top))).Words;
            Press(Liking(offered) > Liking(worst.Words) ? take : keep);
            Press("Continue");
        }

        Control? Priced() => View.Controls.Find(static button => button.TextFrom("[Coin]") is not null);

        static int Liking(string affix) => Array.Find(Tastes, taste => affix.Contains(taste.words, StringComparison.Ordinal)).liking;
    }

    /// <summary>Salvages unused items that aren't needed in the forge.</summary>
    void Salvage()
    {
        // If a legendary item is worn, the player keeps two unused ones of each
        // type. With a third one, he can raise the limit of the worn item.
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
