namespace Game;

/// <summary>
/// What all armour looks like. A cut names sets of parts, as in "Plate Winged": what the later set lacks comes from the earlier one.
/// Each cut becomes a helm, a chest, gloves, boots and a cape, in the colours of the palette "WarriorEpic".
/// </summary>
public class ArmourTable : AssetTable
{
    static readonly (string name, ModularArmorType type)[] Pieces =
    [
        ("Helm", ModularArmorType.Helmet), ("Chest", ModularArmorType.Chest), ("Gloves", ModularArmorType.Gloves),
        ("Boots", ModularArmorType.Boots), ("Cape", ModularArmorType.Cloak),
    ];

    /// <summary>Nobody wears two of these.</summary>
    static readonly ModularBodyPart[] Headgear = [ModularBodyPart.Helmet, ModularBodyPart.HeadCovering, ModularBodyPart.Hat];

    /// <summary>What is worn by whom, as in "Warrior Epic Helm 2". Known before the table is read.</summary>
    public static IEnumerable<string> Names =>
        from owner in Enum.GetValues<CharacterClass>()
        where owner != CharacterClass.NA
        from rarity in Enum.GetValues<Rarity>()
        from piece in Pieces
        from cut in (string[])["", " 2"]
        select $"{owner} {rarity} {piece.name}{cut}";

    /// <summary>By class and rarity, as in "Warrior Epic".</summary>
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

    /// <summary>All pieces that this type covers, so that nothing of the armour before is left.</summary>
    static BodyPartLinker[] PartsOf(ModularArmorType type, string[] sets)
    {
        var parts = ModularArmorParts.Create(type);
        foreach (var part in parts)
            part.partID = VariantOf(part.bodyType, sets);
        // A closed helm hides the head by itself, but not the brows.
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
        // Where armour has nothing to say, the body shows.
        return variant < 0 && part.IsBaseBodyPart() ? 0 : variant;
    }

    static ColorPropertyLinker[] ColoursOf(string palette, string otherwise)
    {
        var paints = (Model.Find(palette) ?? Model.Get(otherwise)).Paints;
        return [.. FigurePart.Surfaces.Where(surface => paints.ContainsKey(surface.paint))
            .Select(surface => new ColorPropertyLinker(surface.property, paints[surface.paint]))];
    }
}
