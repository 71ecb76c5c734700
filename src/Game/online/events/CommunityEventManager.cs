using System.Text;

namespace Game;

/// <summary>
/// The goal that all players work on together, one for each version of the leaderboard. There is none until the player is signed in.
/// Sits beside the <see cref="LeaderboardManager"/>.
/// </summary>
public sealed partial class CommunityEventManager : Component
{
    /// <summary>No honest party is stronger.</summary>
    public const double MostRating = 1e8;

    const string Tag = "[CommunityEvent] ";
    const int LeastInvaded = 5, MostForcedInvasions = 10;

    /// <summary>Real seconds until a result that didn't come is asked for again.</summary>
    const double PauseAfterFailure = 20;

    public CommunityEventRewardManager communityEventRewardManager;

    /// <summary>Their order decides which one a version gets.</summary>
    public List<CommunityEvent_SO> communityEventSOs = [];
    public List<CommunityEvent> communityEvents = [];
    public readonly CommunityEventProgressLogger communityEventProgressLogger = new();
    public int activeEventId = 1;
    public CommunityEventSaveData communityEventSaveData = new();
    public string communityEventLeaderboardName = LeaderboardManager.EventLeaderboard;

    /// <summary>Events last minutes instead of a week.</summary>
    public bool useTestLeaderboard;

    /// <summary>One event has followed another, and the new one has not been prepared yet.</summary>
    bool eventChanged;

    /// <summary>Grows with every question for a result, so that only the latest is repeated.</summary>
    int _questions;

    public static CommunityEventManager? Instance { get => field.OrNull(); private set; }

    public string CommunityEventLeaderboardName => communityEventLeaderboardName;
    public CommunityEventRewardManager CommunityEventRewardManager => communityEventRewardManager;
    public bool UseTestLeaderboard => useTestLeaderboard;

    /// <summary>Of the leaderboard. Empty until it is known.</summary>
    public string Version => Boards.GetLeaderboardVersion(communityEventLeaderboardName);

    /// <summary>Events begin to count, and to be judged, with the first invasions.</summary>
    public static bool IsOpen => EventManager.IsIslandInInvasionMode(0);

    static LeaderboardManager Boards => LeaderboardManager.Instance;

    CommunityEventSaveData Saved => communityEventSaveData;

    string EndOfVersion => PackedDate.OfUtc(Boards.GetLeaderboardResetTime(communityEventLeaderboardName));

    /// <summary>After every sign-in.</summary>
    public async Task Init()
    {
        if (Version == "")
        {
            CustomDebug.LogWarning(Tag + "Leaderboard version missing, Init skipped");
            return;
        }
        StopAllRoutines();
        communityEvents = communityEventSOs.ConvertAll(CommunityEvent.Of);
        Load();
        communityEventRewardManager.Init();
        FollowVersion();
        StartRoutine(FetchTotalsForEver());
        FillClaim();
        EventManager.CommunityEventDataUpdated();
        await AskForResult();
    }

    /// <summary>Another save has taken the place of this one: nothing of the old player's part or reward may be left.</summary>
    public void Forget()
    {
        StopAllRoutines();
        _questions++;
        (communityEventSaveData, eventChanged) = (new(), false);
        communityEventProgressLogger.leaderboardVersionWhenDungeonStarted = null;
        communityEventRewardManager.Forget();
    }

    /// <summary>None before the first sign-in.</summary>
    public CommunityEvent? GetCommunityEventData() => communityEvents.Find(one => one.eventId == activeEventId);

    public CommunityEvent? GetLastJoinedCommunityEventData() => GetLastJoinedCommunityEventData(Saved.lastJoinedEventLeaderboardVersion);

    /// <summary>An event of its own: the running one may be of the same kind, on another island.</summary>
    public CommunityEvent? GetLastJoinedCommunityEventData(string leaderboardVersion)
    {
        int id = GetEventIdWithSeed(leaderboardVersion);
        if (communityEvents.Find(one => one.eventId == id) is not { } kind)
        {
            CustomDebug.LogWarning($"{Tag}No community event found for id={id}");
            return null;
        }
        var ended = CommunityEvent.Of(kind.communityEventSO);
        ended.SetRandomizedProgressionId(MyTools.Instance.SeedFromString(leaderboardVersion));
        return ended;
    }

    /// <summary>-1 while there are no events.</summary>
    public int GetEventIdWithSeed(string leaderboardVersion) => CommunityEvent.Choose(communityEvents, leaderboardVersion)?.eventId ?? -1;

    public double GetContributionAmount() => Saved.contributionAmount;

    public double GetLastJoinedEventContributionAmount() => Saved.lastJoinedEventContributionAmount;

    public string GetLastJoinedEventLeaderboardVersion() => Saved.lastJoinedEventLeaderboardVersion;

    public string GetClaimableVersionId() => Saved.leaderboardVersionToClaimReward;

    public DateTime GetPreviousEventEndDate() => PackedDate.ReadUtc(Saved.beforeEventEndDateString);

    /// <summary>For countdowns. They go by the device until the server has told the time: its clock stands in the year 1 before.</summary>
    public TimeSpan GetRemainingTimeForEventToEnd()
    {
        var left = ServerTimeManager.Instance.serverTime == default
            ? Boards.GetLeaderboardResetTime(communityEventLeaderboardName) - Clock.UtcNow
            : Boards.GetRemainingTimeForLeaderboardReset(communityEventLeaderboardName);
        return left > TimeSpan.Zero ? left : TimeSpan.Zero;
    }

