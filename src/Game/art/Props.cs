namespace Game;

/// <summary>Shapes of things from the .model texts, each built once however often it stands somewhere.</summary>
public static class Props
{
    static readonly Dictionary<(string, string?), Shape> Shapes = [];

    public static Shape Get(string model, string? palette = null)
    {
        if (!Shapes.TryGetValue((model, palette), out var shape))
            Shapes[(model, palette)] = shape = Model.Get(model).Build(palette: palette);
        return shape;
    }
}
