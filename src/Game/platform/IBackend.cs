namespace Game;

/// <param name="Locations">Codes of the countries from which the player has logged in; null for an unknown one.</param>
public sealed record BackendLogin(bool IsNewAccount, IReadOnlyList<string?> Locations);

/// <summary>The game's own server.</summary>
public interface IBackend
{
    bool IsLoggedIn { get; }

    /// <summary>Logs a device in. If it has no account yet, one is created.</summary>
    void Login(string deviceId, Action<BackendLogin> done, Action<string> failed);

    void SetDisplayName(string name, Action<string> done, Action<string> failed);

    void GetTime(Action<DateTime> done, Action<string> failed);
}
