namespace Game;

/// <summary>
/// Cuts ground along lines of equal value, like the contour lines of a map. This gives coasts, cliffs and foam sharp edges, although the
/// ground consists of large triangles.
/// </summary>
sealed class Contours
{
    /// <summary>A place on the ground (x, z) with its value.</summary>
    readonly record struct Point(Vector2 Place, float Value);

    readonly List<(Point a, Point b, Point c)> _faces = [];

    public Contours(Vector2 low, Vector2 high, float step, Func<Vector2, float> value)
    {
        // The terrain's height is used to store the value.
        var corners = Terrain.Field(low.X, low.Y, high.X, high.Y, step, (x, z) => value(new(x, z)), static _ => default).Corners;
        for (int i = 0; i < corners.Count; i += 3)
            _faces.Add((Of(corners[i]), Of(corners[i + 1]), Of(corners[i + 2])));

        static Point Of(Vector3 corner) => new(new(corner.X, corner.Z), corner.Y);
    }

    /// <summary>
    /// Adds the part of the ground whose value is between two limits to a shape. The value comes from the function that was passed to the
    /// constructor, for example the distance from the water's edge.
    /// </summary>
    /// <param name="corner">Converts a place on the ground and its value to a position in the world.</param>
    /// <param name="paint">Returns the colour of a face from the middle of the face, or null to leave the face out.</param>
    public void Between(Shape into, float least, float most, Func<Vector2, float, Vector3> corner, Func<Vector3, Colour?> paint)
    {
        Span<Point> above = stackalloc Point[4], kept = stackalloc Point[5];
        foreach (var (a, b, c) in _faces)
        {
            int count = Clip(above[..Clip([a, b, c], least, 1, above)], most, -1, kept);
            for (int i = 2; i < count; i++)
            {
                Vector3 first = corner(kept[0].Place, kept[0].Value), second = corner(kept[i - 1].Place, kept[i - 1].Value),
                    third = corner(kept[i].Place, kept[i].Value);
                if (paint((first + second + third) / 3) is { } colour)
                    into.Triangle(first, second, third, colour);
            }
        }
    }

    /// <summary>
    /// Keeps the part of a face that is above (side 1) or below (side -1) a value. Returns the number of corners of this part.
    /// </summary>
    static int Clip(ReadOnlySpan<Point> face, float value, int side, Span<Point> kept)
    {
        int count = 0;
        for (int i = 0; i < face.Length; i++)
        {
            Point from = face[i], to = face[(i + 1) % face.Length];
            bool isIn = (from.Value - value) * side >= 0;
            if (isIn)
                kept[count++] = from;
            if (isIn != (to.Value - value) * side >= 0)
                kept[count++] = new(Vector2.Lerp(from.Place, to.Place, (value - from.Value) / (to.Value - from.Value)), value);
        }
        return count;
    }
}
