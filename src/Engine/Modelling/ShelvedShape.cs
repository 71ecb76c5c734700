namespace Engine;

/// <summary>
/// A shape that is made when it is first asked for, and again if it has been forgotten. An evening of dungeons would otherwise leave the props and
/// enemies of them all in memory. As long as anybody else holds the shape, it stays the same one.
/// </summary>
public sealed class ShelvedShape(Func<Shape> make)
{
    /// <summary>Scenes that may pass without a question: the camp between two runs, and no more.</summary>
    const int Patience = 1;

    static readonly List<ShelvedShape> AllAtHand = [];

    readonly WeakReference<Shape> _loose = new(null!);
    int _scenesUnasked;

    /// <summary>Counts up whenever one comes to hand.</summary>
    public static int Fetched { get; private set; }

    /// <summary>None unless it has been asked for of late.</summary>
    public Shape? AtHand { get; private set; }

    public Shape Take()
    {
        _scenesUnasked = 0;
        if (AtHand is not null)
            return AtHand;
        if (!_loose.TryGetTarget(out var shape))
            _loose.SetTarget(shape = make());
        AllAtHand.Add(this);
        Fetched++;
        return AtHand = shape;
    }

    /// <summary>When a scene has ended. A game without a window never says so, and keeps all.</summary>
    public static void Age()
    {
        foreach (var one in AllAtHand)
        {
            if (one._scenesUnasked++ > Patience)
                one.AtHand = null;
        }
        AllAtHand.RemoveAll(static one => one.AtHand is null);
    }
}
