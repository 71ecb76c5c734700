namespace Game;

/// <summary>
/// Defines the looks of all armour. Each style, called a cut, becomes a helm, a chest, gloves, boots and a cape. A cut names one or more
/// sets of parts: in "Plate Winged", parts that the set Winged lacks come from the set Plate.
/// </summary>
public class ArmourTable : AssetTable
{
    static readonly (string name, ModularArmorType type)[] Pieces =
    [
        ("Helm", ModularArmorType.Helmet), ("Chest", ModularArmorType.Chest), ("Gloves", ModularArmorType.Gloves),
        ("Boots", ModularArmorType.Boots), ("Cape", ModularArmorType.Cloak),
    ];

    /// <summary>Kinds of headgear. A hero wears only one: if several sets of a cut have headgear, the last of them is used.</summary>
    static readonly ModularBodyPart[] Headgear = [ModularBodyPart.Helmet, ModularBodyPart.HeadCovering, ModularBodyPart.Hat];

    /// <summary>Names of the armour of all classes, such as "Warrior Epic Helm 2". Available before the table is read.</summary>
    public static IEnumerable<string> Names =>
        from owner in Enum.GetValues<CharacterClass>()
        where owner != CharacterClass.NA
        from rarity in Enum.GetValues<Rarity>()
        from piece in Pieces
        from cut in (string[])["", " 2"]
        select $"{owner} {rarity} {piece.name}{cut}";

    /// <summary>The armour styles of each class and rarity, such as "Plate Winged". A key is, for example, "Warrior Epic".</summary>
    public Dictionary<string, List<string>> cuts = [];

    protected override IEnumerable<DataAsset> Make()
    {
        foreach (var (piece, type) in Pieces)
            yield return new ModularArmor { Name = "Bare " + piece, armorType = type, armorColors = [], armorParts = PartsOf(type, []) };
        foreach (var (owner, list) in cuts)
        {
            for (int i = 0; i < list.Count; i++)
            {
                string end = i == 0 ? "" : $" {i + 1}";
                var colours = ColoursOf(owner.Replace(" ", "") + (i == 0 ? "" : i + 1), owner.Replace(" ", ""));
                foreach (var (piece, type) in Pieces)
                {
                    yield return new ModularArmor
                    {
                        Name = $"{owner} {piece}{end}",
                        armorType = type,
                        armorColors = colours,
                        armorParts = PartsOf(type, list[i].Split(' ')),
                    };
                }
            }
        }
    }

    /// <summary>Returns a variant for each body part that this type of armour covers, so that no previous armour stays visible.</summary>
    static BodyPartLinker[] PartsOf(ModularArmorType type, string[] sets)
    {
        var parts = ModularArmorParts.Create(type);
        foreach (var part in parts)
            part.partID = VariantOf(part.bodyType, sets);
        // A closed helm replaces the head, but the eyebrows have to be removed separately.
        if (parts.Exists(static part => part is { bodyType: ModularBodyPart.Helmet, partID: >= 0 }))
            parts.Add(new(ModularBodyPart.Eyebrow, -1));
        return [.. parts];
    }

    static int VariantOf(ModularBodyPart part, string[] sets)
    {
        int variant = -1;
        foreach (string set in sets)
        {
            int found = HeroParts.Find(set, part);
            if (found >= 0 || (Headgear.Contains(part) && Headgear.Any(other => HeroParts.Find(set, other) >= 0)))
                variant = found;
        }
        // If the armour has no variant, base parts show the bare body (variant 0), and other parts, such as hats, are hidden.
        return variant < 0 && part.IsBaseBodyPart() ? 0 : variant;
    }

    static ColorPropertyLinker[] ColoursOf(string palette, string otherwise)
    {
        var paints = (Model.Find(palette) ?? Model.Get(otherwise)).Paints;
        return [.. FigurePart.Surfaces.Where(surface => paints.ContainsKey(surface.paint))
            .Select(surface => new ColorPropertyLinker(surface.property, paints[surface.paint]))];
    }
}
