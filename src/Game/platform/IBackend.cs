namespace Game;

/// <param name="Locations">The codes of the countries that the player was seen in; one may be unknown.</param>
public sealed record BackendLogin(bool IsNewAccount, IReadOnlyList<string?> Locations);

/// <summary>The game's own server.</summary>
public interface IBackend
{
    bool IsLoggedIn { get; }

    /// <summary>Makes an account for a device that has none.</summary>
    void Login(string deviceId, Action<BackendLogin> done, Action<string> failed);

    void SetDisplayName(string name, Action<string> done, Action<string> failed);

    void GetTime(Action<DateTime> done, Action<string> failed);
}
