namespace Game;

/// <summary>An event as it runs now, with the island or the people that was drawn for it.</summary>
public sealed class CommunityEvent
{
    public CommunityEvent_SO communityEventSO;
    public int eventId, progressionId, randomizedProgressionId;

    public bool RandomizeIsland => communityEventSO.RandomizeIsland;

    public bool RandomizeEnemyRace => communityEventSO.RandomizeEnemyRace;

    public string ContributionExplanationKey => communityEventSO.GetContributionExplanationKey();

    public string EventExplanationKey(string leaderboardVersion) => communityEventSO.GetExplanationKey(1);

    public int GetIslandIndex() => randomizedProgressionId - progressionId;

    public EnemyRacialType GetEnemyRace() => (EnemyRacialType)(randomizedProgressionId - progressionId);
}

/// <summary>Knows the event that all players work on together.</summary>
public sealed class CommunityEventManager : Component
{
    public static CommunityEventManager? Instance { get; private set; }

    public CommunityEvent? activeEvent;
    public double lastJoinedEventContributionAmount;

    public CommunityEvent? GetCommunityEventData() => activeEvent;

    public CommunityEvent? GetLastJoinedCommunityEventData(string leaderboardVersion) => activeEvent;

    public double GetLastJoinedEventContributionAmount() => lastJoinedEventContributionAmount;

    /// <summary>0 to 100.</summary>
    public Task<double> CalculateOldEventCompletedPercentage(string leaderboardVersion) => Task.FromResult(0.0);

    protected override void Created() => Instance = this;
}
