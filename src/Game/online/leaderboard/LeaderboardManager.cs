namespace Game;

/// <summary>A leaderboard that the game uses. All but its name is learnt after the sign-in, and never saved.</summary>
public sealed class LeaderboardData(string name)
{
    public string leaderboardName = name, leaderboardVersion = "";

    /// <summary>UTC.</summary>
    public DateTime leaderboardResetTime;

    public string LeaderboardVersion { get => leaderboardVersion; set => leaderboardVersion = value; }
    public DateTime LeaderboardResetTime { get => leaderboardResetTime; set => leaderboardResetTime = value; }

    public bool IsKnown => leaderboardVersion != "";
}

/// <summary>
/// Signs the player in, knows which version of each leaderboard runs, notices when it ends, and posts and reads scores.
/// Sits beside the <see cref="CommunityEventManager"/>.
/// </summary>
public sealed partial class LeaderboardManager : Component
{
    public const string EventLeaderboard = "Community_Event_Leaderboard_1", TestLeaderboard = "TestLeaderboardFast";

    /// <summary>The most entries that one request brings.</summary>
    public const int LongestPage = 1000;

    const string Tag = "[LeaderboardManager] ";
    const int KeptVersions = 10;

    /// <summary>Real seconds. A question without an answer has failed by then, or its asker would wait for the rest of the session.</summary>
    const double Patience = 15;

    static LeaderboardManager? instance;

    public List<LeaderboardData> leaderboardDatas = [new(EventLeaderboard), new(TestLeaderboard)];

    bool isLeaderboardBeingReset;
    IOnlineCore _core;
    IPlayerSignIn _player;
    ILeaderboards _service;

    public static LeaderboardManager Instance => instance.OrNull() ?? (instance = Scenes.Find<LeaderboardManager>())!;

    // ------------------------------------------------------------ versions

    public bool IsLeaderboardBeingReset() => isLeaderboardBeingReset;

    /// <summary>Empty until it is learnt.</summary>
    public string GetLeaderboardVersion(string leaderboardName)
    {
        var board = Find(leaderboardName);
        CustomDebug.Log("GetLeaderboardVersion called for " + leaderboardName);
        CustomDebug.Log("LeaderboardDatas Exists : " + (board is not null));
        CustomDebug.Log("Current Version : " + board?.leaderboardVersion);
        return board?.leaderboardVersion ?? "";
    }

    /// <summary>Always of the event's leaderboard: callers know it by its name or by a version.</summary>
    public DateTime GetLeaderboardResetTime(string nameOrVersion) =>
        Find(CommunityEventManager.Instance!.communityEventLeaderboardName)!.leaderboardResetTime;

    /// <summary>By the server's clock; negative once the time has passed.</summary>
    public TimeSpan GetRemainingTimeForLeaderboardReset(string leaderboardName) =>
        Find(leaderboardName)!.leaderboardResetTime - ServerTimeManager.Instance.serverTime;

    /// <summary>A leaderboard that fails keeps what it had.</summary>
    public async Task SetLeaderboardData()
    {
        foreach (var board in leaderboardDatas)
        {
            string name = board.leaderboardName;
            CustomDebug.Log(Tag + "Fetching version for leaderboard: " + name);
            try
            {
                await Learn(name);
                CustomDebug.Log($"{Tag}Leaderboard {name} Version: {board.leaderboardVersion} Reset Time: {board.leaderboardResetTime}");
            }
            catch (Exception error)
            {
                CustomDebug.LogError(error is LeaderboardException refusal
                    ? $"{Tag}Failed to get leaderboard data for '{name}'. Error: {error.Message}, Reason: {refusal.Reason}"
                    : $"{Tag}Unexpected error getting leaderboard data for '{name}': {error.Message}");
            }
        }
    }

    public async Task<string> GetLeaderboardVersionFromServer(string leaderboardName) =>
        Find(leaderboardName)!.leaderboardVersion = (await InTime(_service.GetVersions(leaderboardName, 1))).VersionId;

    public async Task<DateTime> GetLeaderboardResetTimeFromServer(string leaderboardName) =>
        Find(leaderboardName)!.leaderboardResetTime = (await InTime(_service.GetVersions(leaderboardName, 1))).NextReset;

    /// <summary>While the new version can't be learnt, the reset is announced again and again.</summary>
    public IEnumerator<Wait> LeaderboardResetChecker(string leaderboardName)
    {
        while (true)
        {
            yield return Wait.Real(1);
            if (GetRemainingTimeForLeaderboardReset(leaderboardName) > TimeSpan.Zero)
                continue;
            isLeaderboardBeingReset = true;
            var confirming = TryGetAndSetNewLeaderboardDataIfResetIsCertain(leaderboardName);
            yield return Wait.Until(() => confirming.IsCompleted);
            if (confirming.Exception is { } failure)
                CustomDebug.LogWarning($"{Tag}The reset is not confirmed: {failure.InnerException?.Message}");
            EventManager.LeaderboardResetStart();
            CustomDebug.Log($"Leaderboard {leaderboardName} is reset. New Version : {Find(leaderboardName)!.leaderboardVersion}");
            isLeaderboardBeingReset = false;
        }
    }

    /// <summary>The service may be a little behind its own schedule.</summary>
    public async Task TryGetAndSetNewLeaderboardDataIfResetIsCertain(string leaderboardName)
    {
        var board = Find(leaderboardName)!;
        string old = board.leaderboardVersion;
        for (int tries = 0; board.leaderboardVersion == old; tries++)
        {
            await MainThread.Delay(3 + .5 * tries);
            if (!Outside.Service<INetwork>().IsReachable)
                return;
            await Learn(leaderboardName);
            CustomDebug.Log("Leaderboard should reset, checking if it is reset... current version : " + board.leaderboardVersion);
        }
    }

