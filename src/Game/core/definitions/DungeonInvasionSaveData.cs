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

    /// <summary>Nothing fills it any more; it keeps its place in the saved form.</summary>
    public List<List<int>> numberOfDungeonsCompletedInEachIslandInEachTierAtTheStartOfInvasion = [];

    /// <summary>The resistance may stem from an earlier seed or tier, so the seed alone can't bring it back. NA for none.</summary>
    public ElementType resistanceElement;
    public float resistanceAmount;
}
