using System.Runtime.InteropServices;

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

    /// <summary>It stays empty, whatever is built into it: for a world that nobody sees.</summary>
    public bool Forgets { get; init; }

    public int Triangles => Corners.Count / 3;

    public Shape Triangle(Vector3 a, Vector3 b, Vector3 c, Colour colour)
    {
        if (Forgets || !HasNormal(a, b, c, out var normal))
            return this;
        int at = Corners.Count;
        Resize(at + 3);
        Write(at, a, b, c, normal, colour);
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
            if (!HasNormal(a, b, c, out var normal))
                continue;
            Write(at, a, b, c, normal, other.Colours[i]);
            at += 3;
        }
        Resize(at);
        return this;
    }

    /// <summary>Takes out the faces that are not wanted. Each is asked about by its first corner and its normal.</summary>
    public void Keep(Func<Vector3, Vector3, bool> isWanted)
    {
        int kept = 0;
        for (int i = 0; i < Corners.Count; i += 3)
        {
            if (!isWanted(Corners[i], Normals[i]))
                continue;
            for (int corner = i; corner < i + 3; corner++, kept++)
                (Corners[kept], Normals[kept], Colours[kept], Joints[kept]) = (Corners[corner], Normals[corner], Colours[corner], Joints[corner]);
        }
        Resize(kept);
    }

    public Shape Add(Shape other) => Add(other, Matrix4x4.Identity);

    /// <summary>Copies another figure into this one as it is: its faces stay on their joints.</summary>
    public Shape Join(Shape other)
    {
        if (Forgets)
            return this;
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

    internal Shape Emptied(bool isFar)
    {
        Resize(0);
        (Joint, _isFar) = (0, isFar);
        return this;
    }

    /// <summary>A face without an area has none.</summary>
    static bool HasNormal(Vector3 a, Vector3 b, Vector3 c, out Vector3 normal)
    {
        var across = Vector3.Cross(b - a, c - a);
        normal = Vector3.Normalize(across);
        return !(across.LengthSquared() < 1e-14f);
    }

    void Resize(int corners)
    {
        CollectionsMarshal.SetCount(Corners, corners);
        CollectionsMarshal.SetCount(Normals, corners);
        CollectionsMarshal.SetCount(Colours, corners);
        CollectionsMarshal.SetCount(Joints, corners);
    }

    void Write(int at, Vector3 a, Vector3 b, Vector3 c, Vector3 normal, Colour colour)
    {
        (Corners[at], Corners[at + 1], Corners[at + 2]) = (a, b, c);
        for (int i = at; i < at + 3; i++)
            (Normals[i], Colours[i], Joints[i]) = (normal, colour, (byte)Joint);
    }
}
