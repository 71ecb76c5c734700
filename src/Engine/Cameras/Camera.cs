namespace Engine;

/// <summary>
/// A view of the scene, shown in the window or in a texture. The camera looks along its object's +z axis. Screen points are window pixels
/// with y down, as in <see cref="Input"/>. Viewport points go from 0 to 1, starting at the lower left corner of the area that this camera
/// fills.
/// </summary>
public sealed class Camera : Component
{
    static readonly List<Camera> Active = [];

    /// <summary>All active cameras, sorted by <see cref="Depth"/>.</summary>
    public static IReadOnlyList<Camera> All => Active;

    /// <summary>The first active camera with the tag "MainCamera", or null.</summary>
    public static Camera? Main
    {
        get
        {
            foreach (var camera in Active)
            {
                if (camera.Object.Tag == "MainCamera")
                    return camera;
            }
            return null;
        }
    }

    /// <summary>Vertical field of view in degrees.</summary>
    public float FieldOfView { get; set; } = 43;

    public bool IsOrthographic { get; set; }

    /// <summary>Half the height of the view in units. Only used if <see cref="IsOrthographic"/> is true.</summary>
    public float OrthographicSize { get; set; } = 5;

    public float Near { get; set; } = .3f;

    public float Far { get; set; } = 120;

    /// <summary>The layers that this camera draws, one bit for each.</summary>
    public int CullingMask { get; set; } = -1;

    /// <summary>
    /// Colour of the background. Null shows the backdrop of the <see cref="Mood"/> or, without a backdrop, the colour of its fog. A
    /// transparent colour keeps what earlier cameras drew.
    /// </summary>
    public Colour? Background { get; set; }

    /// <summary>The part of the window that this camera fills. 0, 0 is the window's lower left corner, 1, 1 the upper right one.</summary>
    public Area Viewport { get; set; } = new(0, 0, 1, 1);

    /// <summary>Texture to draw into; null draws into the window.</summary>
    public RenderTexture? Target { get; set; }

    float _depth;

    /// <summary>Cameras that draw into the window do so in the order of this number, the lowest first.</summary>
    public float Depth
    {
        get => _depth;
        set
        {
            _depth = value;
            if (Active.Remove(this))
                Join();
        }
    }

    public bool Draws(int layer) => Layers.Contains(CullingMask, layer);

    public void ShowLayer(int layer, bool shown) => CullingMask = shown ? CullingMask | 1 << layer : CullingMask & ~(1 << layer);

    /// <summary>Width of the view divided by its height.</summary>
    public float Aspect
    {
        get
        {
            var size = PictureSize;
            return size.Y > 0 ? size.X / size.Y : 1;
        }
    }

    Vector2 PictureSize => Target is null
        ? new(Input.ScreenSize.X * Viewport.Width, Input.ScreenSize.Y * Viewport.Height)
        : new(Target.Width, Target.Height);

    /// <summary>Converts world positions to the camera's view, in which the camera looks along -z and +x is to its right.</summary>
    public Matrix4x4 View => Matrix4x4.CreateLookAt(Transform.Position, Transform.Position + Transform.Forward, Transform.Up);

    /// <summary>Projects positions in the camera's view to the image, where x and y go from -1 (left, bottom) to 1 (right, top).</summary>
    public Matrix4x4 Projection => IsOrthographic
        ? Matrix4x4.CreateOrthographic(OrthographicSize * 2 * Aspect, OrthographicSize * 2, Near, Far)
        : Matrix4x4.CreatePerspectiveFieldOfView(Radians(Math.Clamp(FieldOfView, 1, 179)), Aspect, Near, Far);

    /// <summary>
    /// Converts a world position to a viewport point. The z of the result is the distance in front of the camera, negative behind it.
    /// </summary>
    public Vector3 WorldToViewport(Vector3 world)
    {
        var seen = Vector3.Transform(world, View);
        var (right, up) = HalfSizeAt(-seen.Z);
        return new(.5f + seen.X / right / 2, .5f + seen.Y / up / 2, -seen.Z);
    }

