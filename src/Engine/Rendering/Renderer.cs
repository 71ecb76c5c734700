namespace Engine;

public enum ShadowMode { On, Off, ShadowsOnly }

/// <summary>Describes something visible. The window does the drawing.</summary>
public abstract class Renderer : Component
{
    static readonly List<Renderer> Active = [];
    Material? _own;

    /// <summary>All active renderers, for the window to draw.</summary>
    public static IReadOnlyList<Renderer> All => Active;

    /// <summary>Material that other renderers may use, too. Changing its values changes the look of all of them.</summary>
    public Material? SharedMaterial { get; set; }

    /// <summary>
    /// This renderer's own material. If <see cref="SharedMaterial"/> is another one, reading this property replaces it with a copy.
    /// </summary>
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

    /// <summary>Box around what is drawn, in the world. By default, this is only the position of the object.</summary>
    public virtual Bounds Bounds => new(Transform.Position, Vector3.Zero);

    /// <summary>
    /// Index of the lightmap with this renderer's precalculated light; see <see cref="LightingData"/>. -1 if there is none. Without effect,
    /// because the window uses no lightmaps.
    /// </summary>
    public int LightmapIndex { get; set; } = -1;

    public Vector4 LightmapScaleOffset { get; set; } = new(1, 1, 0, 0);

    /// <summary>Object whose surroundings should be reflected on this renderer. Only stored: the window draws no reflections.</summary>
    public Transform? ProbeAnchor { get; set; }

    /// <summary>Data that the window stores for this renderer. Only the window may use it.</summary>
    public object? Drawn { get; set; }

    protected override void Enabled() => Active.Add(this);

    protected override void Disabled() => Active.RemoveLast(this);
}

/// <summary>Draws a shape at the place of its object.</summary>
public sealed class MeshRenderer : Renderer
{
    /// <summary>The shape to draw. Renderers that look the same should share one shape, to save memory.</summary>
    public Shape? Shape { get; set; }

    /// <summary>
    /// Whether the object never moves. The window merges such objects into a few meshes. They may still be
    /// activated, deactivated, hidden and coloured.
    /// </summary>
    public bool IsStill { get; set; }

    /// <summary>Marks all mesh renderers on and below an object as things that never move again.</summary>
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

    /// <summary>The shape for which <see cref="_box"/> was calculated.</summary>
    Shape? _boxOf;

    /// <summary>Bounds of the shape. Cached, because they may be read in every frame, and a shape can have thousands of vertices.</summary>
    Bounds _box;
}

/// <summary>Draws a figure that consists of rigid pieces on joints. All pieces are in one shape.</summary>
public sealed class FigureRenderer : Renderer
{
    public Shape? Shape { get; set; }

    /// <summary>
    /// Matrices of the joints in the world. With an animator on or above this object, they are calculated when they are read.
    /// </summary>
    public Matrix4x4[] Joints
    {
        get
        {
            Animator?.Place(_joints);
            return _joints;
        }
        set => _joints = value;
    }

    /// <summary>
    /// Box around the joints, in the world. For an animated figure, this is the box of its resting pose, because calculating the current
    /// pose would take too long.
    /// </summary>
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

/// <summary>A horizontal bar that faces the camera. The material's "_Health" says how full it is, from 0 to 100.</summary>
public sealed class BarRenderer : Renderer
{
    public Vector2 Size { get; set; } = new(.9f, .13f);

    public Colour Colour { get; set; } = Colour.Hex(0xd0463c);
}

/// <summary>An axis-aligned box: its middle and half its size.</summary>
public readonly record struct Bounds(Vector3 Middle, Vector3 Extents)
{
    public Vector3 Low => Middle - Extents;

    public Vector3 High => Middle + Extents;

    public static Bounds Around((Vector3 low, Vector3 high) corners) =>
        new((corners.low + corners.high) / 2, (corners.high - corners.low) / 2);

    /// <summary>Returns the axis-aligned box around this one after it was moved, rotated or scaled.</summary>
    public Bounds Through(in Matrix4x4 place) => new(
        Vector3.Transform(Middle, place),
        Vector3.Abs(new Vector3(place.M11, place.M12, place.M13)) * Extents.X
            + Vector3.Abs(new Vector3(place.M21, place.M22, place.M23)) * Extents.Y
            + Vector3.Abs(new Vector3(place.M31, place.M32, place.M33)) * Extents.Z);
}
