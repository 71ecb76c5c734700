using System.Text.RegularExpressions;

namespace Tests;

// What the party wears, and where his Gold goes.
partial class Player
{
    /// <summary>Of the slots: the second hand and the cape. Training has a place among his notes, too.</summary>
    const int SecondHand = 5, Cape = 6, Training = -1;

    /// <summary>What belongs into the slots: down the left side of the hero, then down the right one.</summary>
    static readonly string[] Kinds = ["Helm", "Armour", "Gloves", "Boots", "Weapon", "Shield", "Cape"];

    /// <summary>What the rows of a slot's list say of items that he would take from another slot or hero.</summary>
    static readonly string[] TakenMarks = ["Main Hand", "Off Hand", "Worn by another"];

    /// <summary>What a point of strength cost when he last looked.</summary>
    readonly Dictionary<(Hero hero, int slot), double> _rates = [];

    /// <summary>As he last saw each slot.</summary>
    readonly Dictionary<(Hero hero, int slot), Worn> _worn = [];

    /// <summary>The pictures of items that he has seen in the list of a slot. The forge's cards don't say what they are.</summary>
    readonly Dictionary<string, (string kind, string whose)> _pictures = [];

    /// <summary>The most Gold that he gives for a point of strength. It follows his purse.</summary>
    double _fairRate = 20;

    /// <summary>Otherwise he only opens those with a badge.</summary>
    bool _triesEverySlot;

    enum Grade { Common, Rare, Epic, Legendary, Mythic }

    /// <summary>By which he knows an item again.</summary>
    readonly record struct Look(string Picture, Grade Grade, int Level);

    /// <param name="Room">Steps that it can still be enhanced.</param>
    readonly record struct Worn(Look Look, int Room);

    /// <summary>A card or a row.</summary>
    static bool IsItem(Control control) => control.TextFrom("Lv") is not null && control.Area.Width > 80;

    /// <summary>The rarity is the colour of the row's name, or of the card's small signs.</summary>
    static Look LookOf(Control item)
    {
        var picture = item.All.Where(static mark => mark.Words == "" && mark.Area.Height > 40).MinBy(static mark => mark.Area.Height);
        var coloured = item.Picture("Sword") ?? item.Picture("Shield") ?? item.Picture("Heart");
        if (item.Area.Width > 200)
            coloured = item.All.Find(static mark => mark.Words != "");
        var grade = coloured?.Hue switch
        {
            Hue.Blue => Grade.Rare,
            Hue.Purple => Grade.Epic,
            Hue.Orange => Grade.Legendary,
            Hue.Red => Grade.Mythic,
            _ => Grade.Common,
        };
        return new(picture?.Picture ?? "", grade, (int)item.TextFrom("Lv")!.Number);
    }

    /// <summary>He has learnt that damage wins more fights than its share of the rating says, and defence fewer.</summary>
    static double Points(string sign, double amount) => amount * sign switch { "Sword" => 1.4, "Shield" => .6, _ => .1 };

    /// <summary>Each number behind a sword, a shield or a heart.</summary>
    static List<(string sign, double amount)> Stats(Marks marks) => [.. marks.All.SelectMany(static mark =>
        StatSign().Matches(mark.Words).Zip(mark.Numbers, static (sign, amount) => (sign.Groups[1].Value, amount)))];

    /// <summary>Where each stat stands twice: as it is, and as it would become.</summary>
    static double Gain(Marks marks) => Stats(marks).GroupBy(static stat => stat.sign, static stat => stat.amount)
        .Sum(static stat => Points(stat.Key, stat.Max() - stat.Min()));

    /// <summary>Enhancement counts only in part: he could give it to the next item, too.</summary>
    static double Worth(Control? row) => row is null ? 0
        : Stats(row).Sum(static stat => Points(stat.sign, stat.amount)) / (1 + .008 * row.TextFrom("[Up]")!.Number);

    static int RoomOf(Control row) => row.TextFrom("[Up]")?.Numbers is [var steps, var most] ? (int)(most - steps) : 0;

    [GeneratedRegex(@"\[(Sword|Shield|Heart)\]")]
    private static partial Regex StatSign();

    /// <summary>The frames beside the hero, as large as the button of the stash.</summary>
    List<Control> Slots()
    {
        OpenTab("Equipment");
        var stash = Await(() => Lit("Stash"));
        // The note of an achievement covers some for a while.
        return Await(() => View.Controls.Where(slot => !slot.Says("Stash") && Vector2.Distance(slot.Area.Size, stash.Area.Size) < 4)
            .OrderBy(static slot => slot.Middle.X > Middle.X).ToList() is var slots && slots.Count == Kinds.Length ? slots : null);
    }