    public Vector3 WorldToScreen(Vector3 world)
    {
        var point = WorldToViewport(world);
        var window = Input.ScreenSize;
        return new((Viewport.X + point.X * Viewport.Width) * window.X, (1 - Viewport.Y - point.Y * Viewport.Height) * window.Y, point.Z);
    }

    public Vector3 ViewportToWorld(Vector3 point)
    {
        var (right, up) = HalfSizeAt(point.Z);
        return Transform.Position + Transform.Forward * point.Z
            + Transform.Right * ((point.X - .5f) * 2 * right) + Transform.Up * ((point.Y - .5f) * 2 * up);
    }

    /// <summary>
    /// Returns the ray that leads from a point of the window into the scene: its origin, and its direction with a length of 1.
    /// </summary>
    public (Vector3 origin, Vector3 way) ScreenRay(Vector2 screen)
    {
        var window = Input.ScreenSize;
        float x = (screen.X / window.X - Viewport.X) / Viewport.Width, y = (1 - screen.Y / window.Y - Viewport.Y) / Viewport.Height;
        var origin = ViewportToWorld(new(x, y, Near));
        return (origin, IsOrthographic ? Transform.Forward : Vector3.Normalize(ViewportToWorld(new(x, y, Near + 1)) - origin));
    }

    /// <summary>
    /// Writes the six planes around the visible space into the span: left, right, bottom, top, near, far. Their normals point inwards.
    /// </summary>
    public void GetPlanes(Span<Plane> planes)
    {
        var all = View * Projection;
        Vector4 x = Column(1), y = Column(2), z = Column(3), w = Column(4);
        ReadOnlySpan<Vector4> sides = [w + x, w - x, w + y, w - y, z, w - z];
        for (int i = 0; i < 6; i++)
            planes[i] = Plane.Normalize(new(sides[i]));

        Vector4 Column(int column) => column switch
        {
            1 => new(all.M11, all.M21, all.M31, all.M41),
            2 => new(all.M12, all.M22, all.M32, all.M42),
            3 => new(all.M13, all.M23, all.M33, all.M43),
            _ => new(all.M14, all.M24, all.M34, all.M44),
        };
    }

    /// <summary>Whether any part of the box may be visible.</summary>
    public bool Sees(Bounds box)
    {
        Span<Plane> planes = stackalloc Plane[6];
        GetPlanes(planes);
        return Touches(planes, box);
    }

    /// <summary>Whether the renderer's bounds reach into the view of a camera that draws its layer. Walls in between are ignored.</summary>
    public static bool AnySees(Renderer renderer)
    {
        if (!renderer.IsRunning)
            return false;
        foreach (var camera in Active)
        {
            if (camera.Draws(renderer.Object.Layer) && camera.Sees(renderer.Bounds))
                return true;
        }
        return false;
    }

    public static bool Touches(ReadOnlySpan<Plane> planes, Bounds box)
    {
        foreach (var plane in planes)
        {
            if (Plane.DotCoordinate(plane, box.Middle) + Vector3.Dot(Vector3.Abs(plane.Normal), box.Extents) < 0)
                return false;
        }
        return true;
    }

    /// <summary>Returns how many units the right and the upper edge of the view are from its middle, at this distance.</summary>
    internal (float right, float up) HalfSizeAt(float distance)
    {
        float up = IsOrthographic ? OrthographicSize : MathF.Tan(Radians(FieldOfView) / 2) * MathF.Max(MathF.Abs(distance), 1e-4f);
        return (up * Aspect, up);
    }

    protected override void Enabled() => Join();

    protected override void Disabled() => Active.Remove(this);

    /// <summary>Inserts this camera into the drawing order, after all cameras of the same depth.</summary>
    void Join()
    {
        int place = Active.Count;
        while (place > 0 && Active[place - 1]._depth > _depth)
            place--;
        Active.Insert(place, this);
    }

    internal static void Reset() => Active.Clear();
}
