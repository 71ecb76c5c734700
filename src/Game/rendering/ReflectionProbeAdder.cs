namespace Game;

/// <summary>Unused. Assigns the scene's reflection probe to the renderer on the same object.</summary>
public sealed class ReflectionProbeAdder : Component
{
    public const string ProbeName = "Reflection Probe";

    protected override void Started() => Get<MeshRenderer>()!.ProbeAnchor = SceneObject.Find(ProbeName)?.Transform;
}
