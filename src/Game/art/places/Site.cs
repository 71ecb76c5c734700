namespace Game;

/// <summary>
/// A piece of land while it is being built. Everything is given in places of the world; what stands still is merged into one shape for the
/// ground, one for walls, one for things and one for leaves. What may be hidden or broken stays an object of its own.
/// </summary>
public sealed class Site
{
    /// <summary>Metres. Every corner in a lamp's reach has to work it out.</summary>
    const float LampRange = 8;

    readonly Vector3 _middle;

    /// <summary>Above all that never moves.</summary>
    readonly Transform _still;

    public Site(string name, Transform? parent, Vector3 middle, DungeonPlan plan, Random random)
    {
        (_middle, Plan, Random) = (middle, plan, random);
        Object = new SceneObject(name, parent);
        Object.Transform.Position = middle;
        _still = Child("Scenery", middle).Transform;
    }

    public SceneObject Object { get; }

    public DungeonPlan Plan { get; }

    public Random Random { get; }

    /// <summary>None: things keep their own colours.</summary>
    public Attire? Attire { get; init; }

    /// <summary>Flat: it throws no shadow.</summary>
    public Shape Ground { get; } = new() { Forgets = World.IsUnseen };

    /// <summary>The ground below all that lies on it.</summary>
    public Shape Land { get; } = new() { Forgets = World.IsUnseen };

    public Shape Walls { get; } = new() { Forgets = World.IsUnseen };

    public Shape Things { get; } = new() { Forgets = World.IsUnseen };

    /// <summary>Left out in performance mode.</summary>
    public Shape Leaves { get; } = new() { Forgets = World.IsUnseen };

    public Colour Pick(params ReadOnlySpan<uint> colours) => Colour.Hex(Random.Pick(colours));

    /// <summary>Somewhere around a place, at most so far away on each axis.</summary>
    public Vector3 Near(Vector3 place, float most) => place + At(Random.Between(-most, most), 0, Random.Between(-most, most));

    /// <summary>A thing from the .model texts that nobody ever touches.</summary>
    public void Put(string model, Vector3 place, float turn = 0, float size = 1, string? palette = null, float lean = 0) =>
        Things.Add(palette is null ? Prop(model) : Props.Get(model, palette), Stance(turn, size, lean) * Move(place));

    /// <summary>The same for something too low for a shadow.</summary>
    public void PutFlat(string model, Vector3 place, float turn = 0, float size = 1) => Ground.Add(Prop(model), Stance(turn, size, 0) * Move(place));

    /// <summary>Adds to the <see cref="Land"/>.</summary>
    public void Cover(Func<Shape> field)
    {
        if (!World.IsUnseen)
            Land.Join(field());
    }

    /// <summary>A thing in the colours of this place.</summary>
    public Shape Prop(string model) => Attire?.Prop(model) ?? Props.Get(model);

    public SceneObject Child(string name, Vector3 place, Transform? parent = null, float turn = 0)
    {
        var child = new SceneObject(name, parent ?? Object.Transform);
        child.Transform.Position = place;
        child.Transform.LocalRotation = Euler(0, turn, 0);
        return child;
    }

    public SceneObject Copy(Template template, Vector3 place, float turn) =>
        EngineObject.Instantiate(template, place, Euler(0, turn, 0), Object.Transform);

    /// <summary>Something tall that the camera may hide. The shape stands around its place; its box is what the camera's look runs into.</summary>
    public SceneObject Tall(string name, Shape shape, Vector3 place, int layer = Marks.PropLayer)
    {
        var tall = Child(name, place, _still);
        tall.Layer = layer;
        var (low, high) = shape.Bounds(Matrix4x4.Identity);
        tall.Add<MeshRenderer>(renderer => renderer.Shape = shape);
        tall.Add<BoxCollider>(box => (box.Centre, box.Size) = ((low + high) / 2, high - low));
        tall.Add<HideableObject>(hideable => (hideable.renderers, hideable.collider) = ([tall.Get<MeshRenderer>()!], tall.Get<BoxCollider>()));
        return tall;
    }

    /// <summary>The end of a wall. It may vanish if somebody can stand behind it, and is merged with the others if not.</summary>
    public void Post(Shape shape, Vector3 place)
    {
        const float Belt = .9f;
        var (low, high) = shape.Bounds(Move(place));
        if (high.Y > Belt * 2 && HidesFloor(place.X, low.Z, high.Y - Belt, (high.X - low.X) / 2))
            Tall("Post", shape, place, Marks.WallLayer);
        else
            Walls.Add(shape, Move(place));
    }

