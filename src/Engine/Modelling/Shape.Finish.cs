namespace Engine;

/// <summary>Finishing touches for shapes: uneven vertices, painted faces, and smaller faces for better lighting.</summary>
public sealed partial class Shape
{
    /// <summary>Moves every vertex a little, for rock and earth. Vertices at the same place stay together.</summary>
    public Shape Rough(float by, float seed = 0)
    {
        for (int i = 0; i < Corners.Count; i++)
            Corners[i] += Jitter(Corners[i], seed) * by;
        return this;
    }

    /// <summary>Recolours every face. The function gets the middle, the normal and the current colour of a face.</summary>
    public Shape Paint(Func<Vector3, Vector3, Colour, Colour> painter)
    {
        for (int i = 0; i < Corners.Count; i += 3)
        {
            var middle = (Corners[i] + Corners[i + 1] + Corners[i + 2]) / 3;
            Colours[i / 3] = painter(middle, NormalOf(i / 3), Colours[i / 3]);
        }
        return this;
    }

    /// <summary>
    /// Returns a copy in which faces are split until no edge is longer than <c>longest</c>. Lighting is calculated per vertex, so a lamp
    /// near the middle of a large face could otherwise have no effect.
    /// </summary>
    /// <param name="into">Empty shape to fill with the result; null creates a new one.</param>
    public Shape Cut(float longest, Shape? into = null)
    {
        var result = into ?? new Shape();
        float limit = longest * longest;

        void Halve(Vector3 a, Vector3 b, Vector3 c, Colour colour)
        {
            float ab = Vector3.DistanceSquared(a, b), bc = Vector3.DistanceSquared(b, c), ca = Vector3.DistanceSquared(c, a);
            if (ab <= limit && bc <= limit && ca <= limit)
            {
                result.Triangle(a, b, c, colour);
                return;
            }
            if (bc >= ab && bc >= ca)
                (a, b, c) = (b, c, a);
            else if (ca >= ab)
                (a, b, c) = (c, a, b);
            var middle = (a + b) / 2;
            Halve(a, middle, c, colour);
            Halve(middle, b, c, colour);
        }

        for (int i = 0; i < Corners.Count; i += 3)
            Halve(Corners[i], Corners[i + 1], Corners[i + 2], Colours[i / 3]);
        return result;
    }
}
