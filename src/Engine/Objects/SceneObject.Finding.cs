namespace Engine;

// Finding objects by name, path or tag.
public sealed partial class SceneObject
{
    /// <summary>Returns an active object by its name, or by a path such as "Main Canvas/Main Menu".</summary>
    public static SceneObject? Find(string nameOrPath)
    {
        string[] names = nameOrPath.Split('/', StringSplitOptions.RemoveEmptyEntries);
        return names.Length == 0 ? null : Scenes.FirstActive(names, static (candidate, names) => candidate.Below(names));
    }

    public static SceneObject? FindWithTag(string tag) =>
        Scenes.FirstActive(tag, static (candidate, tag) => candidate.Tag == tag ? candidate : null);

    /// <summary>Returns all active objects with this tag, in the order of the hierarchy.</summary>
    public static List<SceneObject> FindAllWithTag(string tag)
    {
        var found = new List<SceneObject>();
        Scenes.FirstActive((tag, found), static (candidate, wanted) =>
        {
            if (candidate.Tag == wanted.tag)
                wanted.found.Add(candidate);
            return null;
        });
        return found;
    }

    /// <summary>
    /// Returns the object at the end of a path that begins here, or null if any object on the way is missing or inactive.
    /// </summary>
    SceneObject? Below(ReadOnlySpan<string> names)
    {
        if (Name != names[0] || !_activeSelf)
            return null;
        if (names.Length == 1)
            return this;
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            if (Transform.GetChild(i).Object.Below(names[1..]) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>Calls a function for this object and everything active below it, until the function returns a result.</summary>
    internal SceneObject? FirstActive<T>(T wanted, Func<SceneObject, T, SceneObject?> ask)
    {
        if (!_activeSelf || _isEnding)
            return null;
        if (ask(this, wanted) is { } found)
            return found;
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            if (Transform.GetChild(i).Object.FirstActive(wanted, ask) is { } below)
                return below;
        }
        return null;
    }
}
