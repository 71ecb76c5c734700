namespace Engine;

/// <summary>
/// While a recipe is followed, nothing of its objects is called: components find each other complete when the first one is created.
/// </summary>
static class Construction
{
    static readonly List<SceneObject> Built_ = [];
    static int _depth;

    public static bool IsOpen => _depth > 0;

    public static void Built(SceneObject made) => Built_.Add(made);

    /// <summary>Follows a recipe. The outermost one wakes everything that was made, parents before children.</summary>
    public static void Follow(Action recipe)
    {
        int first = Built_.Count;
        _depth++;
        try
        {
            recipe();
        }
        finally
        {
            _depth--;
        }
        if (_depth > 0)
            return;
        var made = Built_.GetRange(first, Built_.Count - first);
        Built_.RemoveRange(first, Built_.Count - first);
        var roots = made.Where(thing => thing.Transform.Parent is not { } parent || parent.Object.IsAwake).ToArray();
        foreach (var root in roots)
            root.WakeTree();
        foreach (var root in roots)
        {
            if (root.ActiveSelf)
                root.RefreshTree();
        }
    }

    public static void Reset()
    {
        Built_.Clear();
        _depth = 0;
    }
}
