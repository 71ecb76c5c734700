using System.Diagnostics.CodeAnalysis;

namespace Game;

// The game uses outside services only through the interfaces in this folder. Callbacks run on the main thread in a later frame, or never.

public enum FetchOutcome { Fetched, Cancelled, Throttled, Failed }

/// <summary>
/// Remote config: values that are set on a server for all players. Fetched values are only used after they have been activated.
/// </summary>
public interface IRemoteValues
{
    /// <summary>
    /// Raised when values on the server have changed during the game. The arguments are the names of the changed values, and the reason if
    /// fetching them has failed.
    /// </summary>
    event Action<IReadOnlyList<string>, string?>? Updated;

    DateTime LastFetchTime { get; }

    /// <summary>Checks what the service needs to work. The callback gets what is missing, or null.</summary>
    void CheckDependencies(Action<string?> answer);

    void SetDefaults(IReadOnlyDictionary<string, string> defaults, Action done);

    /// <summary>Fetches the values, even if the last answer is still recent.</summary>
    void Fetch(Action<FetchOutcome> answer);

    void Activate(Action? done = null);

    /// <summary>Gets an activated value, or the default if there is none. Returns false if there is no default either.</summary>
    bool TryGet(string name, [NotNullWhen(true)] out string? text);
}
