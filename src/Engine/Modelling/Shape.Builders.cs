namespace Engine;

/// <summary>Methods that build boxes, tubes, blades and so on. Most can be used by name in .model files (see Model.Build.cs).</summary>
public sealed partial class Shape
{
    public Shape Box(Vector3 low, Vector3 high, Colour colour)
    {
        Vector3 Corner(int right, int up, int front) =>
            new(right == 0 ? low.X : high.X, up == 0 ? low.Y : high.Y, front == 0 ? low.Z : high.Z);

        Quad(Corner(0, 0, 1), Corner(1, 0, 1), Corner(1, 1, 1), Corner(0, 1, 1), colour);
        Quad(Corner(1, 0, 0), Corner(0, 0, 0), Corner(0, 1, 0), Corner(1, 1, 0), colour);
        Quad(Corner(1, 0, 1), Corner(1, 0, 0), Corner(1, 1, 0), Corner(1, 1, 1), colour);
        Quad(Corner(0, 0, 0), Corner(0, 0, 1), Corner(0, 1, 1), Corner(0, 1, 0), colour);
        Quad(Corner(0, 1, 1), Corner(1, 1, 1), Corner(1, 1, 0), Corner(0, 1, 0), colour);
        return Quad(Corner(0, 0, 0), Corner(1, 0, 0), Corner(1, 0, 1), Corner(0, 0, 1), colour);
    }

    /// <summary>
    /// Builds a solid from cross-sections that are all perpendicular to its main axis. A squareness of 2 makes them round, 3 squares with
    /// round corners, and 9 nearly exact squares.
    /// </summary>
    public Shape Loft(Colour colour, int sides, float squareness, params Ring[] rings) =>
        Rings([colour], sides, squareness, false, rings);

    /// <summary>Builds a solid from cross-sections that are perpendicular to its path, for bent things such as horns and tails.</summary>
    public Shape Tube(Colour colour, int sides, float squareness, params Ring[] rings) =>
        Rings([colour], sides, squareness, true, rings);

    /// <summary>
    /// Builds a solid from cross-sections. Several colours alternate along its length. If <c>follow</c> is true, each cross-section is
    /// perpendicular to the path there, otherwise to the main axis.
    /// </summary>
    public Shape Rings(Colour[] colours, int sides, float squareness, bool follow, Ring[] rings)
    {
        if (IsFar)
        {
            sides = FarSides(sides, rings);
            // In distant views, solids with up to four sides have only one colour.
            if (colours.Length == 1 || sides <= 4)
                (colours, rings) = ([colours[0]], FarRings(rings));
        }
        var main = rings[^1].Middle - rings[0].Middle;
        if (!follow)
            main = MainAxis(main);
        var up = MathF.Abs(main.Y) > .8f * main.Length() ? Vector3.UnitZ : Vector3.UnitY;

        Span<Vector3> last = stackalloc Vector3[sides], ring = stackalloc Vector3[sides];
        for (int j = 0; j < rings.Length; j++)
        {
            var along = follow
                ? rings[Math.Min(j + 1, rings.Length - 1)].Middle - rings[Math.Max(j - 1, 0)].Middle
                : main;
            along = Vector3.Normalize(along);
            if (MathF.Abs(Vector3.Dot(up, along)) > .999f)
                up = MathF.Abs(along.Y) > .5f ? Vector3.UnitZ : Vector3.UnitY;
            // The upward direction is carried from ring to ring, so that a bent tube doesn't twist.
            up = Vector3.Normalize(up - along * Vector3.Dot(up, along));
            var side = Vector3.Cross(along, up);

            for (int i = 0; i < sides; i++)
            {
                var round = Rounded(MathF.Tau * (i + .5f) / sides, squareness);
                ring[i] = rings[j].Middle + side * (round.X * rings[j].Wide) + up * (round.Y * rings[j].Deep);
            }

            if (j == 0)
                Cap(ring, false, colours[0]);
            for (int i = 0; j > 0 && i < sides; i++)
            {
                int next = (i + 1) % sides;
                Quad(last[i], ring[i], ring[next], last[next], colours[(j - 1) % colours.Length]);
            }
            ring.CopyTo(last);
        }
        Cap(last, true, colours[(rings.Length - 2) % colours.Length]);
        return this;
    }

