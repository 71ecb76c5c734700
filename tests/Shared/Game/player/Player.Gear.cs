using System.Text.RegularExpressions;

namespace Tests;

// What the party wears, and what the player spends his Gold on.
partial class Player
{
    /// <summary>
    /// Indexes of two slots in <see cref="Kinds"/>. Training isn't a slot, but
    /// also has a number, because its price is noted in <see cref="_rates"/>.
    /// </summary>
    const int SecondHand = 5, Cape = 6, Training = -1;

    /// <summary>
    /// Type of item in each slot. The slots are in the order in which they are
    /// on the screen: down the left side of the hero, then down the right side.
    /// </summary>
    static readonly string[] Kinds = ["Helm", "Armour", "Gloves", "Boots", "Weapon", "Shield", "Cape"];

    /// <summary>Labels in the list of a slot. They mark items that are already worn in another slot or by another hero.</summary>
    static readonly string[] TakenMarks = ["Main Hand", "Off Hand", "On another hero"];

    /// <summary>Gold that a point of strength cost when the player last looked, by hero and slot.</summary>
    readonly Dictionary<(Hero hero, int slot), double> _rates = [];

    /// <summary>The item in each slot when the player last looked.</summary>
    readonly Dictionary<(Hero hero, int slot), Worn> _worn = [];

    /// <summary>
    /// Type and class of each item that the player has seen in the list of a slot,
    /// by its picture. They are needed in the forge, which shows only the pictures.
    /// </summary>
    readonly Dictionary<string, (string kind, string whose)> _pictures = [];

    /// <summary>
    /// Highest price in Gold that the player pays for a point of strength. The price changes with the amount of Gold that is left.
    /// </summary>
    double _fairRate = 20;

    /// <summary>If true, the player looks into every slot. Otherwise he only opens slots with a badge.</summary>
    bool _triesEverySlot;

    enum Grade { Common, Rare, Epic, Legendary, Mythic }

    /// <summary>What an item looks like. The player uses this to recognise the item later.</summary>
    readonly record struct Look(string Picture, Grade Grade, int Level);

    /// <param name="Room">How many times the item can still be enhanced.</param>
    readonly record struct Worn(Look Look, int Room);

    /// <summary>Whether the control is an item, as a card or as a row of a list.</summary>
    static bool IsItem(Control control) => control.TextFrom("Lv") is not null && control.Area.Width > 80;

    /// <summary>Returns what an item looks like. Its rarity is the colour of its name in a row, or of the small icons on a card.</summary>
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

    /// <summary>
    /// Returns what a stat is worth to the player. Compared with the game's rating,
    /// he values damage more and defence less, because that wins more fights.
    /// </summary>
    static double Points(string sign, double amount) => amount * sign switch { "Sword" => 1.4, "Shield" => .6, _ => .1 };

    /// <summary>Returns all stats in these texts. Each is a number after the icon of a sword, a shield or a heart.</summary>
    static List<(string sign, double amount)> Stats(Marks marks) => [.. marks.All.SelectMany(static mark =>
        StatSign().Matches(mark.Words).Zip(mark.Numbers, static (sign, amount) => (sign.Groups[1].Value, amount)))];

    /// <summary>Returns what an upgrade is worth to the player. The texts show each stat twice: before and after the upgrade.</summary>
    static double Gain(Marks marks) => Stats(marks).GroupBy(static stat => stat.sign, static stat => stat.amount)
        .Sum(static stat => Points(stat.Key, stat.Max() - stat.Min()));

    /// <summary>
    /// Returns what an item is worth to the player. Enhancements count less than
    /// the item's own strength, because another item could be enhanced, too.
    /// </summary>
    static double Worth(Control? row) => row is null ? 0
        : Stats(row).Sum(static stat => Points(stat.sign, stat.amount)) / (1 + .008 * row.TextFrom("[Up]")!.Number);

    static int RoomOf(Control row) => row.TextFrom("[Up]")?.Numbers is [var steps, var most] ? (int)(most - steps) : 0;

    [GeneratedRegex(@"\[(Sword|Shield|Heart)\]")]
    private static partial Regex StatSign();

