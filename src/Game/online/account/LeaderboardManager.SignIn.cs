namespace Game;

// The way in: with the platform's account if that works, else without a name. The game is played all the same when neither does.
partial class LeaderboardManager
{
    const int MostLoadRetries = 3, ShortestName = 3;

    /// <summary>Seconds before each attempt.</summary>
    static readonly int[] signInRetryDelays = [0, 3, 6, 12, 24, 48];

    // The platform's last answer, for a sign-in that has to wait. The code is never logged or saved.
    Status platformLoginStatus = Status.Fail;
    string? platformAuthCode;

    bool _isAuthenticating, isRetryingSignIn;

    static IPlayerSignIn Player => Outside.Service<IPlayerSignIn>();

    static bool IsHeldBack => EventManager.GetCurrentTutorialId() == Tutorial.Starting;

    public static bool IsSignedInToOnlineServices() => Outside.Service<IOnlineCore>().IsInitialized && Player.IsSignedIn;

    public static string GetPlatformPlayerName() => Outside.Service<IGameAccount>().DisplayName;

    /// <summary>Never gives up.</summary>
    public static async Task WaitForOnlineServicesInitialized()
    {
        var core = Outside.Service<IOnlineCore>();
        while (!core.IsInitialized)
            await Task.Yield();
    }

    public async Task GooglePlayLoginStatus(Status status, string? token)
    {
        if (Player.IsSignedIn || _isAuthenticating)
        {
            if (status == Status.Success && Player.IsSignedIn)
                await SyncPlayerNameWithPlatform();
            return;
        }
        (platformAuthCode, platformLoginStatus) = (token, status);
        await ManualInit();
    }

    /// <summary>Signs in with the platform's last answer. A new player's first lessons are left in peace.</summary>
    public Task ManualInit() =>
        IsHeldBack ? Task.CompletedTask
        : platformLoginStatus == Status.Success ? SignInWithGooglePlayGamesAsync(platformAuthCode)
        : AuthenticateAnonymous();

    /// <summary>After the connection has come back.</summary>
    public async Task RetrySignInUntilSignedIn()
    {
        if (isRetryingSignIn)
            return;
        isRetryingSignIn = true;
        try
        {
            foreach (int seconds in signInRetryDelays)
            {
                if (seconds >= 1)
                    await MainThread.Delay(seconds);
                if (IsDestroyed || IsSignedInToOnlineServices() || IsHeldBack)
                    return;
                await RetryOnce();
            }
            if (!IsSignedInToOnlineServices())
                CustomDebug.LogWarning(Tag + "Still not signed in after all retries");
        }
        finally
        {
            isRetryingSignIn = false;
        }
    }

    public async Task AuthenticateAnonymous()
    {
        if (Player.IsSignedIn || _isAuthenticating)
            return;
        _isAuthenticating = true;
        try
        {
            await WaitForOnlineServicesInitialized();
            await Player.SignInAnonymously();
        }
        catch (Exception error)
        {
            CustomDebug.LogError("Anonymous Auth Failed: " + error.Message);
        }
        _isAuthenticating = false;
    }

    public async Task SignInWithGooglePlayGamesAsync(string? authCode)
    {
        if (_isAuthenticating)
            return;
        _isAuthenticating = true;
        try
        {
            await WaitForOnlineServicesInitialized();
            await Player.SignInWithAccount(authCode);
            CustomDebug.Log("SignIn is successful.");
            await SyncPlayerNameWithPlatform();
            _isAuthenticating = false;
        }
        catch (Exception error)
        {
            _isAuthenticating = false;
            await FallBack(error);
        }
    }

    public async Task LinkWithGooglePlayGamesAsync(string authCode)
    {
        try
        {
            await Player.LinkAccount(authCode);
            CustomDebug.Log("Link is successful.");
            await SyncPlayerNameWithPlatform();
        }
        catch (SignInException error) when (error.Kind == SignInError.AlreadyLinked)
        {
            CustomDebug.LogError("This user is already linked with another account. Log in instead.");
        }
    }

    /// <summary>The leaderboard knows no blanks, and adds a number of its own.</summary>
    public static async Task SyncPlayerNameWithPlatform()
    {
        try
        {
            string shown = GetPlatformPlayerName().Split('#', '＃')[0].Trim(), name = shown.Replace(" ", "");
            Secrets.Learn(shown);
            if (name.Length < ShortestName || (await Player.GetPlayerName()).Split('#')[0] == name)
                return;
            await Player.UpdatePlayerName(name);
            CustomDebug.Log("The online profile name was updated: " + name);
        }
        catch (Exception error)
        {
            CustomDebug.LogError(Tag + "Failed to sync name: " + error.Message);
        }
    }

