namespace Game;

public enum SignInStatus { Success, Canceled, InternalError }

/// <summary>The player's account with the platform that the game came from.</summary>
public interface IGameAccount
{
    bool IsSignedIn { get; }

    /// <summary>As the player typed it.</summary>
    string DisplayName { get; }

    /// <summary>Without a word to the player.</summary>
    void SignIn(Action<SignInStatus> answer);

    /// <summary>The player has asked for it.</summary>
    void SignInByHand(Action<SignInStatus> answer);

    /// <summary>A code that proves the account to another service, once. It is a secret, and empty when none could be had.</summary>
    void RequestServerSideAccess(bool forceRefresh, Action<string> code);
}

/// <summary>The achievements of that account.</summary>
public interface IAchievements
{
    void ReportProgress(string id, double percent);

    void Increment(string id, int steps);
}
