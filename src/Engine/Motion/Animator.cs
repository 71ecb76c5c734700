namespace Engine;

/// <summary>What a layer is doing. Names are told by <see cref="Animator.Hash"/>; a time of 2.5 is the middle of the third round.</summary>
public readonly record struct AnimatorState(string Name, int ShortNameHash, int FullPathHash, float NormalizedTime, float Length, bool Loops);

/// <summary>
/// Chooses clips by parameters and poses a figure. States, events and callbacks always run, whether anybody looks or not;
/// poses are only worked out when somebody asks for them. This file holds the parameters and what can be asked,
/// Animator.States.cs what happens over time, Animator.Posing.cs how the body looks.
/// </summary>
public sealed partial class Animator : Component
{
    record struct Value(float Number, int Whole, int Raised);

    Moveset? _moveset;
    Value[] _values = [];

    /// <summary>What the figure can do. None: it stands still and no parameter has any effect.</summary>
    public Moveset? Moveset
    {
        get => _moveset;
        set
        {
            _moveset = value;
            _values = new Value[value?.Parameters.Count ?? 0];
            // Speeds are factors: unset, they change nothing.
            SetFloat("AttackSpeed", 1);
            SetFloat("MovingSpeed", 1);
            Begin();
        }
    }

    /// <summary>Factor on everything this animator does.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>For whoever moves the body: whether it should leave that to the clips. Ours never move it from its place.</summary>
    public bool ApplyRootMotion { get; set; }

    /// <summary>Whether the present state lets the body walk. A charge does, a swing or a cast doesn't.</summary>
    public bool AllowsMove => _layers[0].State?.AllowsMove ?? true;

    // ------------------------------------------------------------ parameters

    public IReadOnlyList<AnimatorParameter> Parameters => _moveset?.Parameters ?? [];

    public int GetInteger(string name) => Find(name, out int at) ? _values[at].Whole : 0;

    public float GetFloat(string name) => Find(name, out int at) ? _values[at].Number : 0;

    /// <summary>Writing a parameter that the moveset lacks has no effect.</summary>
    public void SetInteger(string name, int value)
    {
        if (Find(name, out int at))
            _values[at].Whole = value;
    }

    public void SetFloat(string name, float value)
    {
        if (Find(name, out int at))
            _values[at].Number = value;
    }

    /// <summary>Glides towards the value; after the damping time most of the way is done.</summary>
    public void SetFloat(string name, float value, float damping, float seconds)
    {
        if (Find(name, out int at))
            _values[at].Number = damping <= 0 ? value : float.Lerp(value, _values[at].Number, MathF.Exp(-2 * seconds / damping));
    }

    public void SetBool(string name, bool value)
    {
        if (!Find(name, out int at))
            return;
        _values[at].Whole = value ? 1 : 0;
        if (value)
            _values[at].Raised++;
    }

    /// <summary>Answered with the next frame, or with <see cref="Update"/>.</summary>
    public void SetTrigger(string name)
    {
        if (!Find(name, out int at))
            return;
        _values[at].Whole = 1;
        _triggered = true;
    }

    bool Find(string name, out int at)
    {
        at = _moveset?.PlaceOf(name) ?? -1;
        return at >= 0;
    }

    // ------------------------------------------------------------ questions

    /// <summary>The number by which states are known. The same for the same name, always.</summary>
    public static int Hash(string name)
    {
        uint hash = 2166136261;
        foreach (char letter in name)
            hash = (hash ^ letter) * 16777619;
        return (int)hash;
    }

    /// <summary>While the figure flows from one state into another, this is still the one that it leaves.</summary>
    public AnimatorState GetCurrentState(int layer = 0) =>
        Describe(layer, IsInTransition(layer) ? _layers[layer].Before : _layers[layer].Now);

    /// <summary>The state that the figure flows into. Empty outside a transition.</summary>
    public AnimatorState GetNextState(int layer = 0) => IsInTransition(layer) ? Describe(layer, _layers[layer].Now) : default;

    public bool IsInTransition(int layer = 0) =>
        _layers[layer] is { Before.State: not null, State: { } state } moving && moving.Since < state.Blend;

    /// <summary>The clips of the current state, gaits included.</summary>
    public IReadOnlyList<Clip> GetCurrentClips(int layer = 0) =>
        (IsInTransition(layer) ? _layers[layer].Before : _layers[layer].Now).State?.Clips ?? [];

    public IReadOnlyList<Clip> GetNextClips(int layer = 0) => IsInTransition(layer) ? _layers[layer].State!.Clips : [];

    /// <summary>Everything that this figure can play.</summary>
    public IEnumerable<Clip> Clips => _moveset?.States.SelectMany(state => state.Clips).Distinct() ?? [];

    AnimatorState Describe(int layer, Playing playing) => playing.State is not { } state
        ? default
        : new(state.Name, state.ShortNameHash, state.FullPathHashes[layer],
            state.Clip.Length == 0 ? playing.Rounds : playing.Rounds + playing.Time / state.Clip.Length, state.Clip.Length, state.Loops);
}

/// <summary>Steps every animator that is switched on, in the order in which they were.</summary>
static class Animators
{
    static readonly List<Animator?> All = [];

    /// <summary>How many have ever joined. It gives every figure a rhythm of its own, the same in every run.</summary>
    public static int Joined { get; private set; }

    public static void Add(Animator animator)
    {
        Joined++;
        All.Add(animator);
    }

    public static void Remove(Animator animator)
    {
        int place = All.IndexOf(animator);
        if (place >= 0)
            All[place] = null;
    }

    public static void Step()
    {
        int count = All.Count;
        for (int i = 0; i < count && i < All.Count; i++)
            All[i]?.Step();
    }

    public static void Follow()
    {
        int count = All.Count;
        for (int i = 0; i < count && i < All.Count; i++)
            All[i]?.Follow();
        All.RemoveAll(static animator => animator is null);
    }

    public static void Reset()
    {
        All.Clear();
        Joined = 0;
    }
}
