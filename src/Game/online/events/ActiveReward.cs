namespace Game;

/// <summary>The player's reward from a community event.</summary>
public sealed class ActiveReward
{
    /// <summary>Id of the reward, or -1. Also set after a failed event, but then the reward isn't active.</summary>
    public int id = -1;
    public double amount;
    public bool isClaimed;
    public bool isActive;

    /// <summary>Leaderboard version of the event that the reward belongs to.</summary>
    public string leaderboardVersion = "";

    /// <summary>When a timed reward ends: in UTC, as text in the format of <see cref="PackedDate"/>.</summary>
    public string rewardEndTimeBinary = "";
    public CommunityEventReward_SO? communityEventRewardDetails;

    public bool IsTimedAndActive => isActive && communityEventRewardDetails?.rewardType == CommunityEventRewardType.Timed;
}
