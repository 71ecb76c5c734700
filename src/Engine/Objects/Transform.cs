namespace Engine;

/// <summary>
/// Position, rotation and scale of an object, both relative to its parent and in the world. Figures look along +z, up is +y, and +x is to
/// their left.
/// </summary>
public class Transform : EngineObject
{
    /// <summary>Empty list that objects without children share, to save memory.</summary>
    static readonly List<Transform> Childless = [];

    List<Transform> _children = Childless;
    Vector3 _localPosition, _localScale = Vector3.One;
    Quaternion _localRotation = Quaternion.Identity;
    Vector3 _position, _scale;
    Quaternion _rotation;
    bool _stale = true;

    internal Transform(SceneObject owner) => Object = owner;

    public SceneObject Object { get; }

    public Transform? Parent { get; private set; }

    public int ChildCount => _children.Count;

    public Transform GetChild(int index) => _children[index];

    public IReadOnlyList<Transform> Children => _children;

    /// <summary>Number that changes whenever the place in the world may have changed.</summary>
    public int Version { get; private set; }

    public Vector3 LocalPosition
    {
        get => _localPosition;
        set
        {
            _localPosition = value;
            Moved();
        }
    }

    public Quaternion LocalRotation
    {
        get => _localRotation;
        set
        {
            _localRotation = value;
            Moved();
        }
    }

    public Vector3 LocalScale
    {
        get => _localScale;
        set
        {
            _localScale = value;
            Moved();
        }
    }

    public Vector3 Position
    {
        get
        {
            Update();
            return _position;
        }
        set => LocalPosition = Parent is null ? value : Parent.ToLocal(value);
    }

    public Quaternion Rotation
    {
        get
        {
            Update();
            return _rotation;
        }
        set => LocalRotation = Parent is null ? value : Quaternion.Normalize(Quaternion.Conjugate(Parent.Rotation) * value);
    }

    /// <summary>Scale in the world: the object's own scale multiplied by those of all parents.</summary>
    public Vector3 Scale
    {
        get
        {
            Update();
            return _scale;
        }
    }

    /// <summary>Rotation in the world as three angles in degrees, from 0 to 360. They are applied in the order z, x, y.</summary>
    public Vector3 EulerAngles
    {
        get => Rotation.ToEuler();
        set => Rotation = Euler(value);
    }

    public Vector3 LocalEulerAngles
    {
        get => LocalRotation.ToEuler();
        set => LocalRotation = Euler(value);
    }

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Vector3 Right => Vector3.Transform(-Vector3.UnitX, Rotation);

    public Matrix4x4 Matrix =>
        Matrix4x4.CreateScale(Scale) * Matrix4x4.CreateFromQuaternion(Rotation) * Matrix4x4.CreateTranslation(Position);

    public Vector3 ToWorld(Vector3 local) => Position + Vector3.Transform(local * _scale, _rotation);

    public Vector3 ToLocal(Vector3 world)
    {
        var seen = Vector3.Transform(world - Position, Quaternion.Conjugate(Rotation));
        var size = Scale;
        return new(size.X == 0 ? 0 : seen.X / size.X, size.Y == 0 ? 0 : seen.Y / size.Y, size.Z == 0 ? 0 : seen.Z / size.Z);
    }

    /// <summary>Converts a direction in the world to the axes of this object. The length stays the same.</summary>
    public Vector3 DirectionToLocal(Vector3 world) => Vector3.Transform(world, Quaternion.Conjugate(Rotation));

    public Vector3 DirectionToWorld(Vector3 local) => Vector3.Transform(local, Rotation);

    public void LookAt(Vector3 target)
    {
        if (target != Position)
            Rotation = LookRotation(target - Position);
    }