    /// <summary>A staff fills two, and is looked after in the first.</summary>
    static IEnumerable<int> SlotsOf(Hero hero) => Enumerable.Range(0, Kinds.Length).Where(slot => slot != SecondHand || hero.Class != "Mage");

    void OpenSlot(int slot)
    {
        Press(Slots()[slot]);
        Await(() => View.Says("Gear"));
    }

    /// <param name="news">The slots that had a badge. Once he has looked, the next hero who could wear the same has none.</param>
    void Dress(Hero hero, HashSet<(string whose, int slot)> news)
    {
        var slots = Slots();
        string Whose(int slot) => slot == Cape ? "" : hero.Class;
        news.UnionWith(SlotsOf(hero).Where(slot => slots[slot].Shows("Badge")).Select(slot => (Whose(slot), slot)));
        foreach (int slot in SlotsOf(hero).Where(slot => _triesEverySlot || news.Contains((Whose(slot), slot))))
        {
            OpenSlot(slot);
            var rows = Browse().Where(IsItem).ToList();
            foreach (var row in rows)
                _pictures[LookOf(row).Picture] = (KindOf(hero, slot), hero.Class);
            var worn = rows.Find(static row => row.Says("Worn"));
            if (rows.Where(static row => !Array.Exists(TakenMarks, row.Says)).MaxBy(Worth) is { } best && Worth(best) > Worth(worn))
            {
                Press(Find(worn = best));
                _rates.Remove((hero, slot));
            }
            if (worn is not null)
                _worn[(hero, slot)] = new(LookOf(worn), RoomOf(worn));
            Back();
        }
    }

    static string KindOf(Hero hero, int slot) => slot == SecondHand && hero.Class == "Rogue" ? "Weapon" : Kinds[slot];

    void DressAfterForging()
    {
        if (_hasForged)
            TendHeroes();
        _hasForged = false;
    }

    /// <summary>Buys whatever comes at a fair rate, and thinks more of them fair while much of his Gold is left.</summary>
    void SpendGold()
    {
        double purse = Wallet("Coin");
        for (int round = 0; round < 4; round++)
        {
            foreach (var hero in EachOfTheParty())
            {
                if (!Train(hero) && !Enhance(hero))
                    continue;
                _fairRate *= .9;
                return;
            }
            _fairRate *= 1.3;
            GoHome();
            if (Wallet("Coin") < purse / 3)
                return;
        }
    }

    /// <summary>True when his Gold has run out.</summary>
    bool Train(Hero hero)
    {
        if (_rates.GetValueOrDefault((hero, Training)) > _fairRate)
            return false;
        Begins("Training");
        OpenTab("Training");
        return Buy("Train", (hero, Training), button => View.Within(new(0, button.Area.Top, PhoneFrame.Width, 170)));
    }

    /// <summary>True when his Gold has run out.</summary>
    bool Enhance(Hero hero)
    {
        Begins("Enhancing");
        foreach (int slot in SlotsOf(hero))
        {
            if (_rates.GetValueOrDefault((hero, slot)) > _fairRate || Slots()[slot].TextFrom("Lv") is null)
                continue;
            OpenSlot(slot);
            bool isBroke = Buy("Enhance", (hero, slot), button => View.Within(new(0, button.Area.Y - 6, button.Area.X, button.Area.Height + 12)));
            if (View.Controls.Find(static row => IsItem(row) && row.Says("Worn")) is { } worn)
                _worn[(hero, slot)] = new(LookOf(worn), RoomOf(worn));
            Back();
            if (isBroke)
                return true;
        }
        return false;
    }

    /// <summary>Step after step while the price is fair. True when his Gold has run out.</summary>
    /// <param name="promise">What is written beside the button.</param>
    bool Buy(string words, (Hero, int) what, Func<Control, Marks> promise)
    {
        while (View.Control(words) is { } button)
        {
            if ((_rates[what] = (button.TextFrom("[Coin]")?.Number ?? 0) / Gain(promise(button))) > _fairRate)
                return false;
            if (!button.IsLit)
                return true;
            Press(button, Drumming);
        }
        // A hero's limit rises with every level.
        if (words != "Train")
            _rates[what] = double.MaxValue;
        return false;
    }
}
