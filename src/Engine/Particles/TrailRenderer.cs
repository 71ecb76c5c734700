using System.Buffers;

namespace Engine;

/// <summary>A point of a trail: a position in the world, and the game time at which the moving object was there.</summary>
/// <param name="Across">Vector from the tip of the blade towards its grip at that time. Zero for other trails.</param>
public readonly record struct TrailPoint(Vector3 Position, double Time, Vector3 Across = default);

/// <summary>Draws a ribbon behind a moving object, or the crescent that a blade leaves in the air.</summary>
public sealed class TrailRenderer : Renderer
{
    const int Capacity = 64;

    /// <summary>Largest angle between two points in the trail of a blade, in radians. Several points may be added in one frame.</summary>
    const float FinestTurn = .1f;

    /// <summary>Angle in radians that a blade has turned when its trail reaches the full width. Only approximate.</summary>
    const float FullTurn = 1.6f;

    /// <summary>Memory for the points of the trail. Rented from the shared array pool, because a fight creates many trails.</summary>
    TrailPoint[] _points = [];
    int _first, _count;
    Quaternion _turn;

    /// <summary>Seconds until a point of the trail disappears.</summary>
    public float Lifetime { get; set; } = .3f;

    /// <summary>Width in units at the object.</summary>
    public float Width { get; set; } = .2f;

    /// <summary>
    /// Vector from the tip of a blade towards its grip, relative to the object. <see cref="BladeColour"/> fills the area that the vector
    /// sweeps over. Zero for objects that aren't blades.
    /// </summary>
    public Vector3 Blade { get; set; }

    public Colour BladeColour { get; set; }

    /// <summary>Factor on the width at a place on the trail: 0 is at the object, 1 at the tail. Null: the trail narrows evenly.</summary>
    public Curve? WidthOverLength { get; set; }

    /// <summary>Colours of the trail, from the object (0) to the tail (1).</summary>
    public Gradient ColourOverLength { get; set; } = Gradient.FadeOut;

    /// <summary>If true, the trail brightens what is behind it, like light, instead of covering it.</summary>
    public bool Shines { get; set; } = true;

    /// <summary>Whether new points are added. If false, the existing trail fades out.</summary>
    public bool IsEmitting { get; set; } = true;

    /// <summary>
    /// Units that the object must move before the trail gets another point. The points of a fast object are further apart.
    /// </summary>
    public float Step { get; set; } = .08f;

    /// <summary>All points, from the oldest at the tail to the newest at the object.</summary>
    public ReadOnlySpan<TrailPoint> Points => _points.AsSpan(_first, _count);

    public float WidthAt(float share) => Width * TaperAt(share);

    /// <summary>
    /// Returns the factor on the width at a place on the trail: 0 is at the object, 1 at the tail. The trail of a blade also widens as the
    /// swing goes on, and gets thinner while it fades.
    /// </summary>
    public float TaperAt(float share) =>
        (WidthOverLength?.Evaluate(share) ?? 1 - share) * (Blade == default ? 1 : MathF.Min(1, _count * FinestTurn / FullTurn));

    public void Clear() => _count = 0;

    protected override void Disabled()
    {
        GiveBackRoom();
        base.Disabled();
    }

    void GiveBackRoom()
    {
        if (_points.Length > 0)
            ArrayPool<TrailPoint>.Shared.Return(_points);
        (_points, _first, _count) = ([], 0, 0);
    }

    protected override void LateFrame()
    {
        double oldest = Clock.Time - Lifetime;
        while (_count > 0 && _points[_first].Time < oldest)
        {
            _first++;
            _count--;
        }
        if (!IsEmitting && _count == 0)
            GiveBackRoom();
        if (!IsEmitting || World.IsUnseen)
            return;
        if (Blade != default)
        {
            Swing(new(Transform.Position, Clock.Time, Vector3.TransformNormal(Blade, Transform.Matrix)), Transform.Rotation);
            return;
        }
        var now = new TrailPoint(Transform.Position, Clock.Time);
        // The newest point moves with the object until it is a full step away from the previous point.
        if (_count > 1 && Vector3.DistanceSquared(now.Position, _points[_first + _count - 2].Position) < Step * Step)
            _points[_first + _count - 1] = now;
        else
            Append(now);
    }

    /// <summary>
    /// Adds points along the arc on which the blade has turned since the newest point, so that the trail is round at every frame rate.
    /// </summary>
    void Swing(in TrailPoint now, Quaternion turn)
    {
        var before = _count > 0 ? _points[_first + _count - 1] : now;
        var way = now.Position - before.Position;
        if (_count > 0 && way.LengthSquared() < Step * Step)
            return;
        var change = turn * Quaternion.Inverse(_turn);
        if (change.W < 0)
            change = -change;
        _turn = turn;
        float half = MathF.Acos(MathF.Min(change.W, 1));
        int steps = _count > 0 ? (int)(2 * half / FinestTurn) : 0;
        if (steps > 0)
        {
            var axis = Vector3.Normalize(new(change.X, change.Y, change.Z));
            var along = axis * Vector3.Dot(way, axis);
            var fromMiddle = -(way - along + Vector3.Cross(axis, way) / MathF.Tan(half)) / 2;
            for (int i = 1; i <= steps; i++)
            {
                float share = i / (steps + 1f);
                var part = Quaternion.CreateFromAxisAngle(axis, 2 * half * share);
                Append(new(before.Position + Vector3.Transform(fromMiddle, part) - fromMiddle + along * share,
                    double.Lerp(before.Time, now.Time, share), Vector3.Transform(before.Across, part)));
            }
        }
        Append(now);
    }

    void Append(TrailPoint point)
    {
        if (_points.Length == 0)
            _points = ArrayPool<TrailPoint>.Shared.Rent(2 * Capacity);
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
