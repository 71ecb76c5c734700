namespace Game;

public sealed class SimulatedNetwork() : StandIn("probe"), INetwork
{
    public bool IsReachable => Told.IsOn("probe.reachable", true);

    public void Get(string address, Action<int> answered, Action<string> failed)
    {
        Keep(address);
        Answer("get", () => answered((int)Told.Number("probe.status", 204)), failed);
    }
}

public sealed class SimulatedAppUpdates() : StandIn("update"), IAppUpdates
{
    public SimulatedScreens screens;

    public void Check(Action<AppUpdateInfo> done, Action<string> failed) =>
        Answer("check", () =>
            done(new(Told.IsOn("update.available", false) ? UpdateAvailability.Available : UpdateAvailability.None, true)), failed);

    public void StartImmediate(AppUpdateInfo info, Action<string?> ended) =>
        Answer("install", () => screens.Notice("Update", "A new version is available", "UpdateMessage", () => ended(null)), ended);
}

/// <summary>Shows a notice with the address instead of opening a browser.</summary>
public sealed class SimulatedLinks() : StandIn("links"), ILinks
{
    public SimulatedScreens screens;

    public void Open(string address)
    {
        Keep(address);
        Answer("open", () => screens.Notice("Link", "This would open in your browser", RichText.Escape(address)));
    }
}
