using System.Text;

namespace Game;

/// <summary>
/// Runs the community event, a goal that all players work towards together. Every reset starts a new version of the leaderboard, which has
/// its own event. This component must be on the same object as the <see cref="LeaderboardManager"/>.
/// </summary>
public sealed partial class CommunityEventManager : Component
{
    /// <summary>Highest party rating with which contributions are posted. A higher rating is taken for cheating.</summary>
    public const double MostRating = 1e8;

    const string Tag = "[CommunityEvent] ";
    const int LeastInvaded = 5, MostForcedInvasions = 10;

    /// <summary>Real seconds to wait before a failed request for an event's result is repeated.</summary>
    const double PauseAfterFailure = 20;

    public CommunityEventRewardManager communityEventRewardManager;

    /// <summary>All events. Don't reorder them: the order decides which version of the leaderboard gets which event.</summary>
    public List<CommunityEvent_SO> communityEventSOs = [];
    public List<CommunityEvent> communityEvents = [];
    public readonly CommunityEventProgressLogger communityEventProgressLogger = new();
    public int activeEventId = 1;
    public CommunityEventSaveData communityEventSaveData = new();
    public string communityEventLeaderboardName = LeaderboardManager.EventLeaderboard;

    /// <summary>For tests: if true, a leaderboard with much shorter events is used.</summary>
    public bool useTestLeaderboard;

    /// <summary>Whether the event has changed and <see cref="PrepareEvent"/> hasn't prepared the new one yet.</summary>
    bool eventChanged;

    /// <summary>Increased to stop the retries of all earlier requests for an event's result.</summary>
    int _latestRequest;

    public static CommunityEventManager? Instance { get => field.OrNull(); private set; }

    public string CommunityEventLeaderboardName => communityEventLeaderboardName;
    public CommunityEventRewardManager CommunityEventRewardManager => communityEventRewardManager;
    public bool UseTestLeaderboard => useTestLeaderboard;

    /// <summary>The running version of the event's leaderboard. Empty until it is known.</summary>
    public string Version => Boards.GetLeaderboardVersion(communityEventLeaderboardName);

    /// <summary>Whether the player takes part in events. True as soon as the first island can be invaded.</summary>
    public static bool IsOpen => EventManager.IsIslandInInvasionMode(0);

    static LeaderboardManager Boards => LeaderboardManager.Instance;

    CommunityEventSaveData Saved => communityEventSaveData;

    string EndOfVersion => PackedDate.OfUtc(Boards.GetLeaderboardResetTime(communityEventLeaderboardName));

    /// <summary>
    /// Loads the player's contributions and rewards, starts the running event, and asks for the result of the last one. Does nothing while
    /// the leaderboard's version is unknown.
    /// </summary>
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

    /// <summary>Removes the player's contribution and reward from memory. Called before another save is loaded.</summary>
    public void Forget()
    {
        StopAllRoutines();
        _latestRequest++;
        (communityEventSaveData, eventChanged) = (new(), false);
        communityEventProgressLogger.leaderboardVersionWhenDungeonStarted = null;
        communityEventRewardManager.Forget();
    }

    /// <summary>Returns the running event, or null while it is unknown.</summary>
    public CommunityEvent? GetCommunityEventData() => communityEvents.Find(one => one.eventId == activeEventId);

    public CommunityEvent? GetLastJoinedCommunityEventData() => GetLastJoinedCommunityEventData(Saved.lastJoinedEventLeaderboardVersion);

    /// <summary>
    /// Returns the event that belonged to a finished version of the leaderboard, or null if that event is unknown. The result is a new
    /// object, because the running event may be of the same kind, but on another island.
    /// </summary>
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

    /// <summary>Returns the id of the event that belongs to this version of the leaderboard, or -1 if there are no events.</summary>
    public int GetEventIdWithSeed(string leaderboardVersion) => CommunityEvent.Choose(communityEvents, leaderboardVersion)?.eventId ?? -1;

    public double GetContributionAmount() => Saved.contributionAmount;

    public double GetLastJoinedEventContributionAmount() => Saved.lastJoinedEventContributionAmount;

    public string GetLastJoinedEventLeaderboardVersion() => Saved.lastJoinedEventLeaderboardVersion;

    public string GetClaimableVersionId() => Saved.leaderboardVersionToClaimReward;

    public DateTime GetPreviousEventEndDate() => PackedDate.ReadUtc(Saved.beforeEventEndDateString);

    /// <summary>
    /// Returns how long the running event still lasts, never less than zero. Until the server has sent its time, the device's clock is
    /// used.
    /// </summary>
    public TimeSpan GetRemainingTimeForEventToEnd()
    {
        var left = ServerTimeManager.Instance.serverTime == default
            ? Boards.GetLeaderboardResetTime(communityEventLeaderboardName) - Clock.UtcNow
            : Boards.GetRemainingTimeForLeaderboardReset(communityEventLeaderboardName);
        return left > TimeSpan.Zero ? left : TimeSpan.Zero;
    }

    /// <summary>
    /// Adds an amount to the player's contribution if the event with this id is running. The amount isn't posted if the party's rating is
    /// above <see cref="MostRating"/>.
    /// </summary>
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

    // Every reset starts a new version of the leaderboard, and every version has its own event.

    void LeaderboardResetStart() => LeaderboardReset().Detach();

    async Task LeaderboardReset()
    {
        if (Version == "")
            return;
        // The new event starts first, because the result of the old one may take a while.
        FollowVersion();
        EventManager.LeaderboardResetComplete();
        await AskForResult();
    }

    /// <summary>Requests the result of the last event, and retries if the request fails.</summary>
    async Task AskForResult()
    {
        int number = ++_latestRequest;
        await WaitForTargets();
        while (number == _latestRequest && !IsDestroyed)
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

    /// <summary>Saves the event that was running as the previous event, and starts a record for the new one.</summary>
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

    /// <summary>
    /// If the new event is about invasions and its island can be invaded, invades dungeons there until <see cref="LeastInvaded"/> of them
    /// are invaded. Gives up after <see cref="MostForcedInvasions"/> attempts.
    /// </summary>
    IEnumerator<Wait> PrepareEvent()
    {
        // Invasions need the server's time, which may arrive later than the leaderboard's data.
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
