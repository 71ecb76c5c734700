namespace Game;

/// <summary>One player's line on a leaderboard.</summary>
public class LeaderboardEntry;
