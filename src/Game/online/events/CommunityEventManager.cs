namespace Game;

/// <summary>An event as it runs now, with the island or the people that was drawn for it.</summary>
public sealed class CommunityEvent
{
    public CommunityEvent_SO communityEventSO;
    public int eventId, progressionId, randomizedProgressionId;

    public bool RandomizeIsland => communityEventSO.RandomizeIsland;

    public bool RandomizeEnemyRace => communityEventSO.RandomizeEnemyRace;

    public int GetIslandIndex() => randomizedProgressionId - progressionId;

    public EnemyRacialType GetEnemyRace() => (EnemyRacialType)(randomizedProgressionId - progressionId);
}

/// <summary>Knows the event that all players work on together.</summary>
public sealed class CommunityEventManager : Component
{
    public static CommunityEventManager? Instance { get; private set; }

    public CommunityEvent? activeEvent;

    public CommunityEvent? GetCommunityEventData() => activeEvent;

    protected override void Created() => Instance = this;
}
