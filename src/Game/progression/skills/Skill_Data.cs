namespace Game;

/// <summary>A skill as one hero has learned it.</summary>
public class Skill_Data
{
    /// <summary>The skill's id in the tree; -1 for a plain attack.</summary>
    public int skillId;
    public int requiredPointsToUpgrade;
    public Attack_Base_SO skill_SO;

    /// <summary>The tree's own list.</summary>
    public List<Skill_Data_SO> prequisites = [];

    /// <summary>0 is not learned yet.</summary>
    public int skillLevel;
    public Sprite skillImage;
    public string skillName, skillNameLocalizationKey;
    public string skillExplnation, skillExplanationLocalizationKey;
    public bool isUltimate;
    public SkillType skillType;
    public ElementType attackType;

    /// <summary>Charge that an ultimate needs, and has.</summary>
    public int ultimateMaxFill;
    public float ultimateCurrentFill;

    /// <summary>Becomes the skill of this definition, not learned yet.</summary>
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

    /// <summary>Becomes a plain attack, which everybody who has it knows.</summary>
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
