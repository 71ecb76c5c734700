namespace Game;

/// <summary>Definition of an attack or skill of a hero or an enemy.</summary>
public class Attack_Base_SO : DataAsset
{
    /// <summary>Name of the definition. It is also used as id and skill name, unless these are set.</summary>
    public override string Name
    {
        get => base.Name;
        set => (base.Name, id, skillName) = (value, id ?? value, skillName ?? value);
    }

    public string id;

    /// <summary>Name by which the skill's cooldown and level are found.</summary>
    public string skillName;

    // Numbers that select the animation. Negative if the attack has none.
    public int triggerNumber, actionNumber;

    /// <summary>Seconds between two uses. 0 means no cooldown.</summary>
    public float cooldown;

    public bool dealDamage;

    /// <summary>Damage in per cent of a basic hit. 0 means exactly one basic hit, and a negative value no damage.</summary>
    public float damagePercentage;
    public float damagePercentageIncreaseWithSkillLevelUp;

    public StatusEffect statusEffect;

    /// <summary>Whether the status effect lasts longer at higher skill levels.</summary>
    public bool useStatusEffectTimer;
    public ElementType elementType;

    /// <summary>Whether each hit heals the attacker by <see cref="lifeStealPercentage"/> per cent of his own maximum health.</summary>
    public bool isLifeSteal;
    public float lifeStealPercentage;

    public bool isAffectedByAttackSpeed;

    /// <summary>Whether the attack lasts for <see cref="duration"/> seconds.</summary>
    public bool hasDuration;
    public float duration;

    // Whether duration, cooldown and range improve with the skill's level, and by how much per level.
    public bool upgradeDuration;
    public float durationIncreasePerLevel;
    public bool upgradeCooldown;
    public float cooldoownReductionPerLevel;
    public bool upgradeRange;
    public float baseRange;
    public float rangeIncreasePerLevel;

    // Whether the camera shakes, and when: with each hit, at an animation event, or shakeTime seconds after the effect has appeared.
    public bool cameraShake;
    public bool shakeWithDmg, shakeWithAnimationEvent, shakeWithTime;
    public float shakeTime;

    public bool useHitSfx;
    public HitSfxData hitSfxData;

    public bool isGuaranteedCrit;
    public bool dontAutoPlayParticle;

    public bool useMultipleTimesBeforeCooldown;
    public int numberOfTimesToUseBeforeCooldown;

    /// <summary>
    /// Whether an extra effect appears on the attacker when the attack starts. With <see cref="spawnExtraParticleOnSpecificLimb"/>, it
    /// appears on the first limb whose flag is true.
    /// </summary>
    public bool spawnExtraParticleOnSelf;
    public Template? extraParticleOnSelf;
    public bool spawnExtraParticleOnSpecificLimb;
    public bool extraParticleOnHead, extraParticleOnChest, extraParticleOnLeftHand, extraParticleOnRightHand, extraParticleOnJaw;

    /// <summary>Whether the attack first looks for another target, by the settings below.</summary>
    public bool useTargetSettings;
    public bool targetFarthestAway;
    public float targetRangeForTargetSettings;
    public bool targetClosest;
    public bool returnToOldTargetAfterAttack = true;
    public CharacterClass tryTargetSpecificClass;

    public bool useOutsideOfCombat;

    /// <summary>Threat for each hit. In addition, each point of damage or healing counts <see cref="threatMultiplier"/>.</summary>
    public float threatFlat;
    public float threatMultiplier = 1;

    /// <summary>Starts one use of the attack, and returns the object that carries it out. This base version starts nothing.</summary>
    public virtual Attack? Attack(AttackData attackData, Attack? attack) => attack;

    public virtual bool CanUseSkill(Character_InGame character) => true;

    public bool HasMove => triggerNumber >= 0 && actionNumber >= 0;

    /// <summary>Returns a value of a hero's skill at this level. Null for attacks that don't belong to a skill tree.</summary>
    public float? Upgraded(SkillUpgradeType type, int skillLevel) =>
        GlobalVariables.Instance.GetSkillDataSOFromSkillAttackSO(this)?.GetUpgradedValueTotal(type, skillLevel);

    /// <summary>Starts the executor of an attack with this definition, and returns the executor.</summary>
    protected T Start<T>(T executor, AttackData attackData) where T : Attack
    {
        attackData.attack_SO = this;
        executor.StartAttack(attackData);
        return executor;
    }

    /// <summary>Copies the hero's attack speed into the data of the attack. Enemies have no such stat, so theirs stays 1.</summary>
    protected void TakeAttackSpeed(AttackData attackData)
    {
        if (isAffectedByAttackSpeed && attackData.attackerCharacter.characterData is { } hero)
            attackData.attackSpeed = (float)hero.GetStatValue(StatType.AttackSpeed);
    }
}
