using System.Diagnostics.CodeAnalysis;

namespace Game;

/// <summary>Simulates the remote values. Settings whose names begin with "value." replace the values from the content.</summary>
public sealed class SimulatedRemoteValues() : StandIn<Dictionary<string, string>>("remote"), IRemoteValues
{
    IReadOnlyDictionary<string, string> _defaults = new Dictionary<string, string>();
    Dictionary<string, string> _offered = [];
    Dictionary<string, string>? _fetched;
    Simulation _simulation;

    public event Action<IReadOnlyList<string>, string?>? Updated;

    public DateTime LastFetchTime { get; private set; }

    public void CheckDependencies(Action<string?> answer) => Answer("start", () => answer(null), answer);

    public void SetDefaults(IReadOnlyDictionary<string, string> defaults, Action done) => Answer("defaults", () =>
    {
        _defaults = defaults;
        done();
    }, _ => done());

    public void Fetch(Action<FetchOutcome> answer) => Answer("fetch", () =>
    {
        Take();
        answer(FetchOutcome.Fetched);
    }, kind => answer(kind switch { "throttled" => FetchOutcome.Throttled, "cancelled" => FetchOutcome.Cancelled, _ => FetchOutcome.Failed }));

    public void Activate(Action? done = null) => Answer("activate", () =>
    {
        if (_fetched is not null && Differences(_fetched, Memory).Count > 0)
        {
            Memory.Clear();
            foreach (var (name, text) in _fetched)
                Memory[name] = text;
            Remember();
        }
        done?.Invoke();
    });

    public bool TryGet(string name, [NotNullWhen(true)] out string? text) =>
        (text = Memory.GetValueOrDefault(name) ?? _defaults.GetValueOrDefault(name)) is not null;

    protected override void Enabled()
    {
        _offered = Offered();
        (_simulation = Told).Changed += CheckForUpdate;
    }

    protected override void Disabled() => _simulation.Changed -= CheckForUpdate;

    void CheckForUpdate()
    {
        var before = _offered;
        if (Differences(before, _offered = Offered()) is not { Count: > 0 } names)
            return;
        Answer("update", () =>
        {
            Take();
            Updated?.Invoke(names, null);
        }, failure => Updated?.Invoke([], failure));
    }

    void Take() => (_fetched, LastFetchTime) = (_offered, Clock.UtcNow);

    static Dictionary<string, string> Offered()
    {
        Dictionary<string, string> values = new(ServiceSettings.Instance.remoteValues);
        foreach (var (name, text) in Told.Below("value."))
            values[name] = text;
        return values;
    }

    static List<string> Differences(Dictionary<string, string> one, Dictionary<string, string> other) =>
        [.. one.Keys.Union(other.Keys).Where(name => one.GetValueOrDefault(name) != other.GetValueOrDefault(name))];
}
