namespace Engine;

/// <summary>Puts creatures of the .model texts into a scene, ready to move.</summary>
public static class Figure
{
    /// <summary>No figure is taller than this; big races grow less when they are bosses.</summary>
    const float Tallest = 3.8f;

    static readonly Dictionary<(Model, Rank, string?, bool, Colour?), ShelvedShape> Shapes = [];

    /// <summary>All that have been asked for of late.</summary>
    public static IEnumerable<Shape> Built => Shapes.Values.Select(static shelved => shelved.AtHand).OfType<Shape>();

    /// <summary>A new object below the parent with renderer and animator. Its scale is the size of race and rank.</summary>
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

    /// <summary>Built once for all that look the same.</summary>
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
