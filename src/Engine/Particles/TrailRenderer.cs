namespace Engine;

/// <summary>A point that a trail passed, in the world, and the game time at which it did.</summary>
public readonly record struct TrailPoint(Vector3 Position, float Time);

/// <summary>A ribbon behind a moving object.</summary>
public sealed class TrailRenderer : Renderer
{
    const int Capacity = 64;

    readonly TrailPoint[] _points = new TrailPoint[2 * Capacity];
    int _first, _count;

    /// <summary>Seconds until a point is gone.</summary>
    public float Lifetime { get; set; } = .3f;

    /// <summary>Units at the object.</summary>
    public float Width { get; set; } = .2f;

    /// <summary>Times the width, from the object (0) to the tail (1). None: it narrows evenly.</summary>
    public Curve? WidthOverLength { get; set; }

    /// <summary>From the object (0) to the tail (1).</summary>
    public Gradient ColourOverLength { get; set; } = Gradient.FadeOut;

    /// <summary>Adds its light to what is behind it, instead of covering it.</summary>
    public bool Shines { get; set; } = true;

    /// <summary>Off: no new points; what is there fades.</summary>
    public bool IsEmitting { get; set; } = true;

    /// <summary>Units between two points.</summary>
    public float Step { get; set; } = .08f;

    /// <summary>From the tail to the object. While the trail grows, the last point is where the object is now.</summary>
    public ReadOnlySpan<TrailPoint> Points => _points.AsSpan(_first, _count);

    public float WidthAt(float share) => Width * (WidthOverLength?.Evaluate(share) ?? 1 - share);

    public void Clear() => _count = 0;

    protected override void Disabled()
    {
        Clear();
        base.Disabled();
    }

    protected override void LateFrame()
    {
        float oldest = Clock.Time - Lifetime;
        while (_count > 0 && _points[_first].Time < oldest)
        {
            _first++;
            _count--;
        }
        if (!IsEmitting)
            return;
        var now = new TrailPoint(Transform.Position, Clock.Time);
        // The newest point travels with the object until it is a full step away from the one before.
        if (_count > 1 && Vector3.DistanceSquared(now.Position, _points[_first + _count - 2].Position) < Step * Step)
            _points[_first + _count - 1] = now;
        else
            Append(now);
    }

    void Append(TrailPoint point)
    {
        if (_count == Capacity)
        {
            _first++;
            _count--;
        }
        if (_first + _count == _points.Length)
        {
            Array.Copy(_points, _first, _points, 0, _count);
            _first = 0;
        }
        _points[_first + _count++] = point;
    }
}
