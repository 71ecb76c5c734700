namespace Engine;

/// <summary>
/// Builds a shape when it is first needed, and releases it when it hasn't been used for a while. Otherwise the props and enemies of every
/// dungeon visited would stay in memory. While other code still holds the shape, it isn't built a second time.
/// </summary>
public sealed class ShelvedShape(Func<Shape> make)
{
    /// <summary>
    /// Number of scenes in a row in which a shape may be unused without being released. One is enough for the camp between two runs.
    /// </summary>
    const int Patience = 1;

    static readonly List<ShelvedShape> AllAtHand = [];

    readonly WeakReference<Shape> _loose = new(null!);
    int _scenesUnasked;

    /// <summary>Number of times that a shape was built or came back into use.</summary>
    public static int Fetched { get; private set; }

    /// <summary>The shape. Null before its first use, and after it was released.</summary>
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

    /// <summary>Releases shapes that haven't been used recently. Called when a scene has ended.</summary>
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
