namespace Game;

/// <summary>What the player holds from the last community event.</summary>
public sealed class ActiveReward
{
    /// <summary>-1 for none.</summary>
    public int id = -1;
    public double amount;
    public bool isClaimed;
    public bool isActive;

    /// <summary>The finished event that it was won in.</summary>
    public string leaderboardVersion = "";

    /// <summary>When a timed reward ends: UTC, as <see cref="PackedDate"/> writes it.</summary>
    public string rewardEndTimeBinary = "";
    public CommunityEventReward_SO? communityEventRewardDetails;

    public bool IsTimedAndActive => isActive && communityEventRewardDetails?.rewardType == CommunityEventRewardType.Timed;
}
