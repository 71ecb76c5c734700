namespace Game;

// What a fighter suffers for a while, and how it shows.
partial class Character_InGame
{
    static readonly Dictionary<StatusEffect, Colour> statusEffectActivesForColor = new()
    {
        [StatusEffect.Poison] = Colour.Bytes(57, 161, 54, 128),
        [StatusEffect.Slow] = Colour.Bytes(45, 139, 186, 128),
    };

    /// <summary>In the order in which they came.</summary>
    public List<StatusEffect_Base> statusEffects = [];
    public bool isStunned;

    /// <summary>Reduced armour, taunts and the poison of heroes come on top of their like. All others begin anew.</summary>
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

        // The first tick may have been its last.
        if (!attackData.forceStun || isDead)
            return;
        if (GetStatusEffect(StatusEffect.Stun) is { } stun)
            stun.ReApply();
        else
            statusEffects.Add(new StatusEffect_Stun(this, attack, 1, calculateDurationFromSkillLevel: false));
    }

    public virtual bool IsImmuneToStatusEffects() => false;

    /// <summary>The first of that kind.</summary>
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

    /// <summary>The last of that kind.</summary>
    public virtual void EndStatusEffect(StatusEffect kind)
    {
        if (statusEffects.FindLast(effect => effect.statusEffect == kind) is { } last)
            EndStatusEffect(last);
    }

    /// <summary>Takes it off the list, and its tint off the fighter. A slowness that never began has nothing to undo.</summary>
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

    /// <summary>Whoever shrugged the stun off isn't disturbed by its end.</summary>
    public void StunEnd()
    {
        if (!isStunned)
            return;
        animatorController.OrNull()?.StunEnd();
        isStunned = false;
        agent.Resume();
        attackControler?.StunEnd();
    }

    // ------------------------------------------------------------ tints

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

    /// <summary>When one ends, what is left shows: poison before slowness.</summary>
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
