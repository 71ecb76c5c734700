namespace Engine;

/// <summary>One cross-section of a loft or tube: its middle and its half widths (sideways, and front to back).</summary>
public readonly record struct Ring(Vector3 Middle, float Wide, float Deep)
{
    /// <summary>The common case: rings stacked on the Y axis.</summary>
    public static implicit operator Ring((float y, float wide, float deep) ring) => new(new(0, ring.y, 0), ring.wide, ring.deep);
}

/// <summary>
/// Flat-shaded low-poly geometry. Every face has one normal and one colour, and remembers the joint it hangs on.
/// This file holds what a shape is; the builders are in Shape.Builders.cs, the finishing touches in Shape.Finish.cs.
/// </summary>
public sealed partial class Shape
{
    public readonly List<Vector3> Corners = [];
    public readonly List<Vector3> Normals = [];
    public readonly List<Colour> Colours = [];
    public readonly List<byte> Joints = [];

    /// <summary>The joint that new faces hang on.</summary>
    public int Joint;

    public int Triangles => Corners.Count / 3;

    public Shape Triangle(Vector3 a, Vector3 b, Vector3 c, Colour colour)
    {
        var normal = Vector3.Cross(b - a, c - a);
        if (normal.LengthSquared() < 1e-14f)
            return this;

        normal = Vector3.Normalize(normal);
        foreach (var corner in (ReadOnlySpan<Vector3>)[a, b, c])
        {
            Corners.Add(corner);
            Normals.Add(normal);
            Colours.Add(colour);
            Joints.Add((byte)Joint);
        }
        return this;
    }

    public Shape Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Colour colour) =>
        Triangle(a, b, c, colour).Triangle(a, c, d, colour);

    /// <summary>A quad that is seen from both sides: cloth, paper, leaves.</summary>
    public Shape Sheet(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Colour front, Colour back) =>
        Quad(a, b, c, d, front).Quad(d, c, b, a, back);

    /// <summary>Copies another shape into this one. Mirroring keeps the faces turned outwards.</summary>
    public Shape Add(Shape other, Matrix4x4 place)
    {
        bool mirrored = place.GetDeterminant() < 0;
        for (int i = 0; i < other.Corners.Count; i += 3)
        {
            var a = Vector3.Transform(other.Corners[i], place);
            var b = Vector3.Transform(other.Corners[i + 1], place);
            var c = Vector3.Transform(other.Corners[i + 2], place);
            if (mirrored)
                (b, c) = (c, b);
            Triangle(a, b, c, other.Colours[i]);
        }
        return this;
    }

    public Shape Add(Shape other) => Add(other, Matrix4x4.Identity);

    /// <summary>Copies another figure into this one as it is: its faces stay on their joints.</summary>
    public Shape Join(Shape other)
    {
        Corners.AddRange(other.Corners);
        Normals.AddRange(other.Normals);
        Colours.AddRange(other.Colours);
        Joints.AddRange(other.Joints);
        return this;
    }

    public (Vector3 low, Vector3 high) Bounds(Matrix4x4 seenThrough)
    {
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var corner in Corners)
        {
            var seen = Vector3.Transform(corner, seenThrough);
            low = Vector3.Min(low, seen);
            high = Vector3.Max(high, seen);
        }
        return (low, high);
    }
}
