namespace Game;

/// <summary>Shapes of the models in the .model files. All objects with the same model and palette share one shape.</summary>
public static class Props
{
    /// <summary>
    /// Greatest length of a face, in metres. Lighting is per vertex, so a lamp near the middle of a longer face would hardly light it.
    /// </summary>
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
