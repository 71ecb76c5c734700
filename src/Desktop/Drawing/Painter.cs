using System.Runtime.InteropServices;
using Raylib_cs;

namespace Desktop.Drawing;

/// <summary>Changes how a thing is drawn, for example its colour or its opacity.</summary>
struct Look()
{
    /// <summary>Colour that is laid over the surface. Its alpha is the strength.</summary>
    public Colour Status = Colour.Clear;

    /// <summary>Factor on the colours of the surface.</summary>
    public Colour Wash = Colour.White;

    /// <summary>Fill light that replaces a part of the mood's fill light. The fourth number is the share that is replaced.</summary>
    public Vector4 Fill;

    public float Flash, Grey, Opacity = 1;

    /// <summary>How much the surface shines by itself, instead of being lit by sun and lamps, from 0 to 1.</summary>
    public float Bright;

    /// <summary>Whether the thing hides nothing and only adds light to what is behind.</summary>
    public bool Adds;

    public readonly bool IsSolid => Opacity >= 1 && !Adds;

    public readonly bool ChangesLight => Status.A > 0 || Fill.W > 0 || Flash != 0 || Bright != 0;
}

/// <summary>
/// Draws pictures of the world: first the shadows, then solid things, then transparent and glowing ones. All lights and things are added
/// between <see cref="Begin"/> and <see cref="Finish"/>.
/// </summary>
sealed partial class Painter
{
    const int MostLamps = 8;

    /// <summary>Size in pixels below which triangles of the scenery may be left out. Not used at the lowest quality.</summary>
    const float FineGrain = .9f;

    /// <summary>Size in pixels below which triangles of the scenery may be left out at the lowest quality.</summary>
    const float CoarseGrain = 1.5f;

    /// <summary>
    /// Size, in pixels of the shadow map, below which triangles of the scenery may be left out of the map. Shadows need less detail,
    /// because their edges are soft.
    /// </summary>
    const float ShadowGrain = 1.8f;

    struct Solid
    {
        public GpuMesh Mesh;
        public Matrix4x4[]? Joints;
        public Matrix4x4 Place;
        public Look Look;
        public Vector3 Low, High;
        public float Nearness;
        public bool Seen;
        public ShadowMode Shadows;
    }

    /// <summary>
    /// A lamp or a spotlight. <c>Cone</c> holds the direction and the angle of a spotlight, in the form that the shader needs. For a lamp,
    /// only W is set.
    /// </summary>
    /// <param name="Weight">Priority of the light if there are more lights than a shader can use.</param>
    readonly record struct Light(Vector3 Place, Vector3 Colour, float Range, Vector4 Cone, float Weight);

    readonly SolidProgram?[,] _programs = new SolidProgram?[Enum.GetValues<Build>().Length, 2];
    readonly Caster _rigidCaster = new(Build.Rigid), _jointedCaster = new(Build.Jointed);
    readonly ShadowMap _worldShadows = new();
    readonly List<Solid> _solids = new(256);
    readonly List<Scenery.Run> _runs = new(256);
    readonly List<Light> _lights = [];
    readonly Vector4[] _lampPlaces = new Vector4[MostLamps], _lampColours = new Vector4[MostLamps], _lampCones = new Vector4[MostLamps];
    readonly Vector4[] _rows = new Vector4[Skeleton.Joints * 3];

    /// <summary>
    /// The shader program that was last used for models. Must be set to null when a different program has been used.
    /// </summary>
    SolidProgram? _inUse;

    View _view;
    Mood _mood = Mood.Dungeon;
    Matrix4x4 _seen, _shadowSeen;
    Frustum _inside, _shadowed, _shading;
    Scenery? _scenery;

    /// <summary>Shadow map of the current picture. Null if the picture has no shadows.</summary>
    ShadowMap? _shadows;

    readonly Letters _letters;

    /// <summary>
    /// Decals, dotted lines and soft patches, such as mist, that lie flat near the ground. Drawn before <see cref="Effects"/>.
    /// </summary>
    public readonly Sheet Under;

    /// <summary>Glows, bars, trails and other flat things that aren't in <see cref="Under"/>. Text isn't included.</summary>
    public readonly Sheet Effects;

    public Painter(LookAtlas looks, Letters letters)
    {
        _letters = letters;
        Under = new(looks.Texture);
        Effects = new(looks.Texture, quads: 2048);
    }

    public ref readonly View View => ref _view;

