using System.Diagnostics.CodeAnalysis;

namespace Game;

// The interfaces of this folder are all that the game knows of the world outside. Whatever calls back does so on the main thread,
// in a later frame, or never.

public enum FetchOutcome { Fetched, Cancelled, Throttled, Failed }

/// <summary>Values that are set for all players from afar. They come in two steps: what is fetched counts once it is activated.</summary>
public interface IRemoteValues
{
    /// <summary>New values have been fetched while the game runs: their names, or why that failed.</summary>
    event Action<IReadOnlyList<string>, string?>? Updated;

    DateTime LastFetchTime { get; }

    /// <summary>Answers what is missing for the service to work; none when nothing is.</summary>
    void CheckDependencies(Action<string?> answer);

    void SetDefaults(IReadOnlyDictionary<string, string> defaults, Action done);

    /// <summary>Asks anew, however young the last answer is.</summary>
    void Fetch(Action<FetchOutcome> answer);

    void Activate(Action? done = null);

    /// <summary>The activated value, else the default.</summary>
    bool TryGet(string name, [NotNullWhen(true)] out string? text);
}
