namespace Game;

/// <summary>
/// Signs the player in to the platform's account, silently at the start or at the player's request, and raises events with the result.
/// </summary>
public sealed class GooglePlayGamesServicesLogin : Component
{
    /// <summary>
    /// The last authorisation code, with which other services can check the player's account. It is a secret: never log or save it.
    /// </summary>
    public string Token = "";
    public string Error = "";

    IGameAccount _account;

    public void ManualLoginGooglePlayGames() => _account.SignInByHand(ProcessAuthentication);

    public void ProcessAuthentication(SignInStatus status)
    {
        if (status != SignInStatus.Success)
        {
            Error = $"The authorization code of the platform's game service was not retrieved. Status: {status}";
            CustomDebug.Log("Login Unsuccessful. " + Error);
            Announce(Status.Fail, null);
            return;
        }
        CustomDebug.Log("Login with the platform's game service successful.");
        Secrets.Learn(_account.DisplayName);
        _account.RequestServerSideAccess(forceRefresh: true, code =>
        {
            Secrets.Learn(code);
            Announce(Status.Success, Token = code);
        });
    }

    protected override void Created() => _account = Outside.Service<IGameAccount>();

    protected override void Enabled() => EventManager.OnOpenGooglePlayLogin += ManualLoginGooglePlayGames;

    protected override void Started() => _account.SignIn(ProcessAuthentication);

    protected override void Disabled() => EventManager.OnOpenGooglePlayLogin -= ManualLoginGooglePlayGames;

    static void Announce(Status status, string? code)
    {
        EventManager.GooglePlayServicesLogin(status, code);
        EventManager.CloudSaveAccountReady(status);
    }
}
