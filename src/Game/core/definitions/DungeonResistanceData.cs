namespace Game;

/// <summary>The element that a dungeon's enemies resist, and how much of its damage.</summary>
public class DungeonResistanceData
{
    // Resistance that only the boss has. Ignored if the dungeon has a general resistance.
    public bool bossHasResistance;
    public ElementType bossResistanceElementType;
    public bool setCustomResistanceAmountForBoss;
    public float customResistanceAmountForBoss;

    // General resistance of the dungeon. All bosses have it, and a given percentage of the other enemies.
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

    /// <summary>
    /// Returns how much damage is resisted, in per cent. This is the dungeon's custom amount if there is one. Otherwise it grows with the
    /// difficulty, from 5 to 80.
    /// </summary>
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
