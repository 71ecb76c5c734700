namespace Game;

public enum SavedGameStatus { Success, TimeoutError, InternalError, AuthenticationError }

/// <summary>A saved game that has been opened. If it was never written, its description is empty and it has no data.</summary>
public sealed record SavedGame(string Name, string Description, TimeSpan TotalTimePlayed);

/// <summary>The platform's storage for saved games, which belongs to the player's <see cref="IGameAccount"/>.</summary>
public interface ISavedGames
{
    /// <summary>Whether the platform's games service has been set up.</summary>
    bool IsInitialized { get; }

    /// <summary>Whether the service can store saved games for this game.</summary>
    bool IsAvailable { get; }

    /// <summary>Opens a saved game, never from a cache. If there are conflicting copies, the one that was saved last is used.</summary>
    void Open(string name, Action<SavedGameStatus, SavedGame?> done);

    void Read(SavedGame game, Action<SavedGameStatus, byte[]?> done);

    /// <summary>Replaces data, description and played time. If this fails, none of them changes.</summary>
    void Commit(SavedGame game, byte[] data, Action<SavedGameStatus> done);
}
