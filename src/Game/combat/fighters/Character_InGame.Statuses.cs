namespace Game;

// The status effects of a fighter, and the colours that show them.
partial class Character_InGame
{
    static readonly Dictionary<StatusEffect, Colour> statusEffectActivesForColor = new()
    {
        [StatusEffect.Poison] = Colour.Bytes(57, 161, 54, 128),
        [StatusEffect.Slow] = Colour.Bytes(45, 139, 186, 128),
    };

    /// <summary>Active status effects, the oldest first.</summary>
    public List<StatusEffect_Base> statusEffects = [];
    public bool isStunned;

    /// <summary>
    /// Adds a status effect. Reduced armour, taunts and poison by heroes can be active
    /// several times at once. Any other effect that is already active is only restarted.
    /// </summary>
    public void ApplyStatusEffect(AttackData attackData, DamageData damageData, StatusEffect kind)
    {
        if (isDead || IsImmuneToStatusEffects())
            return;
        var (attacker, attack) = (attackData.attackerCharacter.OrNull(), attackData.attack_SO);
        bool isFromHero = attacker?.characterData is not null;
        int level = isFromHero && attack is not null ? attacker!.GetSkillLevel(attack) : 0;
        bool stacks = kind is StatusEffect.ReduceArmor or StatusEffect.Taunt || (kind == StatusEffect.Poison && isFromHero);
        if (!stacks && GetStatusEffect(kind) is { } running)
        {
            running.ReApply();
        }
        else if (kind != StatusEffect.None)
        {
            statusEffects.Add(kind switch
            {
                StatusEffect.Stun => new StatusEffect_Stun(this, attack, level, calculateDurationFromSkillLevel: true),
                StatusEffect.Slow => new StatusEffect_Slow(this, attack, level),
                StatusEffect.ReduceArmor => new StatusEffect_ReduceArmor(this, attack, level),
                StatusEffect.Taunt => new StatusEffect_Taunt(this, attack, level, attacker?.Transform),
                _ => new StatusEffect_Timed_Damage(this, attackData, damageData, kind, level),
            });
        }

        // The first tick of the effect may have killed the fighter.
        if (!attackData.forceStun || isDead)
            return;
        if (GetStatusEffect(StatusEffect.Stun) is { } stun)
            stun.ReApply();
        else
            statusEffects.Add(new StatusEffect_Stun(this, attack, 1, calculateDurationFromSkillLevel: false));
    }

    public virtual bool IsImmuneToStatusEffects() => false;

    /// <summary>Returns the oldest active effect of this kind, or null.</summary>
    public StatusEffect_Base? GetStatusEffect(StatusEffect kind)
    {
        foreach (var effect in statusEffects)
        {
            if (effect.statusEffect == kind)
                return effect;
        }
        return null;
    }

    public StatusEffect_Base? IsStatusEffectActive(StatusEffect kind) => GetStatusEffect(kind);

    public bool DoesStatusEffectExists(StatusEffect kind) => GetStatusEffect(kind) is not null;

    public virtual void StatusEffectStarted(StatusEffect kind)
    {
        if (kind == StatusEffect.Poison)
            Poison();
        else if (kind == StatusEffect.Slow)
            Slow();
    }

    /// <summary>Ends the newest active effect of this kind.</summary>
    public virtual void EndStatusEffect(StatusEffect kind)
    {
        if (statusEffects.FindLast(effect => effect.statusEffect == kind) is { } last)
            EndStatusEffect(last);
    }

    /// <summary>
    /// Removes an effect from the list, and its colour from the fighter. If a slow was never
    /// applied, there is no colour or speed to restore.
    /// </summary>
    internal void EndStatusEffect(StatusEffect_Base ended)
    {
        statusEffects.Remove(ended);
        if (ended.statusEffect == StatusEffect.Poison)
            PoisonEnd();
        else if (ended is StatusEffect_Slow { isApplied: true })
            SlowEnd();
    }

    public void RemoveAllStatusEffects()
    {
        foreach (var effect in statusEffects.ToArray())
            effect.EndFromOutside();
    }

    public void ReduceArmor(float amount) => reduceArmorAmount += amount;

    public void Stunned()
    {
        if (isDead || itemBonusStatController?.IsImmuneToStun() == true)
            return;
        (isStunned, shouldAttack, isMoving) = (true, false, false);
        CancelReposition();
        agent.Stop();
        agent.ResetPath();
        attackControler?.CancelAttack();
        animatorController.OrNull()?.PlayStunAnimation();
    }

    /// <summary>Ends a stun. Does nothing if the fighter isn't stunned.</summary>
    public void StunEnd()
    {
        if (!isStunned)
            return;
        animatorController.OrNull()?.StunEnd();
        isStunned = false;
        agent.Resume();
        attackControler?.StunEnd();
    }

    // ------------------------------------------------------------ colours of status effects

    public virtual void Poison() => SetStatusColor(StatusEffect.Poison, true);

    public virtual void PoisonEnd() => SetStatusColor(StatusEffect.Poison, false);

    public virtual void Slow()
    {
        animatorController.OrNull()?.Slow();
        SetStatusColor(StatusEffect.Slow, true);
    }

    public virtual void SlowEnd()
    {
        animatorController.OrNull()?.SlowEnd();
        SetStatusColor(StatusEffect.Slow, false);
    }

    /// <summary>
    /// Tints the fighter when an effect starts. When an effect ends, shows the colour of another active effect: poison first, then slow.
    /// </summary>
    public virtual void SetStatusColor(StatusEffect effect, bool isStart)
    {
        if (CustomDebug.shouldDebug)
            CustomDebug.Log($"SetStatusColor : {effect} : {isStart}");
        var shown = isStart ? effect
            : DoesStatusEffectExists(StatusEffect.Poison) ? StatusEffect.Poison
            : DoesStatusEffectExists(StatusEffect.Slow) ? StatusEffect.Slow
            : StatusEffect.None;
        SetShaderStatusColor(statusEffectActivesForColor.GetValueOrDefault(shown, Colour.Clear));
    }

    public void SetShaderStatusColor(Colour colour)
    {
        foreach (var renderer in Surfaces)
            renderer.Material.Set("_StatusColor", colour);
    }
}
