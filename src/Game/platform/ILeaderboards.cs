namespace Game;

/// <summary>One player's entry in a ranking. Name and metadata come from that player and can contain anything.</summary>
/// <param name="Rank">0 for the first place.</param>
/// <param name="Metadata">JSON. Null if there is none, or if it wasn't requested.</param>
public sealed record LeaderboardEntry(string PlayerId, string PlayerName, int Rank, double Score, string? Metadata = null);

/// <param name="Total">How many entries there are on all pages.</param>
public sealed record LeaderboardPage(List<LeaderboardEntry> Results, int Total);

/// <param name="Finished">Ids of finished versions, the latest first. There are at most as many as were requested.</param>
public sealed record LeaderboardVersions(string VersionId, DateTime NextReset, List<string> Finished);

public sealed class LeaderboardException(string reason, string message) : Exception(message)
{
    public string Reason => reason;
}

/// <summary>
/// Rankings that are reset on a schedule. The ranking between two resets is called a version. The tasks can fail with a
/// <see cref="LeaderboardException"/> or any other exception.
/// </summary>
public interface ILeaderboards
{
    Task<LeaderboardVersions> GetVersions(string leaderboard, int limit);

    Task AddPlayerScore(string leaderboard, double score, object? metadata);

    /// <summary>Returns entries of the current version, the best first.</summary>
    Task<LeaderboardPage> GetScores(string leaderboard, int offset, int limit, bool includeMetadata);

    Task<LeaderboardPage> GetVersionScores(string leaderboard, string version, int offset, int limit);

    /// <summary>Returns the player's own entry. Fails if he hasn't posted a score yet.</summary>
    Task<LeaderboardEntry> GetPlayerScore(string leaderboard, bool includeMetadata);
}
