namespace Game;

/// <summary>
/// Simulates a player's account. Signing in succeeds by default. With "account.signedIn = no", the player must first use
/// <see cref="SignInByHand"/>.
/// </summary>
public sealed class SimulatedAccount() : StandIn("account"), IGameAccount
{
    string? _code;
    bool _hasAnswered, _isSignedInByHand;

    public bool IsSignedIn => _hasAnswered && (_isSignedInByHand || Told.IsOn("account.signedIn", true));

    public string DisplayName => Told.Text("account.name") ?? "Simulated Delver";

    public void SignIn(Action<SignInStatus> answer) => SignIn("signIn", isByHand: false, answer);

    public void SignInByHand(Action<SignInStatus> answer) => SignIn("signInByHand", isByHand: true, answer);

    public void RequestServerSideAccess(bool forceRefresh, Action<string> code) =>
        Answer("code", () => code(IsSignedIn ? _code = Guid.NewGuid().ToString("N") : ""), _ => code(""));

    /// <summary>Returns whether this is the latest access code. A code can be used repeatedly.</summary>
    public bool HasGiven(string? code) => _code is not null && code == _code;

    void SignIn(string call, bool isByHand, Action<SignInStatus> answer) => Answer(call, () =>
    {
        (_hasAnswered, _isSignedInByHand) = (true, _isSignedInByHand || isByHand);
        answer(IsSignedIn ? SignInStatus.Success : SignInStatus.Canceled);
    }, kind => answer(kind == "canceled" ? SignInStatus.Canceled : SignInStatus.InternalError));
}
