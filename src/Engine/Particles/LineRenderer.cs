namespace Engine;

/// <summary>A ribbon through given points that faces the camera: beams, chains, ways on a map.</summary>
public sealed class LineRenderer : Renderer
{
    Vector3[] _points = [];
    int _count;

    /// <summary>The points are seen from the object. Otherwise they are in the world.</summary>
    public bool IsLocal { get; set; }

    /// <summary>Units at the first and at the last point.</summary>
    public float StartWidth { get; set; } = .1f;

    public float EndWidth { get; set; } = .1f;

    public Gradient ColourOverLength { get; set; } = Gradient.White;

    /// <summary>Adds its light to what is behind it, instead of covering it.</summary>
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