    /// <summary>Returns the equipment slots beside the hero. They have the same size as the "Stash" button.</summary>
    List<Control> Slots()
    {
        OpenTab("Equipment");
        var stash = Await(() => Lit("Stash"));
        // Waits until all slots are visible. An achievement can cover some of them for a while.
        return Await(() => View.Controls.Where(slot => !slot.Says("Stash") && Vector2.Distance(slot.Area.Size, stash.Area.Size) < 4)
            .OrderBy(static slot => slot.Middle.X > Middle.X).ToList() is var slots && slots.Count == Kinds.Length ? slots : null);
    }

    /// <summary>
    /// Returns the slots that the player has to look after. A Mage's staff fills two slots, so the second one is left out.
    /// </summary>
    static IEnumerable<int> SlotsOf(Hero hero) => Enumerable.Range(0, Kinds.Length).Where(slot => slot != SecondHand || hero.Class != "Mage");

    void OpenSlot(int slot)
    {
        Press(Slots()[slot]);
        Await(() => View.Says("Gear"));
    }

    /// <param name="badges">
    /// Slots that had a badge, for this hero or an earlier one. When a slot is
    /// opened, its badge also disappears for other heroes of the same class.
    /// </param>
    void Dress(Hero hero, HashSet<(string whose, int slot)> badges)
    {
        var slots = Slots();
        string Whose(int slot) => slot == Cape ? "" : hero.Class;
        badges.UnionWith(SlotsOf(hero).Where(slot => slots[slot].Shows("Badge")).Select(slot => (Whose(slot), slot)));
        foreach (int slot in SlotsOf(hero).Where(slot => _triesEverySlot || badges.Contains((Whose(slot), slot))))
        {
            OpenSlot(slot);
            var rows = Browse().Where(IsItem).ToList();
            foreach (var row in rows)
                _pictures[LookOf(row).Picture] = (KindOf(hero, slot), hero.Class);
            var worn = rows.Find(static row => row.Says("Equipped"));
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

    /// <summary>
    /// Buys training and enhancements at a fair price. If much Gold is left, the player accepts a higher price and tries again.
    /// </summary>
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

    /// <summary>Trains a hero while the price is fair. Returns true if the player's Gold has run out.</summary>
    bool Train(Hero hero)
    {
        if (_rates.GetValueOrDefault((hero, Training)) > _fairRate)
            return false;
        Begins("Training");
        OpenTab("Training");
        return Buy("Train", (hero, Training), button => View.Within(new(0, button.Area.Top, PhoneFrame.Width, 170)));
    }

    /// <summary>Enhances the items that a hero wears, while the price is fair. Returns true if the player's Gold has run out.</summary>
    bool Enhance(Hero hero)
    {
        Begins("Enhancing");
        foreach (int slot in SlotsOf(hero))
        {
            if (_rates.GetValueOrDefault((hero, slot)) > _fairRate || Slots()[slot].TextFrom("Lv") is null)
                continue;
            OpenSlot(slot);
            bool isBroke = Buy("Enhance", (hero, slot), button => View.Within(new(0, button.Area.Y - 6, button.Area.X, button.Area.Height + 12)));
            if (View.Controls.Find(static row => IsItem(row) && row.Says("Equipped")) is { } worn)
                _worn[(hero, slot)] = new(LookOf(worn), RoomOf(worn));
            Back();
            if (isBroke)
                return true;
        }
        return false;
    }

    /// <summary>Buys one step after the other while the price is fair. Returns true if the player's Gold has run out.</summary>
    /// <param name="textsBeside">Returns the texts beside the button, which say what the next step brings.</param>
    bool Buy(string words, (Hero, int) what, Func<Control, Marks> textsBeside)
    {
        while (View.Control(words) is { } button)
        {
            if ((_rates[what] = (button.TextFrom("[Coin]")?.Number ?? 0) / Gain(textsBeside(button))) > _fairRate)
                return false;
            if (!button.IsLit)
                return true;
            Press(button, SameButtonPace);
        }
        // Without the button, the limit is reached. The player never tries to enhance
        // this item again, but a hero can be trained further after the next level.
        if (words != "Train")
            _rates[what] = double.MaxValue;
        return false;
    }
}
