namespace Game;

/// <summary>A leaderboard that the game uses. Everything but its name is fetched after the sign-in, and never saved.</summary>
public sealed class LeaderboardData(string name)
{
    public string leaderboardName = name, leaderboardVersion = "";

    /// <summary>When the running version ends, in UTC.</summary>
    public DateTime leaderboardResetTime;

    public string LeaderboardVersion { get => leaderboardVersion; set => leaderboardVersion = value; }
    public DateTime LeaderboardResetTime { get => leaderboardResetTime; set => leaderboardResetTime = value; }

    public bool IsKnown => leaderboardVersion != "";
}

/// <summary>
/// Signs the player in, keeps track of each leaderboard's running version, and posts and fetches scores. This component must be on the same
/// object as the <see cref="CommunityEventManager"/>.
/// </summary>
public sealed partial class LeaderboardManager : Component
{
    public const string EventLeaderboard = "Community_Event_Leaderboard_1", TestLeaderboard = "TestLeaderboardFast";

    /// <summary>Most entries that one request can return.</summary>
    public const int LongestPage = 1000;

    const string Tag = "[LeaderboardManager] ";
    const int KeptVersions = 10;

    /// <summary>
    /// Timeout for requests that fetch something, in real seconds. Without it, a lost answer would leave the caller waiting for the rest of
    /// the session.
    /// </summary>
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

    /// <summary>Returns the leaderboard's running version. Empty until it has been fetched.</summary>
    public string GetLeaderboardVersion(string leaderboardName)
    {
        var board = Find(leaderboardName);
        CustomDebug.Log("GetLeaderboardVersion called for " + leaderboardName);
        CustomDebug.Log("LeaderboardDatas Exists : " + (board is not null));
        CustomDebug.Log("Current Version : " + board?.leaderboardVersion);
        return board?.leaderboardVersion ?? "";
    }

    /// <summary>Returns when the running event ends, in UTC. The argument is ignored: only the event's leaderboard is looked up.</summary>
    public DateTime GetLeaderboardResetTime(string nameOrVersion) =>
        Find(CommunityEventManager.Instance!.communityEventLeaderboardName)!.leaderboardResetTime;

    /// <summary>Returns the time until the leaderboard is reset, by the server's clock. Negative after that.</summary>
    public TimeSpan GetRemainingTimeForLeaderboardReset(string leaderboardName) =>
        Find(leaderboardName)!.leaderboardResetTime - ServerTimeManager.Instance.serverTime;

    /// <summary>
    /// Fetches the running version of each leaderboard and when it ends. If a request fails, that leaderboard keeps its old values.
    /// </summary>
    public async Task SetLeaderboardData()
    {
        foreach (var board in leaderboardDatas)
        {
            string name = board.leaderboardName;
            CustomDebug.Log(Tag + "Fetching version for leaderboard: " + name);
            try
            {
                await FetchVersion(name);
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
        Find(leaderboardName)!.leaderboardVersion = (await WithTimeout(_service.GetVersions(leaderboardName, 1))).VersionId;

    public async Task<DateTime> GetLeaderboardResetTimeFromServer(string leaderboardName) =>
        Find(leaderboardName)!.leaderboardResetTime = (await WithTimeout(_service.GetVersions(leaderboardName, 1))).NextReset;

    /// <summary>
    /// Raises <see cref="EventManager.LeaderboardResetStart"/> at each reset of the leaderboard. If the new version can't be fetched, tries
    /// again, and raises the event after each attempt.
    /// </summary>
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

    /// <summary>
    /// Fetches the new version after a reset. Retries until the version has changed, because the service may be late. Stops if there is no
    /// network, and throws if a request fails.
    /// </summary>
    public async Task TryGetAndSetNewLeaderboardDataIfResetIsCertain(string leaderboardName)
    {
        var board = Find(leaderboardName)!;
        string old = board.leaderboardVersion;
        for (int tries = 0; board.leaderboardVersion == old; tries++)
        {
            await MainThread.Delay(3 + .5 * tries);
            if (!Outside.Service<INetwork>().IsReachable)
                return;
            await FetchVersion(leaderboardName);
            CustomDebug.Log("Leaderboard should reset, checking if it is reset... current version : " + board.leaderboardVersion);
        }
    }

    // ------------------------------------------------------------ scores

    /// <summary>Posts a score if the player is signed in. If that fails, the score is lost.</summary>
    public void AddScore(string leaderboardId, double score, object? metadata)
    {
        if (_player.IsAuthorized)
            Post(leaderboardId, score, metadata).Detach();
    }

    /// <summary>
    /// Returns up to <paramref name="limit"/> entries of the running version, or null if the request fails. Tries to sign in first if the
    /// player isn't signed in.
    /// </summary>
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

    /// <summary>
    /// Returns the first entries of a finished version, as many as one request can return: limit and offset are ignored. Returns null if
    /// the version isn't among the latest finished ones. Throws if a request fails.
    /// </summary>
    public async Task<LeaderboardPage?> GetOldLeaderboard(string leaderboardId, string versionId, int limit, int offset)
    {
        if (await WithTimeout(_service.GetVersions(leaderboardId, KeptVersions)) is not { Finished: { } finished })
        {
            CustomDebug.LogWarning($"{Tag}Leaderboard versions for '{leaderboardId}' could not be retrieved.");
            return null;
        }
        CustomDebug.Log("versions found: " + finished.Count);
        finished.ForEach(static id => CustomDebug.Log("Version ID: " + id));
        if (finished.Contains(versionId))
            return await WithTimeout(_service.GetVersionScores(leaderboardId, versionId, 0, LongestPage));
        CustomDebug.LogWarning($"{Tag}Leaderboard version '{versionId}' not found for '{leaderboardId}' (expired or invalid).");
        return null;
    }

    /// <summary>
    /// Returns the player's entry in the running version. Returns null if there is none, or if the service refuses the request or doesn't
    /// answer.
    /// </summary>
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
        RemoveSignInHandlers();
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

    async Task FetchVersion(string name)
    {
        var (board, versions) = (Find(name)!, await WithTimeout(_service.GetVersions(name, 1)));
        (board.leaderboardResetTime, board.leaderboardVersion) = (versions.NextReset, versions.VersionId);
    }

    /// <summary>Sends a request about the running version. Repeats it if another version has begun in the meantime.</summary>
    async Task<T> OfRunningVersion<T>(string name, Func<Task<T>> ask)
    {
        while (true)
        {
            string? version = Find(name)?.leaderboardVersion;
            var answer = await WithTimeout(ask());
            if (version == Find(name)?.leaderboardVersion)
                return answer;
        }
    }

    /// <summary>
    /// Waits for the answer to a request. Throws if there is none within <see cref="Patience"/>. An answer that comes later is ignored.
    /// </summary>
    static async Task<T> WithTimeout<T>(Task<T> answer)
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
