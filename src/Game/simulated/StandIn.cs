namespace Game;

/// <summary>
/// A service that is played on this machine. It works unless the <see cref="Simulation"/> says otherwise, and never answers inside the call.
/// </summary>
/// <param name="service">Its name in the simulation's lines.</param>
public abstract class StandIn(string service) : Component
{
    const int MostCalls = 200;

    readonly Queue<string> _calls = [];

    public string Service => service;

    /// <summary>The latest things that it was told, oldest first.</summary>
    public IReadOnlyCollection<string> Calls => _calls;

    protected static Simulation Told => Simulation.Current;

    /// <summary>Does one of the two in a later frame, or neither.</summary>
    /// <param name="fails">Hears the kind of error. None: a failure is silent.</param>
    /// <param name="usual">Real seconds that it takes even when all is well.</param>
    protected internal void Answer(string call, Action works, Action<string>? fails = null, float usual = 0)
    {
        var conduct = Told.ConductOf(Service, call);
        if (!conduct.IsSilent)
            StartRoutine(Later(usual + conduct.Seconds, conduct.Failure is { } failure ? () => fails?.Invoke(failure) : works));
    }

    /// <summary>The same for a service that answers with tasks. What the answer throws fails the task, too.</summary>
    /// <param name="details">Is written down behind the call's name.</param>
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

    /// <summary>For calls without an answer. One that fails is lost.</summary>
    protected void Record(string text)
    {
        if (Told.ConductOf(Service, "send") == default)
            Keep(text);
        else
            Answer("send", () => Keep(text));
    }

    /// <summary>Writes a call down whatever becomes of it.</summary>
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

/// <summary>A stand-in that remembers something from launch to launch, apart from the player's progress.</summary>
public abstract class StandIn<TMemory>(string service) : StandIn(service) where TMemory : class, new()
{
    readonly string _key = "Simulated." + service;

    /// <summary>Read as a plain record, in which a null leaves the field as it was made.</summary>
    protected TMemory Memory =>
        field ??= SavedText.TryRead(Json.Records, _key, Preferences.GetText(_key), out TMemory? kept) ? kept : new();

    protected void Remember()
    {
        Preferences.Set(_key, Json.General.Write(Memory));
        Preferences.FlushLater();
    }

    /// <summary>For what changes with every kill: the text is made by whoever writes it to the disk.</summary>
    /// <param name="copy">Answers the memory as it is now, whenever it is asked.</param>
    protected void Remember(Func<TMemory> copy)
    {
        Preferences.Set(_key, () => Json.General.Write(copy()));
        SaveManager.FlushCounters();
    }
}
