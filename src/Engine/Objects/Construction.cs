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
    public static TMade Follow<TWish, TMade>(TWish wish, Func<TWish, TMade> recipe)
    {
        TMade made;
        int first = Made.Count;
        _depth++;
        try
        {
            made = recipe(wish);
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
        if (_depth == 0)
            Wake(first);
        return made;
    }

    public static void Follow(Action recipe) => Follow(recipe, static recipe =>
    {
        recipe();
        return recipe;
    });

    static void Wake(int first)
    {
        // Only the tops stay listed. Whoever follows another recipe while he is woken lists behind them, and tidies up after himself.
        int end = first;
        for (int i = first; i < Made.Count; i++)
        {
            if (Made[i].Transform.Parent is not { } parent || parent.Object.IsAwake)
                Made[end++] = Made[i];
        }
        Made.RemoveRange(end, Made.Count - end);
        for (int i = first; i < end; i++)
            Made[i].WakeTree();
        for (int i = first; i < end; i++)
        {
            if (Made[i].ActiveSelf)
                Made[i].RefreshTree();
        }
        Made.RemoveRange(first, end - first);
    }

    public static void Reset()
    {
        Made.Clear();
        _depth = 0;
    }
}
