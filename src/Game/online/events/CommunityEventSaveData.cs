namespace Game;

// The names and the order of the fields are the saved form. Dates are UTC, as PackedDate writes them.

/// <summary>The player's part in the running event and in the one before it.</summary>
public sealed class CommunityEventSaveData
{
    public const string Key = "CommunityEventSaveData";

    public string lastJoinedEventLeaderboardVersion = "", currentEventLeaderboardVersion = "";
    public double contributionAmount, lastJoinedEventContributionAmount;

    /// <summary>The version whose result the player has yet to see. It moves on only when he has.</summary>
    public string leaderboardVersionToClaimReward = "";
    public string claimableEventEndDateString = "", thisEventEndDateString = "", beforeEventEndDateString = "";
}

/// <summary>The held reward. Its definition follows from its version.</summary>
public sealed class CommunityEventRewardSaveData
{
    public const string Key = "communityEventRewardSave";

    public int activeRewardId = -1;
    public bool isClaimed, isActive;
    public string leaderboardVersion = "", rewardEndTimeBinary = "";

    /// <summary>All versions whose reward the player has had. None in older saves, which only know of the held one.</summary>
    public List<string>? paidVersions;
}
