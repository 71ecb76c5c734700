namespace Desktop.Drawing;

/// <summary>Position, direction and lens of a camera.</summary>
readonly record struct View(Vector3 Eye, Vector3 Forward, Vector3 Up)
{
    /// <summary>Vertical field of view in degrees.</summary>
    public float Lens { get; init; } = 43;

    /// <summary>Height of the visible area in units, for a view without perspective. 0 for a view with perspective.</summary>
    public float Height { get; init; }

    public float Near { get; init; } = .3f;
    public float Far { get; init; } = 150;

    /// <summary>Visible layers, as a bit mask.</summary>
    public int Layers { get; init; } = -1;

    public static View At(Vector3 eye, Vector3 target, float lens = 43) => new(eye, Vector3.Normalize(target - eye), Vector3.UnitY) { Lens = lens };

    public Vector3 Right => Vector3.Normalize(Vector3.Cross(Forward, Up));

    /// <summary>Horizontal direction in which the camera looks.</summary>
    public Vector3 Ahead => Vector3.Cross(Vector3.UnitY, Right);

    /// <summary>
    /// Returns the matrix that converts positions in the world to positions in the picture. Depth runs from -1 to 1, as OpenGL needs it.
    /// </summary>
    public Matrix4x4 Seen(float aspect)
    {
        var look = Matrix4x4.CreateLookAt(Eye, Eye + Forward, Up);
        float half = Height > 0 ? Height / 2 : MathF.Tan(Radians(Lens) / 2);
        var lens = Height > 0
            ? new Matrix4x4(
                1 / (half * aspect), 0, 0, 0,
                0, 1 / half, 0, 0,
                0, 0, -2 / (Far - Near), 0,
                0, 0, -(Far + Near) / (Far - Near), 1)
            : new Matrix4x4(
                1 / (half * aspect), 0, 0, 0,
                0, 1 / half, 0, 0,
                0, 0, -(Far + Near) / (Far - Near), -1,
                0, 0, -2 * Far * Near / (Far - Near), 0);
        return look * lens;
    }
}

/// <summary>The part of the world that a camera sees. What lies outside isn't drawn.</summary>
readonly struct Frustum
{
    /// <summary>Lowest height, in units, at which a shadow is expected.</summary>
    const float Lowest = -4;

    readonly Vector4 _left, _right, _low, _high, _near, _far;
    readonly Vector3 _fall;

    /// <param name="light">
    /// Direction in which the light travels. If set, things also count as visible if only their shadow may be seen.
    /// </param>
    public Frustum(in Matrix4x4 seen, Vector3 light = default)
    {
        _fall = light / MathF.Max(-light.Y, .05f);
        Vector4 x = new(seen.M11, seen.M21, seen.M31, seen.M41), y = new(seen.M12, seen.M22, seen.M32, seen.M42);
        Vector4 z = new(seen.M13, seen.M23, seen.M33, seen.M43), w = new(seen.M14, seen.M24, seen.M34, seen.M44);
        (_left, _right, _low, _high, _near, _far) = (w + x, w - x, w + y, w - y, w + z, w - z);
    }

    public bool Sees(Vector3 low, Vector3 high)
    {
        var shadow = _fall * MathF.Max(high.Y - Lowest, 0);
        (low, high) = (Vector3.Min(low, low + shadow), Vector3.Max(high, high + shadow));
        return Before(_left, low, high) && Before(_right, low, high) && Before(_low, low, high) && Before(_high, low, high)
            && Before(_near, low, high) && Before(_far, low, high);
    }

    public bool Sees(Vector3 middle, float radius) => Sees(middle - new Vector3(radius), middle + new Vector3(radius));

    /// <summary>
    /// Returns the distance in units from a position to the nearest side of the visible area, negative outside. Ignores the far end of the
    /// view.
    /// </summary>
    public float Depth(Vector3 place)
    {
        return MathF.Min(MathF.Min(MathF.Min(From(_left), From(_right)), MathF.Min(From(_low), From(_high))), From(_near));

        float From(Vector4 plane)
        {
            var inwards = new Vector3(plane.X, plane.Y, plane.Z);
            return (Vector3.Dot(inwards, place) + plane.W) / inwards.Length();
        }
    }

    /// <summary>Returns whether any part of a box lies on the inner side of a plane.</summary>
    static bool Before(Vector4 plane, Vector3 low, Vector3 high) =>
        plane.X * (plane.X > 0 ? high.X : low.X) + plane.Y * (plane.Y > 0 ? high.Y : low.Y) + plane.Z * (plane.Z > 0 ? high.Z : low.Z) + plane.W > 0;
}
