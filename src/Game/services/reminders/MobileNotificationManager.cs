/*
 * Connects the game's reminder events with the reminder service of the device. Created fetches the
 * service, Enabled and Disabled add and remove the event handlers, and Started registers the
 * channel to which reminders are sent. Other code raises events, which lead to the public methods
 * here. Whether the player was asked for permission is kept in the preferences, so it outlasts a
 * restart.
 */
namespace Game;

/// <summary>Schedules reminders with the device's system, one at a time, and asks the player once for permission.</summary>
public sealed class MobileNotificationManager : Component
{
    public const string CHANNEL_ID = "daily_reward_channel";

    const string AskedKey = "NotificationPermissionRequested", Permission = "android.permission.POST_NOTIFICATIONS";
    const int HighImportance = 4;

    public List<MobileNotificationData_SO> notificationDatabase = [];

    IReminders _system;

    /// <summary>
    /// Registers the same id that ScheduleNotification passes on when it sends, so both have to use
    /// the constant.
    /// </summary>
    public void CreateNotificationChannel() =>
        _system.Register(new(CHANNEL_ID, "Daily Rewards", HighImportance, "Reminders for your daily loot!"));

    /// <summary>Cancels all reminders and schedules this one. A missing time or text is taken from the reminder's definition.</summary>
    public void ScheduleNotification(int id, double customTimeInMinutes, string? customHeaderKey, string? customBodyKey)
    {
        // An unknown id returns before anything is cancelled, so a reminder that is already
        // scheduled stays.
        if (notificationDatabase.Find(one => one.notificationID == id) is not { } data)
        {
            CustomDebug.LogError($"[NotificationManager] Could not find notification data with ID: '{id}'");
            return;
        }
        CancelNotifications();
        string title = Words(customHeaderKey, data.title), body = Words(customBodyKey, data.text);
        // Zero and negative times count as missing. With 0 and a delay of 60 in the definition,
        // the reminder is due in 60 minutes.
        double minutes = customTimeInMinutes > 0 ? customTimeInMinutes : data.delayInMinutes;
        // The minutes are added in UTC and converted afterwards, so a clock change in between
        // doesn't lengthen or shorten the wait.
        var due = TimeZoneInfo.ConvertTimeFromUtc(Clock.UtcNow.AddMinutes(minutes), Clock.Zone);
        _system.Send(new(title, body, due, data.smallIcon, data.largeIcon), CHANNEL_ID);
        CustomDebug.Log($"[NotificationManager] Successfully scheduled '{id}' to fire in {minutes} minutes. With text '{body}'");
    }

    public void CancelNotifications() => _system.CancelAll();

    public void RequestNotificationPermission()
    {
        if (IsNotificationPermissionAsked())
            return;
        // Noted before the request is made, so the player isn't asked again if the game closes
        // before an answer. It is also noted if permission was already there.
        Preferences.Set(AskedKey, 1);
        if (!_system.HasPermission(Permission))
            _system.RequestPermission(Permission);
    }

    /// <summary>Notes that the player was asked for permission, whatever the answer was.</summary>
    public void PermissionGranted(bool granted) => Preferences.Set(AskedKey, 1);

    public bool IsNotificationPermissionAsked() => Preferences.GetInt(AskedKey) == 1;

    protected override void Created() => _system = Outside.Service<IReminders>();

    protected override void Enabled() => Listen(true);

    protected override void Started() => CreateNotificationChannel();

    protected override void Disabled() => Listen(false);

    /// <summary>
    /// Adds or removes all handlers through one list, so that the two directions can't drift apart.
    /// A new handler belongs here.
    /// </summary>
    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnScheduleNotification, ScheduleNotification, listens);
        EventManager.Listen(ref EventManager.OnCancelNotifications, CancelNotifications, listens);
        EventManager.Listen(ref EventManager.OnRequestPermission, RequestNotificationPermission, listens);
        EventManager.Listen(ref EventManager.OnPermissionGranted, PermissionGranted, listens);
        EventManager.Listen(ref EventManager.OnIsNotificationPermissionAsked, IsNotificationPermissionAsked, listens);
    }

    /// <summary>
    /// Both the custom text and the one from the definition are keys for the localizer, not
    /// finished words. An empty key counts as missing.
    /// </summary>
    static string Words(string? key, string otherwise) =>
        Localizer.GetLocalizedString(LocalizationTable.Notifications, string.IsNullOrEmpty(key) ? otherwise : key);
}
