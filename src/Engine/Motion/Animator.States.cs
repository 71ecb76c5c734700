namespace Engine;

public sealed partial class Animator
{
    /// <summary>A state that a layer plays, the time in its clip in seconds, and the number of rounds that the clip has finished.</summary>
    struct Playing
    {
        public MoveState? State;
        public float Time;
        public int Rounds;
    }

    sealed class Layer
    {
        public Playing Now, Before;

        /// <summary>Seconds since the state was entered, multiplied by <see cref="Speed"/>.</summary>
        public float Since;

        /// <summary>
        /// Time in the clip up to which events have been called. Below 0, not even the events at 0 seconds have been called.
        /// </summary>
        public float Called;

        /// <summary>
        /// How often the parameter that ends this state had already been set to true when the state began. Only setting it again ends the
        /// state.
        /// </summary>
        public int RaisedBefore;

        public MoveState? State => Now.State;
    }

    readonly Layer[] _layers = [new(), new()];
    bool _updating, _triggered;

    protected override void Enabled()
    {
        Animators.Add(this);
        _rhythm = Animators.Joined * .618034f % 1;
        Begin();
    }

    protected override void Disabled()
    {
        Animators.Remove(this);
        foreach (var layer in _layers)
            CallMethod(layer.State?.Leaving);
        for (int i = 0; i < _values.Length; i++)
        {
            if (_moveset!.Listed[i].Kind == ParameterKind.Trigger)
                _values[i].Whole = 0;
        }
    }

    /// <summary>Resets both layers, so that the figure goes back to its first state.</summary>
    void Begin()
    {
        foreach (var layer in _layers)
            (layer.Now, layer.Before) = (default, default);
        _stand = IsRunning ? Transform.Position : null;
        _pace = 0;
        Changed();
    }

    /// <summary>Advances the states. Called once per frame, before bodies are moved to the places where they are drawn.</summary>
    internal void Step()
    {
        if (_shown is null)
            Act(Clock.Delta);
    }

    /// <summary>
    /// Moves the feet and hands. Called later in the same frame, when the physics has moved all bodies to the places where they are drawn.
    /// </summary>
    internal void Follow()
    {
        if (_shown is null)
            Follow(Clock.Delta);
    }

    /// <summary>
    /// Advances the animation by this many seconds at once. With 0 seconds, no time passes, but triggers are handled, so that a new state
    /// begins immediately.
    /// </summary>
    public void Update(float seconds)
    {
        Act(seconds);
        Follow(seconds);
    }

    void Follow(float seconds)
    {
        if (_moveset is null || _updating)
            return;
        Walk(seconds);
        Changed();
        AskForHands();
    }

    void Act(float seconds)
    {
        // The method of an event may call Update, which is then ignored.
        if (_moveset is null || _updating)
            return;
        _updating = true;
        try
        {
            _now += seconds;
            if (_layers[0].State is null)
                Enter(0, _moveset.States[0]);
            AnswerTriggers();
            for (int i = 0; i < (_moveset.IsLayered ? 2 : 1); i++)
                Advance(i, seconds * Speed);
        }
        finally
        {
            _updating = false;
        }
        Changed();
    }

    /// <summary>Enters a state by its name, whatever its trigger and numbers are.</summary>
    public void Play(string state, int layer = 0)
    {
        if (_moveset is null)
            return;
        Enter(layer, _moveset.Find(state) ?? throw new ArgumentException($"{_moveset.Name} has no move called \"{state}\"."));
        Changed();
    }

    void AnswerTriggers()
    {
        if (!_triggered)
            return;
        _triggered = false;
        for (int i = 0; i < _values.Length; i++)
        {
            var parameter = _moveset!.Listed[i];
            if (parameter.Kind != ParameterKind.Trigger || _values[i].Whole == 0)
                continue;
            _values[i].Whole = 0;
            int layer = parameter.Name == "SecondTrigger" ? 1 : 0;
            if (layer == 1 && !_moveset.IsLayered)
                continue;
            int trigger = GetInteger("TriggerNumber"), action = GetInteger("ActionNumber");
            if ((_moveset.FindByTrigger(parameter.Name) ?? _moveset.Find(trigger, action)) is { } state)
                Enter(layer, state);
            else
                Log.Warning($"{_moveset.Name} has no move {trigger},{action}; its .motion text needs one.", this);
        }
    }

    void Enter(int index, MoveState? state)
    {
        var layer = _layers[index];
        var left = layer.State;
        layer.Before = layer.Now;
        layer.Now = new() { State = state };
        layer.Since = 0;
        layer.Called = -1;
        layer.RaisedBefore = state?.Until is { } until && Find(until, out int at) ? _values[at].Raised : 0;
        _flows = true;
        _blend = state?.Blend ?? left?.Blend ?? 0;
        CallMethod(left?.Leaving);
        // The method called above may already have entered another state.
        if (layer.State == state)
            CallMethod(state?.Entering);
    }

    void CallMethod(string? method)
    {
        if (method is not null)
            AnimationEvents.Call(Object, method);
    }

    /// <summary>Advances a layer. If a clip ends within this time, the next round or state gets the rest of it.</summary>
    void Advance(int index, float seconds)
    {
        var layer = _layers[index];
        while (layer.State is { } state)
        {
            if (state.Until is { } until && Find(until, out int at) && _values[at].Whole != 0 && _values[at].Raised > layer.RaisedBefore)
            {
                Enter(index, After(index, state));
                continue;
            }
            float rate = state.SpeedParameter is { } name ? MathF.Max(0, GetFloat(name)) : 1;
            float length = state.Clip.Length, way = seconds * rate, left = length - layer.Now.Time;
            if (way < left || length == 0)
            {
                layer.Now.Time += length == 0 ? 0 : way;
                layer.Since += seconds;
                CallEvents(layer, state, layer.Now.Time);
                return;
            }
            if (!CallEvents(layer, state, length))
                return;
            float used = rate == 0 ? 0 : left / rate;
            seconds -= used;
            layer.Since += used;
            if (state.Loops)
            {
                layer.Now.Time = 0;
                layer.Now.Rounds++;
                layer.Called = -1;
            }
            else if (state.Stays)
            {
                layer.Now.Time = length;
                layer.Since += seconds;
                return;
            }
            else
            {
                layer.Now.Time = length;
                Enter(index, After(index, state));
            }
        }
    }

    /// <summary>
    /// Returns the state that follows this one. By default, the first layer returns to its first state, and the second layer becomes empty:
    /// the upper body then follows the first layer again.
    /// </summary>
    MoveState? After(int layer, MoveState state) =>
        state.Next is var (trigger, action) ? _moveset!.Find(trigger, action) : layer == 0 ? _moveset!.States[0] : null;

    /// <summary>
    /// Calls the events that are due up to this time, each once. Returns false if a called method changed the state or disabled the
    /// animator.
    /// </summary>
    bool CallEvents(Layer layer, MoveState state, float until)
    {
        float from = layer.Called;
        layer.Called = until;
        foreach (var happening in state.Clip.Happenings)
        {
            if (happening.Time <= from || happening.Time > until)
                continue;
            AnimationEvents.Call(Object, happening.Name);
            if (!IsRunning || layer.State != state || layer.Called != until)
                return false;
        }
        return true;
    }
}
