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
        get => _own ??= SharedMaterial = SharedMaterial is { } shared ? new(shared) : new();
        set => _own = SharedMaterial = value;
    }

    public ShadowMode Shadows { get; set; }

    protected override void Enabled() => Active.Add(this);

    protected override void Disabled() => Active.Remove(this);
}

/// <summary>A shape that stands where its object stands.</summary>
public sealed class MeshRenderer : Renderer
{
    /// <summary>Shared between all that look the same; it is sent to the graphics chip once.</summary>
    public Shape? Shape { get; set; }

    /// <summary>Never moves. The window merges such things into few meshes.</summary>
    public bool IsStill { get; set; }
}

/// <summary>A figure of rigid pieces on joints: one shape, one draw.</summary>
public sealed class FigureRenderer : Renderer
{
    public Shape? Shape { get; set; }

    /// <summary>Where the joints are in the world. Filled by the animator.</summary>
    public Matrix4x4[] Joints { get; set; } = new Matrix4x4[Skeleton.Joints];
}
