namespace Game;

/// <summary>
/// Signs the player in to the same local profile, with or without an account. With "signIn.expired = yes", the sign-in counts as expired.
/// </summary>
public sealed class SimulatedSignIn() : StandIn("signIn"), IPlayerSignIn
{
    public sealed class Profile
    {
        public string name = "Delver";
    }

    const string Number = "#1000";

    public SimulatedAccount account;

    readonly OutsideFile<Profile> _file = new("profile.json");
    bool _wasExpired;

    public event Action? SignedIn, Expired;

    public event Action<Exception>? SignInFailed;

    public bool IsSignedIn { get; private set; }

    public bool IsAuthorized => IsSignedIn && !IsExpired;

    public bool IsExpired => IsSignedIn && Told.IsOn("signIn.expired", false);

    public string PlayerId => IsSignedIn ? "local-player" : "";

    public string PlayerName => Kept.name + Number;

    Profile Kept => field ??= _file.Read() ?? new();

    public Task SignInAnonymously() => SignIn("anonymous", static () => { });

    public Task SignInWithAccount(string? code) => SignIn("account", () => Accept(code));

    public Task LinkAccount(string code) => Ask("link", Failure, () =>
    {
        Require(IsSignedIn, "Nobody is signed in.");
        Accept(code);
        return true;
    });

    public Task<string> GetPlayerName() => Ask("name", Failure, () => PlayerName);

    public Task UpdatePlayerName(string name) => Ask("rename", Failure, () =>
    {
        if (!_file.Write(new() { name = name }))
            throw new SignInException(SignInError.Request, "The profile could not be written.");
        return Kept.name = name;
    });

    protected override void Frame()
    {
        if (_wasExpired != IsExpired && (_wasExpired = IsExpired))
            Expired?.Invoke();
    }

    async Task SignIn(string call, Action check)
    {
        // A second sign-in is refused without raising an event.
        Require(!IsSignedIn, "The player is signed in already.");
        try
        {
            await Ask(call, Failure, () =>
            {
                check();
                return IsSignedIn = true;
            });
        }
        catch (Exception error)
        {
            SignInFailed?.Invoke(error);
            throw;
        }
        SignedIn?.Invoke();
    }

    void Accept(string? code) => Require(account.HasGiven(code), "The code is not valid.");

    static void Require(bool holds, string refusal)
    {
        if (!holds)
            throw new SignInException(SignInError.Rejected, refusal);
    }

    /// <summary>
    /// Returns the exception for a kind of error. "simulated" stands for a failure without a named kind, which counts as a failed request.
    /// For an unknown kind, returns an exception of another type.
    /// </summary>
    static Exception Failure(string kind) =>
        kind == "simulated" ? new SignInException(SignInError.Request, kind)
        : Enum.TryParse(kind, ignoreCase: true, out SignInError error) ? new SignInException(error, kind)
        : new InvalidOperationException(kind);
}
