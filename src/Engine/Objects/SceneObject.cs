namespace Engine;

/// <summary>A thing in a scene: a name, a place, children and components.</summary>
public sealed class SceneObject : EngineObject
{
    internal readonly List<Component> Components = [];
    bool _activeSelf = true;

    public SceneObject(string name, Transform? parent = null, bool isRect = false)
    {
        Name = name;
        Transform = isRect ? new RectTransform(this) : new Transform(this);
        IsAwake = !Construction.IsOpen;
        Scene = parent?.Object.Scene ?? Scenes.Current;
        if (parent == null)
            Scene.Roots.Add(this);
        else
            Transform.SetParent(parent, keepWorldPlace: false);
        if (!IsAwake)
            Construction.Built(this);
    }

    public Transform Transform { get; }

    /// <summary>The place as a rectangle, for objects of the interface.</summary>
    public RectTransform Rect => Transform as RectTransform ?? throw new InvalidOperationException($"{Path} is no rectangle.");

    public string Tag { get; set; } = "Untagged";

    /// <summary>0 to 31; see <see cref="Layers"/>.</summary>
    public int Layer { get; set; }

    public Scene Scene { get; internal set; }

    /// <summary>The object's own switch. It may be on while a parent is off.</summary>
    public bool ActiveSelf => _activeSelf;

    public bool ActiveInHierarchy
    {
        get
        {
            if (IsDestroyed)
                return false;
            for (var at = Transform; at is not null; at = at.Parent)
            {
                if (!at.Object._activeSelf)
                    return false;
            }
            return true;
        }
    }

    /// <summary>False while the recipe of this object is still being followed: nothing of it has been called yet.</summary>
    internal bool IsAwake { get; set; }

    public string Path => Transform.Parent is { } parent ? $"{parent.Object.Path}/{Name}" : Name;

    /// <summary>Everything below is created, enabled or disabled before this returns; parents before children.</summary>
    public void SetActive(bool active)
    {
        if (_activeSelf == active || IsDestroyed)
            return;
        _activeSelf = active;
        if (IsAwake)
            RefreshTree();
    }

    /// <summary>A root object that stays when another scene is loaded, with all below it.</summary>
    public void KeepAcrossScenes()
    {
        Transform.SetParent(null);
        Scenes.Move(this, Scenes.Kept);
    }

    public void SetLayer(int layer, bool wholeTree = true)
    {
        Layer = layer;
        for (int i = 0; wholeTree && i < Transform.ChildCount; i++)
            Transform.GetChild(i).Object.SetLayer(layer);
    }

    // ------------------------------------------------------------ components

    /// <summary>On an active object the component is created and enabled before this returns.</summary>
    public T Add<T>() where T : Component, new() => (T)Attach(new T());

    /// <summary>The same, with fields that must be set before the component is created.</summary>
    public T Add<T>(Action<T> setUp) where T : Component, new()
    {
        var component = new T();
        setUp(component);
        return (T)Attach(component);
    }

    public Component Add(Type type) => Attach((Component)Activator.CreateInstance(type)!);

    Component Attach(Component component)
    {
        component.Object = this;
        component.Name = Name;
        Components.Add(component);
        if (IsAwake)
            component.Refresh();
        return component;
    }

    public T? Get<T>() where T : class
    {
        foreach (var component in Components)
        {
            if (component is T found && !component.IsDestroyed)
                return found;
        }
        return null;
    }

    /// <summary>Looks here first, then below, depth first.</summary>
    public T? GetInChildren<T>(bool inactive = false) where T : class
    {
        if (!inactive && !ActiveInHierarchy)
            return null;
        return FindBelow<T>(inactive);
    }

    T? FindBelow<T>(bool inactive) where T : class
    {
        if (Get<T>() is { } here)
            return here;
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            var child = Transform.GetChild(i).Object;
            if ((inactive || child._activeSelf) && child.FindBelow<T>(inactive) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>Looks here first, then upwards.</summary>
    public T? GetInParents<T>(bool inactive = false) where T : class
    {
        for (var at = Transform; at is not null; at = at.Parent)
        {
            if ((inactive || at.Object.ActiveInHierarchy) && at.Object.Get<T>() is { } found)
                return found;
        }
        return null;
    }

    public List<T> GetAll<T>() where T : class => [.. Components.Where(component => !component.IsDestroyed).OfType<T>()];

    /// <summary>In the order of the hierarchy, this object included.</summary>
    public List<T> GetAllInChildren<T>(bool inactive = false) where T : class
    {
        var found = new List<T>();
        GetAllInChildren(found, inactive);
        return found;
    }

    /// <summary>Fills a list that the caller owns.</summary>
    public void GetAllInChildren<T>(List<T> into, bool inactive = false) where T : class
    {
        into.Clear();
        if (inactive || ActiveInHierarchy)
            Collect(into, inactive);
    }

    internal void Collect<T>(List<T> into, bool inactive) where T : class
    {
        foreach (var component in Components)
        {
            if (component is T found && !component.IsDestroyed)
                into.Add(found);
        }
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            var child = Transform.GetChild(i).Object;
            if (inactive || child._activeSelf)
                child.Collect(into, inactive);
        }
    }

    // ------------------------------------------------------------ finding objects

    /// <summary>An active object by its name, or by a path such as "Main Canvas/Main Menu".</summary>
    public static SceneObject? Find(string nameOrPath)
    {
        string[] names = nameOrPath.Split('/', StringSplitOptions.RemoveEmptyEntries);
        return Scenes.Everything().FirstOrDefault(candidate => candidate.Name == names[0] && candidate.ActiveInHierarchy
            && candidate.Below(names) is { ActiveInHierarchy: true }).OrNull()?.Below(names);
    }

    SceneObject? Below(string[] names)
    {
        var at = Transform;
        for (int i = 1; i < names.Length && at is not null; i++)
            at = at.Find(names[i]);
        return at?.Object;
    }

    public static SceneObject? FindWithTag(string tag) =>
        Scenes.Everything().FirstOrDefault(candidate => candidate.Tag == tag && candidate.ActiveInHierarchy);

    public static List<SceneObject> FindAllWithTag(string tag) =>
        [.. Scenes.Everything().Where(candidate => candidate.Tag == tag && candidate.ActiveInHierarchy)];

    // ------------------------------------------------------------ life cycle

    /// <summary>Brings every component below in line with the switches. Callbacks may change the tree while it runs.</summary>
    internal void RefreshTree()
    {
        bool active = ActiveInHierarchy;
        for (int i = 0; i < Components.Count; i++)
        {
            if (!active)
                Components[i].StopAllRoutines();
            Components[i].Refresh();
        }
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            var child = Transform.GetChild(i).Object;
            if (child._activeSelf)
                child.RefreshTree();
        }
    }

    internal void WakeTree()
    {
        IsAwake = true;
        for (int i = 0; i < Transform.ChildCount; i++)
            Transform.GetChild(i).Object.WakeTree();
    }

    /// <summary>Ends the object with all below it, right now.</summary>
    internal void End()
    {
        if (IsDestroyed)
            return;
        SetActive(false);
        for (int i = Transform.ChildCount - 1; i >= 0; i--)
            Transform.GetChild(i).Object.End();
        foreach (var component in Components.ToArray())
            component.End();
        Transform.Detach();
        Scene.Roots.Remove(this);
        IsDestroyed = true;
    }

    internal void Remove(Component component)
    {
        component.IsEnabled = false;
        component.End();
        Components.Remove(component);
    }
}
