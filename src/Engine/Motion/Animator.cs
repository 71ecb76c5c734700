namespace Engine;

/// <summary>Chooses clips by parameters and poses a figure.</summary>
public sealed class Animator : Component;

static class Animators
{
    public static void Step() { }

    public static void Reset() { }
}
