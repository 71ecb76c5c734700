namespace Engine;

public enum ParameterKind { Int, Float, Bool, Trigger }

public readonly record struct AnimatorParameter(string Name, ParameterKind Kind);

/// <summary>One thing that a figure can be doing.</summary>
public sealed class MoveState
{
    public string Name { get; init; } = "";

    /// <summary>What asks for this state: "TriggerNumber" and "ActionNumber" with "Trigger", or a trigger of its own name.</summary>
    public (int trigger, int action) Numbers { get; init; }

    public string? Trigger { get; init; }

    public required Clip Clip { get; init; }

    /// <summary>Slow to fast. The animator takes them by the way that the body really covers, so feet never slide.</summary>
    public IReadOnlyList<Clip> Gaits { get; init; } = [];

    public bool Loops { get; init; }

    /// <summary>Keeps its last pose instead of going on to the next state.</summary>
    public bool Stays { get; init; }

    /// <summary>The float parameter that says how fast it plays.</summary>
    public string? SpeedParameter { get; init; }

    /// <summary>The bool parameter that ends a loop.</summary>
    public string? Until { get; init; }

    /// <summary>Whether the body may walk meanwhile.</summary>
    public bool AllowsMove { get; init; }

    /// <summary>Seconds in which the figure flows over from whatever it did before.</summary>
    public float Blend { get; init; } = .18f;

    /// <summary>The numbers of the state that follows. None: the first one of the moveset.</summary>
    public (int trigger, int action)? Next { get; init; }

    /// <summary>
    /// Methods of the components beside the animator that are called when the state begins, and when it ends or something interrupts it.
    /// </summary>
    public string? Entering { get; init; }

    public string? Leaving { get; init; }

    /// <summary>Its clip first, then the gaits.</summary>
    public IReadOnlyList<Clip> Clips => _clips ??= [Clip, .. Gaits];

    internal int ShortNameHash => _hash ??= Animator.Hash(Name);

    /// <summary>One for each layer, as "Base Layer.Idle".</summary>
    internal int[] FullPathHashes => _paths ??= [Animator.Hash("Base Layer." + Name), Animator.Hash("Upper Body." + Name)];

    Clip[]? _clips;
    int? _hash;
    int[]? _paths;
}

/// <summary>Everything that a kind of figure can do, and what asks for it. Written in .motion texts; see <see cref="MotionText"/>.</summary>
public sealed class Moveset : EngineObject
{
    internal static readonly Dictionary<string, Moveset> All = [];

    static readonly AnimatorParameter[] Numbered =
    [
        new("TriggerNumber", ParameterKind.Int), new("ActionNumber", ParameterKind.Int),
        new("Trigger", ParameterKind.Trigger), new("SecondTrigger", ParameterKind.Trigger),
        new("MovingSpeed", ParameterKind.Float), new("Forward", ParameterKind.Float), new("Turn", ParameterKind.Float),
        new("Charge", ParameterKind.Float), new("IdleCycleOffset", ParameterKind.Float),
        new("Moving", ParameterKind.Bool), new("EndLoopBool", ParameterKind.Bool),
    ];

    readonly Dictionary<(int, int), MoveState> _byNumbers = [];
    readonly Dictionary<string, MoveState> _byTrigger = [], _byName = [];
    readonly Dictionary<string, int> _places = [];

    public Moveset(string name, IEnumerable<MoveState> states, bool isLayered = false)
    {
        Name = name;
        IsLayered = isLayered;
        States = [.. states];
        var parameters = new List<AnimatorParameter>();
        foreach (var state in States)
        {
            if (!_byName.TryAdd(state.Name, state))
                throw new ContentException(
                    $"{name}: two moves are called {state.Name}; a second one needs a name of its own, as in Other={state.Name}.");
            if (state.Trigger is { } trigger)
                _byTrigger[trigger] = state;
            else if (!_byNumbers.TryAdd(state.Numbers, state))
                throw new ContentException($"{name}: two moves answer to {state.Numbers.trigger},{state.Numbers.action}.");
        }
        foreach (var state in States)
        {
            if (state.Trigger is { } trigger)
                parameters.Add(new(trigger, ParameterKind.Trigger));
            if (state.SpeedParameter is { } speed)
                parameters.Add(new(speed, ParameterKind.Float));
            if (state.Until is { } until)
                parameters.Add(new(until, ParameterKind.Bool));
            if (state.Next is { } next && !_byNumbers.ContainsKey(next))
                throw new ContentException($"{name}: {state.Name} goes on to {next.trigger},{next.action}, which is no move.");
        }
        Listed = [.. (_byNumbers.Count > 0 ? Numbered : []).Concat(parameters).DistinctBy(parameter => parameter.Name)];
        for (int i = 0; i < Listed.Length; i++)
            _places[Listed[i].Name] = i;
    }

    /// <summary>The first one is what a figure does when nothing is asked of it.</summary>
    public IReadOnlyList<MoveState> States { get; }

    public IReadOnlyList<AnimatorParameter> Parameters => Listed;

    internal AnimatorParameter[] Listed { get; }

    /// <summary>Arms and head have a layer of their own, which "SecondTrigger" starts.</summary>
    public bool IsLayered { get; }

    public static Moveset Get(string name) =>
        All.TryGetValue(name, out var moves) ? moves : throw new ArgumentException($"No .motion file has moves for \"{name}\".");

    /// <summary>The moves of this very creature, or else those of all that are built like it. None for things that can't move.</summary>
    public static Moveset? For(Model model) =>
        All.GetValueOrDefault(model.Name) ?? All.GetValueOrDefault(model.Word("moves") ?? model.Skeleton.Frame);

    public MoveState? Find(string name) => _byName.GetValueOrDefault(name);

    internal MoveState? Find(int trigger, int action) => _byNumbers.GetValueOrDefault((trigger, action));

    internal MoveState? FindByTrigger(string trigger) => _byTrigger.GetValueOrDefault(trigger);

    internal int PlaceOf(string parameter) => _places.GetValueOrDefault(parameter, -1);
}
