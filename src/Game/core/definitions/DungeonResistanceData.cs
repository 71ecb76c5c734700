namespace Game;

/// <summary>Which element a dungeon's enemies withstand, and how well.</summary>
public class DungeonResistanceData
{
    // The boss alone; counts only in a dungeon without a general resistance.
    public bool bossHasResistance;
    public ElementType bossResistanceElementType;
    public bool setCustomResistanceAmountForBoss;
    public float customResistanceAmountForBoss;

    // Everybody: bosses always, others by this percentage.
    public bool hasDungeonGeneralResistance;
    public ElementType dungeonResistanceElementType;
    public float percentageOfMobsThatWillHaveResistance = 100;
    public bool setCustomResistanceAmountForDungeon;
    public float customResistanceAmountForDungeon;

    public bool BossHasResistance => bossHasResistance;
    public ElementType BossResistanceElementType => bossResistanceElementType;
    public bool SetCustomResistanceAmountForBoss => setCustomResistanceAmountForBoss;
    public float CustomResistanceAmountForBoss => customResistanceAmountForBoss;
    public bool HasDungeonGeneralResistance => hasDungeonGeneralResistance;
    public ElementType DungeonResistanceElementType => dungeonResistanceElementType;
    public float PercentageOfMobsThatWillHaveResistance => percentageOfMobsThatWillHaveResistance;
    public bool SetCustomResistanceAmountForDungeon => setCustomResistanceAmountForDungeon;
    public float CustomResistanceAmountForDungeon => customResistanceAmountForDungeon;

    /// <summary>Per cent of the damage that is withstood: the custom amount if there is one, else 5 to 80 by difficulty.</summary>
    public float GetResistanceForDifficulty(DungeonData_SO dungeonSO)
    {
        if (customResistanceAmountForDungeon != 0)
            return customResistanceAmountForDungeon;
        return Math.Clamp(MathF.Sqrt(MathF.Sqrt(dungeonSO.DungeonDifficulty)) * 5, 5, 80);
    }

    public void SetResistance(ElementType resType, float resAmount)
    {
        dungeonResistanceElementType = resType;
        hasDungeonGeneralResistance = true;
        setCustomResistanceAmountForDungeon = true;
        customResistanceAmountForDungeon = resAmount;
    }
}
