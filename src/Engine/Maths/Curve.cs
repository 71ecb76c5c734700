namespace Engine;

/// <summary>
/// A value that depends on time or another number. It is smooth between the points, and constant before the first and after the last.
/// </summary>
public sealed class Curve
{
    public List<Point> points = [];

    public record struct Point(float At, float Value);

    public Curve() { }

    public Curve(params ReadOnlySpan<(float at, float value)> points)
    {
        foreach (var (at, value) in points)
            this.points.Add(new(at, value));
    }

    public float Evaluate(float at)
    {
        if (points.Count == 0)
            return 0;
        if (at <= points[0].At)
            return points[0].Value;
        for (int i = 1; i < points.Count; i++)
        {
            var (from, to) = (points[i - 1], points[i]);
            if (at < to.At)
                return float.Lerp(from.Value, to.Value, Smooth((at - from.At) / (to.At - from.At)));
        }
        return points[^1].Value;
    }
}
