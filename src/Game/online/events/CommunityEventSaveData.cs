namespace Game;

// These fields are the saved format: never rename or reorder them. Dates are in UTC, in the format of PackedDate.

/// <summary>The player's contributions to the running event and to the one before it.</summary>
public sealed class CommunityEventSaveData
{
    public const string Key = "CommunityEventSaveData";

    public string lastJoinedEventLeaderboardVersion = "", currentEventLeaderboardVersion = "";
    public double contributionAmount, lastJoinedEventContributionAmount;

    /// <summary>Leaderboard version of the event whose result the player will see next. Empty if there is none.</summary>
    public string leaderboardVersionToClaimReward = "";
    public string claimableEventEndDateString = "", thisEventEndDateString = "", beforeEventEndDateString = "";
}

/// <summary>Saved form of <see cref="ActiveReward"/>.</summary>
public sealed class CommunityEventRewardSaveData
{
    public const string Key = "communityEventRewardSave";

    public int activeRewardId = -1;
    public bool isClaimed, isActive;
    public string leaderboardVersion = "", rewardEndTimeBinary = "";

    /// <summary>
    /// All leaderboard versions whose reward the player has received. Null in older saves, which only contain the last reward.
    /// </summary>
    public List<string>? paidVersions;
}
