namespace Game;

/// <summary>The state of a dungeon's invasion as it is saved. The field names are the keys of the saved text.</summary>
public sealed class DungeonInvasionSaveData
{
    public bool isInInvasionMode;
    public bool isInvaded;
    public string? invasionTime;
    public int seed;
    public int lastCompletedTier;
    public int highestCompletedTier;
    public int highestCompletedDungeonIdAtTheTimeOfInvasionTier1 = -1;
    public int highestCompletedDungeonIdAtTheTimeOfInvasionTier2 = -1;
    public int highestCompletedDungeonIdAtTheTimeOfInvasionTier3 = -1;

    /// <summary>No longer used. The field stays because it is part of the saved format.</summary>
    public List<List<int>> numberOfDungeonsCompletedInEachIslandInEachTierAtTheStartOfInvasion = [];

    /// <summary>The element that the dungeon's enemies resist; NA for none.</summary>
    public ElementType resistanceElement;
    public float resistanceAmount;
}
