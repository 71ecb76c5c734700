/*
 * Prepares casts that wait for the animation event "Cast". Attack_Cast launches a projectile and
 * hands it attackData, while Attack_Cast_Looped keeps its own effect and strikes with it through a
 * TimedSkill. SetCastStuff must run after StartAttack, which can clear castListener. Cast then
 * settles the start position and calls CreateCastObj.
 */
namespace Game;

/// <summary>Base class of casts. Can launch a projectile, which then flies by itself.</summary>
public abstract class Attack_Projectile : Attack
{
    public SceneObject? instantiatedProjectile;

    public void CreateCastObj(Template projectile, AttackData attackData)
    {
        // If TurnedLike returns null, the attacker's own rotation is used.
        var turn = (((Attack_Cast_SO)attackData.attack_SO).TurnedLike(Attacker) ?? Attacker.Transform).Rotation;
        attackData.rotation = turn.ToEuler();
        instantiatedProjectile = EffectStock.Take(projectile, attackData.position, turn);
        SetCameraShake(instantiatedProjectile);
        // Init comes after SetCameraShake because that call sets shakeCameraOnHit, which decides
        // whether the projectile gets a shake callback.
        instantiatedProjectile.Get<Projectile>()!.Init(attackData, shakeCameraOnHit ? ShakeCamera : null);
    }

    public override void CancelAttack() => instantiatedProjectile.OrNull()?.Get<Projectile>()?.CancelAttack();
}

/// <summary>Launches one projectile at the animation event "Cast".</summary>
public sealed class Attack_Cast : Attack_Projectile
{
    public Template projectile;
    public bool isLeftHand;

    public void SetCastStuff(Template projectile, AttackData attackData, bool isLeftHand)
    {
        (this.projectile, this.attackData, this.isLeftHand) = (projectile, attackData, isLeftHand);
        attackData.animator!.castListener = Cast;
    }

    public void Cast()
    {
        // Without the left hand, the position already in attackData stays in force.
        if (isLeftHand)
            attackData.position = Attacker.LeftHand().Position;
        CreateCastObj(projectile, attackData);
    }
}

/// <summary>Shows an effect that streams from the caster, starting at the animation event "Cast". It can't be cancelled.</summary>
public sealed class Attack_Cast_Looped : Attack_Projectile
{
    /// <summary>Seconds that the effect lasts.</summary>
    public float duration;
    public SceneObject? projectile;
    public Character_InGame character;
    public bool isLeftHand;

    Template _template;

    public void SetCastStuff(Template projectile, Character_InGame character, bool isLeftHand)
    {
        (_template, this.character, this.isLeftHand) = (projectile, character, isLeftHand);
        attackData.animator!.castListener = Cast;
    }

    public void Cast()
    {
        attackData.position = (isLeftHand ? character.LeftHand() : character.Transform).Position;
        CreateCastObj(attackData);
    }

    public void CreateCastObj(AttackData attackData)
    {
        var attack = (Attack_Cast_Looped_SO)attackData.attack_SO;
        projectile = EngineObject.Instantiate(_template, attackData.position, character.Transform.Rotation);
        if (attack.setParentAsCharacter)
            projectile.Transform.SetParent(character.LeftHand());
        Own(projectile);
        duration = attack.hasDuration ? attack.Upgraded(SkillUpgradeType.Duration, attackData.skillLevel) ?? 0 : attack.time;
        // With duration 2, frequency 0.5, start 0 and attack end 0, hits fall at 0.5, 1, 1.5 and 2
        // seconds, because TimedSkill waits for the larger of frequency and start before the first
        // hit. EndLoopedAttack follows when the time is over.
        projectile.Add<TimedSkill>().Init(
            duration, attack.attackFrequency, attack.startAttackingTime, attack.attackEndTime, attack.animationDuration, Hit, EndLoopedAttack);
        SetParticleColliderSize(projectile);
        SetCameraShake(projectile);
    }

    public void Hit() => StrikeWith(projectile);
}
