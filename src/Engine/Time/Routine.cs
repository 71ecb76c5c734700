namespace Engine;

/// <summary>Code that runs in several steps and waits between them, for example for the next frame.</summary>
public sealed class Routine
{
    readonly Component _owner;
    readonly IEnumerator<Wait> _steps;
    Wait _wait;
    long _due, _since;
    bool _running;

    internal Routine(Component owner, IEnumerator<Wait> steps) => (_owner, _steps) = (owner, steps);

    public bool HasEnded { get; private set; }

    /// <summary>Whether this is a delayed call, which <see cref="Component.StopAllRoutines"/> doesn't stop.</summary>
    internal bool IsCall { get; set; }

    internal static Routine Ended(Component owner, IEnumerator<Wait> steps) => new(owner, steps) { HasEnded = true };

    public void Stop()
    {
        if (HasEnded)
            return;
        HasEnded = true;
        // A routine that stops itself still runs to its next wait.
        if (!_running)
            Finish();
    }

    internal void Advance()
    {
        _running = true;
        bool more = false;
        try
        {
            more = _steps.MoveNext();
        }
        catch (Exception error)
        {
            Log.Error(error, _owner);
        }
        _running = false;
        if (HasEnded || !more)
        {
            HasEnded = true;
            Finish();
            return;
        }
        _wait = _steps.Current;
        _since = Clock.Frame;
        _due = _wait.What switch
        {
            Wait.Kind.Seconds => Clock.TicksAfter(_wait.Amount),
            Wait.Kind.Real => Clock.RealTicks + Clock.Ticks(_wait.Amount),
            _ => 0,
        };
    }

    internal bool IsReady(Wait.Kind phase)
    {
        if (HasEnded)
            return false;
        if (phase != Wait.Kind.Frame)
            return _wait.What == phase;
        return _wait.What switch
        {
            Wait.Kind.Frame => Clock.Frame > _since,
            Wait.Kind.Seconds => Clock.GameTicks >= _due && Clock.Frame > _since,
            Wait.Kind.Real => Clock.RealTicks >= _due && Clock.Frame > _since,
            Wait.Kind.Until => Passes((Func<bool>)_wait.For!),
            Wait.Kind.Routine => OtherHasEnded,
            Wait.Kind.Task => ((Task)_wait.For!).IsCompleted,
            _ => false,
        };
    }

    internal bool OtherHasEnded => !HasEnded && _wait.For is Routine { HasEnded: true };

    bool Passes(Func<bool> test)
    {
        try
        {
            return test();
        }
        catch (Exception error)
        {
            Log.Error(error, _owner);
            Stop();
            return false;
        }
    }

    void Finish()
    {
        Routines.AnyEnded = true;
        _owner.Disown(this);
        try
        {
            _steps.Dispose();
        }
        catch (Exception error)
        {
            Log.Error(error, _owner);
        }
    }
}

/// <summary>Keeps the running routines, and continues each one when its wait is over.</summary>
static class Routines
{
    static readonly List<Routine> All = [];

    internal static bool AnyEnded { get; set; }

    public static Routine Start(Component owner, IEnumerator<Wait> steps)
    {
        var routine = new Routine(owner, steps);
        owner.Own(routine);
        routine.Advance();
        if (!routine.HasEnded)
            All.Add(routine);
        return routine;
    }

    public static void Run(Wait.Kind phase)
    {
        int count = All.Count;
        for (int i = 0; i < count && i < All.Count; i++)
        {
            if (All[i].IsReady(phase))
                All[i].Advance();
        }
        if (!AnyEnded)
            return;
        // Continues routines that wait for another routine, if that routine has ended after their turn in the loop above. Goes backwards,
        // so that a chain of waiting routines can end in one frame.
        for (int i = Math.Min(count, All.Count) - 1; i >= 0; i--)
        {
            if (i < All.Count && All[i].OtherHasEnded)
                All[i].Advance();
        }
        AnyEnded = false;
        DropEnded();
    }

    public static void DropEnded() => All.RemoveAll(static routine => routine.HasEnded);

    public static void Reset()
    {
        foreach (var routine in All.ToArray())
            routine.Stop();
        All.Clear();
        AnyEnded = false;
    }
}
