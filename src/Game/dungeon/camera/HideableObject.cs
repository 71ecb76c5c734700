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
}
