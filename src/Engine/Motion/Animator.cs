namespace Engine;

/// <summary>
/// The state of an animator's layer. The hashes are made by <see cref="Animator.Hash"/>; a normalised
/// time of 2.5 is the middle of the third round.
/// </summary>
public readonly record struct AnimatorState(string Name, int ShortNameHash, int FullPathHash, float NormalizedTime, float Length, bool Loops);

/// <summary>
/// Chooses clips by parameters and poses a figure. A pose is only calculated when something reads it; states and events don't wait for
/// that. This file holds parameters and queries, Animator.States.cs the change of states, Animator.Posing.cs the poses, and
/// Animator.Hands.cs the goals of the hands.
/// </summary>
public sealed partial class Animator : Component
{
    record struct Value(float Number, int Whole, int Raised);

    Moveset? _moveset;
    Value[] _values = [];

    /// <summary>The moves that the figure can make. Null: the figure stands still, and parameters have no effect.</summary>
    public Moveset? Moveset
    {
        get => _moveset;
        set
        {
            _moveset = value;
            _values = new Value[value?.Parameters.Count ?? 0];
            // Speed factors start at 1.
            SetFloat("AttackSpeed", 1);
            SetFloat("MovingSpeed", 1);
            Begin();
        }
    }

    /// <summary>Factor on the speed of all states. Steps while walking aren't affected: they follow the distance covered.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Whether clips should move the body. Only stored for the game: the animator ignores it.</summary>
    public bool ApplyRootMotion { get; set; }

    /// <summary>Whether the current state lets the body walk.</summary>
    public bool AllowsMove => _layers[0].State?.AllowsMove ?? true;

    // ------------------------------------------------------------ parameters

    public IReadOnlyList<AnimatorParameter> Parameters => _moveset?.Parameters ?? [];

    public int GetInteger(string name) => Find(name, out int at) ? _values[at].Whole : 0;

    public float GetFloat(string name) => Find(name, out int at) ? _values[at].Number : 0;

    /// <summary>Sets a parameter. Does nothing if the moveset lacks this parameter.</summary>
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

    /// <summary>
    /// Moves a parameter a little towards a value. If called in every frame, most of the change is done after <c>damping</c> seconds.
    /// </summary>
    /// <param name="seconds">Seconds since the previous call.</param>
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

    /// <summary>Raises a trigger, which is handled at the animator's next update.</summary>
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

    // ------------------------------------------------------------ queries

    /// <summary>Returns the hash that identifies a state by its name. It is the same in every run.</summary>
    public static int Hash(string name)
    {
        uint hash = 2166136261;
        foreach (char letter in name)
            hash = (hash ^ letter) * 16777619;
        return (int)hash;
    }

    /// <summary>Returns the current state of a layer. During a transition, this is still the old state.</summary>
    public AnimatorState GetCurrentState(int layer = 0) =>
        Describe(layer, IsInTransition(layer) ? _layers[layer].Before : _layers[layer].Now);

    /// <summary>Returns the state to which a transition leads. Empty outside a transition.</summary>
    public AnimatorState GetNextState(int layer = 0) => IsInTransition(layer) ? Describe(layer, _layers[layer].Now) : default;

    public bool IsInTransition(int layer = 0) =>
        _layers[layer] is { Before.State: not null, State: { } state } moving && moving.Since < state.Blend;

    /// <summary>Returns the clips of the current state, including its gaits.</summary>
    public IReadOnlyList<Clip> GetCurrentClips(int layer = 0) =>
        (IsInTransition(layer) ? _layers[layer].Before : _layers[layer].Now).State?.Clips ?? [];

    public IReadOnlyList<Clip> GetNextClips(int layer = 0) => IsInTransition(layer) ? _layers[layer].State!.Clips : [];

    /// <summary>All clips of the moveset, each listed once.</summary>
    public IEnumerable<Clip> Clips => _moveset?.States.SelectMany(state => state.Clips).Distinct() ?? [];

    AnimatorState Describe(int layer, Playing playing) => playing.State is not { } state
        ? default
        : new(state.Name, state.ShortNameHash, state.FullPathHashes[layer],
            state.Clip.Length == 0 ? playing.Rounds : playing.Rounds + playing.Time / state.Clip.Length, state.Clip.Length, state.Loops);
}

/// <summary>Updates all active animators, in the order in which they were enabled.</summary>
static class Animators
{
    static readonly List<Animator?> All = [];

    /// <summary>Number of times that an animator was enabled. Gives every figure a rhythm of its own.</summary>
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
