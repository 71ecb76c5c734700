namespace Engine;

/// <summary>
/// Runs the recipes that build objects. The new components aren't called until the recipe has ended, so each of them finds all others
/// complete.
/// </summary>
static class Construction
{
    static readonly List<SceneObject> Made = [];
    static int _depth;

    public static bool IsOpen => _depth > 0;

    public static void Register(SceneObject thing) => Made.Add(thing);

    /// <summary>
    /// Runs a recipe. When the outermost recipe has ended, the methods Created and Enabled of the new components are called, parents first.
    /// If a recipe throws an exception, its objects are removed again.
    /// </summary>
    public static TMade Follow<TArgument, TMade>(TArgument argument, Func<TArgument, TMade> recipe)
    {
        TMade made;
        int first = Made.Count;
        _depth++;
        try
        {
            made = recipe(argument);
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
        // Keeps only the topmost objects in the list, because the loops also handle their children. If a component runs another recipe
        // meanwhile, that recipe adds its objects at the end of the list and removes them again.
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
