namespace Game;

/// <summary>A skill of one hero, whether it is learned or not, or an attack of one enemy.</summary>
public class Skill_Data
{
    /// <summary>Id of the skill in the skill tree; -1 for an enemy's attack.</summary>
    public int skillId;
    public int requiredPointsToUpgrade;
    public Attack_Base_SO skill_SO;

    /// <summary>One of these skills must be learned first. The list belongs to the skill's definition, so don't change it.</summary>
    public List<Skill_Data_SO> prequisites = [];

    /// <summary>Level of the skill; 0 if it isn't learned yet.</summary>
    public int skillLevel;
    public Sprite skillImage;
    public string skillName, skillNameLocalizationKey;
    public string skillExplnation, skillExplanationLocalizationKey;
    public bool isUltimate;
    public SkillType skillType;
    public ElementType attackType;

    /// <summary>Charge that an ultimate needs before it can be used.</summary>
    public int ultimateMaxFill;
    public float ultimateCurrentFill;

    /// <summary>Copies the values of a skill's definition. The level doesn't change.</summary>
    public void SetSkillData(Skill_Data_SO skillDataSO)
    {
        skillId = skillDataSO.skillId;
        requiredPointsToUpgrade = skillDataSO.requiredPointsToUpgrade;
        skill_SO = skillDataSO.skill_SO;
        prequisites = skillDataSO.prequisites;
        skillImage = skillDataSO.skillImage;
        skillName = skillDataSO.skillName;
        skillNameLocalizationKey = skillDataSO.skillNameLocalizationKey;
        skillExplnation = skillDataSO.skillExplanation;
        skillExplanationLocalizationKey = skillDataSO.skillExplanationLocalizationKey;
        isUltimate = skillDataSO.isUltimate;
        skillType = skillDataSO.skillType;
        attackType = skillDataSO.attackType;
        ultimateMaxFill = skillDataSO.ultimateMaxFill;
    }

    /// <summary>Sets the values for an enemy's attack, which doesn't have to be learned.</summary>
    public void SetSkillData(Attack_Base_SO attackBaseSO)
    {
        skill_SO = attackBaseSO;
        skillId = requiredPointsToUpgrade = -1;
        skillLevel = 1;
        skillName = attackBaseSO.skillName;
        isUltimate = false;
        skillType = SkillType.Melee;
    }
}
