namespace Game;

/// <summary>
/// Chooses and starts a fighter's attacks. This file holds the attack loop, and a watchdog that ends attacks that are stuck. The other
/// files hold skills, cooldowns and the ultimate.
/// </summary>
public sealed partial class AttackController
{
    /// <summary>Seconds from the end of an attack to the start of the next one, at an attack speed of 1.</summary>
    const float Pause = .2f;
    const int StepsBetweenTries = 4;

    /// <summary>Seconds between two checks of the watchdog.</summary>
    const float CheckInterval = .5f;

    /// <summary>Seconds after which the watchdog ends a basic attack.</summary>
    const float LongestAttack = 4;

    /// <summary>Seconds after which the watchdog ends a skill or an ultimate.</summary>
    const float LongestSkill = 8;

    /// <summary>Seconds that a long attack may take beyond its duration before the watchdog ends it.</summary>
    const float BeyondDuration = 1.5f;

    /// <summary>
    /// Seconds for which <see cref="usingSkill"/> or <see cref="usingUltimate"/> may
    /// stay set after the attack, before the watchdog clears it.
    /// </summary>
    const float LongestLock = 1;

    public Character_InGame character;
    public int basicAttackToUse;

    /// <summary>The fighter's skills, in the order in which he prefers them. This is the fighter's own list, not a copy.</summary>
    public List<Skill_Data> skills;
    public List<Attack_Base_SO> basic_Attacks;
    public AnimatorController animatorController;

    // What the fighter does, by the flags isAttacking, usingSkill and usingUltimate:
    //   no   no   no    nothing, or he pauses after an attack
    //   yes  no   no    a basic attack, or he waits for a cooldown
    //   yes  yes  no    a skill, or the ultimate before its animation begins
    //   no   yes  no    a skill on the way to the target
    //   yes  yes  yes   the ultimate
    // In any other combination, a flag is left over from an earlier attack, and the watchdog clears it.
    public bool isAttacking, usingSkill;
    public Attack_Base_SO? currentAttackSO;
    public Attack? currentAttack;

    // How many attacks the fighter has used, by kind. Some affixes depend on these numbers. skillAttackCount stays 0 for enemies.
    public int basicAttackCount, skillAttackCount, ultimateAttackCount, totalAttackCount;

    public float attackStuckControlTimer, skillLockControlTimer, ultimateLockControlTimer;

    public AttackController(
        Character_InGame character, AnimatorController animatorController, List<Attack_Base_SO> basic_Attacks, List<Skill_Data> skills)
    {
        (this.character, this.animatorController, this.basic_Attacks, this.skills) = (character, animatorController, basic_Attacks, skills);
        isSkillOnCooldown = new bool[skills.Count];
        _listener = new() { timerEnd = TimerEnd };
        for (int i = 0; i < skills.Count; i++)
        {
            if (skills[i].skill_SO is Attack_Particle_Extra_Distance_SO far)
                skills_Extra_Distance_And_Cooldown_Indexes.TryAdd(far, i);
            if (!skills[i].isUltimate)
                continue;
            // The ultimate always counts as on cooldown, so that the attack loop never chooses it.
            (ultimate, isSkillOnCooldown[i]) = (skills[i], true);
            ultimate.ultimateCurrentFill = 0;
        }
        SetUpCooldowns();
        if (GlobalVariables.Instance.gameState == GameState.LoadingGameScene)
            StockEffects();
        animatorController.StartRoutine(CheckIfAttackIsStuck());
    }

    /// <summary>
    /// Raised when the watchdog ends an attack that didn't end by itself, for example because its animation has no end event.
    /// </summary>
    public event Action<Attack_Base_SO?>? Unstuck;

    public Attack_Base_SO? CurrentAttackSO => currentAttackSO;
    public bool IsAttacking => isAttacking;

    bool IsHero => character.characterData is not null;

    /// <summary>
    /// Starts the next attack and charges the ultimate a little. If everything is on cooldown,
    /// tries again until an attack is ready. Does nothing while the fighter is attacking.
    /// </summary>
    public void Attack()
    {
        if (isAttacking || usingUltimate)
            return;
        (attackStuckControlTimer, isAttacking) = (0, true);
        if (!TryNextAttack())
            animatorController.StartRoutine(RetryNextAttack());
        ChargeUltimate();
    }

    /// <summary>Builds copies of the attacks' effects in advance, about as many as a fight needs.</summary>
    void StockEffects()
    {
        const int SkillUses = 6, PlainUses = 48, EnemySkillUses = 4, EnemyPlainUses = 24, Afflicted = 16;
        foreach (var attack in basic_Attacks)
            Stock(attack, (IsHero ? PlainUses : EnemyPlainUses) / basic_Attacks.Count);
        foreach (var skill in skills)
            Stock(skill.skill_SO, IsHero ? SkillUses : EnemySkillUses);

        void Stock(Attack_Base_SO? attack, int uses)
        {
            var shown = attack switch
            {
                Attack_Particle_SO effect => effect.particle,
                Attack_Cast_SO cast => cast.projectile,
                Attack_Arrow_SO shot => shot.arrow,
                _ => null,
            };
            if (shown is not null && IsHero)
                EffectStock.Add(shown, uses);
            else if (shown is not null)
                EffectStock.Fill(shown, uses);
            var status = GameConstants.Instance.statusEffectSOs.Find(one => one.statusEffect == attack?.statusEffect);
            if (IsHero && status?.effectParticle is { } sign)
                EffectStock.Fill(sign, Afflicted);
        }
    }

