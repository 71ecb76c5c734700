namespace Engine;

/// <summary>Adds creatures from the .model files to a scene, ready to be animated.</summary>
public static class Figure
{
    /// <summary>
    /// Greatest height, in units, to which a rank enlarges a figure. Bosses of a large race are therefore enlarged less.
    /// </summary>
    const float Tallest = 3.8f;

    static readonly Dictionary<(Model, Rank, string?, bool, Colour?), ShelvedShape> Shapes = [];

    /// <summary>The shapes of all figures that were used recently.</summary>
    public static IEnumerable<Shape> Built => Shapes.Values.Select(static shelved => shelved.AtHand).OfType<Shape>();

    /// <summary>
    /// Adds an object with a renderer and an animator below the parent. The object is scaled to the size of its race and rank.
    /// </summary>
    public static Animator Add(string model, Transform? parent, Rank rank = Rank.Minion, string? palette = null,
        bool armed = true, Colour? element = null)
    {
        var looks = Model.Get(model);
        var made = new SceneObject(model, parent);
        made.Transform.LocalScale = new(SizeOf(looks, rank));
        made.Add<FigureRenderer>(renderer => renderer.Shape = ShapeOf(looks, rank, palette, armed, element));
        return made.Add<Animator>(animator =>
        {
            animator.Skeleton = looks.Skeleton;
            animator.Moveset = Moveset.For(looks);
        });
    }

    /// <summary>Returns the shape of a figure. Figures that look the same share one shape.</summary>
    public static Shape ShapeOf(Model model, Rank rank = Rank.Minion, string? palette = null, bool armed = true, Colour? element = null)
    {
        if (!Shapes.TryGetValue((model, rank, palette, armed, element), out var shape))
            Shapes[(model, rank, palette, armed, element)] = shape = Shelve(model, rank, palette, armed, element);
        return shape.Take();

        static ShelvedShape Shelve(Model model, Rank rank, string? palette, bool armed, Colour? element) =>
            new(() => model.Build(rank, palette, armed, element));
    }

    public static float SizeOf(Model model, Rank rank)
    {
        const float Human = 1.7f;
        return model.Size * MathF.Min(rank.Size(), MathF.Max(1, Tallest / (Human * model.Size)));
    }
}
