namespace Game;

/// <summary>Receives the requests for the server's time on behalf of the panel, which is inactive most of the time.</summary>
public sealed partial class NetworkStatusCanvas : Component
{
    public NetworkStatusPanel networkStatusPanel;

    protected override void Enabled() => EventManager.OnOpenNetworkStatusPanelForTimeFetch += networkStatusPanel.InitForFetchTime;

    protected override void Disabled() => EventManager.OnOpenNetworkStatusPanelForTimeFetch -= networkStatusPanel.InitForFetchTime;
}

/// <summary>
/// Logs in to the backend and asks for the server's time. A check has one attempt, or three after "Retry", and fails after five seconds at
/// the latest. Checks and attempts are numbered, so that a late failure doesn't affect newer ones. A late answer with the time is still
/// accepted.
/// </summary>
public sealed class NetworkStatusPanel : Component
{
    const double TimeoutSeconds = 5, RetryIntervalSeconds = 1;
    const int RetryAttempts = 3;

    public SceneObject loadingIndicator, failedPanel;
    public OnlineServicesBootstrap? onlineServicesBootstrap;

    Action<DateTime> _completeAction;
    int _checkId, _attemptId, _attemptsLeft;
    double _attemptStartTime;
    bool _succeeded;

    /// <summary>Whether a check has failed since the game was started.</summary>
    bool _connectionFailed;

    public void InitForFetchTime(Action<DateTime> completeAction) => StartCheck(completeAction, 1);

    public void OnClickRetry() => StartCheck(_completeAction, RetryAttempts);

    public void OnClickCancel() => Object.SetActive(false);

    void StartCheck(Action<DateTime> completeAction, int attempts)
    {
        CustomDebug.Log("NetworkStatusPanel StartCheck, attempts: " + attempts);
        (_completeAction, _succeeded, _attemptsLeft) = (completeAction, false, attempts);
        failedPanel.SetActive(false);
        loadingIndicator.SetActive(true);
        Object.SetActive(true);
        TimeOut(++_checkId).Detach();
        StartAttempt();
    }

    async Task TimeOut(int check)
    {
        await MainThread.Delay(TimeoutSeconds);
        if (IsDestroyed || check != _checkId || _succeeded)
            return;
        CustomDebug.LogWarning($"NetworkStatusPanel: the game backend gave no answer after {TimeoutSeconds} s, showing the warning");
        ConnectionFailed();
    }

    void StartAttempt()
    {
        int attempt = ++_attemptId;
        _attemptsLeft--;
        _attemptStartTime = Clock.RealTime;
        var session = BackendSessionManager.instance!;
        session.LoginIfNotLoggedIn(isLoggedIn =>
        {
            if (isLoggedIn)
                session.GetServerTime(Answered);
            else
                AttemptFailed(attempt).Detach();
        });

        void Answered(bool hasTime, DateTime time)
        {
            if (hasTime)
                CheckTimeSuccesful(time);
            else
                AttemptFailed(attempt).Detach();
        }
    }

    async Task AttemptFailed(int attempt)
    {
        if (_succeeded || attempt != _attemptId)
            return;
        int pause = ++_attemptId;
        if (_attemptsLeft <= 0)
        {
            ConnectionFailed();
            return;
        }
        if (_attemptStartTime + RetryIntervalSeconds - Clock.RealTime is > 0 and var left)
            await MainThread.Delay(left);
        if (!IsDestroyed && !_succeeded && pause == _attemptId)
            StartAttempt();
    }

    void ConnectionFailed()
    {
        _attemptId++;
        (_attemptsLeft, _connectionFailed) = (0, true);
        loadingIndicator.SetActive(false);
        failedPanel.SetActive(true);
    }

    void CheckTimeSuccesful(DateTime time)
    {
        if (_succeeded)
            return;
        CustomDebug.Log("NetworkStatusPanel CheckTimeSuccesful");
        _succeeded = true;
        try
        {
            _completeAction(time);
            if (_connectionFailed)
            {
                onlineServicesBootstrap?.ManualInitialize().Detach();
                LeaderboardManager.Instance.RetrySignInUntilSignedIn().Detach();
            }
        }
        finally
        {
            // The panel locks the whole game, so it must be closed even if the code that waited for the time fails.
            Object.SetActive(false);
        }
    }
}
