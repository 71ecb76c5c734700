namespace Game;

/// <summary>Builds the models of enemies, with components such as the animator.</summary>
static class EnemyModel
{
    /// <summary>Metres that an enemy's head may jut forward before the enemy has to keep more distance from his opponents.</summary>
    const float OrdinaryFront = .8f;

    /// <summary>
    /// Greatest extra distance to opponents, in metres. With more, the enemy's own area attacks wouldn't reach them.
    /// </summary>
    const float MostOverhang = .7f;

    /// <summary>
    /// Greatest distance by which the model is moved back from its collider, in metres. With more, the enemy would look out of reach.
    /// </summary>
    const float MostSetback = .9f;

    /// <summary>The elements that minibosses can have, and their colours.</summary>
    public static readonly (ElementType element, Colour colour)[] Elements =
    [
        (ElementType.Normal, Colour.Hex(0xd8dcf0)), (ElementType.Fire, Colour.Hex(0xff7a30)), (ElementType.Cold, Colour.Hex(0x58c8ff)),
        (ElementType.Lightning, Colour.Hex(0xffe04a)), (ElementType.Poison, Colour.Hex(0x8ae04a)),
    ];

    /// <summary>The gem over an enemy's health bar. It looks nearly the same from all sides, so it needn't face the camera.</summary>
    static readonly Shape Gem = new Shape().Loft(Colour.White, 6, 2, (-.14f, .01f, .01f), (.02f, .11f, .11f), (.12f, .01f, .01f));

    /// <summary>Returns the template of an enemy's model. The shape is built at once, so call this before the fight if possible.</summary>
    public static Template Template(Model looks, Rank rank, Colour? element = null) =>
        Template(looks, rank, element, Figure.ShapeOf(looks, rank, element: element));

    static Template Template(Model looks, Rank rank, Colour? element, Shape shape) => new(looks.Name, model =>
    {
        model.Transform.LocalScale = new(Figure.SizeOf(looks, rank));
        var tip = TipOf(shape);
        var animator = ModelLimbs.AddTo(model, looks, tip);
        // Every enemy has a material of its own, so that a hit makes only that enemy flash.
        var body = model.Add<FigureRenderer>(renderer =>
            (renderer.Shape, renderer.Material) = (shape, new(looks.Name)));
        model.Get<Character_Object_References>()!.shader.Add(body);
        model.Add<WeaponTrailController>();
        if (animator.Clips.Any(static clip => clip.Events.Any(static happening => happening.Name == "TrailStart")))
            Figures.AddTrail(model.Get<CharacterLimbs>()!.weapon, default, HandSlot.Palm - tip, RankLight.ColourOf(rank, element));

        var (top, front) = ExtentOf(shape, looks);
        var limbs = model.Get<CharacterLimbs>()!;
        float jut = front * model.Transform.LocalScale.X - OrdinaryFront;
        (limbs.Overhang, limbs.Setback) = (Math.Clamp(jut, 0, MostOverhang), Math.Clamp(jut - MostOverhang, 0, MostSetback));
        var numbers = new SceneObject("DamageNumberSpawnPos", model.Transform);
        numbers.Transform.LocalPosition = new(0, top, limbs.Setback / model.Transform.LocalScale.X);
        if (rank != Rank.Boss)
        {
            AddHealth(model, top, rank);
            model.Add<Remains>();
        }
        else
        {
            AddSwing(model, limbs.Setback);
        }
        model.Add<SpawnSequence>(entrance => entrance.steps = [.. EntranceOf(animator.Moveset!, rank)]);
        RankLight.AddTo(model, rank, top * model.Transform.LocalScale.X, element);
    });

    /// <summary>Adds the area in front of a boss in which his basic attack hits all heroes.</summary>
    static void AddSwing(SceneObject model, float setback)
    {
        const float Ahead = 1.4f, Radius = 1.7f;
        float size = model.Transform.LocalScale.X;
        var swing = new SceneObject("Swing", model.Transform) { Tag = "BasicAttackAoeTrigger" };
        swing.Add<SphereCollider>(reach =>
            (reach.IsTrigger, reach.Radius, reach.Centre) = (true, Radius / size, new(0, 0, (Ahead + setback) / size)));
        swing.Add<AoeTrigger>(static area => area.damageToEnemy = false);
    }

    /// <summary>Adds a health bar over the head, and over the bar a gem that shows the enemy's resistance.</summary>
    static void AddHealth(SceneObject model, float top, Rank rank)
    {
        float size = model.Transform.LocalScale.X;
        var over = new SceneObject("Health", model.Transform);
        over.Transform.LocalPosition = new(0, top + .18f / size, 0);
        var bar = over.Add<BarRenderer>(bar => (bar.Size, bar.Material, bar.IsEnabled) = (new(.75f * rank.Size(), .12f), new("Health"), false));
        var gem = new SceneObject("Resistance", over.Transform);
        gem.Transform.LocalPosition = new(0, .25f / size, 0);
        gem.Transform.LocalScale = new(1 / size);
        var icon = gem.Add<MeshRenderer>(static renderer => (renderer.Shape, renderer.Shadows) = (Gem, ShadowMode.Off));
        gem.SetActive(false);
        over.Add<HpBar>(health => (health.meshRenderer, health.rend, health.resIcon) = (bar, bar, icon));
    }

    /// <summary>
    /// Returns the steps with which an enemy joins a running fight. Bosses fall from above. Other enemies come out
    /// of the ground if their model has an animation for that, and fall from above if not.
    /// </summary>
    static IEnumerable<SpawnStep> EntranceOf(Moveset moves, Rank rank)
    {
        if (rank != Rank.Boss && moves.States.Any(static move => move.Numbers == (8, 2)))
        {
            yield return new ParticleStep { particle = Assets.Find<Template>("effects/Summon") };
            yield return new PlayAnimationStep { triggerNumber = 8, actionNumber = 2 };
            yield break;
        }
        var fall = moves.States.Single(static move => move.Numbers == (8, 1)).Clip;
        yield return new PlayAnimationStep { triggerNumber = 8, actionNumber = 1, waitBeforeNextStep = false };
        yield return new WaitStep { seconds = fall.Events.First(static happening => happening.Name == "TouchGround").Time };
        yield return new ParticleStep { particle = Assets.Find<Template>(rank == Rank.Minion ? "effects/Landing" : "effects/Arrival") };
        if (rank != Rank.Minion)
            yield return new CameraShakeStep { cameraShakeOptions = new() { amplitude = 1.2f * rank.Size(), frequency = 1.6f, duration = .4f } };
    }

    /// <summary>Returns the foremost point on the right forearm: the tip of a blade or of claws.</summary>
    static Vector3 TipOf(Shape shape)
    {
        var tip = HandSlot.Palm;
        for (int i = 0; i < shape.Corners.Count; i++)
        {
            if ((Joint)shape.Joints[i / 3] == Joint.ForeR && shape.Corners[i].Z > tip.Z)
                tip = shape.Corners[i];
        }
        return tip;
    }

    /// <summary>Returns the height of a standing enemy, and how far the head juts forward. Both are for size 1.</summary>
    static (float top, float front) ExtentOf(Shape shape, Model looks)
    {
        var rest = looks.Skeleton.Stand(new());
        float top = 0, front = 0;
        for (int i = 0; i < shape.Corners.Count; i++)
        {
            var corner = Vector3.Transform(shape.Corners[i], rest[shape.Joints[i / 3]]);
            top = MathF.Max(top, corner.Y);
            if ((Joint)shape.Joints[i / 3] == Joint.Head)
                front = MathF.Max(front, corner.Z);
        }
        return (top, front);
    }
}
