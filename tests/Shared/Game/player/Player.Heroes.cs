namespace Tests;

// Which heroes are in the party, which skills they learn, and which heroes retire.
partial class Player
{
    /// <summary>When the player compares heroes, one step of rarity counts as much as this many levels.</summary>
    const int LevelsOfARarity = 16;

    static readonly string[] Classes = ["Warrior", "Mage", "Rogue"], Rarities = Enum.GetNames<Grade>();

    /// <summary>Names of the legacy upgrades that make the party stronger. The first four are cheap.</summary>
    static readonly string[] Legacies =
    [
        "Heavier Practice Swords", "Better Breakfast", "A Bigger Library", "Padded Bunks",
        "Old Master's Notes", "Anatomy Lessons", "Target Dummies", "Quickstep Drills",
    ];

    /// <summary>Names of all other legacy upgrades. They are only bought if <see cref="WantsAllLegacies"/> is true.</summary>
    static readonly string[] OtherLegacies =
    [
        "Travelling Teacher", "Good Shoes", "Veterans' Medals", "Herb Garden", "Lucky Coin", "Deeper Pockets", "Dancing Classes", "Battle Horn",
        "Campfire Stories", "Treasure Nose", "Mine Carts", "Meditation Hut", "Honest Work", "Steady Hammer", "Friends at the Forge", "Starmetal Anvil",
    ];

    readonly HashSet<string> _completeLegacies = [];

    /// <summary>Number of all heroes, and number of heroes without work, when the player last looked.</summary>
    int _heroes, _idleHeroes;
    bool _isPartyNew;

    readonly record struct Hero(string Name, string Class);

    /// <summary>Reads what is written on the card of a hero, in the roster or in the party.</summary>
    sealed record Card(Control Seen)
    {
        public int Rarity => Array.FindIndex(Rarities, rarity => Seen.TextFrom(rarity) is not null);

        public string? Class => Rarity < 0 ? null : Array.Find(Classes, Seen.TextFrom(Rarities[Rarity])!.Words.Contains);

        public double Level => Seen.All.Find(static mark => mark.Words.Contains("Lv", StringComparison.Ordinal))?.Number ?? 0;

        public bool IsIdle => !Seen.Shows("Tag");

        public bool IsLike(Card other) => (Rarity, Class, Level) == (other.Rarity, other.Class, other.Level);
    }

    /// <summary>Returns the places of the party from left to right, including empty ones.</summary>
    List<Card> Places()
    {
        Await(() => Lit("All heroes"));
        return [.. View.Controls.Select(static control => new Card(control))
            .Where(static place => place.Class is not null || place.Seen.Says("Empty slot"))];
    }

    /// <summary>Opens the screen of each hero in the party, one after the other.</summary>
    IEnumerable<Hero> EachOfTheParty()
    {
        Press("Heroes");
        int count = Places().Count(static place => place.Class is not null);
        for (int i = 0; i < count; i++)
        {
            if (i > 0)
                Press(Await(() => View.Signs("Back").FirstOrDefault(static arrow => arrow.Middle.X > Middle.X)));
            // Looks for rarity and class, such as "Epic Warrior". The hero's name is above them.
            var kind = Await(() => View.All.Find(static mark => mark.Words.Split(' ') is [var rarity, var word]
                && Rarities.Contains(rarity) && Classes.Contains(word)));
            yield return new(View.Within(kind.Area with { Y = kind.Area.Top, Height = 28 }).Words, kind.Words.Split(' ')[1]);
        }
    }

    List<Card> ReadRoster()
    {
        Await(() => View.Page is not null && View.Says("Heroes"));
        List<Card> cards = [.. Browse().Select(static card => new Card(card))];
        _idleHeroes = cards.Count(static card => card.IsIdle);
        return cards;
    }

    /// <summary>Chooses a hero in the roster, and puts him into the place for which the roster was opened.</summary>
    void Assign(Card hero)
    {
        Press(Find(hero.Seen));
        if (!hero.IsIdle)
            Press(Await(() => View.Controls.Find(static button => button.TextFrom("Unassign from") is not null)));
        Press("Assign hero", pause: .6);
        _idleHeroes = Math.Max(0, _idleHeroes - 1);
    }

