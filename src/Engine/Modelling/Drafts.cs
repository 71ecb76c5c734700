namespace Engine;

/// <summary>
/// Shapes that are needed only on the way to another. Icons and newcomers are modelled in the middle of a fight, so their room is used
/// again and again. A draft holds until the <c>using</c> around it ends.
/// </summary>
public readonly ref struct Drafts
{
    /// <summary>Corners. The rare draft that has grown larger is not worth its memory.</summary>
    const int MostKept = 1 << 15;

    [ThreadStatic]
    static List<Shape>? _all;

    [ThreadStatic]
    static int _used;

    readonly int _first;

    public Drafts() => _first = _used;

    /// <summary>An empty one. It belongs to the innermost drafts of this thread.</summary>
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
