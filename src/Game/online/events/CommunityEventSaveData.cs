namespace Game;

// These fields are the saved format: never rename or reorder them. Dates are in UTC, in the format of PackedDate.

/// <summary>The player's contributions to the running event and to the one before it.</summary>
public sealed class CommunityEventSaveData
{
    public const string Key = "CommunityEventSaveData";

    public string lastJoinedEventLeaderboardVersion = "", currentEventLeaderboardVersion = "";
    public double contributionAmount, lastJoinedEventContributionAmount;

    /// <summary>Version of the event whose result the player hasn't seen yet. The next event takes its place only after that.</summary>
    public string leaderboardVersionToClaimReward = "";
    public string claimableEventEndDateString = "", thisEventEndDateString = "", beforeEventEndDateString = "";
}

/// <summary>The player's saved reward. Its definition isn't saved, because it follows from the version.</summary>
public sealed class CommunityEventRewardSaveData
{
    public const string Key = "communityEventRewardSave";

    public int activeRewardId = -1;
    public bool isClaimed, isActive;
    public string leaderboardVersion = "", rewardEndTimeBinary = "";

    /// <summary>All versions whose reward the player has received. Null in older saves, which only contain the last reward.</summary>
    public List<string>? paidVersions;
}
