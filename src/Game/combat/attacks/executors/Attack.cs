namespace Game;

/// <summary>Executes one use of an attack: sound, animation, effect, and the moment of the hit.</summary>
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
            // Removes the handlers of the previous attack. Otherwise, the events
            // of this animation would make the previous attack hit again.
            animator.hitListener = animator.castListener = null;
            animator.PlayAttackAnimation(attack.triggerNumber, attack.actionNumber, attackData.attackSpeed);
        }
        if (attack.spawnExtraParticleOnSelf)
            ShowExtraParticle(attack);
    }

    public virtual void CancelAttack() { }

    /// <summary>
    /// Called at the animation event "HitSFX". Plays the attack's hit sound, if it belongs to this event. A hero's attack without a sound
    /// of its own plays the hit sound of his class.
    /// </summary>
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

    /// <summary>Adjusts the area of an effect to the level of its skill.</summary>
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

    /// <summary>Sets which side an effect can hit, and which attack it belongs to.</summary>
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

    /// <summary>
    /// Hits all opponents in the effect's area, or the target if the effect has no area. Does nothing if the effect or the
    /// attacker has been destroyed.
    /// </summary>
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

    /// <summary>Ends an attack that lasts for a while. Does nothing if the fighter has already begun another attack.</summary>
    protected void EndLoopedAttack()
    {
        if (attackData is { animate: true, animator: { } animator } && Attacker.OrNull()?.attackControler?.currentAttack == this)
            animator.AttackEndTimed();
    }

    /// <summary>Removes the effect when its first particle system has ended.</summary>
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

    /// <summary>Whether a position or rotation is still zero, which means that none was chosen.</summary>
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

/// <summary>Finds the parts of a fighter where attacks start or hit.</summary>
static class Anchors
{
    /// <summary>Returns the first limb whose flag is true, or null if all flags are false.</summary>
    public static Transform? FirstLimb(this Character_InGame fighter, bool head, bool chest, bool leftHand, bool rightHand, bool jaw)
    {
        var limbs = fighter.characterLimbs!;
        return (head ? limbs.head : chest ? limbs.chest : leftHand ? limbs.leftHand : rightHand ? limbs.rightHand
            : jaw ? limbs.jaw : null)?.Transform;
    }

    /// <summary>Returns the fighter's chest, or his feet if the model isn't loaded yet.</summary>
    public static Transform Chest(this Character_InGame fighter) => fighter.characterLimbs.OrNull()?.chest.Transform ?? fighter.Transform;

    public static Transform LeftHand(this Character_InGame fighter) => fighter.characterLimbs!.leftHand.Transform;
}
