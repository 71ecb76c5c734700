namespace Game;

/// <summary>
/// Builds a piece of land, such as a tile of a dungeon. All places are world coordinates. Most scenery is merged into a few shapes.
/// </summary>
public sealed class Site
{
    /// <summary>Range of most lamps in dungeons, in metres.</summary>
    const float LampRange = 8;

    readonly Vector3 _middle;

    /// <summary>Parent of the scenery, which never moves.</summary>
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

    /// <summary>The colours of the island. If null, things keep their own colours.</summary>
    public Attire? Attire { get; init; }

    /// <summary>Flat things on the ground, which cast no shadow.</summary>
    public Shape Ground { get; } = new() { Forgets = World.IsUnseen };

    /// <summary>The bare ground, below everything that lies on it.</summary>
    public Shape Land { get; } = new() { Forgets = World.IsUnseen };

    public Shape Walls { get; } = new() { Forgets = World.IsUnseen };

    public Shape Things { get; } = new() { Forgets = World.IsUnseen };

    /// <summary>Leaves and small plants, which are hidden in performance mode.</summary>
    public Shape Leaves { get; } = new() { Forgets = World.IsUnseen };

    public Colour Pick(params ReadOnlySpan<uint> colours) => Colour.Hex(Random.Pick(colours));

    /// <summary>Returns a random place near another one: on each axis, at most this many metres away.</summary>
    public Vector3 Near(Vector3 place, float most) => place + At(Random.Between(-most, most), 0, Random.Between(-most, most));

    /// <summary>Adds a model from the .model files as scenery that never moves or changes.</summary>
    public void Put(string model, Vector3 place, float turn = 0, float size = 1, string? palette = null, float lean = 0) =>
        Things.Add(palette is null ? Prop(model) : Props.Get(model, palette), Stance(turn, size, lean) * Move(place));

    /// <summary>Adds a low model, which casts no shadow.</summary>
    public void PutFlat(string model, Vector3 place, float turn = 0, float size = 1) => Ground.Add(Prop(model), Stance(turn, size, 0) * Move(place));

    /// <summary>Adds ground to <see cref="Land"/>. Does nothing in a world that is never drawn.</summary>
    public void Cover(Func<Shape> field)
    {
        if (!World.IsUnseen)
            Land.Join(field());
    }

    /// <summary>Returns the shape of a model in the colours of this place.</summary>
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

    /// <summary>Adds something tall, which is hidden while it blocks the camera's view. The collider is needed to detect this.</summary>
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

    /// <summary>Adds a post of a wall. It's merged with the walls, unless it could hide a fighter.</summary>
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

    /// <summary>Returns the transformation for a size, a rotation, and a lean to one side and a little forward or back.</summary>
    static Matrix4x4 Stance(float turn, float size, float lean) => Scale(size) * TurnZ(lean) * TurnX(-lean * .6f) * TurnY(turn);

    /// <summary>Adds a model as an object of its own, so that it can be switched off.</summary>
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

    /// <summary>Adds a lamp. The same strength looks equally bright in every colour.</summary>
    public Lamp Lamp(Vector3 place, Colour colour, float strength, float halo) => Child("Lamp", place).Add<Lamp>(lamp =>
    {
        var light = At(MathF.Pow(colour.R, 2.2f), MathF.Pow(colour.G, 2.2f), MathF.Pow(colour.B, 2.2f));
        light *= strength / Vector3.Dot(light, At(.3f, .5f, .2f));
        (lamp.Colour, lamp.Halo, lamp.HaloSize, lamp.Flicker, lamp.Range) = (new(light.X, light.Y, light.Z), colour, halo, .5f, LampRange);
    });

    public void Glow(Vector3 place, float size, uint colour, float cover = 1) => Glow(place, size, Colour.Hex(colour, cover));

    public void Glow(Vector3 place, float size, Colour colour) => Child("Glow", place).Add<Glow>(glow => (glow.Size, glow.Colour) = (size, colour));

    /// <summary>Adds a soft, flat patch of colour near the ground, such as mist or the shadow of a cloud.</summary>
    public void Patch(Vector3 place, float size, Colour colour) =>
        Child("Patch", place).Add<Patch>(patch => (patch.Size, patch.Colour) = (size, colour));

    /// <summary>Returns whether something of this height and half width would hide a fighter who walks behind it.</summary>
    public bool HidesFloor(float x, float z, float height, float wide = 0)
    {
        for (float behind = .5f; behind < height + wide; behind++)
        {
            // This place is behind the thing, as seen by the camera.
            float row = z - behind * .92f, middle = x - behind * .4f;
            for (float side = -wide; side <= wide; side += MathF.Max(wide, .5f))
            {
                if (Plan.IsFloor((int)MathF.Floor(middle + side), (int)MathF.Floor(row)))
                    return true;
            }
        }
        return false;
    }

    /// <summary>Adds the merged shapes to the scene.</summary>
    public void Finish()
    {
        Add("Walls", Walls, Marks.WallLayer, ShadowMode.On);
        Add("Things", Things, Marks.PropLayer, ShadowMode.On);
        Add("Leaves", Leaves, Marks.PropLayer, ShadowMode.Off)?.Add<FoliageVisibilityController>();
        Add("Ground", Ground.Join(Land), Marks.FloorLayer, ShadowMode.Off);
        // The generator may still discard a dungeon, so its land is merged when the dungeon is finished. Camp and smithy are merged now.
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

    /// <summary>
    /// Removes faces that point down, up to one metre above the ground. No camera is low enough to see them.
    /// </summary>
    static void RemoveUndersides(Shape shape)
    {
        const float LowestEye = 1;
        shape.Keep(static (corner, normal) => normal.Y > -.9f || corner.Y > LowestEye);
    }
}
