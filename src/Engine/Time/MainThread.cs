namespace Engine;

/// <summary>
/// Everything asynchronous continues here, on the thread that runs the game, once per frame and never inside the call that asked.
/// `await Task.Yield()` means the next frame. Wait with <see cref="Delay"/>: it follows the game's clock, so tests need not sleep.
/// </summary>
public sealed class MainThread : SynchronizationContext
{
    static MainThread _current = new();

    readonly Lock _lock = new();
    readonly PriorityQueue<TaskCompletionSource, (long due, long number)> _delays = new();
    long _asked;
    List<(SendOrPostCallback call, object? state)> _next = [], _now = [];

    /// <summary>
    /// Ends after this many real seconds of the game's clock, in the next frame at the earliest.
    /// Those that end together go on in the order of asking.
    /// </summary>
    public static Task Delay(double seconds, CancellationToken cancel = default)
    {
        if (cancel.IsCancellationRequested)
            return Task.FromCanceled(cancel);
        var source = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        lock (_current._lock)
            _current._delays.Enqueue(source, (Clock.RealTicks + Math.Max(1, Clock.Ticks(seconds)), _current._asked++));
        if (cancel.CanBeCanceled)
        {
            var asked = cancel.Register(() => source.TrySetCanceled(cancel));
            source.Task.ContinueWith(_ => asked.Dispose(), CancellationToken.None,
                TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default).Detach();
        }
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

    /// <summary>Takes what was asked for before this frame, so that whatever the frame itself asks for waits for the next one.</summary>
    internal static void BeginFrame()
    {
        // A test runner brings its own context back between two calls, and what was awaited under it would never go on.
        SetSynchronizationContext(_current);
        _current.EndDelays();
        lock (_current._lock)
            (_current._now, _current._next) = (_current._next, _current._now);
    }

    /// <summary>Runs what <see cref="BeginFrame"/> has taken.</summary>
    internal static void Run()
    {
        var calls = _current._now;
        for (int i = 0; i < calls.Count; i++)
        {
            try
            {
                calls[i].call(calls[i].state);
            }
            catch (Exception error)
            {
                Log.Error(error);
            }
        }
        calls.Clear();
    }

    void EndDelays()
    {
        while (true)
        {
            TaskCompletionSource? source;
            lock (_lock)
            {
                if (!_delays.TryPeek(out source, out var turn) || turn.due > Clock.RealTicks)
                    return;
                _delays.Dequeue();
            }
            source.TrySetResult();
        }
    }

    internal static void Reset()
    {
        _current = new();
        SetSynchronizationContext(_current);
    }
}
