namespace Game;

public static class ProjectorTransformHelper
{
    /// <summary>The bone that a figure's ring on the ground follows.</summary>
    public static Transform FindProjectorTargetTransform(SceneObject characterObject, CharacterLimbs? characterLimbs) =>
        ((characterLimbs.OrNull() ?? characterObject.GetInChildren<CharacterLimbs>())?.chest ?? characterObject).Transform;
}
