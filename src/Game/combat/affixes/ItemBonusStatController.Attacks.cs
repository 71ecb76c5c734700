using static Game.MythicAffix;

namespace Game;

// Affixes that take effect when their hero attacks or hits, or when an enemy appears or dies.
partial class ItemBonusStatController
{
    /// <summary>Seconds by which a skill's cooldown is shortened to end it at once.</summary>
    const float WholeCooldown = 100;

    const float EpidemicRange = 5;

    /// <summary>Skills and ultimates used since the affix Gathering Thunder (id 123) last took effect.</summary>
    public int skillUsedCountFor123;
    public Attack_Base_SO? lastSkillUsed;

    /// <summary>How many times in a row the hero has used a skill of the same element as the previous skill.</summary>
    public int sameElementSkillUsedCount;
    public ElementType lastUsedSkillElement;
    public SceneObject? lastAttackedEnemy;

    // ------------------------------------------------------------ when an attack begins

    public void UsingBasicAttack(AttackData attackData) => AttackingEnemy(attackData);

    public void UsingSkill(AttackData attackData)
    {
        var skill = attackData.attack_SO!;
        BeginSkill(attackData);
        TrySuddenIdea();
        TryGatheringThunder(attackData);
        TryChangeOfWind(attackData);
        if (Has(Echo) && !IsActive(Echo) && Attacks.skillToRepeat is null && RollSucceeds(ValueOnItem(Echo)))
        {
            ActivateBonusStat(Echo);
            Hero.RepeatSkill(skill, 100);
        }
        TryCinderTrail(attackData);
        if (skill.elementType == ElementType.Poison && attackData.targetCharacter != null && Has(BadBlood) && RollSucceeds(Value(BadBlood)))
            Strike(BadBlood, Value(BadBlood, 1), attackData.targetCharacter);
    }

    public void UsingUltimate(AttackData attackData)
    {
        BeginSkill(attackData);
        if (Has(Encore) && RollSucceeds(Value(Encore)))
            Hero.UseUltimate(isRepeat: true, 100);
        TrySuddenIdea();
        TryGatheringThunder(attackData);
        TryCinderTrail(attackData);
    }

    public void UltimateReady()
    {
        if (!IsReady(RisingStorm))
            return;
        ActivateBonusStat(RisingStorm);
        AddToStat(StatType.AttackSpeed, ValueOnItem(RisingStorm, 1));
    }

    void AttackingEnemy(AttackData attackData)
    {
        if (attackData.attack_SO is { dealDamage: true })
            Hero.GetHealed(Value(Affix.HealOnAttack), Hero, false);
        if (!tookDamageAfterAttacking && Has(Untouched))
            CutAllCooldowns(Value(Untouched));
        if (attackData.targetCharacter.OrNull() is { } target)
        {
            if (IsEveryNthAttack(3) && Has(Drumbeat))
            {
                CutAllCooldowns(1);
                Strike(Drumbeat, Value(Drumbeat), target);
            }
            if (IsEveryNthAttack(5) && Has(FifthHammer))
                Strike(FifthHammer, Value(FifthHammer), target);
        }
        tookDamageAfterAttacking = false;
    }

    void BeginSkill(AttackData attackData)
    {
        AttackingEnemy(attackData);
        lastSkillUsed = attackData.attack_SO;
        skillUsedCountFor123++;
        if (!Has(MarchingSong))
            return;
        if (CanStack(MarchingSong))
            HastenParty(ValueOnItem(MarchingSong));
        ActivateBonusStat(MarchingSong);
    }

    void TrySuddenIdea()
    {
        if (Has(SuddenIdea) && RollSucceeds(Value(SuddenIdea)))
            CutRandomCooldown(WholeCooldown);
    }

    void TryGatheringThunder(AttackData attackData)
    {
        if (skillUsedCountFor123 < 4 || attackData.attack_SO!.elementType != ElementType.Lightning || !Has(GatheringThunder))
            return;
        skillUsedCountFor123 = 0;
        attackData.forceStun = true;
        attackData.effectiveness += Value(GatheringThunder);
    }

    void TryChangeOfWind(AttackData attackData)
    {
        var element = attackData.attack_SO!.elementType;
        if (element == lastUsedSkillElement)
        {
            sameElementSkillUsedCount++;
            return;
        }
        if (sameElementSkillUsedCount > 0)
            attackData.effectiveness += Value(ChangeOfWind);
        (lastUsedSkillElement, sameElementSkillUsedCount) = (element, 0);
    }

