namespace Game;

/// <summary>
/// The pieces that heroes are built from, in all variants. A piece is named after its set and kind, as in Plate.Torso. Variants are
/// numbered in the order in which the .model files list the pieces of a kind. The set Bare must come first, because variant 0 is the bare
/// body.
/// </summary>
static class HeroParts
{
    static readonly Dictionary<ModularBodyPart, (string, Side)> Kinds = Enum.GetValues<ModularBodyPart>().ToDictionary(static part => part, Split);

    /// <summary>
    /// Returns the kind and side of a part: "ArmUpper" and the right side for "ArmUpperRight". Both sides share the models of their kind.
    /// </summary>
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

    /// <summary>Returns the number of the variant that a set has for a part, or -1 if there is none.</summary>
    public static int Find(string set, ModularBodyPart part)
    {
        string name = $"{set}.{KindOf(part).kind}";
        return Of(part).FindIndex(model => model.Name == name);
    }
}
