namespace Game;

/// <summary>What one more level of a skill improves.</summary>
public enum SkillUpgradeType { Main, Duration, Cooldown, Range, MainStatusEffect, DurationStatusEffect }

/// <summary>Colour of an ultimate's button.</summary>
public enum UltiButtinUiColorEnum { NA, Red, Orange, Green, Blue, Yellow, Purple }

/// <summary>A skill in the tree of a hero class.</summary>
public class Skill_Data_SO : DataAsset
{
    /// <summary>Unique over all trees; saved heroes refer to it.</summary>
    public int skillId;
    public Sprite skillImage;
    public string skillName, skillNameLocalizationKey;
    public string skillExplanation, skillExplanationLocalizationKey, skillNextLevelExplanation;

    /// <summary>Skill points for one level.</summary>
    public int requiredPointsToUpgrade;

    /// <summary>One of these must be learned first.</summary>
    public List<Skill_Data_SO> prequisites = [];

    /// <summary>What the skill does in a fight.</summary>
    public Attack_Base_SO skill_SO;
    public bool isUltimate;
    public UltiButtinUiColorEnum ultiButtinUiColorEnum;
    public SkillType skillType;
    public ElementType attackType;

    /// <summary>Charge that an ultimate needs.</summary>
    public int ultimateMaxFill = 100;

    public int UltimateMaxFill => ultimateMaxFill;
}

/// <summary>The skill tree of a hero class.</summary>
public class SkillDatas_SO : DataAsset
{
    /// <summary>In tree order.</summary>
    public List<Skill_Data_SO> attacks = [];
    public CharacterClass characterClass;
}
