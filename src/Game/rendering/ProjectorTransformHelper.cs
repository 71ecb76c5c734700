namespace Game;

public static class ProjectorTransformHelper
{
    static readonly string[] Middles = ["spine", "hip", "pelvis", "chest", "torso", "root", "center"];

    /// <summary>
    /// Returns the bone that a figure's ring on the ground follows. If there is no suitable one, returns the figure itself.
    /// </summary>
    public static Transform FindProjectorTargetTransform(SceneObject characterObject, CharacterLimbs? characterLimbs)
    {
        if ((characterLimbs.OrNull()?.chest.OrNull() ?? characterObject.GetInChildren<CharacterLimbs>()?.chest.OrNull()) is { } chest)
            return chest.Transform;
        if (FindMiddle(characterObject.Transform) is { } bone)
        {
            CustomDebug.Log($"[ProjectorHelper] Found target transform: {bone.Name} for {characterObject.Name}");
            return bone;
        }
        CustomDebug.LogWarning("[ProjectorHelper] Using root transform for projector on " + characterObject.Name);
        return characterObject.Transform;
    }

    static Transform? FindMiddle(Transform bone) => Middles.Any(word => bone.Name.Contains(word, StringComparison.OrdinalIgnoreCase))
        ? bone
        : bone.Children.Select(FindMiddle).FirstOrDefault(static found => found is not null);
}
