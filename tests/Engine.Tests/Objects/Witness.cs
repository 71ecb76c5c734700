using Tests;

namespace Engine.Tests;

/// <summary>Writes down every call that it gets, and does in it what a test asks for.</summary>
sealed class Witness : Component
{
    public static readonly List<string> Seen = [];

    public string label = "";

    /// <summary>What to do in a call, by the call's name.</summary>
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

    /// <summary>What was seen since the last time, without the calls named.</summary>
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

/// <summary>A world whose witnesses have seen nothing yet, and whose errors are kept.</summary>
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
