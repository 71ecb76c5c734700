using System.Runtime.CompilerServices;

namespace Game;

/// <summary>Breaks the surface of a hollow thing, such as a vase, into pieces.</summary>
public static class Shards
{
    const int Sectors = 4;

    /// <summary>Thickness of the pieces, as a share of the distance to the middle of the whole thing.</summary>
    const float Thickness = .14f;

    static readonly ConditionalWeakTable<Shape, (Shape, Vector3)[]> Broken = [];

    /// <summary>Returns the pieces of a shape. Each piece is centred, and comes with the place of its middle in the whole shape.</summary>
    public static (Shape piece, Vector3 middle)[] Of(Shape whole) => Broken.GetValue(whole, Break);

    static (Shape, Vector3)[] Break(Shape whole)
    {
        var (low, high) = whole.Bounds(Matrix4x4.Identity);
        var middle = (low + high) / 2;
        var pieces = new Shape[Sectors * 2];
        for (int i = 0; i < pieces.Length; i++)
            pieces[i] = new();
        for (int i = 0; i < whole.Corners.Count; i += 3)
        {
            Vector3 a = whole.Corners[i], b = whole.Corners[i + 1], c = whole.Corners[i + 2];
            var face = (a + b + c) / 3 - middle;
            bool isUpper = face.Y > 0;
            // The upper pieces are turned against the lower ones, so that their cracks don't line up.
            float turn = MathF.Atan2(face.Z, face.X) / MathF.Tau + (isUpper ? 1.125f : 1);
            var piece = pieces[(int)(turn * Sectors) % Sectors + (isUpper ? Sectors : 0)];
            var colour = whole.Colours[i / 3];
            piece.Triangle(a, b, c, colour).Triangle(Inner(a), Inner(c), Inner(b), colour.Shade(.6f));
        }
        return [.. pieces.Where(static piece => piece.Triangles > 0).Select(Centred)];

        Vector3 Inner(Vector3 corner) => Vector3.Lerp(corner, middle, Thickness);
    }

    static (Shape, Vector3) Centred(Shape piece)
    {
        var (low, high) = piece.Bounds(Matrix4x4.Identity);
        var middle = (low + high) / 2;
        return (new Shape().Add(piece, Move(-middle)), middle);
    }
}
