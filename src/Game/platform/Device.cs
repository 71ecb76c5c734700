namespace Game;

// Services that the device provides.

public interface INetwork
{
    bool IsReachable { get; }

    /// <param name="answered">Receives the HTTP status.</param>
    void Get(string address, Action<int> answered, Action<string> failed);
}

public enum UpdateAvailability { None, Available, InProgress }

public sealed record AppUpdateInfo(UpdateAvailability Availability, bool AllowsImmediate);

public interface IAppUpdates
{
    void Check(Action<AppUpdateInfo> done, Action<string> failed);

    /// <summary>Installs an update, and covers the game meanwhile. The callback receives the reason for a failure, or null.</summary>
    void StartImmediate(AppUpdateInfo info, Action<string?> ended);
}

public sealed record ReminderChannel(string Id, string Name, int Importance, string Description);

/// <param name="FireTime">When the reminder appears, in the device's local time.</param>
public sealed record Reminder(string Title, string Text, DateTime FireTime, string SmallIcon, string LargeIcon);

public interface IReminders
{
    void Register(ReminderChannel channel);

    bool HasPermission(string permission);

    void RequestPermission(string permission);

    void Send(Reminder reminder, string channelId);

    void CancelAll();
}

public interface ILinks
{
    void Open(string address);
}