    /// <summary>
    /// Joins rings of points into a closed solid. The points may be listed clockwise or anticlockwise: in both cases, the faces point
    /// outwards.
    /// </summary>
    public Shape Skin(Func<int, int, Colour> colour, params Vector3[][] rings)
    {
        static Vector3 Middle(Vector3[] ring) => ring.Aggregate((a, b) => a + b) / ring.Length;

        int sides = rings[0].Length;
        Vector3 first = Middle(rings[0]), end = Middle(rings[^1]), facing = default;
        for (int i = 0; i < sides; i++)
            facing += Vector3.Cross(rings[0][i] - first, rings[0][(i + 1) % sides] - first);
        bool flip = Vector3.Dot(facing, end - first) > 0;

        void Face(Vector3 a, Vector3 b, Vector3 c, Colour paint)
        {
            if (flip)
                (b, c) = (c, b);
            Triangle(a, b, c, paint);
        }

        for (int i = 0; i < sides; i++)
        {
            int next = (i + 1) % sides;
            Face(first, rings[0][i], rings[0][next], colour(-1, i));
            Face(end, rings[^1][next], rings[^1][i], colour(rings.Length - 1, i));
            for (int j = 1; j < rings.Length; j++)
            {
                Face(rings[j - 1][i], rings[j][i], rings[j][next], colour(j - 1, i));
                Face(rings[j - 1][i], rings[j][next], rings[j - 1][next], colour(j - 1, i));
            }
        }
        return this;
    }

    /// <summary>Builds a bevelled plate that faces +z. Every point of the outline must be visible from the middle of the outline.</summary>
    public Shape Plate(Colour face, Colour rim, float depth, float bevel, Vector2[] outline)
    {
        var middle = outline.Aggregate((a, b) => a + b) / outline.Length;
        Vector3[] Layer(float inset, float z) => outline
            .Select(point => middle + (point - middle) * MathF.Max(.05f, 1 - inset / (point - middle).Length()))
            .Select(point => new Vector3(point, z))
            .ToArray();

        // In distant views, the plate's back has no bevel.
        Vector3[][] layers = IsFar ? [Layer(0, -depth), Layer(bevel, depth)] : [Layer(bevel, -depth), Layer(0, -depth * .2f), Layer(bevel, depth)];
        return Skin((ring, _) => ring == -1 || ring == layers.Length - 1 ? face : rim, layers);
    }

    /// <summary>
    /// Builds a sword blade along +y, with sharpened edges, flat faces and a sunken core. Each section is (height, half width).
    /// </summary>
    public Shape Blade(Colour face, Colour edge, Colour core, float thickness, float coreWidth, Vector2[] sections)
    {
        float widest = sections.Max(section => section.Y);

        // Returns the outline of one face in cross-section: eight points from the left edge to the right edge.
        Vector3[] Face(Vector2 section, float front)
        {
            float z = thickness * MathF.Min(1, section.Y / widest * 1.3f) * front;
            float groove = MathF.Min(coreWidth, section.Y * .4f), flat = MathF.Max(groove, section.Y * .74f);
            (float x, float z)[] points =
            [
                (-section.Y, 0), (-flat, z), (-groove, z), (-groove / 2, z * .7f),
                (groove / 2, z * .7f), (groove, z), (flat, z), (section.Y, 0),
            ];
            return points.Select(point => new Vector3(point.x, section.X, point.z)).ToArray();
        }

        // The right face and edge are darker than the left ones, so that the blade looks sharp even in a small image.
        Colour[] colours = [edge, face, core, core, core, face.Shade(.78f), edge.Shade(.86f)];
        // In distant views, the core is flat, and the blade slopes evenly from the core to both edges.
        int[] points = IsFar ? [0, 2, 5, 7] : [0, 1, 2, 3, 4, 5, 6, 7];
        foreach (float front in (ReadOnlySpan<float>)[1, -1])
        {
            for (int j = 1; j < sections.Length; j++)
            {
                var low = Face(sections[j - 1], front);
                var high = Face(sections[j], front);
                for (int i = 1; i < points.Length; i++)
                {
                    var (left, right) = (points[i - 1], points[i]);
                    var colour = colours[(left + right) / 2];
                    if (front > 0)
                        Quad(low[left], low[right], high[right], high[left], colour);
                    else
                        Quad(low[right], low[left], high[left], high[right], colour);
                }
            }
        }
        return this;
    }

