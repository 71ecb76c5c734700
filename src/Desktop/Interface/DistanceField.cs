using System.Buffers;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Desktop.Interface;

/// <summary>
/// Calculates how far every pixel is from the edge of a shape: 128 is on the edge, higher numbers are inside, lower ones outside.
/// </summary>
static class DistanceField
{
    readonly record struct Edge(Vector2 From, Vector2 To);

    /// <summary>Edges of the current shape. The list is reused for every shape.</summary>
    static readonly List<Edge> Edges = [];

    /// <param name="contours">
    /// Closed lines, y up. Lines around holes must run in the opposite direction to the lines around filled areas. Filled areas may
    /// overlap.
    /// </param>
    /// <param name="corner">Upper left corner of the field, in the units of the contours.</param>
    /// <param name="field">Receives the distances, row by row.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static void Fill(Span<byte> field, List<Vector2[]> contours, Vector2 corner, float pixelsPerUnit, int width, int height, int spread)
    {
        var edges = Edges;
        edges.Clear();
        foreach (var contour in contours)
        {
            for (int i = 0; i < contour.Length; i++)
            {
                Vector2 from = Place(contour[i]), to = Place(contour[(i + 1) % contour.Length]);
                if (from != to)
                    edges.Add(new(from, to));
            }
        }
        // Only calculates pixels close to each edge. This must be fast, because a letter is calculated in the frame that first shows it.
        var nearest = ArrayPool<float>.Shared.Rent(width * height);
        Array.Fill(nearest, spread * spread);
        foreach (var edge in edges)
        {
            if (!IsBorder(edge, edges))
                continue;
            Vector2 low = Vector2.Min(edge.From, edge.To) - new Vector2(spread), high = Vector2.Max(edge.From, edge.To) + new Vector2(spread);
            for (int y = Math.Max(0, (int)low.Y); y < height && y < high.Y; y++)
            {
                for (int x = Math.Max(0, (int)low.X); x < width && x < high.X; x++)
                    nearest[y * width + x] = float.MinNative(nearest[y * width + x], DistanceSquared(new(x + .5f, y + .5f), edge));
            }
        }
        var crossings = new List<(float x, int turn)>();
        for (int y = 0; y < height; y++)
        {
            float middle = y + .5f;
            crossings.Clear();
            foreach (var (from, to) in edges)
            {
                if (from.Y <= middle != to.Y <= middle)
                    crossings.Add((from.X + (middle - from.Y) / (to.Y - from.Y) * (to.X - from.X), to.Y > from.Y ? 1 : -1));
            }
            crossings.Sort(static (a, b) => a.x.CompareTo(b.x));
            int next = 0, winding = 0;
            for (int x = 0; x < width; x++)
            {
                var pixel = new Vector2(x + .5f, middle);
                while (next < crossings.Count && crossings[next].x < pixel.X)
                    winding += crossings[next++].turn;
                float distance = MathF.Sqrt(nearest[y * width + x]) / spread * (winding != 0 ? 1 : -1);
                field[y * width + x] = (byte)Math.Clamp(MathF.Round(128 + distance * 127), 0, 255);
            }
        }
        ArrayPool<float>.Shared.Return(nearest);

        Vector2 Place(Vector2 point) => new((point.X - corner.X) * pixelsPerUnit, (corner.Y - point.Y) * pixelsPerUnit);
    }

    /// <summary>Returns whether an edge separates the inside from the outside. If not, two parts of the shape overlap there.</summary>
    static bool IsBorder(Edge edge, List<Edge> all)
    {
        var way = Vector2.Normalize(edge.To - edge.From);
        var side = new Vector2(-way.Y, way.X) * .02f;
        var middle = (edge.From + edge.To) / 2;
        return IsInside(middle + side, all) != IsInside(middle - side, all);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static bool IsInside(Vector2 point, List<Edge> edges)
    {
        int winding = 0;
        foreach (var (from, to) in CollectionsMarshal.AsSpan(edges))
        {
            if (from.Y <= point.Y != to.Y <= point.Y && from.X + (point.Y - from.Y) / (to.Y - from.Y) * (to.X - from.X) > point.X)
                winding += to.Y > from.Y ? 1 : -1;
        }
        return winding != 0;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static float DistanceSquared(Vector2 point, Edge edge)
    {
        var way = edge.To - edge.From;
        float share = Math.Clamp(Vector2.Dot(point - edge.From, way) / way.LengthSquared(), 0, 1);
        return Vector2.DistanceSquared(point, edge.From + way * share);
    }
}
