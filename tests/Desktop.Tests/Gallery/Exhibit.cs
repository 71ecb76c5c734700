using Game;

namespace Desktop.Tests;

/// <summary>
/// A small scene to look at. Every class of this kind is in the gallery under its own name: adding one takes one file.
/// It is built in a fresh world whose dice are seeded, and drawn when so many seconds have passed.
/// </summary>
public abstract class Exhibit
{
    /// <summary>The moment at which a picture is taken.</summary>
    public virtual float Moment => 1;

    /// <summary>Several moments make a strip of small pictures, three in a row.</summary>
    public virtual float[] Moments => [Moment];

    public virtual int Seed => 7;

    public abstract void Build();

    /// <summary>What moves without a component of its own. Called before every frame.</summary>
    public virtual void Move(float time) { }

    /// <summary>Everything that is made lies on this layer.</summary>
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

    /// <summary>From whoever is looked at to the camera that follows a party: to the south, and a little to the east.</summary>
    protected static readonly Vector3 ToFightCamera = new(5.95f, 14.4f, 13.7f);

    protected static Camera LookAsInAFight(Vector3 at) => Look(at + ToFightCamera, at);

    protected static void Light(Mood mood) => Thing("Sun").Add<Sunlight>(sun => sun.Mood = mood);

    /// <summary>Scenery. Flat ground needs to throw no shadow.</summary>
    protected static MeshRenderer Still(Shape shape, Vector3 place = default, float turn = 0, float size = 1, ShadowMode shadows = ShadowMode.On)
    {
        var thing = Thing("Still", place);
        thing.Transform.Rotation = Euler(0, turn, 0);
        thing.Transform.LocalScale = new(size);
        return thing.Add<MeshRenderer>(renderer => (renderer.Shape, renderer.IsStill, renderer.Shadows) = (shape, true, shadows));
    }

    /// <summary>Plain paving in two colours, for scenes that are about something else.</summary>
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

    /// <summary>The ring of a fight, laid flat: there is no floor here for its rays to find.</summary>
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

    /// <summary>Words in the world.</summary>
    protected static TextMesh Words(string text, Vector3 place, float size = .45f, uint colour = 0xffffff, Transform? parent = null) =>
        Thing(text, place, parent).Add<TextMesh>(words => (words.Text, words.Size, words.Colour) = (text, size, Colour.Hex(colour)));
}
