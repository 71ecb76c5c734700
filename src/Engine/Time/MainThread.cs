namespace Engine;

/// <summary>
/// Runs the continuations of async code on the main thread, once per frame. They never run immediately, so `await Task.Yield()` waits for
/// the next frame. For longer waits, use <see cref="Delay"/>.
/// </summary>
public sealed class MainThread : SynchronizationContext
{
    static MainThread _current = new();

    readonly Lock _lock = new();
    readonly PriorityQueue<TaskCompletionSource, (long due, long number)> _delays = new();
    long _delayCount;
    List<(SendOrPostCallback call, object? state)> _next = [], _now = [];

    /// <summary>
    /// Waits until <see cref="Clock.RealTime"/> has advanced by some seconds, but at least until the next frame. Delays that end at the
    /// same time continue in the order in which they were started.
    /// </summary>
    public static Task Delay(double seconds, CancellationToken cancel = default)
    {
        if (cancel.IsCancellationRequested)
            return Task.FromCanceled(cancel);
        var source = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        lock (_current._lock)
            _current._delays.Enqueue(source, (Clock.RealTicks + Math.Max(1, Clock.Ticks(seconds)), _current._delayCount++));
        if (cancel.CanBeCanceled)
        {
            var asked = cancel.Register(() => source.TrySetCanceled(cancel));
            source.Task.ContinueWith(_ => asked.Dispose(), CancellationToken.None,
                TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default).Detach();
        }
        return source.Task;
    }

    /// <summary>Calls an action on the main thread in the next frame. Can be used on any thread.</summary>
    public static void Call(Action action) => _current.Post(static state => ((Action)state!)(), action);

    public override void Post(SendOrPostCallback call, object? state)
    {
        lock (_lock)
            _next.Add((call, state));
    }

    public override SynchronizationContext CreateCopy() => this;

    /// <summary>Collects the calls that were requested before this frame. Calls requested during the frame wait for the next one.</summary>
    internal static void BeginFrame()
    {
        // A test runner may have set its own context since the last frame. Code that awaits under that context wouldn't continue in the
        // game's frames.
        SetSynchronizationContext(_current);
        _current.EndDelays();
        lock (_current._lock)
            (_current._now, _current._next) = (_current._next, _current._now);
    }

    /// <summary>Runs the calls that <see cref="BeginFrame"/> has collected.</summary>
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
