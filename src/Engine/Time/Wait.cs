namespace Engine;

/// <summary>What a routine waits for. A value, so that waiting makes no garbage.</summary>
public readonly struct Wait
{
    internal enum Kind : byte { Frame, EndOfFrame, Physics, Seconds, Real, Until, Routine, Task }

    internal readonly Kind What;
    internal readonly float Amount;
    internal readonly object? For;

    Wait(Kind what, float amount = 0, object? on = null) => (What, Amount, For) = (what, amount, on);

    /// <summary>Never in the frame in which the wait began.</summary>
    public static Wait NextFrame => new(Kind.Frame);

    /// <summary>After everything of this frame, layout and drawing included.</summary>
    public static Wait EndOfFrame => new(Kind.EndOfFrame);

    public static Wait PhysicsStep => new(Kind.Physics);

    /// <summary>Game seconds.</summary>
    public static Wait Seconds(float seconds) => new(Kind.Seconds, seconds);

    /// <summary>Real seconds, which pass also while the game stands still.</summary>
    public static Wait Real(float seconds) => new(Kind.Real, seconds);

    /// <summary>Asked once per frame.</summary>
    public static Wait Until(Func<bool> test) => new(Kind.Until, 0, test);

    /// <summary>Until another routine has ended in any way. Goes on in the same frame.</summary>
    public static Wait Until(Routine routine) => new(Kind.Routine, 0, routine);

    /// <summary>Until a task has ended in any way, a failure included.</summary>
    public static Wait Until(Task task) => new(Kind.Task, 0, task);
}
