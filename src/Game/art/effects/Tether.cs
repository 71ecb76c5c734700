namespace Game;

/// <summary>Draws a line, such as a chain or a beam, from this component's object to another place.</summary>
public sealed class Tether : Component
{
    const int Points = 12;

    public LineRenderer line;

    /// <summary>Returns the place where the line ends. Called in every frame; while the result is null, nothing is drawn.</summary>
    public Func<Vector3?> end;

    /// <summary>Greatest distance by which the line swings to either side, in metres.</summary>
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
