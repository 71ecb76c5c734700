namespace Game;

/// <summary>A projectile that follows the target's chest, and hits when it arrives. It can't be cancelled in flight.</summary>
public class Projectile : Component
{
    /// <summary>Metres from the target at which a projectile has arrived.</summary>
    const float ArrivalDistance = .5f;

    /// <summary>Effect in the caster's hand.</summary>
    public Template? muzzle;

    /// <summary>Effect at the end of the flight.</summary>
    public Template? explosion;
    public SceneObject projectile;

    /// <summary>Metres per second. Replaced by the speed of the attack.</summary>
    public float speed = 12;

    /// <summary>Parts that stay behind when the projectile is removed. Currently unused.</summary>
    public SceneObject[] Detached = [];
    public Action? cameraShake;
    public AttackData attackData;
    public Transform? target;

    public virtual void Init(AttackData attackData, Action? cameraShake)
    {
        Aim(attackData, cameraShake);
        StartRoutine(Move(facesTarget: true));
        if (muzzle is not null)
            SpareEffects.Show(muzzle, attackData.attackerCharacter.LeftHand().Position, Transform.Rotation);
    }

    public virtual void CancelAttack() { }

    /// <summary>
    /// Moves a projectile for one frame. Returns false if the target is gone or the projectile has
    /// arrived. An arrival is noticed one frame late, because the distance is measured before the move.
    /// </summary>
    internal static bool Fly(Transform flier, Transform? target, float speed, bool facesTarget, ref float distance)
    {
        if (distance <= ArrivalDistance || !target.Exists())
            return false;
        var goal = target.Position;
        distance = Vector3.Distance(flier.Position, goal);
        flier.Position = MoveTowards(flier.Position, goal, speed * Clock.Delta);
        if (facesTarget)
            flier.LookAt(goal);
        return true;
    }

    /// <summary>Deals the hit, unless the attacker or the target is gone.</summary>
    internal static void Deliver(AttackData attackData)
    {
        if (attackData.attackerCharacter != null && attackData.targetCharacter != null)
            attackData.attackerCharacter.Hit(attackData);
    }

    internal static void Detach(SceneObject[] parts)
    {
        foreach (var part in parts)
            part.OrNull()?.Transform.SetParent(null);
    }

    protected void Aim(AttackData attackData, Action? cameraShake)
    {
        (this.attackData, this.cameraShake, projectile) = (attackData, cameraShake, Object);
        speed = ((Attack_Cast_SO)attackData.attack_SO).speed;
        target = attackData.targetCharacter.OrNull()?.Chest();
    }

    protected IEnumerator<Wait> Move(bool facesTarget)
    {
        float distance = target.Exists() ? Vector3.Distance(Transform.Position, target.Position) : 0;
        while (Fly(Transform, target, speed, facesTarget, ref distance))
            yield return Wait.NextFrame;
        Deliver(attackData);
        cameraShake?.Invoke();
        if (explosion is not null)
            SpareEffects.Show(explosion, Transform.Position, Euler(0, Transform.EulerAngles.Y, 0));
        Detach(Detached);
        yield return Wait.PhysicsStep;
        Destroy(Object);
    }
}

/// <summary>A projectile that first charges up in the caster's hand. Until it flies, it can be cancelled.</summary>
public sealed class ProjectileCharged : Projectile
{
    const int FramesOfATimecode = 60;

    public bool parentMuzzleToCharacter;

    /// <summary>
    /// Time until the projectile flies. The digits after the point are sixtieths of a second: 1.30 means one and a half seconds.
    /// </summary>
    public float chargeTime;

    /// <summary>
    /// Time until the effect in the hand appears. The digits after the point are sixtieths of a second: 1.30 means one and a half seconds.
    /// </summary>
    public float muzzleInstantiateTime;
    public SceneObject? _muzzle;
    public bool projectilePlaying;

    public override void Init(AttackData attackData, Action? cameraShake)
    {
        Aim(attackData, cameraShake);
        StartRoutine(ChargeUp());
        StartRoutine(ShowMuzzle());
    }

    public override void CancelAttack()
    {
        CustomDebug.Log("cancel charge");
        Destroy(_muzzle);
        if (projectilePlaying)
            return;
        StopAllRoutines();
        Destroy(Object);
    }

    static Wait WaitFor(float timecode) => Wait.Seconds(MyTools.Instance.TimecodeToSeconds(timecode, FramesOfATimecode));

    IEnumerator<Wait> ChargeUp()
    {
        yield return WaitFor(chargeTime);
        var attack = (Attack_Cast_SO)attackData.attack_SO;
        if (attackData.attackerCharacter.OrNull() is { } caster)
        {
            Transform.Position = caster.LeftHand().Position;
            if (attack.TurnedLike(caster) is { } limb)
                Transform.LocalRotation = limb.Rotation;
        }
        Get<ParticleSystem>()?.Play();
        projectilePlaying = true;
        StartRoutine(Move(facesTarget: !attack.useSpecificRotation));
    }

    IEnumerator<Wait> ShowMuzzle()
    {
        yield return WaitFor(muzzleInstantiateTime);
        if (muzzle is null || attackData.attackerCharacter.OrNull()?.LeftHand() is not { } hand)
            yield break;
        _muzzle = Instantiate(muzzle, hand.Position, Quaternion.Identity);
        if (parentMuzzleToCharacter)
            _muzzle.Transform.SetParent(hand);
        (_muzzle.Transform.LocalRotation, _muzzle.Transform.LocalScale) = (Quaternion.Identity, Vector3.One);
    }
}
