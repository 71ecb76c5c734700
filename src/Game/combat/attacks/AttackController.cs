namespace Game;

/// <summary>
/// Decides what a fighter does whenever he may attack, and begins anew after every attack. Its routines run on his <see cref="AnimatorController"/>.
/// This file holds the loop and its watchdog; the others hold skills, cooldowns and the ultimate.
/// </summary>
public sealed partial class AttackController
{
    /// <summary>Seconds between two attacks, at an attack speed of 1.</summary>
    const float Pause = .2f;
    const int StepsBetweenDecisions = 4;

    // Seconds: how often the watchdog looks, how long an attack may take, and how long a mark may outlive its attack.
    const float Look = .5f, LongestAttack = 4, LongestSkill = 8, BeyondDuration = 1.5f, LongestLock = 1;

    public Character_InGame character;
    public int basicAttackToUse;

    /// <summary>The fighter's own list. Its order is the order in which he likes them.</summary>
    public List<Skill_Data> skills;
    public List<Attack_Base_SO> basic_Attacks;
    public AnimatorController animatorController;

    // What he does, by isAttacking, usingSkill and usingUltimate:
    //   no   no   no    nothing, or he pauses after an attack
    //   yes  no   no    the loop decides, maybe until something has cooled down, or a plain attack is under way
    //   yes  yes  no    a skill that the loop has chosen, one that is used outside of combat, or the ultimate before its move
    //   no   yes  no    a skill on the way to the target: once he is there, the loop may begin
    //   yes  yes  yes   the ultimate, from the first moment of its move on
    // Any other mark has outlived its attack, and the watchdog takes it back.
    public bool isAttacking, usingSkill;
    public Attack_Base_SO? currentAttackSO;
    public Attack? currentAttack;

    // Affixes count along. Only heroes count their skills.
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
            // Marked for good, so that the loop never chooses it.
            (ultimate, isSkillOnCooldown[i]) = (skills[i], true);
            ultimate.ultimateCurrentFill = 0;
        }
        SetUpCooldowns();
        if (GlobalVariables.Instance.gameState == GameState.LoadingGameScene)
            StockEffects();
        animatorController.StartRoutine(CheckIfAttackIsStuck());
    }

    /// <summary>The watchdog has ended an attack that never said that it was over. With sound content it never does.</summary>
    public event Action<Attack_Base_SO?>? Unstuck;

    public Attack_Base_SO? CurrentAttackSO => currentAttackSO;
    public bool IsAttacking => isAttacking;

    bool IsHero => character.characterData is not null;

    /// <summary>Starts the loop, unless it runs. Every start charges the ultimate.</summary>
    public void Attack()
    {
        if (isAttacking || usingUltimate)
            return;
        (attackStuckControlTimer, isAttacking) = (0, true);
        if (!Decide())
            animatorController.StartRoutine(DecideAgain());
        ChargeUltimate();
    }

    /// <summary>
    /// A hero uses a skill a few times in a run, and his plain attacks all the time. Enemies live through a few attacks each, and share their
    /// stock. So do all attacks that bring the same status.
    /// </summary>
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

    /// <summary>An ultimate that is under way plays out.</summary>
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

    /// <summary>False while everything is cooling down.</summary>
    bool Decide()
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

    IEnumerator<Wait> DecideAgain()
    {
        int attacks = totalAttackCount;
        do
        {
            for (int i = 0; i < StepsBetweenDecisions; i++)
                yield return Wait.PhysicsStep;
        }
        // An ultimate may have come in between.
        while (attacks == totalAttackCount && !Decide());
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
        var data = Begin(attack);
        character.UsingBasicAttack(data);
        currentAttack = attack.Attack(data, null);
        if (attack.cooldown != 0)
            isBasicAttackOnCooldown = StartCooldown(BasicCooldownName, attack.cooldown);
    }

    /// <summary>Lets the attack choose its target, and describes its use.</summary>
    AttackData Begin(Attack_Base_SO attack, int skillLevel = 0)
    {
        // The wait for a cooldown doesn't count against it: a slowed caster needs all the watchdog's patience for his move.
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
            yield return Wait.Seconds(Look);
            // Every hit holds an enemy still for a moment. One who is slowed and hit from all sides is slow, not stuck.
            if (animatorController.animator is not { Speed: 0 })
                attackStuckControlTimer += Look;
            // A skill that is used on the way to the target doesn't count as attacking, and can get stuck all the same.
            if ((isAttacking || usingSkill) && attackStuckControlTimer >= Patience())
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

    float Patience()
    {
        float seconds = usingSkill || usingUltimate ? LongestSkill : LongestAttack;
        return currentAttackSO is { hasDuration: true } lasting ? MathF.Max(seconds, lasting.duration + BeyondDuration) : seconds;
    }

    /// <summary>Takes back marks that have outlived their attack.</summary>
    void ClearLocks()
    {
        if (usingUltimate && (ultimateLockControlTimer += Look) < LongestLock)
        {
            skillLockControlTimer = 0;
            return;
        }
        (usingUltimate, ultimateLockControlTimer) = (false, 0);
        bool isLocked = usingSkill && character.shouldAttack;
        if (isLocked && (skillLockControlTimer += Look) < LongestLock)
            return;
        skillLockControlTimer = 0;
        if (isLocked)
            animatorController.StartRoutine(AttackWaiter());
    }
}
