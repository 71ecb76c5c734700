namespace Engine;

/// <summary>
/// Everything asynchronous continues here, on the thread that runs the game, once per frame.
/// `await Task.Yield()` means the next frame. Wait with <see cref="Delay"/>: it follows the game's clock, so tests need not sleep.
/// </summary>
public sealed class MainThread : SynchronizationContext
{
    static MainThread _current = new();

    readonly Lock _lock = new();
    readonly PriorityQueue<TaskCompletionSource, long> _delays = new();
    List<(SendOrPostCallback call, object? state)> _next = [], _now = [];

    /// <summary>Ends after this many real seconds of the game's clock.</summary>
    public static Task Delay(double seconds, CancellationToken cancel = default)
    {
        var source = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        lock (_current._lock)
            _current._delays.Enqueue(source, Clock.RealTicks + Clock.Ticks(seconds));
        if (cancel.CanBeCanceled)
            cancel.Register(() => source.TrySetCanceled(cancel));
        return source.Task;
    }

    /// <summary>Calls on the main thread in the next frame. May be asked from any thread.</summary>
    public static void Call(Action action) => _current.Post(static state => ((Action)state!)(), action);

    public override void Post(SendOrPostCallback call, object? state)
    {
        lock (_lock)
            _next.Add((call, state));
    }

    public override SynchronizationContext CreateCopy() => this;

    internal static void Run()
    {
        _current.EndDelays();
        _current.RunPosted();
    }

    void EndDelays()
    {
        while (true)
        {
            TaskCompletionSource? source;
            lock (_lock)
            {
                if (!_delays.TryPeek(out source, out long due) || due > Clock.RealTicks)
                    return;
                _delays.Dequeue();
            }
            source.TrySetResult();
        }
    }

    void RunPosted()
    {
        lock (_lock)
            (_now, _next) = (_next, _now);
        foreach (var (call, state) in _now)
        {
            try
            {
                call(state);
            }
            catch (Exception error)
            {
                Log.Error(error);
            }
        }
        _now.Clear();
    }

    internal static void Reset()
    {
        _current = new();
        SetSynchronizationContext(_current);
    }
}
