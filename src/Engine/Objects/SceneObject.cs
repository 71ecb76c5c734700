using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>An object in a scene, with a name, a place, children and components.</summary>
public sealed partial class SceneObject : EngineObject
{
    /// <summary>The tag of all objects that have no other tag.</summary>
    public const string Untagged = "Untagged";

    internal readonly List<Component> Components = [];
    static readonly List<SceneObject> Visiting = [];
    bool _activeSelf = true, _isEnding;

    public SceneObject(string name, Transform? parent = null, bool isRect = false)
    {
        Transform = isRect ? new RectTransform(this) : new Transform(this);
        Appear(name, parent);
    }

    [MemberNotNull(nameof(Scene))]
    void Appear(string name, Transform? parent)
    {
        Name = name;
        IsAwake = !Construction.IsOpen;
        Scene = parent.OrNull()?.Object.Scene ?? Scenes.Current;
        if (parent == null)
            Scene.Roots.Add(this);
        else
            Transform.SetParent(parent, keepWorldPlace: false);
        if (!IsAwake)
            Construction.Register(this);
    }

    /// <summary>Creates a child on the same layer, at a place relative to this object.</summary>
    public SceneObject NewChild(string name, Vector3 place) => new(name, Transform) { Layer = Layer, Transform = { LocalPosition = place } };

    public Transform Transform { get; }

    /// <summary>The place of an interface object, as a rectangle. Throws an exception for other objects.</summary>
    public RectTransform Rect => Transform as RectTransform ?? throw new InvalidOperationException($"{Path} is no rectangle.");

    public string Tag { get; set; } = Untagged;

    /// <summary>Number of the object's layer, from 0 to 31. See <see cref="Layers"/>.</summary>
    public int Layer { get; set; }

    public Scene Scene { get; internal set; }

    /// <summary>Whether the object itself is active, whatever the state of its parents.</summary>
    public bool ActiveSelf => _activeSelf;

    public bool ActiveInHierarchy
    {
        get
        {
            if (IsDestroyed)
                return false;
            for (var at = Transform; at is not null; at = at.Parent)
            {
                if (!at.Object._activeSelf || at.Object._isEnding)
                    return false;
            }
            return true;
        }
    }

    /// <summary>
    /// Whether the object is complete, which means that no recipe is still building it. Its components aren't called before that.
    /// </summary>
    internal bool IsAwake { get; set; }

    /// <summary>Whether <see cref="ParticleParts"/> may reuse this object after it is destroyed.</summary>
    internal bool IsPart { get; init; }

    public string Path => Transform.Parent is { } parent ? $"{parent.Object.Path}/{Name}" : Name;

    /// <summary>
    /// Activates or deactivates the object. This takes effect before the method returns, unless a recipe is still building the object.
    /// </summary>
    public void SetActive(bool active)
    {
        if (_activeSelf == active || IsDestroyed || _isEnding)
            return;
        _activeSelf = active;
        if (IsAwake)
            RefreshTree();
    }

    /// <summary>Makes this a root object that stays, with all its children, when another scene is loaded.</summary>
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

    /// <summary>
    /// Adds a component. On an active object, the component's <c>Created</c> method is called before this returns, unless a recipe is still
    /// building the object.
    /// </summary>
    public T Add<T>() where T : Component, new() => (T)Attach(new T());

    /// <summary>Adds a component. The action sets its fields before its <c>Created</c> method is called.</summary>
    public T Add<T>(Action<T> setUp) where T : Component, new()
    {
        var component = new T();
        setUp(component);
        return (T)Attach(component);
    }

    public Component Add(Type type) => Attach((Component)Activator.CreateInstance(type)!);

    internal Component Attach(Component component)
    {
        Companions.Prepare(this, component.GetType());
        component.Object = this;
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

    /// <summary>Returns the first component of this type on this object or its children, in the order of the hierarchy.</summary>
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

    /// <summary>Returns the component of this type on this object or on the nearest parent that has one.</summary>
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

    /// <summary>
    /// Returns all components of this type on this object and its children, in the order of the hierarchy. Skips inactive objects, unless
    /// <c>inactive</c> is true.
    /// </summary>
    public List<T> GetAllInChildren<T>(bool inactive = false) where T : class
    {
        var found = new List<T>();
        GetAllInChildren(found, inactive);
        return found;
    }

    /// <summary>
    /// Replaces the contents of the caller's list with all components of this type on this object and its children. Skips inactive objects,
    /// unless <c>inactive</c> is true.
    /// </summary>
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

    /// <summary>Calls a function for every running component of this object. The function may add components.</summary>
    internal void Tell<T>(T news, Action<Component, T> tell)
    {
        for (int i = 0; i < Components.Count; i++)
        {
            if (Components[i].IsRunning)
                tell(Components[i], news);
        }
    }

    // ------------------------------------------------------------ life cycle

    /// <summary>
    /// Creates, enables or disables the components of this object and its active children, after this object's state has changed.
    /// </summary>
    internal void RefreshTree()
    {
        for (int i = 0; i < Components.Count; i++)
        {
            if (!ActiveInHierarchy)
                Components[i].EndRoutines();
            Components[i].Refresh();
        }
        // The components may add, move and remove children, so this loop uses a copy of the list of children. Nested calls put their copies
        // into the same buffer.
        int first = Visiting.Count;
        for (int i = 0; i < Transform.ChildCount; i++)
            Visiting.Add(Transform.GetChild(i).Object);
        int end = Visiting.Count;
        for (int i = first; i < end; i++)
        {
            if (Visiting[i] is { _activeSelf: true, IsDestroyed: false } child && ReferenceEquals(child.Transform.Parent, Transform))
                child.RefreshTree();
        }
        Visiting.RemoveRange(first, end - first);
    }

    internal void WakeTree()
    {
        IsAwake = true;
        for (int i = 0; i < Transform.ChildCount; i++)
            Transform.GetChild(i).Object.WakeTree();
    }

    /// <summary>Destroys the object and all its children immediately.</summary>
    internal void End()
    {
        if (IsDestroyed || _isEnding)
            return;
        _isEnding = true;
        if (_activeSelf && IsAwake)
            RefreshTree();
        TellDestroyed();
        Transform.Detach();
        Scene.Roots.Remove(this);
        MarkDestroyed();
    }

    void TellDestroyed()
    {
        for (int i = 0; i < Components.Count; i++)
            Components[i].RunDestroyed();
        for (int i = 0; i < Transform.ChildCount; i++)
            Transform.GetChild(i).Object.TellDestroyed();
    }

    void MarkDestroyed()
    {
        foreach (var component in Components)
            component.MarkDestroyed();
        for (int i = 0; i < Transform.ChildCount; i++)
            Transform.GetChild(i).Object.MarkDestroyed();
        Transform.MarkDestroyed();
        IsDestroyed = true;
        if (IsPart)
            ParticleParts.Keep(this);
    }

    /// <summary>Turns a destroyed object into a new, empty one, so that it can be used again.</summary>
    internal void Renew(string name, Transform parent)
    {
        (IsDestroyed, _isEnding, _activeSelf, Tag, Layer) = (false, false, true, Untagged, 0);
        Components.Clear();
        Transform.Renew();
        Appear(name, parent);
    }

    internal void Remove(Component component)
    {
        component.IsEnabled = false;
        component.RunDestroyed();
        component.MarkDestroyed();
        Components.Remove(component);
    }
}
