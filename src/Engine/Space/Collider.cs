using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;

namespace Engine;

/// <summary>A solid shape, or a trigger that only notices what enters it. The shape moves and scales with its object.</summary>
public abstract class Collider : Component
{
    /// <summary>Middle of the shape, relative to the object.</summary>
    public Vector3 Centre
    {
        get;
        set
        {
            field = value;
            Reshape();
        }
    }

    /// <summary>
    /// Whether the shape stops nothing and only reports what enters and leaves. Both objects are notified; see <see cref="Component"/>.
    /// </summary>
    public bool IsTrigger
    {
        get;
        set
        {
            if (field == value)
                return;
            bool wasIn = Index >= 0;
            if (wasIn)
                Space.Remove(this);
            field = value;
            if (wasIn)
                Space.Add(this);
        }
    }

    /// <summary>The active body that this collider belongs to, on this object or above.</summary>
    public Body? Body { get; internal set; }

    /// <summary>Index in the list of all active colliders. -1 while this one is inactive.</summary>
    internal int Index { get; set; } = -1;

    /// <summary>The shape at the object's current scale. Null if it has to be created again.</summary>
    internal RigidBodyShape? Shape;

    /// <summary>The shape that is attached in the physics world. Null if nothing is attached.</summary>
    internal RigidBodyShape? Attached;

    /// <summary>The body that has this shape in the physics world: a dynamic one, or a static one for this collider alone.</summary>
    internal RigidBody? Carrier;

    internal Vector3 Middle;
    internal Quaternion Turn;

    /// <summary>Distance from the middle of the shape to its furthest point.</summary>
    internal float Reach;

    /// <summary>The colliders that touch this trigger. Of two triggers that touch, only the older one lists the other.</summary>
    internal readonly List<Collider> Inside = [];
    internal HashSet<int>? Ignored;

    /// <summary>Whether the collider is marked for an update, because its object or its shape has changed.</summary>
    internal bool IsDirty;

    /// <summary>Whether the collider is new, or has moved or changed its shape, since the triggers were last checked.</summary>
    internal bool IsMoved;

    /// <summary>Whether the collider is marked for an update in the physics world.</summary>
    internal bool IsOutdated;

    /// <summary>The next collider on the same object.</summary>
    internal Collider? Neighbour;

    Vector3 _size;
    int _seen = -1;

    protected override void Created() => (Neighbour, Transform.Colliders) = (Transform.Colliders, this);

    protected override void Enabled() => Space.Add(this);

    protected override void Disabled() => Space.Remove(this);

    private protected abstract RigidBodyShape Form(Vector3 scale, out float reach);

    /// <summary>Returns the distance from a point of the world to the shape. 0 or less if the point lies inside.</summary>
    internal float DistanceTo(Vector3 point) => DistanceOfShapeTo(Vector3.Transform(point - Middle, Quaternion.Conjugate(Turn)));

    private protected abstract float DistanceOfShapeTo(Vector3 local);

    private protected void Reshape()
    {
        Shape = null;
        _seen = -1;
        Space.MarkDirty(this);
        if (Index >= 0 && Body?.Rigid is not null)
            Body.Reattach();
    }

    /// <summary>Updates the place and the shape of this collider, if they have changed.</summary>
    internal void Follow()
    {
        var at = Transform;
        if (_seen == at.Version)
            return;
        Middle = at.ToWorld(Centre);
        _seen = at.Version;
        Turn = at.Rotation;
        var size = at.Scale;
        // Ignores tiny differences, because a rotation alone changes the last digits of a size.
        if (Shape is null || Vector3.DistanceSquared(size, _size) > 1e-10f * size.LengthSquared())
        {
            _size = size;
            Shape = Form(Vector3.Max(Vector3.Abs(size), new(1e-4f)), out Reach);
        }
        Space.NotePlace(this);
    }
}

public sealed class BoxCollider : Collider
{
    public Vector3 Size
    {
        get;
        set
        {
            field = value;
            Reshape();
        }
    } = Vector3.One;

    private protected override RigidBodyShape Form(Vector3 scale, out float reach)
    {
        var size = Vector3.Max(Vector3.Abs(Size) * scale, new(1e-3f));
        reach = size.Length() / 2;
        // On a dynamic body, resizes this shape if another one is attached. Otherwise, shrinking debris would create a new shape in every
        // frame.
        if (Shape is not BoxShape own || Attached is not TransformedShape attached || ReferenceEquals(attached.OriginalShape, own))
            return new BoxShape(size.X, size.Y, size.Z);
        own.Size = size.Theirs();
        return own;
    }

    private protected override float DistanceOfShapeTo(Vector3 local) =>
        Vector3.Max(Vector3.Abs(local) - ((BoxShape)Shape!).Size.Ours() / 2, default).Length();
}

public sealed class SphereCollider : Collider
{
    public float Radius
    {
        get;
        set
        {
            field = value;
            Reshape();
        }
    } = .5f;

    private protected override RigidBodyShape Form(Vector3 scale, out float reach)
    {
        reach = MathF.Max(MathF.Abs(Radius) * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)), 1e-3f);
        return new SphereShape(reach);
    }

    private protected override float DistanceOfShapeTo(Vector3 local) => local.Length() - Reach;
}

/// <summary>An upright capsule, the usual shape of figures.</summary>
public sealed class CapsuleCollider : Collider
{
    public float Radius
    {
        get;
        set
        {
            field = value;
            Reshape();
        }
    } = .5f;

    /// <summary>Height of the whole capsule, including both round ends.</summary>
    public float Height
    {
        get;
        set
        {
            field = value;
            Reshape();
        }
    } = 2;

    private protected override RigidBodyShape Form(Vector3 scale, out float reach)
    {
        float radius = MathF.Max(MathF.Abs(Radius) * MathF.Max(scale.X, scale.Z), 1e-3f);
        reach = MathF.Max(MathF.Abs(Height) * scale.Y / 2, radius);
        return new CapsuleShape(radius, MathF.Max((reach - radius) * 2, 1e-3f));
    }

    private protected override float DistanceOfShapeTo(Vector3 local)
    {
        var capsule = (CapsuleShape)Shape!;
        return (local with { Y = MathF.Max(0, MathF.Abs(local.Y) - capsule.Length / 2) }).Length() - capsule.Radius;
    }
}
