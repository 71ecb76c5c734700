namespace Game;

/// <summary>
/// Registers the pictures that content files name by address, such as symbols of stats and frames of rarities.
/// Icons of skills and upgrades are found by the names of their models, so a new skill needs no line here.
/// </summary>
public static class Icons
{
    static readonly (ElementType element, Sign sign, Colour colour)[] Elements =
    [
        (ElementType.Normal, Signs.Cuts, Colour.Hex(0xa8a0b8)), (ElementType.Fire, Signs.Flame, Colour.Hex(0xff7a33)),
        (ElementType.Cold, Signs.Frost, Colour.Hex(0x3fa8f0)), (ElementType.Lightning, Signs.Bolt, Colour.Hex(0xf0b820)),
        (ElementType.Poison, Signs.Droplet, Colour.Hex(0x6cc23c)),
    ];

    /// <summary>Background colours for icons of skills and upgrades. A model chooses one with "field Red" in its first line.</summary>
    static readonly Dictionary<string, Colour> Fields = new()
    {
        ["Red"] = Colour.Hex(0xb83c50),
        ["Orange"] = Colour.Hex(0xe2661c),
        ["Blue"] = Colour.Hex(0x3a86e4),
        ["Gold"] = Colour.Hex(0xd69a1c),
        ["Green"] = Colour.Hex(0x4c9a34),
        ["Violet"] = Colour.Hex(0x8054cc),
        ["Teal"] = Colour.Hex(0x2494a4),
        ["Pink"] = Colour.Hex(0xe0609a),
    };

    /// <summary>
    /// Registers symbols, frames, currencies and flags under their addresses. Must run before the content is read, because definitions
    /// refer to these pictures.
    /// </summary>
    public static void Register()
    {
        All("icons/classes/", ("Warrior", Signs.Sword), ("Mage", Signs.Hat), ("Rogue", Signs.Hood));
        All("icons/attacks/", ("Melee", Signs.CrossedSwords), ("Ranged", Signs.Arrow), ("Magic", Signs.Sparkle));
        All("icons/stats/",
            ("Damage", Signs.Sword), ("Defence", Signs.Shield), ("Health", Signs.Heart), ("CriticalStrikeChance", Signs.Burst),
            ("CriticalStrikeDamage", Signs.Star), ("AttackSpeed", Signs.Haste), ("BlockChance", Signs.Block), ("DodgeChance", Signs.Boot));
        foreach (var (element, sign, colour) in Elements)
        {
            All("icons/elements/", ($"{element}", sign), ($"{element}/back", Emblems.Medal(sign, colour)));
            var mark = new Material($"{element}") { Shader = Shader.Unlit };
            mark.Set("_Color", colour);
            Assets.Register($"materials/resistance/{element}", mark);
        }
        foreach (string size in (ReadOnlySpan<string>)["", "small/"])
        {
            All("icons/currencies/" + size,
                ("Gold", new ModelSprite("Coin")), ("Diamonds", new ModelSprite("Diamond")),
                ("Medal", new ModelSprite("Medal")), ("Darizavare", new ModelSprite("Crystals")));
        }
        All("icons/types/",
            ("Helm", Signs.Helm), ("Gloves", Signs.Glove), ("Chest", Signs.Armour), ("Boots", Signs.Boots),
            ("Weapon", Signs.Sword), ("Shield", Signs.Shield), ("Misc", Signs.Cape));

        for (int rarity = 0; rarity < Theme.Rarity.Length; rarity++)
        {
            Frames($"{(Rarity)rarity}", Theme.Rarity[rarity]);
            All($"markers/{(Rarity)rarity}/", ("back", Pieces.Medallion(Theme.White, Theme.Rarity[rarity])),
                ("arrow", Emblems.Pointer(Theme.Rarity[rarity])));
        }
        Frames("Plain", Theme.Edge);
        foreach (var (name, colour) in (ReadOnlySpan<(string, Colour)>)
            [("Red", Theme.Danger), ("Orange", Theme.Spend), ("Green", Theme.Confirm), ("Blue", Theme.Travel),
                ("Yellow", Theme.Gold), ("Purple", Theme.Rarity[2])])
            All($"buttons/ultimate/{name}/", ("front", Pieces.Medallion(Theme.Gold, colour)),
                ("back", Pieces.Medallion(Theme.Edge, colour.Shade(.35f))));
        // The first world tier is green, the second blue, the third red.
        for (int tier = 1; tier <= 3; tier++)
        {
            var colour = tier switch { 1 => Theme.Confirm, 2 => Theme.Travel, _ => Theme.Danger };
            All($"tiers/{tier}/",
                ("icon", Emblems.Tier(tier, colour)), ("banner", Pieces.Banner(colour)), ("map", Pieces.PanelOf(colour.Shade(.55f), colour)),
                ("indicator", Pieces.Medallion(Theme.Gold, colour)), ("small", Pieces.Medallion(colour, colour.Shade(.5f))));
        }
        All("banners/",
            ("Victory", Emblems.Ribbon(Theme.Danger)), ("Defeat", Emblems.Ribbon(Theme.Plain.Shade(.8f))),
            ("Consent", Emblems.Privacy), ("x2", Pieces.Banner(Theme.Spend)), ("x3", Pieces.Banner(Theme.Danger)));
        Flags.Register();
    }

    /// <summary>Returns the icon of a skill or an upgrade. Returns null for other addresses, or if there is no such model.</summary>
    internal static Sprite? Find(string address)
    {
        int end = address.LastIndexOf('/') + 1;
        string? kind = address[..end] switch { "icons/skills/" => "Skill.", "icons/retire/" => "Upgrade.", _ => null };
        if (kind is null)
            return null;
        string name = kind + string.Concat(address[end..].Where(char.IsLetter));
        return Model.Everything.FirstOrDefault(model => model.Name.Equals(name, StringComparison.OrdinalIgnoreCase)) is { } thing
            ? Emblems.OnField(new ModelSprite(thing.Name), Fields[thing.Word("field") ?? "Violet"])
            : null;
    }

    static void Frames(string rarity, Colour colour) => All($"frames/{rarity}/",
        ("outline", Pieces.CardFrame(colour)), ("background", Pieces.CardField(colour)), ("accent", Emblems.Stud(colour)),
        ("cardOutline", Emblems.TallFrame(colour)), ("cardBG", Emblems.TallField(colour)), ("cardAccent", Emblems.Studs(colour, isUpright: false)),
        ("backgroundItemCardBig", Emblems.WideField(colour)),
        ("accentItemCardBig", Emblems.Studs(colour, isUpright: true)), ("badge", Emblems.Badge(colour)));

    static void All(string folder, params ReadOnlySpan<(string name, Sprite sprite)> sprites)
    {
        foreach (var (name, sprite) in sprites)
            Assets.Register(folder + name, sprite);
    }
}
