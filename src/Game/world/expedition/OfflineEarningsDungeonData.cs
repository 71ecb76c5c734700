namespace Game;

/// <summary>What a victory gives: more gold, or a place for another hero.</summary>
public enum OfflineEarningsRewardType { NA, GoldRewardIncrease, CharacterSlot }

/// <summary>A step of the expedition.</summary>
public sealed class OfflineEarningsDungeonData
{
    public DungeonData_SO dungeonSO;
    public OfflineEarningsRewardType reward;
}
