namespace Game;

/// <summary>Decides who is in the picture of a fight: the party as long as it keeps together, the boss once it has noticed them.</summary>
public sealed partial class CameraInGame : Component
{
    public const string ObjectName = "Main Camera";

    /// <summary>A slot for each hero. Once only one is left, the others hold what he aims at.</summary>
    public TargetGroup ctg;

    /// <summary>The same slots, and a last one for the boss.</summary>
    public TargetGroup ctg_Boss;
    public VirtualCamera vcam, vcam_Boss;
    public ObjectHidingCamera objectHideTarget;

    /// <summary>The list that everybody holds who has heard of the party: the dead are taken out of it here, for all of them.</summary>
    public List<PlayableCharacter_Base> characters = [];

    /// <summary>Joins the picture of the boss fight.</summary>
    public SceneObject? HeroRescueCage { get; set; }

    public void AddNewGameobjectToCameraGroup(SceneObject? newObj)
    {
        if (newObj != null && ctg.Object.ActiveInHierarchy)
            ctg.targets = [.. ctg.targets, new(newObj.Transform, 1, 1)];
    }
}
