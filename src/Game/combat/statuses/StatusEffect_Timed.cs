namespace Game;

/// <summary>
/// A status effect that starts at the end of the frame. Its time is counted in steps of half a second, so it lasts
/// up to half a second longer than defined.
/// </summary>
public abstract class StatusEffect_Timed : StatusEffect_Base
{
    const float Step = .5f;

    public bool isApplied;

    protected StatusEffect_Timed(Character_InGame character, Attack_Base_SO? attack, int skillLevel, StatusEffect kind,
        bool calculateDurationFromSkillLevel = true) : base(character, kind, skillLevel)
    {
        var definition = GetSO<StatusEffect_Timed_SO>();
        var grows = attack is { hasDuration: true, useStatusEffectTimer: false } ? SkillUpgradeType.Duration : SkillUpgradeType.DurationStatusEffect;
        duration = calculateDurationFromSkillLevel && SkillOf(attack) is { } skill
            ? skill.GetUpgradedValueTotal(grows, skillLevel)
            : PlainDuration(definition.duration, attack);
        Begin(definition, Timer());
    }

    public virtual void RemoveEffect() { }

    public override void End()
    {
        bool isRunning = timerCoroutine is not null;
        base.End();
        if (isRunning && isApplied)
            RemoveEffect();
    }

    IEnumerator<Wait> Timer()
    {
        yield return Wait.EndOfFrame;
        isApplied = true;
        ApplyEffect();
        for (; timer <= duration; timer += Step)
            yield return Wait.Seconds(Step);
        End();
    }
}

public sealed class StatusEffect_Stun(Character_InGame character, Attack_Base_SO? attack, int skillLevel, bool calculateDurationFromSkillLevel)
    : StatusEffect_Timed(character, attack, skillLevel, StatusEffect.Stun, calculateDurationFromSkillLevel)
{
    public override void ApplyEffect()
    {
        character.Stunned();
        base.ApplyEffect();
    }

    public override void RemoveEffect() => character.StunEnd();
}

/// <summary>
/// Slows a fighter, through <see cref="Character_InGame.Slow"/> and <see cref="Character_InGame.SlowEnd"/>.
/// </summary>
public sealed class StatusEffect_Slow(Character_InGame character, Attack_Base_SO? attack, int skillLevel)
    : StatusEffect_Timed(character, attack, skillLevel, StatusEffect.Slow);

public sealed class StatusEffect_ReduceArmor : StatusEffect_Timed
{
    /// <summary>Extra damage of every hit on the fighter, in per cent.</summary>
    public float defenceReduceAmount;

    public StatusEffect_ReduceArmor(Character_InGame character, Attack_Base_SO? attack, int skillLevel)
        : base(character, attack, skillLevel, StatusEffect.ReduceArmor) =>
        defenceReduceAmount = SkillOf(attack)?.GetUpgradedValueTotal(SkillUpgradeType.MainStatusEffect, skillLevel)
            ?? GetSO<StatusEffect_Timed_SO>().percentage;

    public override void ApplyEffect()
    {
        character.ReduceArmor(defenceReduceAmount);
        base.ApplyEffect();
    }

    public override void RemoveEffect() => character.ReduceArmor(-defenceReduceAmount);
}

/// <summary>
/// Makes a fighter attack the one who taunts him, and afterwards his old target again. Each change
/// waits until the current attack has ended.
/// </summary>
public sealed class StatusEffect_Taunt : StatusEffect_Timed
{
    public Transform? oldTarget, newTarget;

    public StatusEffect_Taunt(Character_InGame character, Attack_Base_SO? attack, int skillLevel, Transform? taunter)
        : base(character, attack, skillLevel, StatusEffect.Taunt) => (oldTarget, newTarget) = (character.currentAttackingTarget, taunter);

    public override void ApplyEffect()
    {
        StartTaunt(newTarget);
        base.ApplyEffect();
    }

    public override void RemoveEffect() => EndTaunt();

    public void StartTaunt(Transform? target)
    {
        newTarget = target;
        AfterAttack(SetTauntStart);
    }

    public void EndTaunt() => AfterAttack(SetTauntEnd);

    void SetTauntStart()
    {
        character.attackEndListener -= SetTauntStart;
        oldTarget = character.currentAttackingTarget;
        TurnAgainst(newTarget);
    }

    void SetTauntEnd()
    {
        character.attackEndListener -= SetTauntEnd;
        TurnAgainst(oldTarget);
    }

    /// <summary>
    /// Makes the fighter attack this target, or turn to his current one if this target
    /// is dead. Does nothing if the fighter is dead or behind the boss's closed gate.
    /// </summary>
    void TurnAgainst(Transform? target)
    {
        if (character.isDead || (character as Enemy_Base)?.IsBehindClosedGate() == true)
            return;
        if (Character_InGame.FighterOf(target) is { isDead: false })
            character.currentAttackingTarget = target;
        if (character.currentAttackingTarget.Exists())
            character.TurnTo(character.currentAttackingTarget);
    }

    void AfterAttack(Action change)
    {
        if (character.attackControler is { isAttacking: true })
            character.attackEndListener += change;
        else
            change();
    }
}