    /// <summary>Starts a new picture.</summary>
    /// <param name="scenery">The merged things that never move. Null if there are none.</param>
    /// <param name="shadows">Shadow map for this picture. Null uses the world's map, or no shadows at the lowest quality.</param>
    public void Begin(in View view, float aspect, Mood mood, Scenery? scenery = null, ShadowMap? shadows = null)
    {
        _shadows = shadows ?? (Quality.Level > 0 ? _worldShadows : null);
        (_view, _mood, _scenery) = (view, mood, scenery);
        _seen = view.Seen(aspect);
        _inside = new(_seen);
        _shadowSeen = _shadows?.Look(view, mood) ?? Matrix4x4.Identity;
        _shadowed = new(_shadowSeen);
        _shading = new(_seen, mood.Direction);
        _solids.Clear();
        _lights.Clear();
    }

    public bool Sees(Vector3 middle, float radius) => _inside.Sees(middle, radius);

    /// <summary>Returns whether a box may be visible, given its lowest and its highest corner.</summary>
    public bool Sees(Vector3 low, Vector3 high) => _inside.Sees(low, high);

    /// <summary>Returns whether a thing or its shadow may be visible.</summary>
    public bool MayShow(Vector3 middle, float radius) =>
        _inside.Sees(middle, radius) || Shades(middle - new Vector3(radius), middle + new Vector3(radius));

    /// <summary>Returns whether the shadow of a box may be visible.</summary>
    bool Shades(Vector3 low, Vector3 high) => _shadows is not null && _shadowed.Sees(low, high) && _shading.Sees(low, high);

    /// <summary>Adds a lamp, which shines in all directions.</summary>
    /// <param name="flicker">Current brightness of a flickering lamp, as a factor on its colour.</param>
    public void Lamp(Vector3 place, Vector3 colour, float range, float flicker = 1) => Shine(place, colour, range, Vector4.UnitW, flicker);

    public void Spot(Vector3 place, Vector3 way, float angle, Vector3 colour, float range)
    {
        // The light fades out in the outer tenth of the cone.
        float edge = MathF.Cos(Radians(angle / 2)), sharp = 1 / MathF.Max(1e-4f, MathF.Cos(Radians(angle * .45f)) - edge);
        Shine(place, colour, range, new(-way * sharp, -edge * sharp));
    }

    /// <summary>
    /// Adds a light. Its priority is lower outside of the visible area. Flickering doesn't change the priority, because flickering lamps
    /// would otherwise keep replacing each other.
    /// </summary>
    void Shine(Vector3 place, Vector3 colour, float range, Vector4 cone, float flicker = 1)
    {
        float share = MathF.Min(1, 1 + _inside.Depth(place) / range);
        if (share > 0)
            _lights.Add(new(place, colour * flicker, range, cone, colour.Largest() * share * share * share));
    }

    /// <summary>Adds a rigid thing.</summary>
    public void Add(Packed shape, in Matrix4x4 place, in Look look, ShadowMode shadows = ShadowMode.On)
    {
        var box = Bounds.Around((shape.Low, shape.High)).Through(place);
        Add(new() { Mesh = shape.Mesh, Place = place, Look = look, Low = box.Low, High = box.High, Shadows = shadows });
    }

    /// <summary>Adds a figure, whose vertices are moved by joints.</summary>
    public void Add(Packed shape, Matrix4x4[] joints, in Look look, ShadowMode shadows = ShadowMode.On)
    {
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (ref readonly var joint in joints.AsSpan())
        {
            low = Vector3.Min(low, joint.Translation);
            high = Vector3.Max(high, joint.Translation);
        }
        // Enlarges the bounds of the joints by the size of the shape, to include the pieces around the joints.
        float size = new Vector3(joints[0].M11, joints[0].M12, joints[0].M13).Length();
        var reach = new Vector3(MathF.Max((-shape.Low).Largest(), shape.High.Largest()) * size);
        Add(new() { Mesh = shape.Mesh, Joints = joints, Look = look, Low = low - reach, High = high + reach, Shadows = shadows });
    }

    void Add(Solid solid)
    {
        solid.Seen = solid.Shadows != ShadowMode.ShadowsOnly && solid.Look.Opacity > .004f && _inside.Sees(solid.Low, solid.High);
        if (!solid.Seen && (solid.Shadows == ShadowMode.Off || !Shades(solid.Low, solid.High)))
            return;
        solid.Nearness = -Vector3.Dot((solid.Low + solid.High) / 2 - _view.Eye, _view.Forward);
        _solids.Add(solid);
    }

