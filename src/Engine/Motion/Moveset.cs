namespace Engine;

public enum ParameterKind { Int, Float, Bool, Trigger }

public readonly record struct AnimatorParameter(string Name, ParameterKind Kind);

/// <summary>One state of a figure, such as standing or a certain attack.</summary>
public sealed class MoveState
{
    public string Name { get; init; } = "";

    /// <summary>
    /// The values of "TriggerNumber" and "ActionNumber" that select this state, unless it has a <see cref="Trigger"/> of its own.
    /// </summary>
    public (int trigger, int action) Numbers { get; init; }

    public string? Trigger { get; init; }

    public required Clip Clip { get; init; }

    /// <summary>
    /// Clips for walking and running, from slow to fast. They follow the body's real speed, so that the feet don't slide.
    /// </summary>
    public IReadOnlyList<Clip> Gaits { get; init; } = [];

    public bool Loops { get; init; }

    /// <summary>If true, the last pose is held instead of going on to the next state.</summary>
    public bool Stays { get; init; }

    /// <summary>Name of the float parameter that sets the playing speed.</summary>
    public string? SpeedParameter { get; init; }

    /// <summary>Name of the bool parameter that ends this state when it is set to true.</summary>
    public string? Until { get; init; }

    /// <summary>Whether the body may walk during this state.</summary>
    public bool AllowsMove { get; init; }

    /// <summary>Seconds of the transition from the previous state.</summary>
    public float Blend { get; init; } = .18f;

    /// <summary>
    /// TriggerNumber and ActionNumber of the next state. If null, the first state of the moveset follows, or none in the layer of the upper
    /// body.
    /// </summary>
    public (int trigger, int action)? Next { get; init; }

    /// <summary>Name of a method that is called on all components of the animator's object when the state begins.</summary>
    public string? Entering { get; init; }

    /// <summary>Name of a method that is called on all components of the animator's object when the state ends or is interrupted.</summary>
    public string? Leaving { get; init; }

    /// <summary>The state's own clip first, then the gaits.</summary>
    public IReadOnlyList<Clip> Clips => _clips ??= [Clip, .. Gaits];

    internal int ShortNameHash => _hash ??= Animator.Hash(Name);

    /// <summary>One hash for each layer, made from names such as "Base Layer.Idle".</summary>
    internal int[] FullPathHashes => _paths ??= [Animator.Hash("Base Layer." + Name), Animator.Hash("Upper Body." + Name)];

    Clip[]? _clips;
    int? _hash;
    int[]? _paths;
}

/// <summary>All states of one kind of figure, and what starts them. Defined in .motion files; see <see cref="MotionText"/>.</summary>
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

    /// <summary>All states. The first one is played by default.</summary>
    public IReadOnlyList<MoveState> States { get; }

    public IReadOnlyList<AnimatorParameter> Parameters => Listed;

    internal AnimatorParameter[] Listed { get; }

    /// <summary>Whether the upper body has a layer of its own. Its states are started with the parameter "SecondTrigger".</summary>
    public bool IsLayered { get; }

    public static Moveset Get(string name) =>
        All.TryGetValue(name, out var moves) ? moves : throw new ArgumentException($"No .motion file has moves for \"{name}\".");

    /// <summary>
    /// Returns the moves that are defined for this model. If there are none, returns the moves that the model names in its notes, or the
    /// common ones for its kind of skeleton. Null if these don't exist either.
    /// </summary>
    public static Moveset? For(Model model) =>
        All.GetValueOrDefault(model.Name) ?? All.GetValueOrDefault(model.Word("moves") ?? model.Skeleton.Frame);

    public MoveState? Find(string name) => _byName.GetValueOrDefault(name);

    internal MoveState? Find(int trigger, int action) => _byNumbers.GetValueOrDefault((trigger, action));

    internal MoveState? FindByTrigger(string trigger) => _byTrigger.GetValueOrDefault(trigger);

    internal int PlaceOf(string parameter) => _places.GetValueOrDefault(parameter, -1);
}
