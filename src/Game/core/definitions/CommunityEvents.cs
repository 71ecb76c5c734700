namespace Game;

/// <summary>Ids of the community events, named after what they count.</summary>
public static class CommunityEventId
{
    public const int Wins = 0, Kills = 1, IslandWins = 2, IslandKills = 3, Invasions = 4, RaceKills = 5, RaceBosses = 6, Levels = 7;
}

/// <summary>An event in which all players work towards one goal.</summary>
public partial class CommunityEvent_SO : DataAsset
{
    /// <summary>A name for content authors. Players see the text of <see cref="GetNameKey"/>.</summary>
    public string communityEventName;
    public int eventId;

    /// <summary>
    /// Id of what the event counts. For a random island or enemy race, the index of that island or race is added to this id.
    /// </summary>
    public int progressionId;
    public bool randomizeIsland;
    public bool randomizeEnemyRace;

    public int EventId => eventId;
    public int ProgressionId => progressionId;
    public bool RandomizeIsland => randomizeIsland;
    public bool RandomizeEnemyRace => randomizeEnemyRace;

    public string GetNameKey() => $"CommunityEvent_{eventId}_Name";

    public string GetShortExplanationKey() => $"CommunityEvent_{eventId}_ShortExplanation";

    public string GetContributionExplanationKey() => $"CommunityEvent_{eventId}_ContributionExplanation";

    public string GetExplanationKey(int explanationIndex) => $"CommunityEvent_{eventId}_Explanation_{explanationIndex}";
}

/// <summary>A reward for a successful event.</summary>
public partial class CommunityEventReward_SO : DataAsset
{
    public int rewardId;
    public string rewardNameKey;
    public string rewardExplanationKey;

    /// <summary>Amount of currency, or the bonus of a timed reward in per cent. Always 1 for chests and items.</summary>
    public double rewardAmount;

    /// <summary>How long a timed reward lasts.</summary>
    public int rewardDurationInHours;

    public CommunityEventRewardType rewardType;
    public CurrencyType rewardCurrencyType;
    public Pack_Random_SO? pack;
    public CommunityEventRewardTypeTimed timedRewardType;

    public int RewardId => rewardId;
    public string RewardNameKey => rewardNameKey;
    public string RewardExplanationKey => rewardExplanationKey;
    public double RewardAmount => rewardAmount;
    public int RewardDurationInHours => rewardDurationInHours;
    public CommunityEventRewardType RewardType => rewardType;
    public CurrencyType RewardCurrencyType => rewardCurrencyType;
    public Pack_Random_SO? Pack => pack;
    public CommunityEventRewardTypeTimed TimedRewardType => timedRewardType;
}
