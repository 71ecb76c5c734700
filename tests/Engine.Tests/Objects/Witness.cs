using Tests;

namespace Engine.Tests;

/// <summary>A component that records all calls that it gets from the engine. A test can add an action to each call.</summary>
sealed class Witness : Component
{
    public static readonly List<string> Seen = [];

    public string label = "";

    /// <summary>Actions that run in a call. The key is the name of the call, such as "created".</summary>
    public readonly Dictionary<string, Action> on = [];

    protected override void Created() => Note("created");
    protected override void Enabled() => Note("enabled");
    protected override void Started() => Note("started");
    protected override void PhysicsStep() => Note("physics");
    protected override void Frame() => Note("frame");
    protected override void LateFrame() => Note("late");
    protected override void Disabled() => Note("disabled");
    protected override void Destroyed() => Note("destroyed");
    protected override void Paused(bool paused) => Note(paused ? "paused" : "resumed");
    protected override void Quitting() => Note("quitting");

    void Note(string call)
    {
        Seen.Add($"{(label == "" ? Name : label)} {call}");
        on.GetValueOrDefault(call)?.Invoke();
    }

    /// <summary>Returns the recorded calls, except those that end with one of these words. Then clears the record.</summary>
    public static string Told(params string[] without)
    {
        string told = string.Join(", ", Seen.Where(line => !without.Any(line.EndsWith)));
        Seen.Clear();
        return told;
    }

    public static Witness On(string name, Transform? parent = null, bool active = true)
    {
        var thing = new SceneObject(name, parent);
        thing.SetActive(active);
        return thing.Add<Witness>();
    }
}

/// <summary>Starts a new world without any recorded calls, and keeps the errors that are logged in it.</summary>
sealed class Stage : IDisposable
{
    readonly IDisposable _world;
    readonly ErrorLog _errors;

    public Stage(WorldSettings? settings = null)
    {
        _world = World.Start(settings);
        Witness.Seen.Clear();
        _errors = new();
    }

    public List<string> Errors => _errors;

    public void Dispose()
    {
        _world.Dispose();
        _errors.Dispose();
    }
}
