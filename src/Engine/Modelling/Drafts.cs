namespace Engine;

/// <summary>Provides temporary shapes, whose memory is reused. A temporary shape is valid until the <c>using</c> around it ends.</summary>
public readonly ref struct Drafts
{
    /// <summary>Largest number of vertices for which a temporary shape keeps its memory. Larger shapes release it.</summary>
    const int MostKept = 1 << 15;

    [ThreadStatic]
    static List<Shape>? _all;

    [ThreadStatic]
    static int _used;

    readonly int _first;

    public Drafts() => _first = _used;

    /// <summary>
    /// Returns an empty temporary shape. It is valid until the innermost <see cref="Drafts"/> of this thread is disposed of.
    /// </summary>
    public static Shape Next(bool isFar = false)
    {
        _all ??= [];
        if (_used == _all.Count)
            _all.Add(new());
        return _all[_used++].Emptied(isFar);
    }

    public void Dispose()
    {
        for (; _used > _first; _used--)
        {
            if (_all![_used - 1].Corners.Capacity > MostKept)
                _all[_used - 1] = new();
        }
    }
}
