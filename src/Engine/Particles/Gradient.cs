namespace Engine;

/// <summary>
/// Colours with alpha over a range from 0 to 1: from the beginning of a particle's life to its end, or from one end of a line to the other.
/// </summary>
public sealed class Gradient
{
    public static readonly Gradient White = new((0, Colour.White));

    /// <summary>White that fades out in the second half.</summary>
    public static readonly Gradient FadeOut = new((0, Colour.White), (.5f, Colour.White), (1, Colour.White.Cover(0)));

    /// <summary>White that fades in quickly and fades out slowly.</summary>
    public static readonly Gradient FadeInOut = new((0, Colour.White.Cover(0)), (.2f, Colour.White), (.6f, Colour.White), (1, Colour.White.Cover(0)));

    readonly (float at, Colour colour)[] _points;

    public Gradient(params (float at, Colour colour)[] points) => _points = points;

    public Colour Evaluate(float at)
    {
        var before = _points[0];
        foreach (var point in _points)
        {
            if (at < point.at)
                return point.at > before.at ? Colour.Mix(before.colour, point.colour, (at - before.at) / (point.at - before.at)) : point.colour;
            before = point;
        }
        return before.colour;
    }
}
