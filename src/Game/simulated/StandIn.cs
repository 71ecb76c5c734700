namespace Game;

/// <summary>
/// Base class of services that are simulated on this machine. Calls succeed unless the <see cref="Simulation"/> says otherwise. Answers
/// come in a later frame.
/// </summary>
/// <param name="service">Name of the service in the simulation's settings.</param>
public abstract class StandIn(string service) : Component
{
    const int MostCalls = 200;

    readonly Queue<string> _calls = [];

    public string Service => service;

    /// <summary>The latest recorded calls, the oldest first.</summary>
    public IReadOnlyCollection<string> Calls => _calls;

    protected static Simulation Told => Simulation.Current;

    /// <summary>Answers a call in a later frame, with success or failure, or never. This depends on the simulation's settings.</summary>
    /// <param name="fails">Called with the kind of error. If null, a failure has no effect.</param>
    /// <param name="usual">Real seconds that the answer takes even without a simulated delay.</param>
    protected internal void Answer(string call, Action works, Action<string>? fails = null, float usual = 0)
    {
        var conduct = Told.ConductOf(Service, call);
        if (!conduct.IsSilent)
            StartRoutine(Later(usual + conduct.Seconds, conduct.Failure is { } failure ? () => fails?.Invoke(failure) : works));
    }

    /// <summary>
    /// Records a call and returns a task for its answer. The task completes in a later frame, or never, depending on the simulation's
    /// settings. It fails if the settings say so, or if <paramref name="answer"/> throws an exception.
    /// </summary>
    /// <param name="details">Recorded together with the call's name.</param>
    protected Task<T> Ask<T>(string call, Func<string, Exception> failure, Func<T> answer, string details = "")
    {
        var asked = new TaskCompletionSource<T>();
        Keep($"{call} {details}".TrimEnd());
        Answer(call, () =>
        {
            try
            {
                asked.SetResult(answer());
            }
            catch (Exception error)
            {
                asked.SetException(error);
            }
        }, kind => asked.SetException(failure(kind)));
        return asked.Task;
    }

    /// <summary>Records a call that has no answer. A call that fails isn't recorded.</summary>
    protected void Record(string text)
    {
        if (Told.ConductOf(Service, "send") == default)
            Keep(text);
        else
            Answer("send", () => Keep(text));
    }

    /// <summary>Records a call, whether it succeeds or fails.</summary>
    protected internal void Keep(string text)
    {
        if (_calls.Count == MostCalls)
            _calls.Dequeue();
        _calls.Enqueue(text);
    }

    static IEnumerator<Wait> Later(float seconds, Action action)
    {
        yield return seconds > 0 ? Wait.Real(seconds) : Wait.NextFrame;
        action();
    }
}

/// <summary>Base class of simulated services that save data of their own. The data isn't part of the player's progress.</summary>
public abstract class StandIn<TMemory>(string service) : StandIn(service) where TMemory : class, new()
{
    readonly string _key = "Simulated." + service;

    /// <summary>The saved data of the service. A field that is null in the saved text keeps its initial value.</summary>
    protected TMemory Memory =>
        field ??= SavedText.TryRead(Json.Records, _key, Preferences.GetText(_key), out TMemory? kept) ? kept : new();

    protected void Remember()
    {
        Preferences.Set(_key, Json.General.Write(Memory));
        Preferences.FlushLater();
    }

    /// <summary>
    /// Saves data that changes often, for example with every kill. To save time, the data is only converted to text when it is written to
    /// the disk.
    /// </summary>
    /// <param name="copy">Returns the data as it was when this method was called. The function itself is called later.</param>
    protected void Remember(Func<TMemory> copy)
    {
        Preferences.Set(_key, () => Json.General.Write(copy()));
        SaveManager.FlushCounters();
    }
}
