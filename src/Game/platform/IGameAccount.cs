namespace Game;

public enum SignInStatus { Success, Canceled, InternalError }

/// <summary>The player's account on the platform from which he got the game.</summary>
public interface IGameAccount
{
    bool IsSignedIn { get; }

    /// <summary>The player's name on the platform. It can contain anything, so escape it before showing it.</summary>
    string DisplayName { get; }

    /// <summary>Tries to sign in without showing anything to the player.</summary>
    void SignIn(Action<SignInStatus> answer);

    /// <summary>Signs in after the player has asked for it. The platform may show a screen of its own.</summary>
    void SignInByHand(Action<SignInStatus> answer);

    /// <summary>
    /// Requests a code that proves the account to another service. The code is secret, and may work only once. If the request fails, the
    /// code is empty.
    /// </summary>
    void RequestServerSideAccess(bool forceRefresh, Action<string> code);
}

/// <summary>The achievements of the player's <see cref="IGameAccount"/>.</summary>
public interface IAchievements
{
    void ReportProgress(string id, double percent);

    void Increment(string id, int steps);
}
