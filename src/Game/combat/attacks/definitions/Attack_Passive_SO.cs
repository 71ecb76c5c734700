namespace Game;

/// <summary>A passive skill. It works all the time once a hero has learned it.</summary>
public class Attack_Passive_SO : Attack_Base_SO
{
    public StatType statType;
    public float passiveBuffPercentage;
    public float percentageIncreaseOnLevelUp;

    /// <summary>Whether the bonus is for the whole party, as long as the hero with this skill belongs to it.</summary>
    public bool applyToAllParty;

    public StatType StatType => statType;
    public float PassiveBuffPercentage => passiveBuffPercentage;
    public float PercentageIncreaseOnLevelUp => percentageIncreaseOnLevelUp;
    public bool ApplyToAllParty => applyToAllParty;

    /// <summary>Returns by how many per cent the skill raises the hero's stat. The increase per level is also added for level 1.</summary>
    internal float GetStatBonus(int level) => passiveBuffPercentage + percentageIncreaseOnLevelUp * level;
}