    void TryCinderTrail(AttackData attackData)
    {
        var skill = attackData.attack_SO!;
        if (skill.elementType != ElementType.Fire || attackData.targetCharacter == null || !Has(CinderTrail) || skill == Mythic(CinderTrail).attackSO)
            return;
        Strike(CinderTrail, Value(CinderTrail), attackData.targetCharacter);
        ActivateBonusStat(CinderTrail);
    }

    // ------------------------------------------------------------ when an attack hits

    /// <summary>
    /// Poisons the target of a critical hit if the hero has the affix Festering Wounds and can add another stack of it. The first poison
    /// has the usual strength, and later ones depend on the number of stacks.
    /// </summary>
    public void DealingCritDamage(DamageData damageData, AttackData attackData)
    {
        if (!Has(FesteringWounds) || !CanStack(FesteringWounds) || attackData.targetCharacter.OrNull() is not { } target)
            return;
        damageData.statusEffectDamagePercentageOverride = Value(FesteringWounds);
        target.ApplyStatusEffect(new() { attackerCharacter = attackData.attackerCharacter, targetCharacter = target },
            damageData, StatusEffect.Poison);
        ActivateBonusStat(FesteringWounds);
    }

    public void Hit(AttackData attackData)
    {
        var target = attackData.targetCharacter!;
        if (target.Object == lastAttackedEnemy && !target.isDead && Has(Obsession))
        {
            if (CanStack(Obsession))
                AddToStat(StatType.CriticalStrikeChance, ValueOnItem(Obsession));
            itemBonusStatStackController.IncreaseStack(Mythic(Obsession), 1);
        }
        lastAttackedEnemy = target.Object;
    }

    // ------------------------------------------------------------ when enemies appear or die

    public void KillingBlowCallback()
    {
        if (IsReady(BloodRush))
        {
            ActivateBonusStat(BloodRush);
            AddToStat(StatType.AttackSpeed, ValueOnItem(BloodRush));
        }
        if (!Has(FeedingFrenzy))
            return;
        if (CanStack(FeedingFrenzy))
            Hasten(Hero, ValueOnItem(FeedingFrenzy));
        ActivateBonusStat(FeedingFrenzy);
    }

    public void FocusedAttackingTargetDied()
    {
        Hero.GetHealed(Value(Affix.HealOnKill), Hero, false);
        if (!Has(Obsession))
            return;
        AddToStat(StatType.CriticalStrikeChance, -ValueOnItem(Obsession) * itemBonusStatStackController.GetStackCount(Mythic(Obsession)));
        itemBonusStatStackController.ClearStack(Mythic(Obsession));
    }

    public void EnemySpawned(Enemy_Base enemy)
    {
        if (Has(PowderKeg))
            _ = new ApplyItemBonusStatExplosionAfterDeath(Hero, enemy.Object, Value(PowderKeg));
    }

    /// <summary>
    /// Poisons enemies near a dead enemy who was poisoned, if the hero has the affix Epidemic. The strength of the new poison depends on
    /// the damage of one tick of the old one.
    /// </summary>
    public void EnemyDied(Enemy_Base enemy)
    {
        if (!Has(Epidemic) || enemy.GetStatusEffect(StatusEffect.Poison) is not StatusEffect_Timed_Damage poison)
            return;
        // Loops over a copy, because the new poison can kill another enemy at once.
        // That calls this method again, which may change the list.
        foreach (var next in EventManager.GetEnemiesByRange(enemy.agent, EpidemicRange, true)?.ToArray() ?? [])
        {
            var spread = new AttackData { attackerCharacter = Hero, targetCharacter = next, effectiveness = Value(Epidemic), animate = false };
            if (next != enemy)
                next.ApplyStatusEffect(spread, new() { damage = poison._Damage }, StatusEffect.Poison);
        }
    }

    // ------------------------------------------------------------ cooldowns

    void CutRandomCooldown(float seconds)
    {
        if (Attacks?.GetRandomSkillOnCooldown() is { } skill)
            CutCooldown(Hero, skill, seconds);
    }

    void CutAllCooldowns(float seconds)
    {
        foreach (var skill in Attacks.GetAllSkillsOnCooldown())
            CutCooldown(Hero, skill, seconds);
    }

    internal static void CutCooldown(Character_InGame hero, Skill_Data skill, float seconds) =>
        TimerManager.Instance.ReduceRemainingTime(hero.attackControler.GetSkillCooldownName(skill.skill_SO), seconds);
}
