using static System.FormattableString;

namespace Game;

// The services in this file send nothing. Most calls are only recorded in StandIn.Calls.

public sealed class SimulatedGameAnalytics() : StandIn("gameAnalytics"), IGameAnalytics
{
    public void Initialize() => Record("initialize");

    public void Design(string name, double? value = null) => Record(value is null ? name : Invariant($"{name} = {value}"));

    public void Progress(Progression status, string name) => Record($"{status} {name}");

    public void Resource(ResourceFlowType flow, string currency, double amount, string itemType, string itemId) =>
        Record(Invariant($"{flow} {amount} {currency} {itemType} {itemId}"));

    public void RewardedVideoShown(string network, string placement) => Record($"Show RewardedVideo {network} {placement}");

    public void Business(string currency, int cents, string itemType, string itemId, string cartType, string receipt, string signature) =>
        Record($"Business {cents} {currency} {itemType} {itemId} {cartType}");
}

public sealed class SimulatedAppAnalytics() : StandIn("appAnalytics"), IAppAnalytics
{
    public IReadOnlyDictionary<string, bool> Consent { get; private set; } = new Dictionary<string, bool>();

    /// <summary>Whether data may be collected, or null until that is set.</summary>
    public bool? Collects { get; private set; }

    public void LogEvent(string name, params (string name, object value)[] parameters) =>
        Record(name + string.Concat(parameters.Select(static one => Invariant($" {one.name}={one.value}"))));

    public void SetConsent(IReadOnlyDictionary<string, bool> granted) => Consent = granted;

    public void SetCollection(bool isOn) => Collects = isOn;
}

public sealed class SimulatedCrashReports() : StandIn("crashReports"), ICrashReports
{
    public void Report(Exception error) => Record(error.Message);
}

public sealed class SimulatedAttribution() : StandIn("attribution"), IAttribution
{
    public bool IsInitialized { get; private set; }

    public bool IsTracking { get; private set; }

    public void Initialize(Action<string> deviceIdSet, Action<string> deviceIdReceived)
    {
        (IsInitialized, IsTracking) = (true, true);
        Answer("start", () => (deviceIdSet + deviceIdReceived)("simulated"), _ => (IsInitialized, IsTracking) = (false, false));
    }

    public void StopTracking() => IsTracking = false;

    public void ResumeTracking() => IsTracking = true;

    public void AdRevenue(string platform, string currency, double revenue)
    {
        if (IsTracking)
            Record(Invariant($"revenue {revenue} {currency} {platform}"));
    }

    public void InAppPurchase(StoreOrder order)
    {
        if (IsTracking)
            Record("purchase " + string.Join(' ', order.Products.Select(static product => product?.Id)));
    }
}

public sealed class SimulatedSocial() : StandIn("social"), ISocial
{
    public bool IsInitialized { get; private set; }

    public bool LogsEvents { get; set; }

    public bool CollectsAdvertiserId { get; set; }

    public void Initialize(Action done) => Answer("start", () =>
    {
        IsInitialized = true;
        done();
    });

    public void ActivateApp() => Record("activate");

    public void LogPurchase(float price, string currency) => Record(Invariant($"purchase {price} {currency}"));
}

public sealed class SimulatedOnlineCore() : StandIn("online"), IOnlineCore
{
    public event Action? Initialized;

    public event Action<Exception>? InitializationFailed;

    public bool IsInitialized { get; private set; }

    public bool? AnalyticsConsent { get; set; }

    public Task Initialize(string environment)
    {
        var ended = new TaskCompletionSource();
        Keep("initialize " + environment);
        Answer("start", () =>
        {
            IsInitialized = true;
            ended.SetResult();
            Initialized?.Invoke();
        }, failure =>
        {
            var error = new InvalidOperationException($"The online services did not start: {failure}");
            ended.SetException(error);
            InitializationFailed?.Invoke(error);
        });
        return ended.Task;
    }
}
