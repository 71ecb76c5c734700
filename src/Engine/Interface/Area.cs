namespace Engine;

/// <summary>A rectangle. X and Y are its corner with the lowest values: the lower left corner on a canvas, where y points up.</summary>
public readonly record struct Area(float X, float Y, float Width, float Height)
{
    public float Right => X + Width;

    public float Top => Y + Height;

    public Vector2 Middle => new(X + Width / 2, Y + Height / 2);

    public Vector2 Size => new(Width, Height);

    public bool Contains(Vector2 point) => point.X >= X && point.X <= Right && point.Y >= Y && point.Y <= Top;

    /// <summary>Returns the part that both rectangles share. Its size is never negative.</summary>
    public Area Overlap(Area other)
    {
        float x = MathF.Max(X, other.X), y = MathF.Max(Y, other.Y);
        return new(x, y, MathF.Max(0, MathF.Min(Right, other.Right) - x), MathF.Max(0, MathF.Min(Top, other.Top) - y));
    }

    public Area Grow(float by) => Grow(new Vector2(by));

    public Area Grow(Vector2 by) => new(X - by.X, Y - by.Y, Width + 2 * by.X, Height + 2 * by.Y);

    /// <summary>Returns the smallest upright rectangle around this one after it was moved, turned or scaled.</summary>
    public Area Through(in Matrix3x2 place) => Around(
        Vector2.Transform(new(X, Y), place), Vector2.Transform(new(Right, Y), place),
        Vector2.Transform(new(X, Top), place), Vector2.Transform(new(Right, Top), place));

    /// <summary>Returns the smallest rectangle around these points.</summary>
    public static Area Around(params ReadOnlySpan<Vector2> points)
    {
        Vector2 low = points[0], high = points[0];
        foreach (var point in points)
            (low, high) = (Vector2.Min(low, point), Vector2.Max(high, point));
        return new(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }
}

/// <summary>Nine places in a rectangle, row by row from the upper left.</summary>
public enum Anchor
{
    UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft, LowerCenter, LowerRight,
}

public static class Anchors
{
    /// <summary>Returns the horizontal position: 0 at the left, .5 in the middle, 1 at the right.</summary>
    public static float Across(this Anchor anchor) => (int)anchor % 3 * .5f;

    /// <summary>Returns the vertical position: 0 at the top, .5 in the middle, 1 at the bottom.</summary>
    public static float Down(this Anchor anchor) => (int)anchor / 3 * .5f;
}

/// <summary>Distances to the four edges of a rectangle.</summary>
public record struct Padding(float Left, float Right, float Top, float Bottom)
{
    public Padding(float all) : this(all, all, all, all) { }

    public readonly float Across => Left + Right;

    public readonly float Down => Top + Bottom;
}