    public void Tall(string model, Vector3 place, float turn, float size, float lean) =>
        Tall(model, new Shape().Add(Prop(model), Stance(turn, size, lean)), place);

    /// <summary>Leans to a side, and a little forward or back with it.</summary>
    static Matrix4x4 Stance(float turn, float size, float lean) => Scale(size) * TurnZ(lean) * TurnX(-lean * .6f) * TurnY(turn);

    /// <summary>A thing that is an object of its own, so that it can be switched off.</summary>
    public SceneObject Stand(string model, Vector3 place, float turn, float size)
    {
        var thing = Child(model, place, _still, turn);
        thing.Layer = Marks.PropLayer;
        thing.Transform.LocalScale = new(size);
        thing.Add<MeshRenderer>(renderer => renderer.Shape = Props.Get(model));
        return thing;
    }

    public void Lamp(Vector3 place, Vector3 light, uint halo, float size = 3.2f, float flicker = .5f, float range = 10) =>
        Child("Lamp", place).Add<Lamp>(lamp =>
            (lamp.Colour, lamp.Halo, lamp.HaloSize, lamp.Flicker, lamp.Range) =
                (new(light.X, light.Y, light.Z), Colour.Hex(halo), size, flicker, range));

    /// <summary>A lamp that seems this bright, whatever its colour.</summary>
    public Lamp Lamp(Vector3 place, Colour colour, float strength, float halo) => Child("Lamp", place).Add<Lamp>(lamp =>
    {
        var light = At(MathF.Pow(colour.R, 2.2f), MathF.Pow(colour.G, 2.2f), MathF.Pow(colour.B, 2.2f));
        light *= strength / Vector3.Dot(light, At(.3f, .5f, .2f));
        (lamp.Colour, lamp.Halo, lamp.HaloSize, lamp.Flicker, lamp.Range) = (new(light.X, light.Y, light.Z), colour, halo, .5f, LampRange);
    });

    public void Glow(Vector3 place, float size, uint colour, float cover = 1) => Glow(place, size, Colour.Hex(colour, cover));

    public void Glow(Vector3 place, float size, Colour colour) => Child("Glow", place).Add<Glow>(glow => (glow.Size, glow.Colour) = (size, colour));

    /// <summary>Mist, or the shadow of a cloud.</summary>
    public void Patch(Vector3 place, float size, Colour colour) =>
        Child("Patch", place).Add<Patch>(patch => (patch.Size, patch.Colour) = (size, colour));

    /// <summary>Whether something of this height and half width would hide somebody who walks behind it.</summary>
    public bool HidesFloor(float x, float z, float height, float wide = 0)
    {
        for (float behind = .5f; behind < height + wide; behind++)
        {
            // Straight away from the camera.
            float row = z - behind * .92f, middle = x - behind * .4f;
            for (float side = -wide; side <= wide; side += MathF.Max(wide, .5f))
            {
                if (Plan.IsFloor((int)MathF.Floor(middle + side), (int)MathF.Floor(row)))
                    return true;
            }
        }
        return false;
    }

    /// <summary>Puts the merged shapes into the scene.</summary>
    public void Finish()
    {
        // What covers others comes first, so that nothing is shaded twice.
        Add("Walls", Walls, Marks.WallLayer, ShadowMode.On);
        Add("Things", Things, Marks.PropLayer, ShadowMode.On);
        Add("Leaves", Leaves, Marks.PropLayer, ShadowMode.Off)?.Add<FoliageVisibilityController>();
        Add("Ground", Ground.Join(Land), Marks.FloorLayer, ShadowMode.Off);
        // A dungeon may still be thrown away, and is merged when it is known to be good. Other land stays as it is.
        if (Plan.Tiles.Count > 0)
            _still.Object.Add<StaticBatcher>();
        else
            MeshRenderer.KeepStill(_still.Object);
    }

    SceneObject? Add(string name, Shape shape, int layer, ShadowMode shadows)
    {
        if (shape.Triangles == 0)
            return null;
        RemoveUndersides(shape);
        for (int i = 0; i < shape.Corners.Count; i++)
            shape.Corners[i] -= _middle;
        var made = Child(name, _middle, _still);
        made.Layer = layer;
        made.Add<MeshRenderer>(renderer => (renderer.Shape, renderer.Shadows) = (shape.Trim(), shadows));
        return made;
    }

    /// <summary>No camera goes so low that it would see them, and they are a sixth of all faces.</summary>
    static void RemoveUndersides(Shape shape)
    {
        const float LowestEye = 1;
        shape.Keep(static (corner, normal) => normal.Y > -.9f || corner.Y > LowestEye);
    }
}
