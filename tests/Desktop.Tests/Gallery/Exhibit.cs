using Game;

namespace Desktop.Tests;

/// <summary>
/// A scene of the gallery. To add a scene, write a subclass: the gallery finds it by the name of the class. Each scene is built in a new
/// world, whose random numbers always start with <see cref="Seed"/>.
/// </summary>
public abstract class Exhibit
{
    /// <summary>Game time at which the picture is taken, in seconds.</summary>
    public virtual float Moment => 1;

    /// <summary>Game times at which pictures are taken, in seconds. Several pictures become one, with three in a row.</summary>
    public virtual float[] Moments => [Moment];

    public virtual int Seed => 7;

    public abstract void Build();

    /// <summary>Moves things that have no component to move them. Called before every frame, with the game time in seconds.</summary>
    public virtual void Move(float time) { }

    /// <summary>Layer for all objects that the methods of this class create.</summary>
    protected static int Layer { get; set; }

    protected static SceneObject Thing(string name, Vector3 place = default, Transform? parent = null)
    {
        var made = new SceneObject(name, parent) { Layer = Layer };
        made.Transform.LocalPosition = place;
        return made;
    }

    protected static Camera Look(Vector3 from, Vector3 at, float lens = 43)
    {
        var eye = Thing("Camera", from);
        eye.Tag = "MainCamera";
        eye.Transform.LookAt(at);
        return eye.Add<Camera>(camera => camera.FieldOfView = lens);
    }

    /// <summary>Offset from a party to the camera that shows it in a fight: above, to the south, and a little to the east.</summary>
    protected static readonly Vector3 ToFightCamera = new(5.95f, 14.4f, 13.7f);

    protected static Camera LookAsInAFight(Vector3 at) => Look(at + ToFightCamera, at);

    protected static void Light(Mood mood) => Thing("Sun").Add<Sunlight>(sun => sun.Mood = mood);

    /// <summary>Adds a shape that never moves. Flat ground should have its shadows off, because it can't cast any.</summary>
    protected static MeshRenderer Still(Shape shape, Vector3 place = default, float turn = 0, float size = 1, ShadowMode shadows = ShadowMode.On)
    {
        var thing = Thing("Still", place);
        thing.Transform.Rotation = Euler(0, turn, 0);
        thing.Transform.LocalScale = new(size);
        return thing.Add<MeshRenderer>(renderer => (renderer.Shape, renderer.IsStill, renderer.Shadows) = (shape, true, shadows));
    }

    /// <summary>Returns plain paving in two colours, as the floor of scenes that show something else.</summary>
    protected static Shape Paving(int fromX, int fromZ, int columns, int rows, uint stone = 0x625f74, uint other = 0x59566b) =>
        Masonry.Floor(fromX, fromZ, columns, rows, 1, (x, z) => Colour.Hex((x * 7 + z * 13) % 3 == 0 ? other : stone), new Random(1));

    protected static void Prop(string model, float x, float z, float turn = 0, float size = 1, string? palette = null) =>
        Still(Props.Get(model, palette), new(x, 0, z), turn, size);

    protected static Animator Fighter(string model, Vector3 place, float turn, bool isHero = false, Rank rank = Rank.Minion, float ring = .5f)
    {
        var body = Figure.Add(model, null, rank);
        body.Object.SetLayer(Layer);
        body.Transform.Position = place;
        body.Transform.Rotation = Euler(0, turn, 0);
        Ring(body.Object, ring * rank.Size(), isHero);
        return body;
    }

    /// <summary>
    /// Adds the ring that fighters have below them. Here it is always flat. In the game it follows the floor, but most scenes of the
    /// gallery have no floor with a collider.
    /// </summary>
    internal static void Ring(SceneObject fighter, float radius, bool isHero)
    {
        var mesh = new Mesh();
        Vector2[] places = [new(0, 0), new(1, 0), new(0, 1), new(1, 1)];
        mesh.SetCorners([.. places.Select(place => At((place.X * 2 - 1) * radius, .05f, (1 - place.Y * 2) * radius))]);
        mesh.SetPicturePlaces(places);
        mesh.SetOrder([0, 1, 2, 1, 3, 2]);
        mesh.RecomputeBounds();
        var ring = fighter.NewChild("Ring", default);
        ring.Add<DecalRenderer>().SharedMesh = mesh;
        Game.Projectors.Dye(ring, isHero);
    }

    /// <summary>Adds a text that stands in the world.</summary>
    protected static TextMesh Words(string text, Vector3 place, float size = .45f, uint colour = 0xffffff, Transform? parent = null) =>
        Thing(text, place, parent).Add<TextMesh>(words => (words.Text, words.Size, words.Colour) = (text, size, Colour.Hex(colour)));
}
