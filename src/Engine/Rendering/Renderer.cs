namespace Engine;

public enum ShadowMode { On, Off, ShadowsOnly }

/// <summary>Something that is seen. It only describes; the window draws it.</summary>
public abstract class Renderer : Component
{
    static readonly List<Renderer> Active = [];
    Material? _own;

    /// <summary>Every renderer that is switched on, for the window to draw.</summary>
    public static IReadOnlyList<Renderer> All => Active;

    /// <summary>May be shared with other renderers: compare by reference, change it for all.</summary>
    public Material? SharedMaterial { get; set; }

    /// <summary>This renderer's own copy, made when it is first asked for.</summary>
    public Material Material
    {
        get
        {
            if (_own is null || !ReferenceEquals(_own, SharedMaterial))
                _own = SharedMaterial = SharedMaterial is { } shared ? new(shared) : new();
            return _own;
        }
        set => _own = SharedMaterial = value;
    }

    public ShadowMode Shadows { get; set; }

    /// <summary>The box around it in the world.</summary>
    public virtual Bounds Bounds => new(Transform.Position, Vector3.Zero);

    /// <summary>Where a baked scene keeps this renderer's light; see <see cref="LightingData"/>.</summary>
    public int LightmapIndex { get; set; } = -1;

    public Vector4 LightmapScaleOffset { get; set; } = new(1, 1, 0, 0);

    /// <summary>The place whose surroundings it mirrors, if not its own.</summary>
    public Transform? ProbeAnchor { get; set; }

    /// <summary>What the window keeps for this renderer. Only the window touches it.</summary>
    public object? Drawn { get; set; }

    protected override void Enabled() => Active.Add(this);

    protected override void Disabled() => Active.RemoveLast(this);
}

/// <summary>A shape that stands where its object stands.</summary>
public sealed class MeshRenderer : Renderer
{
    /// <summary>Shared between all that look the same; it is sent to the graphics chip once.</summary>
    public Shape? Shape { get; set; }

    /// <summary>Never moves. The window merges such things into few meshes. They may still be switched off, hidden, shown and coloured.</summary>
    public bool IsStill { get; set; }

    /// <summary>From now on nothing on or below an object moves any more.</summary>
    public static void KeepStill(SceneObject root)
    {
        foreach (var renderer in root.GetAllInChildren<MeshRenderer>(inactive: true))
            renderer.IsStill = true;
    }

    public override Bounds Bounds
    {
        get
        {
            if (Shape is null)
                return base.Bounds;
            if (!ReferenceEquals(_boxOf, Shape))
                (_boxOf, _box) = (Shape, Bounds.Around(Shape.Bounds(Matrix4x4.Identity)));
            return _box.Through(Transform.Matrix);
        }
    }

    // Somebody may ask in every frame, and a shape has thousands of corners.
    Shape? _boxOf;
    Bounds _box;
}

/// <summary>A figure of rigid pieces on joints: one shape, one draw.</summary>
public sealed class FigureRenderer : Renderer
{
    public Shape? Shape { get; set; }

    /// <summary>Where the joints are in the world. With an animator here or above, they are worked out when somebody looks.</summary>
    public Matrix4x4[] Joints
    {
        get
        {
            Animator?.Place(_joints);
            return _joints;
        }
        set => _joints = value;
    }

    /// <summary>A living figure has that of its body at rest. To pose it first would cost more than all else that it does in a frame.</summary>
    public override Bounds Bounds
    {
        get
        {
            if (Animator is not { Skeleton: { } skeleton } animator)
                return Around(_joints);
            if (!ReferenceEquals(_restOf, skeleton))
            {
                skeleton.Stand(new Pose(), _joints);
                (_restOf, _rest) = (skeleton, Around(_joints));
            }
            return _rest.Through(animator.Transform.Matrix);
        }
    }

    Animator? Animator => _animator = _animator.OrNull() ?? GetInParents<Animator>(inactive: true);

    Matrix4x4[] _joints = new Matrix4x4[Skeleton.Joints];
    Animator? _animator;
    Skeleton? _restOf;
    Bounds _rest;

    static Bounds Around(Matrix4x4[] joints)
    {
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var joint in joints)
        {
            low = Vector3.Min(low, joint.Translation);
            high = Vector3.Max(high, joint.Translation);
        }
        return Bounds.Around((low - new Vector3(.3f), high + new Vector3(.3f)));
    }
}

/// <summary>A level bar that faces the camera. The material's "_Health" says how full it is, 0 to 100.</summary>
public sealed class BarRenderer : Renderer
{
    public Vector2 Size { get; set; } = new(.9f, .13f);

    public Colour Colour { get; set; } = Colour.Hex(0xd0463c);
}

/// <summary>A box along the axes: its middle and its half sizes.</summary>
public readonly record struct Bounds(Vector3 Middle, Vector3 Extents)
{
    public Vector3 Low => Middle - Extents;

    public Vector3 High => Middle + Extents;

    public static Bounds Around((Vector3 low, Vector3 high) corners) =>
        new((corners.low + corners.high) / 2, (corners.high - corners.low) / 2);

    /// <summary>The box around this one after it was moved, turned or scaled.</summary>
    public Bounds Through(in Matrix4x4 place) => new(
        Vector3.Transform(Middle, place),
        Vector3.Abs(new Vector3(place.M11, place.M12, place.M13)) * Extents.X
            + Vector3.Abs(new Vector3(place.M21, place.M22, place.M23)) * Extents.Y
            + Vector3.Abs(new Vector3(place.M31, place.M32, place.M33)) * Extents.Z);
}
