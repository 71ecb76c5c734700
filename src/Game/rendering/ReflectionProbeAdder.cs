namespace Game;

/// <summary>Makes the renderer on the same object reflect what the scene's reflection probe sees.</summary>
public sealed class ReflectionProbeAdder : Component
{
    public const string ProbeName = "Reflection Probe";

    protected override void Started() => Get<MeshRenderer>()!.ProbeAnchor = SceneObject.Find(ProbeName)?.Transform;
}
