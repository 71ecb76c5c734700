namespace Game;

/// <summary>
/// Checks whether the network really leads to the internet, by requesting an address that answers with status 204. The login page of a
/// hotel, for example, answers with another status.
/// </summary>
public sealed class InternetConnectionChecker : Component
{
    const float Timeout = 3;
    const int NoContent = 204;

    public IEnumerator<Wait> CheckInternetConnection(Action<bool> action)
    {
        var network = Outside.Service<INetwork>();
        if (!network.IsReachable)
        {
            action(false);
            yield break;
        }
        string? error = "Request timeout";
        bool isOver = false;
        double end = Clock.RealTime + Timeout;
        network.Get($"https://{ServiceSettings.Instance.probeHost}/generate_204",
            status => (isOver, error) = (true, status == NoContent ? null : $"Status {status}"), failure => (isOver, error) = (true, failure));
        yield return Wait.Until(() => isOver || Clock.RealTime >= end);
        if (error is null)
            CustomDebug.Log("Internet connection is available.");
        else
            CustomDebug.LogWarning("Internet connection check failed: " + error);
        action(error is null);
    }

    protected override void Enabled() => EventManager.OnCheckInternetConnection += OnCheckInternetConnectionHandler;

    protected override void Disabled() => EventManager.OnCheckInternetConnection -= OnCheckInternetConnectionHandler;

    void OnCheckInternetConnectionHandler(Action<bool> action) => StartRoutine(CheckInternetConnection(action));
}