    public void AttackEnd()
    {
        character.AttackEnd();
        if (currentAttackSO is { useTargetSettings: true, returnToOldTargetAfterAttack: true })
            character.TryReturnToOldAttackTarget();
        isAttacking = false;
        if (CanRunRoutines)
            animatorController.StartRoutine(AttackWaiter());
    }

    /// <summary>Cancels the current attack. The effect of an ultimate still plays to its end.</summary>
    public void CancelAttack()
    {
        usingSkill = usingUltimate = isAttacking = false;
        if (character.isDead)
            skillToRepeat = null;
        if (IsUsingAnythingButTheUltimate)
            currentAttack?.CancelAttack();
    }

    public void StunEnd() => AttackEnd();

    public void ResetAttackStatus() => isAttacking = false;

    bool CanRunRoutines => animatorController != null && animatorController.Object.ActiveInHierarchy;

    /// <summary>Starts the next attack. Returns false if everything is on cooldown, so that the caller tries again later.</summary>
    bool TryNextAttack()
    {
        if (character.isDead || !isAttacking)
            return true;
        if (!character.shouldAttack)
        {
            isAttacking = false;
            return true;
        }
        if (skillToRepeat is not null)
            UseSkill(skillToRepeat, 100);
        else if (GetNextSkillIndex() is >= 0 and var index)
            UseSkill(index, 100);
        else if (!isBasicAttackOnCooldown)
            UseBasicAttack();
        else
            return false;
        return true;
    }

    IEnumerator<Wait> RetryNextAttack()
    {
        int attacks = totalAttackCount;
        do
        {
            for (int i = 0; i < StepsBetweenTries; i++)
                yield return Wait.PhysicsStep;
        }
        // Stops if another attack, such as the ultimate, has started in the meantime.
        while (attacks == totalAttackCount && !TryNextAttack());
    }

    IEnumerator<Wait> AttackWaiter()
    {
        (currentAttackSO, usingSkill) = (null, false);
        float speed = animatorController.GetAttackSpeed();
        yield return Wait.Seconds(speed > 0 ? Pause / speed : Pause);
        if (character.shouldAttack)
            Attack();
    }

    void UseBasicAttack()
    {
        basicAttackCount++;
        totalAttackCount++;
        basicAttackToUse = Dice.Range(0, basic_Attacks.Count);
        var attack = basic_Attacks[basicAttackToUse];
        var data = PrepareAttack(attack);
        character.UsingBasicAttack(data);
        currentAttack = attack.Attack(data, null);
        if (attack.cooldown != 0)
            isBasicAttackOnCooldown = StartCooldown(BasicCooldownName, attack.cooldown);
    }

    /// <summary>
    /// Returns the data for one use of an attack. If the attack has settings
    /// for its target, the fighter first chooses his target by these settings.
    /// </summary>
    AttackData PrepareAttack(Attack_Base_SO attack, int skillLevel = 0)
    {
        // Resets the watchdog's timer, because waiting for a cooldown isn't part of the attack.
        (currentAttackSO, attackStuckControlTimer) = (attack, 0);
        animatorController.AwaitAttackEnd();
        if (attack.useTargetSettings)
            character.TryRetargetEnemyForAttackWithTargetSettings(attack);
        return new()
        {
            attackerCharacter = character,
            animator = animatorController,
            attack_SO = attack,
            skillLevel = skillLevel,
            targetCharacter = character.currentAttackingTarget.OrNull()?.Object.Get<Character_InGame>(),
        };
    }

    // ------------------------------------------------------------ the watchdog

    IEnumerator<Wait> CheckIfAttackIsStuck()
    {
        while (true)
        {
            yield return Wait.Seconds(CheckInterval);
            // A hit freezes an enemy's animation for a moment. That time isn't
            // counted, or an enemy who is hit all the time would seem stuck.
            if (animatorController.animator is not { Speed: 0 })
                attackStuckControlTimer += CheckInterval;
            // Also checks usingSkill: a skill on the way to the target doesn't set isAttacking, but can get stuck, too.
            if ((isAttacking || usingSkill) && attackStuckControlTimer >= TimeLimit())
            {
                Unstuck?.Invoke(currentAttackSO);
                AttackEnd();
            }
            else if (isAttacking)
            {
                skillLockControlTimer = ultimateLockControlTimer = 0;
            }
            else
            {
                ClearLocks();
            }
        }
    }

    float TimeLimit()
    {
        float seconds = usingSkill || usingUltimate ? LongestSkill : LongestAttack;
        return currentAttackSO is { hasDuration: true } lasting ? MathF.Max(seconds, lasting.duration + BeyondDuration) : seconds;
    }

    /// <summary>Clears flags that are left over from an earlier attack, so that the fighter can attack again.</summary>
    void ClearLocks()
    {
        if (usingUltimate && (ultimateLockControlTimer += CheckInterval) < LongestLock)
        {
            skillLockControlTimer = 0;
            return;
        }
        (usingUltimate, ultimateLockControlTimer) = (false, 0);
        bool isLocked = usingSkill && character.shouldAttack;
        if (isLocked && (skillLockControlTimer += CheckInterval) < LongestLock)
            return;
        skillLockControlTimer = 0;
        if (isLocked)
            animatorController.StartRoutine(AttackWaiter());
    }
}
