namespace Game;

/// <summary>The reward for winning a stage of the expedition: more gold, or a slot for another hero.</summary>
public enum OfflineEarningsRewardType { NA, GoldRewardIncrease, CharacterSlot }

/// <summary>A stage of the expedition.</summary>
public sealed class OfflineEarningsDungeonData
{
    public DungeonData_SO dungeonSO;
    public OfflineEarningsRewardType reward;
}
