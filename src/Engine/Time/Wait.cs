namespace Engine;

/// <summary>What a routine waits for. A struct, so that creating one allocates no memory.</summary>
public readonly struct Wait
{
    internal enum Kind : byte { Frame, EndOfFrame, Physics, Seconds, Real, Until, Routine, Task }

    internal readonly Kind What;
    internal readonly float Amount;
    internal readonly object? For;

    Wait(Kind what, float amount = 0, object? on = null) => (What, Amount, For) = (what, amount, on);

    public static Wait NextFrame => new(Kind.Frame);

    /// <summary>Waits until layout and drawing have finished.</summary>
    public static Wait EndOfFrame => new(Kind.EndOfFrame);

    public static Wait PhysicsStep => new(Kind.Physics);

    /// <summary>Waits for this many game seconds.</summary>
    public static Wait Seconds(float seconds) => new(Kind.Seconds, seconds);

    /// <summary>Waits for this many real seconds, which also pass while game time stands still.</summary>
    public static Wait Real(float seconds) => new(Kind.Real, seconds);

    /// <summary>Waits until the test returns true, which is checked once per frame.</summary>
    public static Wait Until(Func<bool> test) => new(Kind.Until, 0, test);

    /// <summary>Waits until another routine has ended, even if it failed or was stopped.</summary>
    public static Wait Until(Routine routine) => new(Kind.Routine, 0, routine);

    /// <summary>Waits until a task has ended, even if it failed or was cancelled.</summary>
    public static Wait Until(Task task) => new(Kind.Task, 0, task);
}
