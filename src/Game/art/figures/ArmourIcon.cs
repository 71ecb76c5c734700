namespace Game;

/// <summary>Makes the icons of armour: each piece as it is worn, without the hero.</summary>
static class ArmourIcon
{
    // Colour of everything that isn't armour, such as skin and hair. Triangles in this colour are left out of the icon.
    static readonly Colour BodyColour = Colour.Black;

    /// <summary>Returns what the icon of an armour type shows: the joints whose armour is visible, and the rotation in degrees.</summary>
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
        (Model model, Side side)[] pieces = [.. armour.armorParts.Where(static part => part.partID >= 0)
            .Select(static part => (HeroParts.Of(part.bodyType)[part.partID], HeroParts.KindOf(part.bodyType).side))];
        var (joints, turn) = ViewOf(armour.armorType);
        // Some pieces are hard to recognise on their own. The note "picture" of such a model names another model, which the icon shows
        // instead.
        if (Array.Find(pieces, static piece => piece.model.Has("picture")).model?.Word("picture") is { } name)
        {
            (pieces, joints) = ([(Model.Get(name), Side.Both)], []);
            turn = pieces[0].model.Note("icon") is [var x, var y, var z] ? new(x, y, z) : default;
        }
        Model.Add(armour.Name, Craft, turn);
        return new ModelSprite(armour.Name);

        void Craft(Shape shown)
        {
            var paints = FigurePart.Surfaces.ToDictionary(static surface => surface.paint,
                surface => Array.Find(armour.armorColors, colour => colour.property == surface.property)?.color ?? BodyColour);
            using var drafts = new Drafts();
            var worn = joints is [] ? shown : Drafts.Next();
            foreach (var (model, side) in pieces)
                model.AddTo(worn, paints, side);
            if (joints is not [])
                AddOnly(joints, worn, shown);
        }
    }

    /// <summary>Copies the armour on these joints from one shape to another, in the pose of a hero who stands still.</summary>
    static void AddOnly(Joint[] joints, Shape worn, Shape shown)
    {
        var rest = Model.Get(HeroRig.Body).Skeleton.Stand(new());
        for (int i = 0; i < worn.Corners.Count; i += 3)
        {
            if (!joints.Contains((Joint)worn.Joints[i / 3]) || worn.Colours[i / 3] with { A = 1 } == BodyColour)
                continue;
            var place = rest[worn.Joints[i / 3]];
            shown.Triangle(Vector3.Transform(worn.Corners[i], place), Vector3.Transform(worn.Corners[i + 1], place),
                Vector3.Transform(worn.Corners[i + 2], place), worn.Colours[i / 3]);
        }
    }
}
