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

    // Numbers that select the animation. Negative if the attack has no animation.
    public int triggerNumber, actionNumber;

    /// <summary>Cooldown in seconds, before upgrades and affixes. 0 means no cooldown.</summary>
    public float cooldown;

    public bool dealDamage;

    /// <summary>Damage in per cent of a basic hit. 0 means the damage of a basic hit, and a negative value means no damage.</summary>
    public float damagePercentage;
    public float damagePercentageIncreaseWithSkillLevelUp;

    public StatusEffect statusEffect;

    /// <summary>Whether higher levels of the skill can lengthen the status effect separately from the attack.</summary>
    public bool useStatusEffectTimer;
    public ElementType elementType;

    /// <summary>Whether each hit heals the attacker by <see cref="lifeStealPercentage"/> per cent of his own maximum health.</summary>
    public bool isLifeSteal;
    public float lifeStealPercentage;

    public bool isAffectedByAttackSpeed;

    /// <summary>Whether the attack lasts for <see cref="duration"/> seconds.</summary>
    public bool hasDuration;
    public float duration;

    /// <summary>Whether some levels of the skill make the attack last longer.</summary>
    public bool upgradeDuration;

    /// <summary>Seconds that are added each time a skill level improves the duration.</summary>
    public float durationIncreasePerLevel;

    /// <summary>Whether some levels of the skill shorten the cooldown.</summary>
    public bool upgradeCooldown;

    /// <summary>Seconds that are taken off each time a skill level improves the cooldown.</summary>
    public float cooldoownReductionPerLevel;

    /// <summary>Whether some levels of the skill enlarge the area that the attack hits.</summary>
    public bool upgradeRange;
    public float baseRange;
    public float rangeIncreasePerLevel;

    /// <summary>Whether the attack can shake the camera. If false, the other settings for shaking are ignored.</summary>
    public bool cameraShake;

    /// <summary>Whether the camera shakes at each hit.</summary>
    public bool shakeWithDmg;

    /// <summary>Whether the camera shakes at the animation event "CameraShake".</summary>
    public bool shakeWithAnimationEvent;

    /// <summary>Whether the camera shakes <see cref="shakeTime"/> seconds after the effect has appeared.</summary>
    public bool shakeWithTime;
    public float shakeTime;

    public bool useHitSfx;
    public HitSfxData hitSfxData;

    public bool isGuaranteedCrit;
    public bool dontAutoPlayParticle;

    public bool useMultipleTimesBeforeCooldown;
    public int numberOfTimesToUseBeforeCooldown;

    /// <summary>Whether an extra effect appears on the attacker when the attack starts.</summary>
    public bool spawnExtraParticleOnSelf;
    public Template? extraParticleOnSelf;

    /// <summary>Whether the extra effect appears on a limb: the first one whose flag is true.</summary>
    public bool spawnExtraParticleOnSpecificLimb;
    public bool extraParticleOnHead, extraParticleOnChest, extraParticleOnLeftHand, extraParticleOnRightHand, extraParticleOnJaw;

    /// <summary>Whether the attacker first chooses another target for this attack. The fields below decide which one.</summary>
    public bool useTargetSettings;
    public bool targetFarthestAway;
    public float targetRangeForTargetSettings;
    public bool targetClosest;
    public bool returnToOldTargetAfterAttack = true;
    public CharacterClass tryTargetSpecificClass;

    public bool useOutsideOfCombat;

    /// <summary>Threat for each hit, no matter how much damage or healing it does.</summary>
    public float threatFlat;

    /// <summary>Threat for each point of damage or healing.</summary>
    public float threatMultiplier = 1;

    /// <summary>Starts one use of the attack, and returns the object that executes it. This base version starts nothing.</summary>
    public virtual Attack? Attack(AttackData attackData, Attack? attack) => attack;

    public virtual bool CanUseSkill(Character_InGame character) => true;

    public bool HasMove => triggerNumber >= 0 && actionNumber >= 0;

    /// <summary>Returns a value of a hero's skill at the given level. Null for attacks that don't belong to a skill tree.</summary>
    public float? Upgraded(SkillUpgradeType type, int skillLevel) =>
        GlobalVariables.Instance.GetSkillDataSOFromSkillAttackSO(this)?.GetUpgradedValueTotal(type, skillLevel);

    /// <summary>Starts the executor of an attack with this definition, and returns the executor.</summary>
    protected T Start<T>(T executor, AttackData attackData) where T : Attack
    {
        attackData.attack_SO = this;
        executor.StartAttack(attackData);
        return executor;
    }

    /// <summary>Copies the hero's attack speed into the attack's data, if the attack depends on it. Enemies have no such stat.</summary>
    protected void TakeAttackSpeed(AttackData attackData)
    {
        if (isAffectedByAttackSpeed && attackData.attackerCharacter.characterData is { } hero)
            attackData.attackSpeed = (float)hero.GetStatValue(StatType.AttackSpeed);
    }
}
