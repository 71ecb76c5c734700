namespace Game;

/// <summary>The player's account with the platform that the game came from.</summary>
public interface IGameAccount
{
    bool IsSignedIn { get; }

    /// <summary>As the player typed it.</summary>
    string DisplayName { get; }
}

/// <summary>The achievements of that account.</summary>
public interface IAchievements
{
    void ReportProgress(string id, double percent);

    void Increment(string id, int steps);
}
