namespace Game;

/// <summary>Shapes of things from the .model texts, each built once however often it stands somewhere.</summary>
public static class Props
{
    /// <summary>Light is worked out at corners: a lamp beside a longer face would be lost.</summary>
    const float LongestFace = 1.5f;

    static readonly Dictionary<(string, string?), Shape> Shapes = [];

    public static Shape Get(string model, string? palette = null)
    {
        if (!Shapes.TryGetValue((model, palette), out var shape))
        {
            using var drafts = new Drafts();
            var cut = Model.Get(model).Draft(palette: palette).Cut(LongestFace, Drafts.Next());
            Shapes[(model, palette)] = shape = new Shape().Join(cut);
        }
        return shape;
    }
}
