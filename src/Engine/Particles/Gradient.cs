namespace Engine;

/// <summary>Colours and cover from 0 (birth, or the near end) to 1 (death, or the far end).</summary>
public sealed class Gradient
{
    public static readonly Gradient White = new((0, Colour.White));

    /// <summary>Full cover at first, gone at the end.</summary>
    public static readonly Gradient FadeOut = new((0, Colour.White), (.5f, Colour.White), (1, Colour.White.Cover(0)));

    /// <summary>Soft at both ends.</summary>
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
