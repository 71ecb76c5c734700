/*
 * Binds address strings to drawn pictures and hands each pair to Assets, where the result lives;
 * the class itself keeps only its two name tables and four colours. Register does the work in one
 * pass. It sends finished sprites through All, partly by way of Frames, and names of models
 * through Things, which wraps them first. Addresses are plain joined strings, so the compiler
 * can't catch a misspelt folder or name.
 */
namespace Game;

/// <summary>
/// The pictures of the theme, under the addresses by which the content names them: frames of cards, signs of values, and things that stand for skills
/// and upgrades. A new skill or upgrade finds its picture here in one line.
/// </summary>
public static class Icons
{
    /// <summary>
    /// Rim colours for four of the elements; the fifth, Normal, takes Theme.Quiet instead. Register
    /// also shades each one for the field inside the rim.
    /// </summary>
    static readonly Colour Warm = Colour.Hex(0xff7a33), Cold = Colour.Hex(0x6ccbff), Bright = Colour.Hex(0xffe14a), Green = Colour.Hex(0x7edb4b);

    // Things by name, some in the colours of a rarity.
    static readonly Dictionary<string, (string model, string? palette)> Skills = new()
    {
        ["Shield Bash"] = ("Shield", "Rare"),
        ["Cleave"] = ("Axe", "Common"),
        ["Iron Skin"] = ("Breastplate", "Common"),
        ["Battle Roar"] = ("HornedHelm", "Rare"),
        ["Ember Strike"] = ("Torch", null),
        ["Weapon Master"] = ("KingSword", "Legendary"),
        ["Sunder"] = ("Hammer", "Rare"),
        ["Brace"] = ("Buckler", "Legendary"),
        ["Reaping Swing"] = ("SweptSword", "Mythic"),
        ["Leaping Slam"] = ("Boots", "Legendary"),
        ["Rallying Banner"] = ("Pennant", null),
        ["Whirlwind"] = ("SweptSword", "Rare"),
        ["Earthbreaker"] = ("Maul", "Legendary"),
        ["Fire Bolt"] = ("Fireball", null),
        ["Frost Nova"] = ("Frost", null),
        ["Quick Thinking"] = ("Hat", "Epic"),
        ["Chain Spark"] = ("Bolt", null),
        ["Mending Light"] = ("Potion", null),
        ["Kindling"] = ("Flame", null),
        ["Venom Cloud"] = ("Mushrooms", null),
        ["Mirror Ward"] = ("Buckler", "Epic"),
        ["Ball Lightning"] = ("GlowingCrystal", null),
        ["Shared Insight"] = ("Scroll", null),
        ["Falling Stars"] = ("Staff", "Legendary"),
        ["Endless Winter"] = ("Crystals", null),
        ["Twin Fangs"] = ("Dagger", "Common"),
        ["Knife Fan"] = ("Cutlass", "Rare"),
        ["Quick Hands"] = ("Gloves", "Rare"),
        ["Poisoned Edge"] = ("Dagger", "Epic"),
        ["Hamstring"] = ("Boot", "Common"),
        ["Eye for Gaps"] = ("Bow", "Rare"),
        ["Open Vein"] = ("Dagger", "Mythic"),
        ["Frost Flask"] = ("Urn", null),
        ["Killing Mood"] = ("Skulls", null),
        ["Shadow Step"] = ("Cape", "Epic"),
        ["Pack Tactics"] = ("Trophy", null),
        ["Dance of Knives"] = ("Cutlass", "Mythic"),
        ["Black Rain"] = ("Bomb", null),
    };

    /// <summary>
    /// Keys become the end of an address as they stand, spaces and apostrophes included, so an
    /// upgrade and its key must be renamed together. A key written twice doesn't fail: with this
    /// indexer form, the later line replaces the earlier one.
    /// </summary>
    static readonly Dictionary<string, (string model, string? palette)> Upgrades = new()
    {
        ["Old Master's Notes"] = ("Scroll", null),
        ["Heavier Practice Swords"] = ("Sword", "Common"),
        ["A Bigger Library"] = ("Bookcase", null),
        ["Anatomy Lessons"] = ("Skulls", null),
        ["Better Breakfast"] = ("Drumstick", null),
        ["Padded Bunks"] = ("Breastplate", "Rare"),
        ["Dancing Classes"] = ("Boots", "Epic"),
        ["Herb Garden"] = ("Potion", null),
        ["Campfire Stories"] = ("LitCampfire", null),
        ["Target Dummies"] = ("Scarecrow", null),
        ["Battle Horn"] = ("HornedHelm", "Legendary"),
        ["Mine Carts"] = ("Mine", null),
        ["Travelling Teacher"] = ("Hat", "Rare"),
        ["Veterans' Medals"] = ("Medal", null),
        ["Quickstep Drills"] = ("Bolt", null),
        ["Good Shoes"] = ("Boots", "Common"),
        ["Meditation Hut"] = ("Hut", null),
        ["Lucky Coin"] = ("Coin", null),
        ["Deeper Pockets"] = ("Coins", null),
        ["Treasure Nose"] = ("Chest", null),
        ["Honest Work"] = ("Diamond", null),
        ["Steady Hammer"] = ("Hammer", "Legendary"),
        ["Friends at the Forge"] = ("AnvilAndHammer", null),
        ["Starmetal Anvil"] = ("Anvil", null),
    };

