namespace Game;

/// <summary>Draws a chain or a beam from its own place to another one.</summary>
public sealed class Tether : Component
{
    const int Points = 12;

    public LineRenderer line;

    /// <summary>Asked every frame. Nothing is drawn while it has no answer.</summary>
    public Func<Vector3?> end;

    /// <summary>Metres that it swings to either side.</summary>
    public float sway;

    protected override void LateFrame()
    {
        if (end() is not { } to)
        {
            line.SetPoints();
            return;
        }
        var from = Transform.Position;
        var side = Vector3.Transform(Vector3.UnitX, LookRotation(to - from));
        Span<Vector3> points = stackalloc Vector3[Points];
        for (int i = 0; i < Points; i++)
        {
            float share = i / (Points - 1f), swing = MathF.Sin(share * 11 + (float)(Clock.Time % MathF.Tau) * 14) * MathF.Sin(share * MathF.PI);
            points[i] = Vector3.Lerp(from, to, share) + side * (swing * sway);
        }
        line.SetPoints(points);
    }
}
