/*
 * Control runs through callbacks: the first Init starts the dependency check, its answer runs the
 * waiting actions, subscribes to updates and loads the defaults, and only then are values fetched.
 * A completed fetch stores the dungeon difficulties, activates the new values and lets the
 * dungeons recalculate. The flags record how far this has come, and decide whether callers of Init
 * are served at once, queued or dropped.
 */
namespace Game;

// Starts the service for remote values and fetches them. Also tells the analytics service whether the player allows statistics.
partial class RemoteConfigManager
{
    public string consentId = "";

    /// <summary>
    /// Actions passed to Init before the dependency check has answered. DependenciesChecked empties
    /// the list in either case, but runs the actions only if the service is available.
    /// </summary>
    readonly List<Action> _pendingReadyActions = [];
    List<RemoteConfig_DungeonDifficultyClass> _difficulties = [];
    IRemoteValues _service;
    /// <summary>
    /// _isDefaultsReady also becomes true if the service doesn't work, so that nobody waits for it
    /// in vain. _isRemoteConfigInitialized becomes true only once the defaults are really set, and
    /// it is what allows the static readers to ask the service.
    /// </summary>
    bool _inited, _dependencyCheckDone, _isAvailable, _isDefaultsReady, _isRemoteConfigInitialized;

    /// <param name="onReady">Called as soon as the service is available. It is never called if the service doesn't work.</param>
    public void Init(Action? onReady)
    {
        // Stands before the check of _inited, so that later callers are served too. If the check
        // has already failed, neither branch applies and the action is dropped.
        if (_isAvailable)
            onReady?.Invoke();
        else if (onReady is not null && !_dependencyCheckDone)
            _pendingReadyActions.Add(onReady);
        if (_inited)
            return;
        CustomDebug.Log("RemoteConfigManager Init");
        (Instance, _inited, _service) = (this, true, Outside.Service<IRemoteValues>());
        // Comes after the assignments, because DependenciesChecked needs _service even if it is
        // called back at once.
        _service.CheckDependencies(DependenciesChecked);
    }

    /// <summary>
    /// Waits until the default values are loaded or the service turns out not to work, but not longer than this many seconds.
    /// </summary>
    public async Task WaitForDefaultsReady(float timeoutSeconds)
    {
        // The continue below still runs the await in the loop's header, so each round gives other
        // work a turn. With a timeout of 0 the first round already gives up, unless the defaults
        // are ready.
        for (double start = Clock.RealTime; !_isDefaultsReady; await Task.Yield())
        {
            if (Clock.RealTime - start < timeoutSeconds)
                continue;
            CustomDebug.LogWarning($"RemoteConfig: defaults not ready after {timeoutSeconds} s, continuing startup");
            return;
        }
    }

    /// <summary>Returns the remote difficulty of a dungeon. 0 means that the dungeon keeps its own difficulty.</summary>
    public float GetRemoteDifficultyForDungeon(int id)
    {
        foreach (var row in _difficulties)
        {
            // If a dungeon is listed twice, the first row wins.
            if (row.dungeonId == id)
                return row.difficulty;
        }
        return 0;
    }

    public void ConsentChanged(string consentId, bool consentGiven)
    {
        if (consentId != this.consentId)
            return;
        string[] kinds = ["AnalyticsStorage", "AdStorage", "AdUserData", "AdPersonalization"];
        // Goes through Init so that the consent is passed on at once or after the dependency
        // check. Several changes during the wait run in the order in which they came, so the last
        // one counts.
        Init(() =>
        {
            var analytics = Outside.Service<IAppAnalytics>();
            analytics.SetConsent(kinds.ToDictionary(static kind => kind, _ => consentGiven));
            analytics.SetCollection(consentGiven);
        });
    }

    /// <summary>
    /// Replaces the chances in <see cref="GameConstants.controlledRandomValues"/> by remote ones. Negative numbers are ignored.
    /// </summary>
    public void SetControlledRandomValues()
    {
        // Needs an earlier Init, because _service is used directly. The default for this key is an
        // empty text, which leaves the game's own chances untouched.
        if (!_service.TryGet("ControlledRandomValues", out string? text) || text == "")
            return;
        if (!Json.General.TryRead(text, out List<ControlledRandomValues?>? rows))
            LogReadFailed("ControlledRandomValues", new FormatException("It is no list of that kind."));
        foreach (var remote in rows ?? [])
        {
            // Rows are matched by name, and names the game doesn't know are skipped, so remote
            // data can change chances but not add any.
            if (remote is null
                || GameConstants.Instance.controlledRandomValues.Find(own => own.randomName == remote.randomName) is not { } row)
                continue;
            // Each number is checked by itself. A row with an increase of -1 and a percentage of
            // 30 changes only the percentage.
            if (IsUsable(remote.increaseValue))
                row.increaseValue = remote.increaseValue;
            if (IsUsable(remote.successPercentage))
                row.successPercentage = remote.successPercentage;
        }
    }