    /// <summary>
    /// Fills the party with the best hero of each class, and free places with the
    /// best of the rest. Heroes who leave the party hand over their equipment.
    /// </summary>
    void ChooseParty()
    {
        Press("Heroes");
        var roster = Await(() => Lit("All heroes"));
        int count = (int)roster.All.Find(static mark => mark.Number > 0)!.Number;
        bool hasGap = !Classes.Contains(Without) && View.Says("Empty slot");
        // The first tutorial fills these places itself, and needs them empty until then.
        if (count < 3 || count == _heroes && !hasGap)
            return;
        Press(roster);
        var ranked = ReadRoster().Where(hero => hero.Class != Without)
            .OrderByDescending(static hero => hero.Rarity * LevelsOfARarity + hero.Level).ToList();
        var wanted = ranked.DistinctBy(static hero => hero.Class).Union(ranked).Take(3).ToList();
        var staying = wanted.FindAll(static hero => hero.Seen.Says("In the party"));
        var newcomers = new Queue<Card>(wanted.Except(staying));
        Back();
        for (int place = 0; place < 3; place++)
        {
            var card = Places()[place];
            if (staying.Remove(staying.Find(card.IsLike)!))
                continue;
            if (card.Class is not null)
                Dismiss(card.Seen);
            if (!newcomers.TryDequeue(out var newcomer))
                continue;
            Press(Places()[place].Seen);
            Await(() => View.Page is not null);
            Assign(newcomer);
            _isPartyNew = _triesEverySlot = true;
        }
        _heroes = count;
    }

    void Dismiss(Control place)
    {
        if (!place.Shows("Halo"))
            Press(place);
        OpenTab("Equipment");
        Press("Unequip all");
        OpenTab("Party");
        Press(Await(() => View.Signs("Minus").FirstOrDefault(minus => place.Area.Contains(minus.Middle))));
        _idleHeroes++;
    }

    void TendHeroes()
    {
        if (_triesEverySlot)
            _worn.Clear();
        HashSet<(string, int)> badges = [];
        foreach (var hero in EachOfTheParty())
        {
            Dress(hero, badges);
            if (Await(() => Lit("Skills")).Shows("Badge") || _isPartyNew && _runs > 2)
                Learn();
        }
        _isPartyNew = _triesEverySlot = false;
    }

    /// <summary>Returns the skills or upgrades of the open tree that have one of these names, in the order of the names.</summary>
    List<(string name, Control node)> ReadTree(string[] names)
    {
        Await(() => View.Page is not null);
        ScrollToTheTop();
        var nodes = Browse().ToList();
        return [.. names.SelectMany(name => nodes.Where(node => node.Says(name)).Select(node => (name, node)))];
    }

    /// <summary>Returns the level of a skill or upgrade, which is written in its corner. Returns 0 if it isn't bought yet.</summary>
    static double LevelOf(Control node) => node.All.Find(static mark => int.TryParse(mark.Words, out _))?.Number ?? 0;

    /// <summary>Spends the hero's skill points. A green arrow marks the skills that can be upgraded.</summary>
    void Learn()
    {
        OpenTab("Skills");
        Press("Skill tree");
        while (ReadTree(Favourites).Where(skill => skill.node.Shows("Up") && (LevelOf(skill.node) == 0 || !OnlyOnTheWay.Contains(skill.name)))
            .OrderBy(static skill => LevelOf(skill.node)).FirstOrDefault().name is { } name)
        {
            Press(Find(node => node.Says(name)));
            Press(Await(() => View.Controls.Find(static button => button.IsLit && button.TextFrom("[Book]") is not null)));
            Close();
            if (View.TextFrom("[Book]") is { Number: 0 })
                break;
        }
        Back();
    }

    /// <summary>Retires all heroes without work. This is only possible after the tutorial about retiring.</summary>
    void Retire()
    {
        if (_idleHeroes == 0 || Lit("Legacy") is null)
            return;
        Press("Heroes");
        Press("All heroes");
        while (ReadRoster().Find(static card => card.IsIdle) is { } idle)
        {
            Press(Find(idle.Seen));
            OpenTab("Training");
            // Three buttons in a row have this name: on the tab, in the next window, and under its question.
            for (int asked = 0; asked < 3; asked++)
                Press("Retire");
            Await(() => WayBack is not null && View.Page is not null);
            Pause(Pace);
            ScrollToTheTop();
            _heroes--;
        }
    }

    /// <summary>
    /// Buys legacy upgrades, the lowest levels first. If the next one is too expensive, the player saves his Medals for it.
    /// </summary>
    void BuyLegacy()
    {
        if (!TryPress(Lit("Legacy")))
            return;
        var levels = ReadTree(WantsAllLegacies ? [.. Legacies, .. OtherLegacies] : Legacies)
            .Where(legacy => !legacy.node.Shows("Lock") && !_completeLegacies.Contains(legacy.name))
            .ToDictionary(static legacy => legacy.name, static legacy => LevelOf(legacy.node));
        while (levels.Keys.MinBy(name => Legacies.IndexOf(name) is >= 0 and < 4 ? levels[name]
            : WantsAllLegacies ? 18 + 4 * levels[name] : 30 + 2 * levels[name]) is { } next)
        {
            Press(Find(node => node.Says(next)));
            bool isComplete = View.Says("Maxed out");
            if (!isComplete && !TryPress(Lit("Upgrade")))
                return;
            levels[next]++;
            if (isComplete && _completeLegacies.Add(next))
                levels.Remove(next);
            Close();
        }
    }
}