    public void CheckStates()
    {
        CustomDebug.Log($"Is SignedIn: {Player.IsSignedIn}");
        CustomDebug.Log($"Is Authorized: {Player.IsAuthorized}");
        CustomDebug.Log($"Is Expired: {Player.IsExpired}");
    }

    async Task RetryOnce()
    {
        CustomDebug.Log(Tag + "Retrying the sign-in after a reconnect");
        try
        {
            await ManualInit();
        }
        catch (Exception error)
        {
            CustomDebug.LogWarning(Tag + "Sign-in retry failed: " + error.Message);
        }
    }

    async Task FallBack(Exception error)
    {
        const string Instead = ". Falling back to anonymous authentication.";
        switch ((error as SignInException)?.Kind)
        {
            case SignInError.Rejected or SignInError.AlreadyLinked:
                if (Player.IsSignedIn)
                    return;
                await AuthenticateAnonymous();
                Outside.Service<IGameAccount>().RequestServerSideAccess(forceRefresh: false, LinkWithFreshCode);
                return;
            case SignInError.Request:
                // An anonymous one wouldn't get through either. The next connection tries again.
                Log.Error(error);
                return;
            case SignInError.Parsing:
                CustomDebug.LogError("JSON Parsing Error: " + error.Message + Instead);
                break;
            case SignInError.Malformed:
                CustomDebug.LogError("Server returned invalid JSON (likely HTML error page). Error: " + error.Message + Instead);
                break;
            default:
                CustomDebug.LogError($"Unexpected authentication error: {error.GetType().Name} - {error.Message}");
                break;
        }
        await AuthenticateAnonymous();
    }

    void LinkWithFreshCode(string code)
    {
        if (code == "")
            CustomDebug.LogError("No fresh auth code was obtained from the platform.");
        else
            LinkWithGooglePlayGamesAsync(code).Detach();
    }

    // ------------------------------------------------------------ what the services say

    void PlatformAnswered(Status status, string? token) => GooglePlayLoginStatus(status, token).Detach();

    /// <summary>Or a first session would have no event. In this frame the tutorial still counts as running.</summary>
    void TutorialCompleted(int id)
    {
        if (id == Tutorial.Starting && !Player.IsSignedIn)
            MyTools.Instance.WaitOneFrameToCallAction(() => ManualInit().Detach());
    }

    void OnlineServicesInitialized()
    {
        CustomDebug.Log("The online services are initialized");
        // They are started again whenever the connection comes back.
        StopHearingOfSignIns();
        _player.SignedIn += AuthenticateSuccesfull;
        _player.Expired += AuthenticateExpired;
        _player.SignInFailed += AuthenticateFailed;
    }

    void StopHearingOfSignIns()
    {
        _player.SignedIn -= AuthenticateSuccesfull;
        _player.Expired -= AuthenticateExpired;
        _player.SignInFailed -= AuthenticateFailed;
    }

    static void OnlineServicesInitializeFailed(Exception error) =>
        CustomDebug.LogError("The initialization of the online services failed: " + error.Message);

    static void AuthenticateFailed(Exception error) => CustomDebug.LogError("Authentication Failed : " + error.Message);

    /// <summary>Nothing is posted until the next sign-in.</summary>
    static void AuthenticateExpired() { }

    void AuthenticateSuccesfull() => BeginEvent().Detach();

    async Task BeginEvent()
    {
        CustomDebug.Log("Authentication Succesfull. PlayerID: " + Player.PlayerId);
        await SetLeaderboardData();
        for (int retry = 1; retry <= MostLoadRetries && !leaderboardDatas.TrueForAll(static board => board.IsKnown); retry++)
        {
            CustomDebug.LogWarning($"{Tag}Leaderboard data missing, retry {retry}");
            await MainThread.Delay(2 * retry);
            await SetLeaderboardData();
        }
        // Another sign-in adds more of them: whoever hears of a reset twice finds nothing new.
        foreach (var board in leaderboardDatas.Where(static board => board.IsKnown))
            StartRoutine(LeaderboardResetChecker(board.leaderboardName));
        await MainThread.Delay(.5);
        await Get<CommunityEventManager>()!.Init();
    }
}
