namespace Game;

/// <summary>
/// The pieces that heroes are put together from. The .model texts name them by set and piece, as in Plate.Torso;
/// their order there is the order of the variants, and those of the set Bare come first.
/// </summary>
static class HeroParts
{
    static readonly Dictionary<ModularBodyPart, (string, Side)> Kinds = Enum.GetValues<ModularBodyPart>().ToDictionary(static part => part, Split);

    /// <summary>Right and left share their texts: "ArmUpperRight" is made from the parts "….ArmUpper".</summary>
    public static (string kind, Side side) KindOf(ModularBodyPart part) => Kinds[part];

    static (string kind, Side side) Split(ModularBodyPart part)
    {
        string name = part.ToString();
        if (name.EndsWith("Right", StringComparison.Ordinal))
            return (name[..^5], Side.Right);
        return name.EndsWith("Left", StringComparison.Ordinal) ? (name[..^4], Side.Left) : (name, Side.Both);
    }

    public static List<Model> Of(ModularBodyPart part)
    {
        string end = "." + KindOf(part).kind;
        return [.. Model.Everything.Where(model => model.Skeleton.Frame == "part" && model.Name.EndsWith(end, StringComparison.Ordinal))];
    }

    /// <summary>The variant that a set has for a piece, or -1.</summary>
    public static int Find(string set, ModularBodyPart part)
    {
        string name = $"{set}.{KindOf(part).kind}";
        return Of(part).FindIndex(model => model.Name == name);
    }
}
