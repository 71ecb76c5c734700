namespace Game;

/// <summary>A tall object that may be hidden while it stands between the camera and a hero.</summary>
public class HideableObject : Component
{
    /// <summary>The renderers to hide. They still cast shadows.</summary>
    public List<Renderer> renderers = [];

    /// <summary>The collider by which the camera finds this object. If null, it is only hidden together with its children.</summary>
    public Collider? collider;

    public List<Renderer> Renderers => renderers;
    public Collider? Collider => collider;

    /// <summary>The nearest parent that can be hidden, too. The camera hides both together.</summary>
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
