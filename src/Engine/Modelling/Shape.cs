using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// One cross-section of a solid: its middle and its half widths in two directions. In an upright solid, these are sideways and from front
/// to back.
/// </summary>
public readonly record struct Ring(Vector3 Middle, float Wide, float Deep)
{
    /// <summary>Allows a ring around the y axis to be written as three numbers: its y position and its two half widths.</summary>
    public static implicit operator Ring((float y, float wide, float deep) ring) => new(new(0, ring.y, 0), ring.wide, ring.deep);
}

/// <summary>
/// Flat-shaded low-poly geometry. Every face has one normal, one colour and one joint that moves it. The builders are in Shape.Builders.cs,
/// the finishing touches in Shape.Finish.cs.
/// </summary>
public sealed partial class Shape
{
    /// <summary>Positions of the vertices, three for each face.</summary>
    public readonly List<Vector3> Corners = [];

    /// <summary>Colours of the faces, one for each face.</summary>
    public readonly List<Colour> Colours = [];

    /// <summary>Index of the joint that moves each face.</summary>
    public readonly List<byte> Joints = [];

    /// <summary>The joint to which new faces are attached.</summary>
    public int Joint;

    /// <summary>If true, this shape stays empty whatever is added to it. Saves time when nothing is drawn.</summary>
    public bool Forgets { get; init; }

    public int Triangles => Corners.Count / 3;

    public Vector3 NormalOf(int face) => Vector3.Normalize(Across(Corners[face * 3], Corners[face * 3 + 1], Corners[face * 3 + 2]));

    public Shape Triangle(Vector3 a, Vector3 b, Vector3 c, Colour colour)
    {
        if (Forgets || !HasArea(a, b, c))
            return this;
        int at = Corners.Count;
        Resize(at + 3);
        Write(at, a, b, c, colour);
        return this;
    }

    public Shape Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Colour colour) =>
        Triangle(a, b, c, colour).Triangle(a, c, d, colour);

    /// <summary>Adds a quad that is visible from both sides, for cloth, paper and leaves.</summary>
    public Shape Sheet(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Colour front, Colour back) =>
        Quad(a, b, c, d, front).Quad(d, c, b, a, back);

    /// <summary>Copies another shape into this one. Faces still point outwards if <c>place</c> mirrors them.</summary>
    public Shape Add(Shape other, Matrix4x4 place)
    {
        if (Forgets)
            return this;
        bool mirrored = place.GetDeterminant() < 0;
        int at = Corners.Count, count = other.Corners.Count;
        Resize(at + count);
        for (int i = 0; i < count; i += 3)
        {
            var a = Vector3.Transform(other.Corners[i], place);
            var b = Vector3.Transform(other.Corners[i + 1], place);
            var c = Vector3.Transform(other.Corners[i + 2], place);
            if (mirrored)
                (b, c) = (c, b);
            if (!HasArea(a, b, c))
                continue;
            Write(at, a, b, c, other.Colours[i / 3]);
            at += 3;
        }
        Resize(at);
        return this;
    }

    /// <summary>
    /// Removes the faces for which the function returns false. The function gets the first vertex and the normal of a face.
    /// </summary>
    public void Keep(Func<Vector3, Vector3, bool> isWanted)
    {
        int kept = 0;
        for (int face = 0; face < Triangles; face++)
        {
            if (!isWanted(Corners[face * 3], NormalOf(face)))
                continue;
            (Colours[kept / 3], Joints[kept / 3]) = (Colours[face], Joints[face]);
            for (int corner = 0; corner < 3; corner++)
                Corners[kept++] = Corners[face * 3 + corner];
        }
        Resize(kept);
    }

    public Shape Add(Shape other) => Add(other, Matrix4x4.Identity);

    /// <summary>Copies another shape into this one unchanged, so its faces keep their joints.</summary>
    public Shape Join(Shape other)
    {
        if (Forgets)
            return this;
        Corners.AddRange(other.Corners);
        Colours.AddRange(other.Colours);
        Joints.AddRange(other.Joints);
        return this;
    }

    /// <summary>
    /// Whether the straight line between two points of the world hits this shape. <c>stands</c> places the shape in the world.
    /// </summary>
    public bool Crosses(Vector3 from, Vector3 to, Matrix4x4 stands)
    {
        if (!Matrix4x4.Invert(stands, out var back))
            return false;
        from = Vector3.Transform(from, back);
        var way = Vector3.Transform(to, back) - from;
        for (int i = 0; i < Corners.Count; i += 3)
        {
            Vector3 side = Corners[i + 1] - Corners[i], other = Corners[i + 2] - Corners[i], start = from - Corners[i];
            Vector3 across = Vector3.Cross(way, other), above = Vector3.Cross(start, side);
            float size = Vector3.Dot(side, across), u = Vector3.Dot(start, across) / size, v = Vector3.Dot(way, above) / size;
            // If the line is parallel to the face, size is 0 and this condition is never met.
            if (u >= 0 && v >= 0 && u + v <= 1 && Vector3.Dot(other, above) / size is >= 0 and <= 1)
                return true;
        }
        return false;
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

    internal Shape Emptied(bool isFar)
    {
        Resize(0);
        (Joint, _isFar) = (0, isFar);
        return this;
    }

    /// <summary>Releases the spare memory of a shape that is complete and will be kept.</summary>
    public Shape Trim()
    {
        Corners.TrimExcess();
        Colours.TrimExcess();
        Joints.TrimExcess();
        return this;
    }

    static Vector3 Across(Vector3 a, Vector3 b, Vector3 c) => Vector3.Cross(b - a, c - a);

    static bool HasArea(Vector3 a, Vector3 b, Vector3 c) => !(Across(a, b, c).LengthSquared() < 1e-14f);

    void Resize(int corners)
    {
        CollectionsMarshal.SetCount(Corners, corners);
        CollectionsMarshal.SetCount(Colours, corners / 3);
        CollectionsMarshal.SetCount(Joints, corners / 3);
    }

    void Write(int at, Vector3 a, Vector3 b, Vector3 c, Colour colour)
    {
        (Corners[at], Corners[at + 1], Corners[at + 2]) = (a, b, c);
        (Colours[at / 3], Joints[at / 3]) = (colour, (byte)Joint);
    }
}