    /// <summary>
    /// Builds a curved wall, for example for a hood or a beard. It reaches from the angle <c>from</c> to <c>to</c>, in degrees; 90 is the
    /// front.
    /// </summary>
    public Shape Shell(Colour colour, float from, float to, float thickness, int sides, float squareness, Ring[] rings)
    {
        Vector3 Point(Ring ring, int i, float inset)
        {
            var round = Rounded(Radians(from + (to - from) * i / sides), squareness);
            return ring.Middle + new Vector3(round.X * (ring.Wide - inset), 0, round.Y * (ring.Deep - inset));
        }

        if (IsFar)
            (sides, rings) = (sides / 2, FarRings(rings));
        for (int j = 1; j < rings.Length; j++)
        {
            Ring low = rings[j - 1], high = rings[j];
            for (int i = 0; i < sides; i++)
            {
                Quad(Point(low, i, 0), Point(high, i, 0), Point(high, i + 1, 0), Point(low, i + 1, 0), colour);
                if (!IsFar)
                    Quad(Point(low, i + 1, thickness), Point(high, i + 1, thickness), Point(high, i, thickness), Point(low, i, thickness),
                        colour.Shade(.6f));
            }
            Quad(Point(low, 0, thickness), Point(high, 0, thickness), Point(high, 0, 0), Point(low, 0, 0), colour);
            Quad(Point(low, sides, 0), Point(high, sides, 0), Point(high, sides, thickness), Point(low, sides, thickness), colour);
        }
        for (int i = 0; i < sides; i++)
        {
            Ring low = rings[0], high = rings[^1];
            Quad(Point(low, i, thickness), Point(low, i, 0), Point(low, i + 1, 0), Point(low, i + 1, thickness), colour);
            Quad(Point(high, i, 0), Point(high, i, thickness), Point(high, i + 1, thickness), Point(high, i + 1, 0), colour);
        }
        return this;
    }

    /// <summary>
    /// Builds a folded cloth that hangs from the origin, with its outside towards -z. Wind blows the hem sideways and up.
    /// </summary>
    public Shape Drape(Colour outside, Colour hem, Colour lining, float top, float bottom, float length, float wind)
    {
        int columns = IsFar ? 8 : 12, rows = IsFar ? 3 : 6;
        float gust = MathF.Abs(wind);
        // Returns how far down a row is, from 0 to 1. The hem is always the last sixth, even if there are few rows.
        float DownTo(int row) => row * (5 / 6f) / (rows - 1) is var down && row < rows ? down : 1;

        Vector3 Point(int column, int row)
        {
            float across = column * 2f / columns - 1, down = DownTo(row);
            float width = top + down * (bottom - top + gust * .16f);
            float fold = MathF.Cos(across * 7.5f + down * 2 * wind) * .045f * down;
            float lift = fold * .8f + gust * down * down * (.22f + .16f * across * MathF.Sign(wind));
            float wrap = across * across * .1f * (1 - down * .4f);
            return new(across * width + wind * down * down, lift - down * length, wrap + fold - down * .2f - down * down * .08f);
        }

        for (int i = 0; i < columns; i++)
        {
            // Shades the folds, because the modelled ones are too shallow to be seen.
            float fold = .8f + .25f * MathF.Cos((i + .5f) / columns * 15 - 7.5f);
            for (int j = 0; j < rows; j++)
            {
                bool border = j == rows - 1;
                Sheet(Point(i, j), Point(i, j + 1), Point(i + 1, j + 1), Point(i + 1, j),
                    border ? hem : lining.Shade(fold), border ? hem : outside.Shade(fold));
            }
        }
        return this;
    }

    /// <summary>Builds a flat horizontal ring that is visible from above.</summary>
    public Shape Band(float inner, float outer, Colour colour, float y = 0, int sides = 36)
    {
        for (int i = 0; i < sides; i++)
        {
            float a = MathF.Tau * i / sides, b = MathF.Tau * (i + 1) / sides;
            Quad(OnCircle(a, outer, y), OnCircle(a, inner, y), OnCircle(b, inner, y), OnCircle(b, outer, y), colour);
        }
        return this;
    }

    /// <summary>
    /// Returns a point on the outline of a rounded square. A squareness of 2 makes it a circle, and higher numbers sharpen its corners.
    /// </summary>
    static Vector2 Rounded(float angle, float squareness)
    {
        float x = MathF.Cos(angle), y = MathF.Sin(angle);
        float size = MathF.Pow(MathF.Pow(MathF.Abs(x), squareness) + MathF.Pow(MathF.Abs(y), squareness), -1 / squareness);
        return new(x * size, y * size);
    }

    static Vector3 MainAxis(Vector3 way)
    {
        var size = Vector3.Abs(way);
        if (size.Y >= size.X && size.Y >= size.Z)
            return new(0, MathF.Sign(way.Y), 0);
        return size.Z >= size.X ? new(0, 0, MathF.Sign(way.Z)) : new(MathF.Sign(way.X), 0, 0);
    }

    void Cap(ReadOnlySpan<Vector3> ring, bool end, Colour colour)
    {
        for (int i = 1; i < ring.Length - 1; i++)
        {
            if (end)
                Triangle(ring[0], ring[i + 1], ring[i], colour);
            else
                Triangle(ring[0], ring[i], ring[i + 1], colour);
        }
    }
}
