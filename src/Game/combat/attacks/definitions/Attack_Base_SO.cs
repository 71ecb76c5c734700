namespace Game;

/// <summary>An attack or skill of anybody who fights.</summary>
public class Attack_Base_SO : DataAsset
{
    /// <summary>The same as its id and its skill's name, unless those are written.</summary>
    public override string Name
    {
        get => base.Name;
        set => (base.Name, id, skillName) = (value, id ?? value, skillName ?? value);
    }

    public string id;

    /// <summary>Names the cooldown and finds the skill's level.</summary>
    public string skillName;

    // The animation; below 0 for none.
    public int triggerNumber, actionNumber;

    /// <summary>Seconds between two uses; 0 for none.</summary>
    public float cooldown;

    public bool dealDamage;

    /// <summary>0 is the fighter's plain damage, below 0 is no damage.</summary>
    public float damagePercentage;
    public float damagePercentageIncreaseWithSkillLevelUp;

    public StatusEffect statusEffect;

    /// <summary>How long the status effect lasts grows with the skill.</summary>
    public bool useStatusEffectTimer;
    public ElementType elementType;

    /// <summary>Heals the attacker by this many per cent of his own maximum health with every hit.</summary>
    public bool isLifeSteal;
    public float lifeStealPercentage;

    public bool isAffectedByAttackSpeed;

    /// <summary>Lasts <see cref="duration"/> seconds.</summary>
    public bool hasDuration;
    public float duration;

    // What grows with the skill's level, and by how much.
    public bool upgradeDuration;
    public float durationIncreasePerLevel;
    public bool upgradeCooldown;
    public float cooldoownReductionPerLevel;
    public bool upgradeRange;
    public float baseRange;
    public float rangeIncreasePerLevel;

    // The camera shakes with each hit, at the animation's mark, or shakeTime seconds after the start.
    public bool cameraShake;
    public bool shakeWithDmg, shakeWithAnimationEvent, shakeWithTime;
    public float shakeTime;

    public bool useHitSfx;
    public HitSfxData hitSfxData;

    public bool isGuaranteedCrit;
    public bool dontAutoPlayParticle;

    public bool useMultipleTimesBeforeCooldown;
    public int numberOfTimesToUseBeforeCooldown;

    /// <summary>An effect on the attacker as the attack starts; on a limb, the first one that is switched on.</summary>
    public bool spawnExtraParticleOnSelf;
    public Template? extraParticleOnSelf;
    public bool spawnExtraParticleOnSpecificLimb;
    public bool extraParticleOnHead, extraParticleOnChest, extraParticleOnLeftHand, extraParticleOnRightHand, extraParticleOnJaw;

    /// <summary>Chooses another target first.</summary>
    public bool useTargetSettings;
    public bool targetFarthestAway;
    public float targetRangeForTargetSettings;
    public bool targetClosest;
    public bool returnToOldTargetAfterAttack = true;
    public CharacterClass tryTargetSpecificClass;

    public bool useOutsideOfCombat;

    /// <summary>Threat of one hit, and of one point of damage or healing.</summary>
    public float threatFlat;
    public float threatMultiplier = 1;

    /// <summary>Starts one use and answers who carries it out. A definition of no kind starts nothing.</summary>
    public virtual Attack? Attack(AttackData attackData, Attack? attack) => attack;

    public virtual bool CanUseSkill(Character_InGame character) => true;

    public bool HasMove => triggerNumber >= 0 && actionNumber >= 0;

    /// <summary>What a hero's skill has grown to at this level. None for attacks that no skill tree holds.</summary>
    public float? Upgraded(SkillUpgradeType type, int skillLevel) =>
        GlobalVariables.Instance.GetSkillDataSOFromSkillAttackSO(this)?.GetUpgradedValueTotal(type, skillLevel);

    /// <summary>What every kind of attack begins with.</summary>
    protected T Start<T>(T executor, AttackData attackData) where T : Attack
    {
        attackData.attack_SO = this;
        executor.StartAttack(attackData);
        return executor;
    }

    /// <summary>Only heroes have a speed of their own.</summary>
    protected void TakeAttackSpeed(AttackData attackData)
    {
        if (isAffectedByAttackSpeed && attackData.attackerCharacter.characterData is { } hero)
            attackData.attackSpeed = (float)hero.GetStatValue(StatType.AttackSpeed);
    }
}
