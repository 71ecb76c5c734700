namespace Game;

/// <summary>A skill that works by being learned.</summary>
public class Attack_Passive_SO : Attack_Base_SO
{
    public StatType statType;
    public float passiveBuffPercentage;
    public float percentageIncreaseOnLevelUp;

    /// <summary>Every hero of the party has it, as long as this one is in it.</summary>
    public bool applyToAllParty;

    public StatType StatType => statType;
    public float PassiveBuffPercentage => passiveBuffPercentage;
    public float PercentageIncreaseOnLevelUp => percentageIncreaseOnLevelUp;
    public bool ApplyToAllParty => applyToAllParty;

    /// <summary>Per cent that a hero's stat gains by it. Every level of the skill counts, also the first.</summary>
    internal float GetStatBonus(int level) => passiveBuffPercentage + percentageIncreaseOnLevelUp * level;
}