    /// <summary>
    /// Draws everything that was added since <see cref="Begin"/>. The picture fills an area of the open render target, in pixels from the
    /// lower left corner.
    /// </summary>
    public void Finish(int x, int y, int width, int height)
    {
        Rlgl.DrawRenderBatchActive();
        Rlgl.EnableBackfaceCulling();
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.DisableColorBlend();
        if (_shadows is not null)
            DrawShadows(_shadows);
        Rlgl.Viewport(x, y, width, height);

        // Draws near things first, so that the pixels behind them don't have to be calculated.
        _solids.Sort(static (a, b) => b.Nearness.CompareTo(a.Nearness));
        _inUse = null;
        DrawSolids(areJointed: false);
        if (_scenery is not null)
            DrawScenery(_scenery, Grain.Of(_view, height, Quality.Level == 0 ? CoarseGrain : FineGrain));
        // Figures have many vertices and few pixels. Without a graphics chip, other threads now draw the pixels of the scenery while this
        // thread calculates the figures.
        Chip.HandOver();
        DrawSolids(areJointed: true);
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Rlgl.DisableDepthMask();
        Rlgl.DisableBackfaceCulling();
        Under.Draw(Nearer(_seen));
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        DrawGhosts();
        Rlgl.DisableDepthMask();
        Rlgl.DisableBackfaceCulling();
        Effects.Draw(_seen);
        _letters.InWorld.Draw(_seen);
        Rlgl.DisableDepthTest();
        _letters.OnTop.Draw(_seen);

        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.ActiveTextureSlot(0);
        Rlgl.DisableTexture();
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    /// <summary>
    /// Returns a matrix that draws everything slightly nearer to the camera. Flat things on the ground use it, so that grass and paving
    /// don't hide them.
    /// </summary>
    static Matrix4x4 Nearer(Matrix4x4 seen)
    {
        const float Share = .0004f;
        (seen.M13, seen.M23, seen.M33, seen.M43) =
            (seen.M13 - Share * seen.M14, seen.M23 - Share * seen.M24, seen.M33 - Share * seen.M34, seen.M43 - Share * seen.M44);
        return seen;
    }

    /// <summary>
    /// Draws transparent and glowing things, the furthest first. Transparent ones are drawn twice, first only their depth and then their
    /// colour. Otherwise the back of a figure would be visible through its front.
    /// </summary>
    void DrawGhosts()
    {
        _inUse = null;
        for (int i = _solids.Count - 1; i >= 0; i--)
        {
            if (_solids[i] is not { Seen: true, Look.IsSolid: false } ghost)
                continue;
            if (ghost.Look.Adds)
            {
                Rlgl.DisableDepthMask();
                Draw(ghost);
                Rlgl.EnableDepthMask();
                continue;
            }
            Rlgl.ColorMask(false, false, false, false);
            Draw(ghost);
            Rlgl.ColorMask(true, true, true, true);
            Draw(ghost);
        }
    }

    void DrawSolids(bool areJointed)
    {
        foreach (ref readonly var solid in CollectionsMarshal.AsSpan(_solids))
        {
            if (solid is { Seen: true, Look.IsSolid: true } && solid.Joints is not null == areJointed)
                Draw(solid);
        }
    }

    void DrawScenery(Scenery scenery, in Grain grain)
    {
        var at = Use(isJointed: false, new());
        SetLook(at, new());
        SetPlace(at.Joints, Matrix4x4.Identity);
        foreach (var chunk in scenery.NearestFirst(_view))
        {
            if (!_inside.Sees(chunk.Low, chunk.High))
                continue;
            SetLamps(at, chunk.Low, chunk.High);
            chunk.Find(_inside, grain, _view.Layers, shadows: false, _runs);
            DrawRuns();
        }
    }

    void DrawRuns()
    {
        foreach (var (mesh, first, count) in _runs)
            mesh.Draw(first, count);
        _runs.Clear();
    }

    void Draw(in Solid solid)
    {
        var at = Use(isJointed: solid.Joints is not null, solid.Look);
        SetLook(at, solid.Look);
        SetLamps(at, solid.Low, solid.High);
        SetJoints(at.Joints, solid);
        solid.Mesh.Draw();
    }

    /// <summary>Switches to the fastest shader program that can draw a thing with this look, and returns the program.</summary>
    SolidProgram Use(bool isJointed, in Look look)
    {
        var build = isJointed ? Build.Jointed : _lights.Count > 0 || _mood.Mist.A > 0 || look.ChangesLight ? Build.Rigid : Build.Bare;
        bool isShaded = _shadows is not null;
        var at = _programs[(int)build, isShaded ? 1 : 0] ??= new(new(SolidVertex, SolidFragment, Switches(build, isShaded)));
        if (at != _inUse)
            SetMood(_inUse = at);
        return at;
    }
}
