namespace Engine;

/// <summary>A place as a rectangle of the interface.</summary>
public sealed class RectTransform : Transform
{
    internal RectTransform(SceneObject owner) : base(owner) { }
}

static class Layout
{
    public static void Run() { }

    public static void Reset() { }
}