    /// <summary>Posts the amount by itself: the service adds it to the player's earlier ones.</summary>
    public void AddContribution(int eventId, double score)
    {
        if (eventId != activeEventId)
        {
            CustomDebug.Log(Tag + "Skipped: eventId != activeEventId");
            return;
        }
        Saved.contributionAmount += score;
        FillClaim();

        var state = GlobalVariables.Instance;
        double rating = state.GetPartyRating();
        var metadata = ScoreMetadata.Of(rating, state.CountryCode, state.selectedCharacterGroup);
        SaveDataDebugger.PrintDecompressedData(metadata[ScoreMetadata.Party]);
        foreach (var (key, value) in metadata)
            CheckSize(key, Encoding.UTF8.GetByteCount(value));
        if (rating > MostRating)
            return;
        Boards.AddScore(communityEventLeaderboardName, score, metadata);
        Save();
    }

    public void Save() => EventManager.Save(Saved, CommunityEventSaveData.Key);

    protected override void Created()
    {
        Instance = this;
        if (useTestLeaderboard)
            communityEventLeaderboardName = LeaderboardManager.TestLeaderboard;
    }

    protected override void Enabled() => Listen(true);

    protected override void Disabled() => Listen(false);

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnGetCommunityEventCompletedPercentage, CalculateCompletedPercentage, listens);
        EventManager.Listen(ref EventManager.OnLeaderboardResetStart, LeaderboardResetStart, listens);
        EventManager.Listen(ref EventManager.OnCommunityEventRewardPopupSeen, CommunityEventRewardPopupSeen, listens);
        communityEventProgressLogger.Listen(listens);
    }

    void Load()
    {
        const string Key = CommunityEventSaveData.Key;
        if (SavedText.TryRead(Json.Records, Key, EventManager.Load(Key), out CommunityEventSaveData? saved))
            communityEventSaveData = saved;
    }

    static void CheckSize(string key, int bytes)
    {
        CustomDebug.Log($"{Tag}Metadata '{key}': {bytes} bytes");
        if (bytes > ScoreMetadata.MostBytes)
        {
            CustomDebug.LogError($"{Tag}Metadata '{key}' is {bytes} bytes. That exceeds the leaderboard service's limit of 1,000 bytes "
                + "for one metadata value, and causes its invalid-argument rejection.");
        }
    }

    // ------------------------------------------------------------ from one event to the next

    // Every reset brings a version of the leaderboard, and every version is an event of its own.

    void LeaderboardResetStart() => LeaderboardReset().Detach();

    async Task LeaderboardReset()
    {
        if (Version == "")
            return;
        // The new event waits for no answer about the old one.
        FollowVersion();
        EventManager.LeaderboardResetComplete();
        await AskForResult();
    }

    /// <summary>One lost answer doesn't cost the player his reward until the next launch.</summary>
    async Task AskForResult()
    {
        int question = ++_questions;
        await WaitForTargets();
        while (question == _questions && !IsDestroyed)
        {
            try
            {
                await ClaimRewardIfClaimable();
                return;
            }
            catch (Exception error)
            {
                CustomDebug.LogWarning($"{Tag}How the last event ended is not known yet: {error.Message}");
            }
            await MainThread.Delay(PauseAfterFailure);
        }
    }

    void FollowVersion()
    {
        if (Saved.currentEventLeaderboardVersion != Version)
            EndSavedEvent();
        SetActiveEventId();
        UpdateTotalScores().Detach();
        if (eventChanged)
            StartRoutine(PrepareEvent());
    }

    /// <summary>The event that was saved as the running one becomes the last one.</summary>
    void EndSavedEvent()
    {
        (Saved.lastJoinedEventContributionAmount, Saved.contributionAmount, totalScores) = (Saved.contributionAmount, 0, 0);
        MoveEndDates();
        (Saved.lastJoinedEventLeaderboardVersion, Saved.currentEventLeaderboardVersion) = (Saved.currentEventLeaderboardVersion, Version);
        FillClaim();
        Save();
        eventChanged = Saved.lastJoinedEventLeaderboardVersion != "";
    }

    void MoveEndDates() => (Saved.beforeEventEndDateString, Saved.thisEventEndDateString) = (Saved.thisEventEndDateString, EndOfVersion);

    void SetActiveEventId()
    {
        activeEventId = GetEventIdWithSeed(Version);
        if (GetCommunityEventData() is { } running)
            running.SetRandomizedProgressionId(MyTools.Instance.SeedFromString(Version));
        else
            CustomDebug.LogWarning($"{Tag}Active event id={activeEventId} not found in list!");
        if (PackedDate.ReadUtc(Saved.thisEventEndDateString).Ticks == 0)
            MoveEndDates();
    }

    /// <summary>An event about invasions needs some to begin with.</summary>
    IEnumerator<Wait> PrepareEvent()
    {
        // Invasions are dated by the server's clock, which may answer later than the leaderboard.
        while (!ServerTimeManager.Instance.IsKnown)
            yield return Wait.NextFrame;
        eventChanged = false;
        if (GetCommunityEventData() is not { eventId: CommunityEventId.Invasions } running)
            yield break;
        int island = running.GetIslandIndex();
        if (!EventManager.IsIslandInInvasionMode(island))
            yield break;
        var dungeons = GlobalVariables.Instance.allDungeons.FindAll(dungeon => dungeon.islandIndex == island);
        for (int tries = 0; tries < MostForcedInvasions && dungeons.Count(IsInvaded) < LeastInvaded; tries++)
            EventManager.InvadeRandomDungeon(island, true);

        static bool IsInvaded(DungeonData_SO dungeon) => dungeon.InvasionModeData.IsInvadedInCurrentTier;
    }
}
