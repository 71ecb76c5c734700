namespace Game;

/// <summary>Keeps the beam of a life-draining enemy pointed at the victim.</summary>
public sealed class SiphonLookAtTarget : Component
{
    public SceneObject? target;

    protected override void Started()
    {
        target = GetInParents<Enemy_Base>()?.currentAttackingTarget.OrNull()?.Object;
        Transform.Parent?.LocalRotation = Quaternion.Identity;
    }

    protected override void Frame()
    {
        if (target.Exists())
            Transform.LookAt(target.Transform.Position + Vector3.UnitY);
    }
}
