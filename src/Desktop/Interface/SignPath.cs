using System.Globalization;
using System.Text.RegularExpressions;

namespace Desktop.Interface;

/// <summary>
/// Parses the outline of a sign, which is a one-colour icon. The outline is a text with positions on a grid of 24 by 24, y down: M moves, L
/// draws a line, Q and C draw curves, Z closes the shape.
/// </summary>
static partial class SignPath
{
    const int Grid = 24, CurveSteps = 12;

    /// <summary>
    /// Returns the closed lines of an outline, scaled to a size of 1 around the origin, y up. Lines around filled areas run
    /// counterclockwise, lines around holes clockwise.
    /// </summary>
    public static List<Vector2[]> Trace(string path, bool areHoles = false)
    {
        var words = new List<(int at, int length)>();
        foreach (var word in Words().EnumerateMatches(path))
            words.Add((word.Index, word.Length));
        var parts = new List<Vector2[]>();
        var points = new List<Vector2>();
        int next = 0;
        char command = 'M';
        float Number() => float.Parse(path.AsSpan(words[next].at, words[next++].length), CultureInfo.InvariantCulture);
        Vector2 Point() => new(Number() / Grid - .5f, .5f - Number() / Grid);

        while (next < words.Count)
        {
            if (char.IsLetter(path[words[next].at]))
                command = path[words[next++].at];
            switch (command)
            {
                case 'Z':
                    if (Turn(points) < 0 != areHoles)
                        points.Reverse();
                    parts.Add([.. points]);
                    points.Clear();
                    break;
                case 'M' or 'L':
                    points.Add(Point());
                    break;
                default:
                    Vector2 start = points[^1], first = Point(), second = command == 'C' ? Point() : first, end = Point();
                    for (int i = 1; i <= CurveSteps; i++)
                    {
                        float t = (float)i / CurveSteps;
                        var near = Quadratic(start, first, command == 'C' ? second : end, t);
                        points.Add(command == 'C' ? Vector2.Lerp(near, Quadratic(first, second, end, t), t) : near);
                    }
                    break;
            }
        }
        return parts;
    }

    static Vector2 Quadratic(Vector2 a, Vector2 b, Vector2 c, float t) => Vector2.Lerp(Vector2.Lerp(a, b, t), Vector2.Lerp(b, c, t), t);

    static float Turn(List<Vector2> points)
    {
        float area = 0;
        for (int i = 0; i < points.Count; i++)
        {
            var (a, b) = (points[i], points[(i + 1) % points.Count]);
            area += a.X * b.Y - b.X * a.Y;
        }
        return area;
    }

    [GeneratedRegex(@"[MLQCZ]|-?\d*\.?\d+")]
    private static partial Regex Words();
}
