namespace Game;

/// <summary>
/// Checks for a new version of the game at the start, and installs it right away if the platform allows that. If anything fails, the game
/// goes on as usual.
/// </summary>
public sealed class InAppUpdateManager : Component
{
    const string Tag = "[InAppUpdateManager] ";

    IAppUpdates _appUpdateManager;

    public void CheckForUpdate() => _appUpdateManager.Check(info =>
    {
        if (info is { Availability: UpdateAvailability.Available, AllowsImmediate: true } or { Availability: UpdateAvailability.InProgress })
            StartImmediateUpdate(info);
    }, static error => CustomDebug.LogWarning($"{Tag}Update check failed: {error}"));

    public void StartImmediateUpdate(AppUpdateInfo info) => _appUpdateManager.StartImmediate(info, static error =>
    {
        if (error is not null)
            CustomDebug.LogError($"{Tag}Update failed or cancelled: {error}");
    });

    protected override void Created() => _appUpdateManager = Outside.Service<IAppUpdates>();

    protected override void Started() => CheckForUpdate();
}