    // ------------------------------------------------------------ scores
    // What is answered about the running version is still about the running one when it arrives.

    /// <summary>A post that fails is lost.</summary>
    public void AddScore(string leaderboardId, double score, object? metadata)
    {
        if (_player.IsAuthorized)
            Post(leaderboardId, score, metadata).Detach();
    }

    /// <summary>None when it fails.</summary>
    public async Task<LeaderboardPage?> GetLeaderboard(string leaderboardId, int limit, int offset, bool includeMetadata)
    {
        try
        {
            if (!_player.IsSignedIn)
                await ManualInit();
            return await OfRunningVersion(leaderboardId, () => _service.GetScores(leaderboardId, offset, limit, includeMetadata));
        }
        catch (Exception error)
        {
            CustomDebug.LogError(error is LeaderboardException refusal
                ? $"{Tag}GetLeaderboard failed for '{leaderboardId}'. Error: {error.Message}, Reason: {refusal.Reason}"
                : $"{Tag}GetLeaderboard unexpected error for '{leaderboardId}': {error.Message}");
            return null;
        }
    }

    /// <summary>Always the first and longest page. None for a version that still runs or is no longer kept; a failure fails the task.</summary>
    public async Task<LeaderboardPage?> GetOldLeaderboard(string leaderboardId, string versionId, int limit, int offset)
    {
        if (await InTime(_service.GetVersions(leaderboardId, KeptVersions)) is not { Finished: { } finished })
        {
            CustomDebug.LogWarning($"{Tag}Leaderboard versions for '{leaderboardId}' could not be retrieved.");
            return null;
        }
        CustomDebug.Log("versions found: " + finished.Count);
        finished.ForEach(static id => CustomDebug.Log("Version ID: " + id));
        if (finished.Contains(versionId))
            return await InTime(_service.GetVersionScores(leaderboardId, versionId, 0, LongestPage));
        CustomDebug.LogWarning($"{Tag}Leaderboard version '{versionId}' not found for '{leaderboardId}' (expired or invalid).");
        return null;
    }

    /// <summary>None for a player who has posted nothing.</summary>
    public async Task<LeaderboardEntry?> GetYourScore(string leaderboardName, bool includeMetadata)
    {
        try
        {
            var entry = await OfRunningVersion(leaderboardName, () => _service.GetPlayerScore(leaderboardName, includeMetadata));
            CustomDebug.Log($"Your score: {entry.Score}");
            return entry;
        }
        catch (LeaderboardException)
        {
            CustomDebug.Log("No score entry yet. Post one first!");
            return null;
        }
    }

    protected override void Created()
    {
        instance = instance.OrNull() ?? this;
        (_core, _player, _service) = (Outside.Service<IOnlineCore>(), Player, Outside.Service<ILeaderboards>());
        if (!Get<CommunityEventManager>()!.useTestLeaderboard)
            leaderboardDatas.RemoveAll(static board => board.leaderboardName.Contains(TestLeaderboard));
    }

    protected override void Enabled()
    {
        _core.Initialized += OnlineServicesInitialized;
        _core.InitializationFailed += OnlineServicesInitializeFailed;
        EventManager.OnGooglePlayServicesLogin += PlatformAnswered;
        EventManager.OnTutorialCompleted += TutorialCompleted;
    }

    protected override void Disabled()
    {
        _core.Initialized -= OnlineServicesInitialized;
        _core.InitializationFailed -= OnlineServicesInitializeFailed;
        EventManager.OnGooglePlayServicesLogin -= PlatformAnswered;
        EventManager.OnTutorialCompleted -= TutorialCompleted;
        StopHearingOfSignIns();
    }

    LeaderboardData? Find(string name)
    {
        foreach (var board in leaderboardDatas)
        {
            if (board.leaderboardName == name)
                return board;
        }
        return null;
    }

    async Task Learn(string name)
    {
        var (board, versions) = (Find(name)!, await InTime(_service.GetVersions(name, 1)));
        (board.leaderboardResetTime, board.leaderboardVersion) = (versions.NextReset, versions.VersionId);
    }

    /// <summary>Asks again when a version has ended meanwhile.</summary>
    async Task<T> OfRunningVersion<T>(string name, Func<Task<T>> ask)
    {
        while (true)
        {
            string? version = Find(name)?.leaderboardVersion;
            var answer = await InTime(ask());
            if (version == Find(name)?.leaderboardVersion)
                return answer;
        }
    }

    /// <summary>What comes later than that is dropped. Looks once in each frame, so it goes by the game's clock alone.</summary>
    static async Task<T> InTime<T>(Task<T> answer)
    {
        for (double end = Clock.RealTime + Patience; !answer.IsCompleted && Clock.RealTime < end;)
            await Task.Yield();
        if (answer.IsCompleted)
            return await answer;
        answer.Detach();
        throw new LeaderboardException("NoAnswer", $"The request failed. No answer in {Patience} s.");
    }

    async Task Post(string leaderboardId, double score, object? metadata)
    {
        try
        {
            await _service.AddPlayerScore(leaderboardId, score, metadata);
        }
        catch (LeaderboardException error)
        {
            CustomDebug.LogError(Tag + "Network/SDK Error: " + error.Message);
            CustomDebug.LogError($"{Tag}Error Reason: {error.Reason}");
        }
        catch (Exception error)
        {
            CustomDebug.LogError(Tag + "Generic Error: " + error.Message);
        }
    }
}
