namespace Game;

/// <summary>Builds the models of enemies: one draw each, with everything that a fight looks for on them.</summary>
static class EnemyModel
{
    /// <summary>The signs of minibosses.</summary>
    public static readonly (ElementType element, Colour colour)[] Elements =
    [
        (ElementType.Normal, Colour.Hex(0xd8dcf0)), (ElementType.Fire, Colour.Hex(0xff7a30)), (ElementType.Cold, Colour.Hex(0x58c8ff)),
        (ElementType.Lightning, Colour.Hex(0xffe04a)), (ElementType.Poison, Colour.Hex(0x8ae04a)),
    ];

    public static Template Template(Model looks, Rank rank, Colour? element = null) => new(looks.Name, model =>
    {
        model.Transform.LocalScale = new(Figure.SizeOf(looks, rank));
        var shape = Figure.ShapeOf(looks, rank, element: element);
        var tip = TipOf(shape);
        var animator = ModelLimbs.AddTo(model, looks, tip);
        // A material of its own: a hit makes only this one flash.
        var body = model.Add<FigureRenderer>(renderer =>
            (renderer.Shape, renderer.Material) = (shape, new(looks.Name)));
        model.Get<Character_Object_References>()!.shader.Add(body);
        model.Add<WeaponTrailController>();
        if (animator.Clips.Any(static clip => clip.Events.Any(static happening => happening.Name == "TrailStart")))
            Figures.AddTrail(model.Get<CharacterLimbs>()!.weapon, default, HandSlot.Palm - tip, RankLight.ColourOf(rank, element));

        float top = TopOf(shape, looks);
        var numbers = new SceneObject("DamageNumberSpawnPos", model.Transform);
        numbers.Transform.LocalPosition = new(0, top, 0);
        RankLight.AddTo(model, rank, top * model.Transform.LocalScale.X, element);
    });

    /// <summary>The foremost point that the right fore arm carries: the end of a blade, or of claws.</summary>
    static Vector3 TipOf(Shape shape)
    {
        var tip = HandSlot.Palm;
        for (int i = 0; i < shape.Corners.Count; i++)
        {
            if ((Joint)shape.Joints[i] == Joint.ForeR && shape.Corners[i].Z > tip.Z)
                tip = shape.Corners[i];
        }
        return tip;
    }

    /// <summary>How high it stands at rest, above its own ground.</summary>
    static float TopOf(Shape shape, Model looks)
    {
        var rest = looks.Skeleton.Stand(new());
        float top = 0;
        for (int i = 0; i < shape.Corners.Count; i++)
            top = MathF.Max(top, Vector3.Transform(shape.Corners[i], rest[shape.Joints[i]]).Y);
        return top;
    }
}
