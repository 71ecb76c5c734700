/*
 * Creates an effect at a place worked out from attackData and strikes with it through Hit.
 * CreateParticle in the base class settles position and rotation, then parent, owner, size and
 * shake, and finally schedules the hit. The subclasses build on it, because it fills the particle
 * field, and add their own behaviour: a reach that depends on distance, a Charge that strikes on
 * touch, or repeated hits from a TimedSkill or from particle births.
 */
namespace Game;

/// <summary>Shows an effect that hits once: at an animation event or after a certain time.</summary>
public class Attack_Particle : Attack
{
    public SceneObject particle;

    Attack_Particle_SO Definition => (Attack_Particle_SO)attackData.attack_SO;

    public virtual void CreateParticle(AttackData attackData, Template template)
    {
        this.attackData = attackData;
        var attack = Definition;
        if (attackData.targetCharacter == null && !attack.positionOnCharacter)
            (attackData.position, attackData.rotation) = (Attacker.Transform.Position, Attacker.Transform.EulerAngles);
        if (IsUnset(attackData.position))
            (attackData.position, attackData.rotation) = (GetSpawnPosition().Position, default);
        // A parented effect is left out because the rotation is applied below relative to its
        // parent: under an attacker turned by 90 degrees, inheriting 90 would give 180.
        if (IsUnset(attackData.rotation) && attack is { inheritRotation: true, setParentAsCharacter: false })
            attackData.rotation = Attacker.Transform.EulerAngles;

        particle = EffectStock.Take(template, attackData.position, Quaternion.Identity);
        EndWithParticles(particle, play: !attack.dontAutoPlayParticle);
        if (attack.setParentAsCharacter)
            particle.Transform.SetParent(attack.positionOnSpecificLimb ? GetSpawnPosition() : Attacker.Transform);
        // Set after SetParent, so that the angles count from the parent.
        particle.Transform.LocalEulerAngles = attackData.rotation;
        Own(particle);
        SetParticleColliderSize(particle);
        SetCameraShake(particle);
        StrikeAt(particle, attack.useTimeForHitEvent, attack.hitTime, Hit);
    }

    public virtual void Hit() => StrikeWith(particle);

    /// <summary>
    /// Once the effect is destroyed, a late hit event does nothing, because StrikeWith checks that
    /// the effect exists.
    /// </summary>
    public override void CancelAttack() => BreakOff(particle);

    public Transform GetSpawnPosition()
    {
        var attack = Definition;
        if (!attack.positionOnCharacter)
            return attackData.targetCharacter.OrNull()?.Transform ?? Attacker.Transform;
        // If several flags are set, the first in this order wins: head, chest, left hand, right
        // hand, jaw.
        return Attacker.FirstLimb(
            attack.positionOnHead, attack.positionOnChest, attack.positionOnLeftHand, attack.positionOnRightHand, attack.positionOnJaw)
            ?? Attacker.Transform;
    }
}

/// <summary>Shows an effect that points at the target. Its length depends on the distance to the target.</summary>
public sealed class Attack_Particle_Extra_Distance : Attack_Particle
{
    const float SpeedPerMetre = 1.7f, SpeedPerReach = 1.8f;

    public override void CreateParticle(AttackData attackData, Template template)
    {
        var target = attackData.Centre(onAttacker: false);
        float speed = Vector3.Distance(attackData.attackerCharacter.Transform.Position, target) * SpeedPerMetre;
        base.CreateParticle(attackData, template);
        particle.GetInChildren<ParticleSystem>()?.StartSpeed = speed;
        particle.Transform.LookAt(target);
        // At a distance of 10 the speed is 17, so the box is centred about 9.4 ahead on its own Z
        // axis, close to the target.
        particle.Get<BoxCollider>()?.Centre = new(0, 0, speed / SpeedPerReach);
    }
}

/// <summary>Hits when the charging fighter touches an opponent.</summary>
public sealed class Attack_Particle_Charge : Attack_Particle
{
    public override void CreateParticle(AttackData attackData, Template template)
    {
        base.CreateParticle(attackData, template);
        particle.Add<Charge>()
            .Init(Hit, AttackEnd, ((Attack_Particle_Charge_SO)attackData.attack_SO).endParticle, Attacker.characterData is not null);
    }

    /// <summary>
    /// Charge calls this once, either right after Hit or at its limit of 3 seconds.
    /// </summary>
    public void AttackEnd()
    {
        attackData.animator!.ChargeFinish();
        attackData.animator.AttackEnd();
        Effects.Dismiss(particle);
    }

    public override void CancelAttack()
    {
        attackData.animator!.ChargeFinish();
        base.CancelAttack();
    }
}

/// <summary>Hits repeatedly: at fixed times, or whenever the effect emits new particles.</summary>
public sealed class Attack_Particle_Looped : Attack_Particle
{
    /// <summary>Seconds that the effect lasts if it hits at fixed times.</summary>
    public float duration;

    public override void CreateParticle(AttackData attackData, Template template)
    {
        base.CreateParticle(attackData, template);
        var attack = (Attack_Particle_Looped_SO)attackData.attack_SO;
        duration = attack.hasDuration ? attack.Upgraded(SkillUpgradeType.Duration, attackData.skillLevel) ?? 0 : attack.time;
        // Here hits follow the particle births, so duration isn't used, and animationDuration sets
        // when the attack ends.
        if (attack.useEmitterHit)
        {
            var births = particle.GetInChildren<ParticleEmissionHitListener>()!;
            births.AddListener(Hit);
            births.AddAttackEndAction(attack.animationDuration, EndLoopedAttack);
            return;
        }
        // With frequency 1, start 2, attack end 4 and duration 5, hits fall at 2, 3 and 4 seconds,
        // and the attack ends just after 5.
        particle.Add<TimedSkill>().Init(
            duration, attack.attackFrequency, attack.startAttackingTime, attack.attackEndTime, attack.animationDuration, Hit, EndLoopedAttack);
    }
}