    /// <summary>Unused. Does nothing, because all players begin with the same tutorial.</summary>
    public void SetStartingTutorial() { }

    protected override void Enabled()
    {
        EventManager.OnConsentChanged += ConsentChanged;
        EventManager.OnGetDungeonDifficultyFromRemote += GetRemoteDifficultyForDungeon;
        // When the component is first enabled the check hasn't run yet, and DependenciesChecked
        // subscribes instead. This line serves a component that is enabled again later.
        if (_isAvailable)
            EnableAutoFetch();
    }

    protected override void Started() => Init(null);

    protected override void Disabled()
    {
        EventManager.OnConsentChanged -= ConsentChanged;
        EventManager.OnGetDungeonDifficultyFromRemote -= GetRemoteDifficultyForDungeon;
        if (_isAvailable)
            DisableAutoFetch();
    }

    void DependenciesChecked(string? missing)
    {
        (_dependencyCheckDone, _isAvailable) = (true, missing is null);
        // The list is copied and cleared before the actions run, because an action may call Init
        // itself. By then _isAvailable is set, so such a call is served directly.
        Action[] waiting = [.. _pendingReadyActions];
        _pendingReadyActions.Clear();
        if (!_isAvailable)
        {
            CustomDebug.LogError($"Could not resolve the dependencies of the remote configuration: {missing}");
            _isDefaultsReady = true;
            return;
        }
        foreach (var action in waiting)
            action();
        EnableAutoFetch();
        // The error was stored earlier, when it could not be reported. It is deleted after the
        // report, so it is sent once.
        if (Preferences.Has(PendingError))
        {
            CrashReports.Report(new InvalidOperationException(Preferences.GetText(PendingError)));
            Preferences.Delete(PendingError);
        }
        InitializeRemoteConfig();
    }

    void InitializeRemoteConfig()
    {
        CustomDebug.Log(Json.General.Write(_difficulties));
        _service.SetDefaults(Defaults, () =>
        {
            CustomDebug.Log("RemoteConfig configured and ready!");
            // The flags are set before the fetch, so the game can start with the defaults and
            // doesn't wait for the network.
            _isRemoteConfigInitialized = _isDefaultsReady = true;
            FetchDataAsync();
        });
    }

    void FetchDataAsync()
    {
        CustomDebug.Log("Fetching data...");
        _service.Fetch(FetchComplete);
    }

    void FetchComplete(FetchOutcome outcome)
    {
        CustomDebug.Log(outcome switch
        {
            FetchOutcome.Fetched => "Fetch completed successfully!",
            FetchOutcome.Cancelled => "Fetch canceled.",
            FetchOutcome.Throttled => "Fetch encountered an error. Fetch throttled until the next launch",
            _ => "Fetch encountered an error. Fetch failed for unknown reason",
        });
        if (outcome == FetchOutcome.Fetched)
        {
            // Reads the difficulties before the new values are activated, so new difficulties only apply from the next launch on.
            SetDungeonDifficulties();
            _service.Activate();
        }
        foreach (var dungeon in GlobalVariables.Instance.allDungeons)
        {
            // Runs after every outcome, not only after a successful fetch. Each dungeon has its
            // own try, so one that fails doesn't keep the others from being updated.
            try
            {
                dungeon.InvasionModeData.TierChanged();
            }
            catch (Exception error)
            {
                CustomDebug.LogWarning($"{dungeon.Name} keeps its tuning: {error.Message}");
            }
        }
    }

    void SetDungeonDifficulties()
    {
        try
        {
            // A missing, blank or "null" text gives an empty list, so every dungeon keeps its own
            // difficulty. If reading throws, the assignment doesn't happen and the earlier list
            // stays.
            _difficulties = _service.TryGet("DungeonDifficulties", out string? text) && text.Trim() is not ("" or "null")
                ? Usable(Json.General.Read<List<RemoteConfig_DungeonDifficultyClass?>>(text))
                : [];
        }
        catch (Exception error)
        {
            CustomDebug.LogError("CRASH INSIDE FETCH LOGIC: " + error);
        }
    }

    void EnableAutoFetch()
    {
        CustomDebug.Log("Enabling auto-fetch:");
        _service.Updated += ConfigUpdateListenerEventHandler;
    }

    void DisableAutoFetch()
    {
        CustomDebug.Log("Disabling auto-fetch:");
        _service.Updated -= ConfigUpdateListenerEventHandler;
    }

    void ConfigUpdateListenerEventHandler(IReadOnlyList<string> names, string? error)
    {
        if (error is not null)
        {
            CustomDebug.Log($"Error occurred while listening: {error}");
            return;
        }
        CustomDebug.Log($"Auto-fetch has received a new config. Updated keys: {string.Join(", ", names)}");
        // Only activates the values. The list of difficulties isn't read again here, so it stays
        // as the last fetch left it.
        _service.Activate(() => CustomDebug.Log($"Remote data loaded and ready (last fetch time {_service.LastFetchTime})."));
    }
}