    /// <summary>Before the content is read.</summary>
    public static void Register()
    {
        // The index is both the position in Theme.Rarity and the value of the Rarity enum, so the
        // two must keep the same order. An index without an enum name would give a folder named by
        // its bare number.
        for (int rarity = 0; rarity < Theme.Rarity.Length; rarity++)
            Frames($"{(Rarity)rarity}", Pieces.CardFrame(rarity), Pieces.CardField(rarity), Pieces.CardBand(rarity), Pieces.Medallion(Theme.Rarity[rarity], Theme.Panel));
        Frames("Plain", Pieces.PanelOf(Theme.Edge, Theme.Edge), Pieces.Inset, Pieces.PanelOf(Theme.Panel, Theme.Edge), Pieces.Medallion(Theme.Edge, Theme.Panel));

        // One sign may serve several addresses: the sword stands for the warrior here, and for
        // melee attacks and damage below. A change to its path shows in all three places.
        All("icons/classes/", ("Warrior", Signs.Sword), ("Mage", Signs.Hat), ("Rogue", Signs.Hood));
        All("icons/attacks/", ("Melee", Signs.Sword), ("Ranged", Signs.Forward), ("Magic", Signs.Sparkle));
        All("icons/stats/",
            ("Damage", Signs.Sword), ("Defence", Signs.Shield), ("Health", Signs.Heart), ("CriticalStrikeChance", Signs.Burst),
            ("CriticalStrikeDamage", Signs.Star), ("AttackSpeed", Signs.Bolt), ("BlockChance", Signs.Helm), ("DodgeChance", Signs.Boot));
        // The folder has no slash at its end, because the element's own address is also the start
        // of the address of its back. The empty name gives icons/elements/Fire, and "/back" gives
        // icons/elements/Fire/back.
        foreach (var (element, sign, colour) in (ReadOnlySpan<(string, Sign, Colour)>)
            [("Normal", Signs.Burst, Theme.Quiet), ("Fire", Signs.Flame, Warm), ("Cold", Signs.Frost, Cold), ("Lightning", Signs.Bolt, Bright), ("Poison", Signs.Droplet, Green)])
            All($"icons/elements/{element}", ("", sign), ("/back", Pieces.Medallion(colour, colour.Shade(.4f))));
        // The empty size gives icons/currencies/Gold, the other icons/currencies/small/Gold. Both
        // name the same model, but each pass makes its own ModelSprite.
        foreach (string size in (ReadOnlySpan<string>)["", "small/"])
            Things("icons/currencies/" + size, ("Gold", "Coin", null), ("Diamonds", "Diamond", null), ("Medal", "Medal", null), ("Darizavare", "Crystals", null));
        // The first word is the type in the address and the second is the model, and they can
        // differ: the type Chest shows the model Armour, while the model Chest belongs to the
        // upgrade Treasure Nose.
        Things("icons/types/",
            ("Helm", "Helm", "Common"), ("Gloves", "Gloves", "Common"), ("Chest", "Armour", "Common"), ("Boots", "Boots", "Common"),
            ("Weapon", "Sword", "Common"), ("Shield", "Shield", "Common"), ("Misc", "Cape", "Common"));
        Things("icons/skills/", [.. Skills.Select(static one => (one.Key, one.Value.model, one.Value.palette))]);
        // The upgrades lie under retire, not under a folder named after their table: Lucky Coin
        // becomes icons/retire/Lucky Coin.
        Things("icons/retire/", [.. Upgrades.Select(static one => (one.Key, one.Value.model, one.Value.palette))]);

        // Purple reads the third entry of Theme.Rarity. With fewer entries, Register would stop
        // here with an exception, before the tiers are registered.
        foreach (var (name, colour) in (ReadOnlySpan<(string, Colour)>)
            [("Red", Theme.Danger), ("Orange", Theme.Spend), ("Green", Theme.Confirm), ("Blue", Theme.Travel), ("Yellow", Theme.Gold), ("Purple", Theme.Rarity[2])])
            All($"buttons/ultimate/{name}/", ("front", Pieces.Medallion(Theme.Gold, colour)), ("back", Pieces.Medallion(Theme.Edge, colour.Shade(.35f))));
        // World tiers: home is green, then blue, then red.
        for (int tier = 1; tier <= 3; tier++)
        {
            // The last arm catches every tier from 3 up, so a longer loop would compile and give
            // the further tiers the colour of tier 3.
            var colour = tier switch { 1 => Theme.Confirm, 2 => Theme.Travel, _ => Theme.Danger };
            All($"tiers/{tier}/",
                ("icon", Pieces.Medallion(Theme.Gold, colour)), ("banner", Pieces.Plate(colour)), ("map", Pieces.PanelOf(colour.Shade(.55f), colour)),
                ("indicator", Pieces.Medallion(Theme.White, colour)), ("small", Pieces.Medallion(colour, colour.Shade(.5f))));
        }
    }

    /// <summary>
    /// Four pieces cover nine addresses, since several names ask for the same part: outline and
    /// cardOutline both get the frame. Another name for a part needs only one more pair here.
    /// </summary>
    static void Frames(string rarity, Piece frame, Piece field, Piece band, Piece badge) => All($"frames/{rarity}/",
        ("outline", frame), ("cardOutline", frame), ("background", field), ("cardBG", field), ("backgroundItemCardBig", field),
        ("accent", band), ("cardAccent", band), ("accentItemCardBig", band), ("badge", badge));

    /// <summary>
    /// The folder is a mere prefix, joined to the name without a separator, so callers end it with
    /// a slash unless the names bring their own.
    /// </summary>
    static void All(string folder, params ReadOnlySpan<(string name, Sprite sprite)> sprites)
    {
        foreach (var (name, sprite) in sprites)
            Assets.Register(folder + name, sprite);
    }

    static void Things(string folder, params ReadOnlySpan<(string name, string model, string? palette)> things)
    {
        // Makes a new object for each entry, even if model and palette repeat: the type Boots and
        // the upgrade Good Shoes both use Boots in Common, but don't share a sprite.
        foreach (var (name, model, palette) in things)
            Assets.Register(folder + name, new ModelSprite(model, palette));
    }
}
