namespace Game;

/// <summary>Shapes of things from the .model texts, each built once however often it stands somewhere.</summary>
public static class Props
{
    /// <summary>Light is worked out at corners: a lamp beside a longer face would be lost.</summary>
    const float LongestFace = 1.5f;

    static readonly Dictionary<(string, string?), ShelvedShape> Shapes = [];

    public static Shape Get(string model, string? palette = null)
    {
        if (!Shapes.TryGetValue((model, palette), out var shape))
            Shapes[(model, palette)] = shape = Shelve(model, palette);
        return shape.Take();
    }

    static ShelvedShape Shelve(string model, string? palette) => new(() =>
    {
        using var drafts = new Drafts();
        return new Shape().Join(Model.Get(model).Draft(palette: palette).Cut(LongestFace, Drafts.Next()));
    });
}
