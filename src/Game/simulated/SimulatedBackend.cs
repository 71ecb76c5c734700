namespace Game;

/// <summary>
/// Simulates the game's server. It remembers the devices that have logged in and their players' names. Its clock is ahead of the device's
/// clock by the setting "backend.hoursAhead".
/// </summary>
public sealed class SimulatedBackend() : StandIn<Dictionary<string, string>>("backend"), IBackend
{
    /// <summary>Largest difference between the server's and the device's clock, in hours. This is about a century.</summary>
    const double MostHours = 876_000;

    string? _device;

    public bool IsLoggedIn => _device is not null;

    public static DateTime Now => Clock.UtcNow.AddHours(Math.Clamp(Told.Number("backend.hoursAhead", 0), -MostHours, MostHours));

    public void Login(string deviceId, Action<BackendLogin> done, Action<string> failed)
    {
        Keep("login");
        Answer("login", () =>
        {
            bool isNew = Memory.TryAdd(_device = deviceId, "");
            if (isNew)
                Remember();
            string country = Told.Text("backend.country") ?? "GB";
            done(new(isNew, country == "" ? [] : [country]));
        }, failed);
    }

    public void SetDisplayName(string name, Action<string> done, Action<string> failed) => Answer("name", () =>
    {
        Memory[_device!] = name;
        Remember();
        done(name);
    }, failed);

    public void GetTime(Action<DateTime> done, Action<string> failed)
    {
        Keep("time");
        Answer("time", () => done(Now), failed);
    }
}
