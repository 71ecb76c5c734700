namespace Game;

// Signs the player in: with the platform's account if possible, otherwise anonymously. The game can also be played without signing in.
partial class LeaderboardManager
{
    const int MostLoadRetries = 3, ShortestName = 3;

    /// <summary>Seconds to wait before each attempt to sign in after a reconnect.</summary>
    static readonly int[] signInRetryDelays = [0, 3, 6, 12, 24, 48];

    /// <summary>
    /// Result of a login to the platform's account. After a success, <see cref="ManualInit"/> signs in with that account.
    /// </summary>
    Status platformLoginStatus = Status.Fail;

    /// <summary>
    /// Authorisation code from a login to the platform's account, kept for later attempts to sign in. It is a secret: never log or save it.
    /// </summary>
    string? platformAuthCode;

    bool _isAuthenticating, isRetryingSignIn;

    static IPlayerSignIn Player => Outside.Service<IPlayerSignIn>();

    static bool IsInFirstTutorial => EventManager.GetCurrentTutorialId() == Tutorial.Starting;

    public static bool IsSignedInToOnlineServices() => Outside.Service<IOnlineCore>().IsInitialized && Player.IsSignedIn;

    public static string GetPlatformPlayerName() => Outside.Service<IGameAccount>().DisplayName;

    /// <summary>Waits until the online services are initialised, without a timeout.</summary>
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

    /// <summary>
    /// Signs in with the platform's account if the login to that account was a success, otherwise anonymously. Does nothing during the
    /// first tutorial: <see cref="TutorialCompleted"/> signs in after it.
    /// </summary>
    public Task ManualInit() =>
        IsInFirstTutorial ? Task.CompletedTask
        : platformLoginStatus == Status.Success ? SignInWithGooglePlayGamesAsync(platformAuthCode)
        : AuthenticateAnonymous();

    /// <summary>Tries to sign in up to six times, with growing pauses.</summary>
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
                if (IsDestroyed || IsSignedInToOnlineServices() || IsInFirstTutorial)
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

    /// <summary>
    /// Copies the player's name from the platform's account to the leaderboard service, without its spaces. Names that are too short aren't
    /// copied. The service appends "#" and a number to each name.
    /// </summary>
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
                // The request didn't get through, so an anonymous sign-in would fail, too. After a reconnect, the game tries again.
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

    // ------------------------------------------------------------ events of the services

    void PlatformAnswered(Status status, string? token) => GooglePlayLoginStatus(status, token).Detach();

    /// <summary>
    /// Signs in after the first tutorial. Waits until the end of the frame, because the tutorial still counts as running while this event
    /// is raised.
    /// </summary>
    void TutorialCompleted(int id)
    {
        if (id == Tutorial.Starting && !Player.IsSignedIn)
            MyTools.Instance.WaitOneFrameToCallAction(() => ManualInit().Detach());
    }

    void OnlineServicesInitialized()
    {
        CustomDebug.Log("The online services are initialized");
        // This event can be raised several times, so the old handlers are removed first.
        RemoveSignInHandlers();
        _player.SignedIn += AuthenticateSuccesfull;
        _player.Expired += AuthenticateExpired;
        _player.SignInFailed += AuthenticateFailed;
    }

    void RemoveSignInHandlers()
    {
        _player.SignedIn -= AuthenticateSuccesfull;
        _player.Expired -= AuthenticateExpired;
        _player.SignInFailed -= AuthenticateFailed;
    }

    static void OnlineServicesInitializeFailed(Exception error) =>
        CustomDebug.LogError("The initialization of the online services failed: " + error.Message);

    static void AuthenticateFailed(Exception error) => CustomDebug.LogError("Authentication Failed : " + error.Message);

    /// <summary>Does nothing: <see cref="AddScore"/> checks for itself whether the sign-in is still valid.</summary>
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
        // Every sign-in starts another routine for each leaderboard, so a reset may be announced several times. That does no harm.
        foreach (var board in leaderboardDatas.Where(static board => board.IsKnown))
            StartRoutine(LeaderboardResetChecker(board.leaderboardName));
        await MainThread.Delay(.5);
        await Get<CommunityEventManager>()!.Init();
    }
}
