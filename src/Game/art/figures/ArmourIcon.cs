namespace Game;

/// <summary>Photographs armour as it is worn, without whoever wears it.</summary>
static class ArmourIcon
{
    // Skin and hair are painted in this, and cut out again.
    static readonly Colour Nobody = Colour.Black;

    /// <summary>Which joints carry the armour itself, and how it is turned.</summary>
    static (Joint[] joints, Vector3 turn) ViewOf(ModularArmorType type) => type switch
    {
        ModularArmorType.Helmet => ([Joint.Head], new(12, -32, 0)),
        ModularArmorType.Chest => ([Joint.Chest], new(12, -20, 0)),
        ModularArmorType.Gloves => ([Joint.ForeR], new(-10, 28, 162)),
        ModularArmorType.Boots => ([Joint.ShinL, Joint.ShinR], new(16, -36, 0)),
        _ => ([Joint.Tail], new(6, 160, 0)),
    };

    public static Sprite Of(ModularArmor armour)
    {
        var paints = FigurePart.Surfaces.ToDictionary(static surface => surface.paint, _ => Nobody);
        foreach (var (paint, property) in FigurePart.Surfaces)
        {
            if (Array.Find(armour.armorColors, colour => colour.property == property) is { } own)
                paints[paint] = own.color;
        }
        var worn = new Shape();
        foreach (var part in armour.armorParts.Where(static part => part.partID >= 0))
        {
            var piece = HeroParts.Of(part.bodyType)[part.partID];
            // Some pieces are hard to recognise by themselves and send another thing to the photographer.
            if (piece.Word("picture") is { } name)
                return Photograph(Model.Get(name));
            piece.AddTo(worn, paints, HeroParts.KindOf(part.bodyType).side);
        }
        var (joints, turn) = ViewOf(armour.armorType);
        Model.Add(armour.Name, OnlyOn(joints, worn), turn);
        return new ModelSprite(armour.Name);

        ModelSprite Photograph(Model thing)
        {
            var shape = new Shape();
            thing.AddTo(shape, paints);
            Model.Add(armour.Name, shape, thing.Note("icon") is [var x, var y, var z] ? new(x, y, z) : default);
            return new ModelSprite(armour.Name);
        }
    }

    /// <summary>Puts what these joints carry to where it hangs at rest.</summary>
    static Shape OnlyOn(Joint[] joints, Shape worn)
    {
        var rest = Model.Get(HeroRig.Body).Skeleton.Stand(new());
        var shown = new Shape();
        for (int i = 0; i < worn.Corners.Count; i += 3)
        {
            if (!joints.Contains((Joint)worn.Joints[i]) || worn.Colours[i] with { A = 1 } == Nobody)
                continue;
            var place = rest[worn.Joints[i]];
            shown.Triangle(Vector3.Transform(worn.Corners[i], place), Vector3.Transform(worn.Corners[i + 1], place),
                Vector3.Transform(worn.Corners[i + 2], place), worn.Colours[i]);
        }
        return shown;
    }
}
