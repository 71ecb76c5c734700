namespace Game;

/// <summary>Something tall that may be hidden while it stands between the camera and a hero.</summary>
public class HideableObject : Component
{
    /// <summary>What is hidden. Its shadows stay.</summary>
    public List<Renderer> renderers = [];

    /// <summary>How it is found. Without one, it is never hidden.</summary>
    public Collider? collider;

    public List<Renderer> Renderers => renderers;
    public Collider? Collider => collider;

    /// <summary>The nearest one above it. The outermost one is hidden with all that it holds.</summary>
    public HideableObject? Parent { get; set; }

    public List<HideableObject> Children { get; } = [];

    public static HideableObject? FindParent(Transform transform) => transform.Parent?.Object.GetInParents<HideableObject>(inactive: true);

    public void SetVisible(bool visible)
    {
        foreach (var renderer in renderers)
            renderer.Shadows = visible ? ShadowMode.On : ShadowMode.ShadowsOnly;
        foreach (var child in Children)
            child.SetVisible(visible);
    }
}
