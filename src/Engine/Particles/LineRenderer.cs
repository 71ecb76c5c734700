namespace Engine;

/// <summary>
/// A ribbon through given points that faces the camera. If "_Dots" is above 0 in the material, the line is a row of flat dots instead.
/// </summary>
public sealed class LineRenderer : Renderer
{
    Vector3[] _points = [];
    int _count;

    /// <summary>Whether the points are relative to the object. Otherwise they are positions in the world.</summary>
    public bool IsLocal { get; set; }

    /// <summary>Width in units at the first point.</summary>
    public float StartWidth { get; set; } = .1f;

    public float EndWidth { get; set; } = .1f;

    public Gradient ColourOverLength { get; set; } = Gradient.White;

    /// <summary>If true, the line brightens what is behind it, like light, instead of covering it.</summary>
    public bool Shines { get; set; }

    public ReadOnlySpan<Vector3> Points => _points.AsSpan(0, _count);

    public void SetPoints(params ReadOnlySpan<Vector3> points)
    {
        if (_points.Length < points.Length)
            _points = new Vector3[points.Length];
        points.CopyTo(_points);
        _count = points.Length;
    }
}
