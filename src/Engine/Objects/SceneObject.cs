using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>A thing in a scene: a name, a place, children and components.</summary>
public sealed partial class SceneObject : EngineObject
{
    /// <summary>The tag of all that have been given none.</summary>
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
            Construction.Built(this);
    }

    /// <summary>A new object below this one and on its layer, at a place that is counted from it.</summary>
    public SceneObject NewChild(string name, Vector3 place) => new(name, Transform) { Layer = Layer, Transform = { LocalPosition = place } };

    public Transform Transform { get; }

    /// <summary>The place as a rectangle, for objects of the interface.</summary>
    public RectTransform Rect => Transform as RectTransform ?? throw new InvalidOperationException($"{Path} is no rectangle.");

    public string Tag { get; set; } = Untagged;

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
                if (!at.Object._activeSelf || at.Object._isEnding)
                    return false;
            }
            return true;
        }
    }

    /// <summary>False while the recipe of this object is still being followed: nothing of it has been called yet.</summary>
    internal bool IsAwake { get; set; }

    /// <summary>One of the <see cref="ParticleParts"/>.</summary>
    internal bool IsPart { get; init; }

    public string Path => Transform.Parent is { } parent ? $"{parent.Object.Path}/{Name}" : Name;

    /// <summary>Everything below is created, enabled or disabled before this returns; parents before children.</summary>
    public void SetActive(bool active)
    {
        if (_activeSelf == active || IsDestroyed || _isEnding)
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

    /// <summary>Every running component hears it. Whoever is told may add and remove components.</summary>
    internal void Tell<T>(T news, Action<Component, T> tell)
    {
        for (int i = 0; i < Components.Count; i++)
        {
            if (Components[i].IsRunning)
                tell(Components[i], news);
        }
    }

    // ------------------------------------------------------------ life cycle

    /// <summary>Brings every component below in line with the switches. Callbacks may change the tree while it runs.</summary>
    internal void RefreshTree()
    {
        for (int i = 0; i < Components.Count; i++)
        {
            if (!ActiveInHierarchy)
                Components[i].EndRoutines();
            Components[i].Refresh();
        }
        // Callbacks may add, move and remove children, so the walk follows a list of its own. All walks share one.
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

    /// <summary>Ends the object with all below it, right now.</summary>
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

    /// <summary>A destroyed object begins again as an empty one.</summary>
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
