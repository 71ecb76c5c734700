namespace Game;

/// <summary>One player's line. Name and metadata are whatever he has sent.</summary>
/// <param name="Rank">0 for the first place.</param>
/// <param name="Metadata">JSON; none unless it was asked for.</param>
public sealed record LeaderboardEntry(string PlayerId, string PlayerName, int Rank, double Score, string? Metadata = null);

/// <param name="Total">How many entries there are on all pages.</param>
public sealed record LeaderboardPage(List<LeaderboardEntry> Results, int Total);

/// <param name="Finished">The ids of those that are over and still kept, the latest first.</param>
public sealed record LeaderboardVersions(string VersionId, DateTime NextReset, List<string> Finished);

public sealed class LeaderboardException(string reason, string message) : Exception(message)
{
    public string Reason => reason;
}

/// <summary>
/// Rankings that begin anew on a schedule; each period is a version. Its tasks fail with a <see cref="LeaderboardException"/>, or with any other.
/// </summary>
public interface ILeaderboards
{
    Task<LeaderboardVersions> GetVersions(string leaderboard, int limit);

    Task AddPlayerScore(string leaderboard, double score, object? metadata);

    /// <summary>Of the running version, the best first.</summary>
    Task<LeaderboardPage> GetScores(string leaderboard, int offset, int limit, bool includeMetadata);

    Task<LeaderboardPage> GetVersionScores(string leaderboard, string version, int offset, int limit);

    /// <summary>Fails for a player who has posted nothing yet.</summary>
    Task<LeaderboardEntry> GetPlayerScore(string leaderboard, bool includeMetadata);
}
