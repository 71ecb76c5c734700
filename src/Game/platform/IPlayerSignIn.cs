namespace Game;

public enum SignInError
{
    /// <summary>The service has refused the request.</summary>
    Rejected,

    /// <summary>The service has refused because the account already belongs to another player.</summary>
    AlreadyLinked,

    /// <summary>The request has failed before the service could answer it.</summary>
    Request,

    /// <summary>The answer is JSON, but has an unexpected form.</summary>
    Parsing,

    /// <summary>The answer isn't JSON.</summary>
    Malformed,
}

public sealed class SignInException(SignInError kind, string message) : Exception(message)
{
    public SignInError Kind => kind;
}

/// <summary>
/// Signs the player in for the leaderboards. The tasks can fail with a <see cref="SignInException"/> or any other exception.
/// </summary>
public interface IPlayerSignIn
{
    event Action? SignedIn, Expired;

    event Action<Exception>? SignInFailed;

    bool IsSignedIn { get; }

    /// <summary>Whether the player is signed in and the sign-in hasn't expired.</summary>
    bool IsAuthorized { get; }

    bool IsExpired { get; }

    string PlayerId { get; }

    Task SignInAnonymously();

    /// <param name="code">The code from <see cref="IGameAccount.RequestServerSideAccess"/>.</param>
    Task SignInWithAccount(string? code);

    Task LinkAccount(string code);

    /// <summary>Returns the player's name, which ends with "#" and digits. If there is none yet, one is created.</summary>
    Task<string> GetPlayerName();

    Task UpdatePlayerName(string name);
}
