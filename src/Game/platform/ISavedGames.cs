namespace Game;

public enum SavedGameStatus { Success, TimeoutError, InternalError, AuthenticationError }

/// <summary>An opened saved game. One that was never written has an empty description and no data.</summary>
public sealed record SavedGame(string Name, string Description, TimeSpan TotalTimePlayed);

/// <summary>The platform's storage for saved games, which belongs to the player's <see cref="IGameAccount"/>.</summary>
public interface ISavedGames
{
    /// <summary>The platform's games service has been set up.</summary>
    bool IsInitialized { get; }

    /// <summary>It keeps saved games for this game.</summary>
    bool IsAvailable { get; }

    /// <summary>Never from a cache. Of copies that disagree, the one that was saved last wins.</summary>
    void Open(string name, Action<SavedGameStatus, SavedGame?> done);

    void Read(SavedGame game, Action<SavedGameStatus, byte[]?> done);

    /// <summary>Replaces data, description and played time together, or nothing.</summary>
    void Commit(SavedGame game, byte[] data, Action<SavedGameStatus> done);
}
