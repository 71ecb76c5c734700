namespace Game;

/// <summary>Lets the renderer beside it mirror what the scene's reflection probe sees.</summary>
public sealed class ReflectionProbeAdder : Component
{
    public const string ProbeName = "Reflection Probe";

    protected override void Started() => Get<MeshRenderer>()!.ProbeAnchor = SceneObject.Find(ProbeName)?.Transform;
}
