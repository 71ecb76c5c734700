namespace Game;

public enum SignInError
{
    /// <summary>The service has understood, and says no.</summary>
    Rejected,

    /// <summary>It says no because the account belongs to another player.</summary>
    AlreadyLinked,

    /// <summary>The request did not get through.</summary>
    Request,

    /// <summary>The answer is JSON, but not of the expected form.</summary>
    Parsing,

    /// <summary>The answer is no JSON.</summary>
    Malformed,
}

public sealed class SignInException(SignInError kind, string message) : Exception(message)
{
    public SignInError Kind => kind;
}

/// <summary>Knows who the player is to the leaderboards. Its tasks fail with a <see cref="SignInException"/>, or with any other.</summary>
public interface IPlayerSignIn
{
    event Action? SignedIn, Expired;

    event Action<Exception>? SignInFailed;

    bool IsSignedIn { get; }

    /// <summary>Signed in, and not expired.</summary>
    bool IsAuthorized { get; }

    bool IsExpired { get; }

    string PlayerId { get; }

    Task SignInAnonymously();

    /// <param name="code">From <see cref="IGameAccount.RequestServerSideAccess"/>.</param>
    Task SignInWithAccount(string? code);

    Task LinkAccount(string code);

    /// <summary>With "#" and digits at its end. A player without a name gets one.</summary>
    Task<string> GetPlayerName();

    Task UpdatePlayerName(string name);
}
