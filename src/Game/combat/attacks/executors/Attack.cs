namespace Game;

/// <summary>Carries out one use of an attack: sound, move, effect, and the moment at which it strikes.</summary>
public abstract class Attack
{
    public CameraShakeSource? cameraShakeSource;
    public bool shakeCameraOnHit;
    public AttackData attackData;

    protected Character_InGame Attacker => attackData.attackerCharacter;

    public virtual void StartAttack(AttackData attackData)
    {
        this.attackData = attackData;
        var attack = attackData.attack_SO;
        if ((attackData.animator.OrNull() ?? attackData.targetCharacter.OrNull()?.animatorController) is { } marks)
            marks.hitSfxListener = PlayHitSfx;
        if (attack is { useHitSfx: true, hitSfxData.hitSfxOnStart: true })
            PlayClip(Attacker.Transform);
        if (attackData is { animate: true, animator: { } animator } && attack.HasMove)
        {
            // The marks of this move must not make the attack before it strike once more.
            animator.hitListener = animator.castListener = null;
            animator.PlayAttackAnimation(attack.triggerNumber, attack.actionNumber, attackData.attackSpeed);
        }
        if (attack.spawnExtraParticleOnSelf)
            ShowExtraParticle(attack);
    }

    public virtual void CancelAttack() { }

    /// <summary>At the mark for it. Heroes without a sound of their own have that of their class.</summary>
    public void PlayHitSfx()
    {
        if (attackData is not { attack_SO: { useHitSfx: true, hitSfxData.hitSfxOnHitSfxEvent: true } attack, animator: { } animator })
            return;
        if (attack.hitSfxData.hitSfx is null && Attacker.characterData is { } hero)
            InGameAudioManager.Instance?.PlayHitSound(animator.Transform, hero.characterClass);
        else
            PlayClip(animator.Transform);
    }

    public void SetCameraShake(SceneObject effect)
    {
        var attack = attackData.attack_SO;
        if (!attack.cameraShake)
            return;
        cameraShakeSource = effect.Get<CameraShakeSource>();
        if (attack.shakeWithAnimationEvent)
            attackData.animator!.cameraShakeListener = ShakeCamera;
        if (attack.shakeWithTime)
            ShakeWithTime(attack.shakeTime);
        shakeCameraOnHit = attack.shakeWithDmg;
    }

    public void ShakeWithTime(float seconds) => attackData.animator!.CallLater(seconds, ShakeCamera);

    public void ShakeCamera() => cameraShakeSource?.ShakeCamera();

    /// <summary>Lets the area of an effect grow with the level of its skill.</summary>
    public void SetParticleColliderSize(SceneObject effect)
    {
        if (!attackData.attack_SO.upgradeRange || attackData.attack_SO.Upgraded(SkillUpgradeType.Range, attackData.skillLevel) is not { } range)
            return;
        if (effect.Get<BoxCollider>() is { } box)
            box.Size = new(range);
        else if (effect.Get<SphereCollider>() is { } sphere)
            sphere.Radius = range;
        effect.Get<Impact>()?.Grow(range / attackData.attack_SO.baseRange);
    }

    /// <summary>Tells an effect whose it is.</summary>
    protected void Own(SceneObject effect)
    {
        effect.Get<AoeTrigger>()?.SetDamageToEnemy(Attacker.characterData is not null);
        effect.Get<Impact>()?.attackData = attackData;
    }

    protected void StrikeAt(SceneObject effect, bool byTime, float seconds, Action strike)
    {
        if (byTime)
            effect.Add<AttackHitTimerOnAttack>().Init(seconds, strike);
        else
            attackData.animator!.hitListener = strike;
    }

    /// <summary>Everybody in the area of the effect, or the target where it has none. An effect that is gone strikes nobody.</summary>
    protected void StrikeWith(SceneObject? effect)
    {
        if (!effect.Exists() || Attacker == null)
            return;
        effect.Get<Impact>()?.Land();
        if (effect.Get<AoeTrigger>() is { } area)
            StrikeAllIn(area);
        else
            Attacker.Hit(attackData);
        ShakeOnHit();
    }

    protected void StrikeAllIn(AoeTrigger area)
    {
        var victims = area.TargetsCurrentlyInTrigger;
        for (int i = 0; i < victims.Count; i++)
        {
            if (victims[i] == null)
                continue;
            attackData.targetCharacter = victims[i].Object.Get<Character_InGame>();
            Attacker.Hit(attackData);
        }
    }

    protected void ShakeOnHit()
    {
        if (shakeCameraOnHit)
            ShakeCamera();
    }

    /// <summary>For effects that end their attack. One that has outlasted its move leaves the attack after it alone.</summary>
    protected void EndLoopedAttack()
    {
        if (attackData is { animate: true, animator: { } animator } && Attacker.OrNull()?.attackControler?.currentAttack == this)
            animator.AttackEndTimed();
    }

    /// <summary>Lets the effect go when its first particles have ended.</summary>
    protected static void EndWithParticles(SceneObject effect, bool play)
    {
        if (effect.GetInChildren<ParticleSystem>() is not { } first)
            return;
        if (play)
            first.Play();
        if (first.Get<DestroyParticleParentAfterParticleEnds>() is null)
            first.Object.Add<DestroyParticleParentAfterParticleEnds>();
    }

    protected static void BreakOff(SceneObject? effect)
    {
        CustomDebug.Log("stunned cancel attack");
        EngineObject.Destroy(effect);
    }

    /// <summary>No place or turn has been chosen.</summary>
    protected static bool IsUnset(Vector3 chosen) => chosen.LengthSquared() < 1e-10f;

    void PlayClip(Transform place)
    {
        var sound = attackData.attack_SO.hitSfxData;
        InGameAudioManager.Instance?.PlayEmptyAudioSource(
            place, sound.hitSfx, sound.hitSfxDelay, sound.customizeAudioSourceValues ? sound.audioSourceCustomValuesData : null);
    }

    void ShowExtraParticle(Attack_Base_SO attack)
    {
        var limb = attack.spawnExtraParticleOnSpecificLimb
            ? Attacker.FirstLimb(
                attack.extraParticleOnHead, attack.extraParticleOnChest, attack.extraParticleOnLeftHand, attack.extraParticleOnRightHand,
                attack.extraParticleOnJaw)
            : null;
        var parent = limb ?? Attacker.Transform;
        EngineObject.Instantiate(attack.extraParticleOnSelf!, parent.Position, Quaternion.Identity, parent);
    }
}

/// <summary>The places on a fighter that attacks begin at and aim for.</summary>
static class Anchors
{
    /// <summary>The first one that is wanted; none when none is.</summary>
    public static Transform? FirstLimb(this Character_InGame fighter, bool head, bool chest, bool leftHand, bool rightHand, bool jaw)
    {
        var limbs = fighter.characterLimbs!;
        return (head ? limbs.head : chest ? limbs.chest : leftHand ? limbs.leftHand : rightHand ? limbs.rightHand
            : jaw ? limbs.jaw : null)?.Transform;
    }

    /// <summary>His feet, while his model isn't there yet.</summary>
    public static Transform Chest(this Character_InGame fighter) => fighter.characterLimbs.OrNull()?.chest.Transform ?? fighter.Transform;

    public static Transform LeftHand(this Character_InGame fighter) => fighter.characterLimbs!.leftHand.Transform;
}