    /// <summary>Moves the object below another parent. If the parent is null or destroyed, this becomes a root object.</summary>
    public void SetParent(Transform? parent, bool keepWorldPlace = true)
    {
        parent = parent.OrNull();
        if (ReferenceEquals(parent, Parent))
            return;
        for (var above = parent; above is not null; above = above.Parent)
        {
            if (ReferenceEquals(above, this))
                throw new ArgumentException($"{Object.Path} can't hang on its own child {parent!.Object.Name}.");
        }
        var (position, rotation, scale) = (Position, Rotation, Scale);
        bool wasActive = Object.ActiveInHierarchy;
        var before = Parent;
        before?._children.Remove(this);
        Parent = parent;
        if (parent is null)
        {
            Object.Scene.Roots.Add(Object);
        }
        else
        {
            Object.Scene.Roots.Remove(Object);
            if (ReferenceEquals(parent._children, Childless))
                parent._children = [];
            parent._children.Add(this);
            Scenes.Move(Object, parent.Object.Scene);
        }
        if (keepWorldPlace)
        {
            var size = parent?.Scale ?? Vector3.One;
            _localScale = new(Ratio(scale.X, size.X), Ratio(scale.Y, size.Y), Ratio(scale.Z, size.Z));
            Rotation = rotation;
            Position = position;
        }
        Moved();
        before?.ChildrenChanged();
        ParentChanged();
        if (Object.IsAwake && wasActive != Object.ActiveInHierarchy)
            Object.RefreshTree();
        Space.ParentChanged(Object);
    }

    public int SiblingIndex
    {
        get => Parent is null ? Object.Scene.Roots.IndexOf(Object) : Parent._children.IndexOf(this);
        set
        {
            // If this object was destroyed with its parent, the parent's list of children is the shared empty one, which must stay empty.
            if (IsDestroyed)
                return;
            if (Parent is null)
            {
                Object.Scene.Roots.Remove(Object);
                Object.Scene.Roots.Insert(Math.Clamp(value, 0, Object.Scene.Roots.Count), Object);
                return;
            }
            Parent._children.Remove(this);
            Parent._children.Insert(Math.Clamp(value, 0, Parent._children.Count), this);
            Parent.ChildrenChanged();
        }
    }

    /// <summary>
    /// Returns a child by its name, or an object deeper in the tree by a path such as "charge/EndParticlePosition". Inactive objects are
    /// found, too.
    /// </summary>
    public Transform? Find(string path)
    {
        var at = this;
        foreach (string name in path.Split('/'))
        {
            at = at._children.Find(child => child.Object.Name == name);
            if (at is null)
                return null;
        }
        return at;
    }

    internal void Detach()
    {
        var parent = Parent;
        parent?._children.Remove(this);
        parent?.ChildrenChanged();
    }

    /// <summary>
    /// Marks the transform as destroyed and drops its children. Otherwise, a reference to one object would keep its whole destroyed tree in
    /// memory.
    /// </summary>
    internal void MarkDestroyed() => (IsDestroyed, _children) = (true, Childless);

    internal void Renew()
    {
        (IsDestroyed, Parent, Driver, Colliders) = (false, null, null, null);
        (_localPosition, _localRotation, _localScale, _stale) = (default, Quaternion.Identity, Vector3.One, true);
    }

    /// <summary>
    /// Called before the place in the world is calculated, to set the local place. An <see cref="Animator"/> uses this to keep an object on
    /// a joint. After a movement of the joint, <see cref="Recall"/> must be called.
    /// </summary>
    internal Action<Transform>? Driver { get; set; }

    /// <summary>
    /// The first collider on this object. Each collider refers to the next one. All of them are updated after the object has moved.
    /// </summary>
    internal Collider? Colliders { get; set; }

    internal void Recall() => Moved();

    /// <summary>Marks the place in the world as outdated, for this object and its children.</summary>
    protected virtual void Moved()
    {
        Version++;
        if (_stale)
            return;
        _stale = true;
        for (var collider = Colliders; collider is not null; collider = collider.Neighbour)
            Space.MarkDirty(collider);
        foreach (var child in _children)
            child.Moved();
    }

    protected virtual void ParentChanged() => Parent?.ChildrenChanged();

    protected virtual void ChildrenChanged() { }

    void Update()
    {
        if (_stale)
            WorkOutPlace();
    }

    void WorkOutPlace()
    {
        Driver?.Invoke(this);
        _stale = false;
        if (Parent is null)
        {
            (_position, _rotation, _scale) = (_localPosition, _localRotation, _localScale);
            return;
        }
        _position = Parent.ToWorld(_localPosition);
        _rotation = Quaternion.Normalize(Parent._rotation * _localRotation);
        _scale = Parent._scale * _localScale;
    }

    static float Ratio(float whole, float part) => part == 0 ? 0 : whole / part;
}
