namespace Game;

/// <summary>A mage during a run. If he is the last living hero, the camera can also show his target.</summary>
public class PlayableCharacter_Mage : PlayableCharacter_Base
{
    const float CameraRange = 15;

    public SceneObject? lastAttackTarget_ForVCam;

    public override void ReachedDestination()
    {
        base.ReachedDestination();
        if (currentAttackingTarget.OrNull()?.Object is not { } target || target == lastAttackTarget_ForVCam
            || GetDistanceWithAttackTarget() > CameraRange || Party.Any(hero => hero != this && !hero.isDead))
            return;
        LetCameraGo();
        lastAttackTarget_ForVCam = target;
        EventManager.AddEnemyToCameraFollow(target, true);
    }

    public override void OnFocusedAttackingTargetDied()
    {
        base.OnFocusedAttackingTargetDied();
        LetCameraGo();
    }

    void LetCameraGo()
    {
        if (lastAttackTarget_ForVCam.Exists())
            EventManager.AddEnemyToCameraFollow(lastAttackTarget_ForVCam, false);
        lastAttackTarget_ForVCam = null;
    }
}
