namespace Engine;

/// <summary>
/// While a recipe is followed, nothing of its objects is called: components find each other complete when the first one is created.
/// </summary>
static class Construction
{
    static readonly List<SceneObject> Made = [];
    static int _depth;

    public static bool IsOpen => _depth > 0;

    public static void Built(SceneObject thing) => Made.Add(thing);

    /// <summary>
    /// Follows a recipe. The outermost one wakes everything that was made, parents before children.
    /// What a recipe had made when it failed is gone again.
    /// </summary>
    public static void Follow(Action recipe)
    {
        int first = Made.Count;
        _depth++;
        try
        {
            recipe();
        }
        catch
        {
            for (int i = Made.Count - 1; i >= first; i--)
                Made[i].End();
            Made.RemoveRange(first, Made.Count - first);
            throw;
        }
        finally
        {
            _depth--;
        }
        if (_depth > 0)
            return;
        var fresh = Made.GetRange(first, Made.Count - first);
        Made.RemoveRange(first, Made.Count - first);
        var roots = fresh.Where(thing => thing.Transform.Parent is not { } parent || parent.Object.IsAwake).ToArray();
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
        Made.Clear();
        _depth = 0;
    }
}
