namespace Engine;

/// <summary>
/// Something that a scene object does. The engine calls, in this order:
/// <list type="number">
/// <item><see cref="Created"/> once, when the object is active for the first time, inside the call that adds the component,
/// copies its template or activates its object. Parents come before children, components in the order of adding.</item>
/// <item><see cref="Enabled"/> right after it, and again whenever object and component are both switched on.</item>
/// <item><see cref="Started"/> once, before the first step or frame. All of a scene are created and enabled before any is started.</item>
/// <item><see cref="PhysicsStep"/> every 0.02 game seconds, none while time stands still.</item>
/// <item><see cref="Frame"/> once per frame, then routines and tasks, then <see cref="LateFrame"/>, then layout and drawing.</item>
/// <item><see cref="Disabled"/> when object or component are switched off; <see cref="Destroyed"/> once at the end, if it was ever created.
/// All of a tree is disabled before any of it is destroyed, and all of it still exists while it hears of it.</item>
/// </list>
/// Whoever joins during a round of calls waits for the next round; whoever leaves is skipped at once.
/// An exception in one of them is logged with the object's path, and the frame goes on.
/// </summary>
public abstract class Component : EngineObject
{
    /// <summary>Most components never run one.</summary>
    List<Routine>? _routines;
    bool _switchedOn = true, _created, _started, _wasVisible;

    protected Component() => Wanted = CallbackTable.Of(GetType());

    public SceneObject Object { get; internal set; } = null!;

    /// <summary>A component goes by the name of its object.</summary>
    public override string Name
    {
        get => Object is null ? GetType().Name : Object.Name;
        set => Object.Name = value;
    }

    public Transform Transform => Object.Transform;

    /// <summary>The component's own switch. Its routines go on while it is off.</summary>
    public bool IsEnabled
    {
        get => _switchedOn;
        set
        {
            _switchedOn = value;
            if (Object is { IsAwake: true })
                Refresh();
        }
    }

    /// <summary>Switched on, on an active object, and told so.</summary>
    public bool IsRunning { get; private set; }

    public bool IsActiveAndEnabled => _switchedOn && !IsDestroyed && Object.ActiveInHierarchy;

    internal Callbacks Wanted { get; }

    protected virtual void Created() { }
    protected virtual void Enabled() { }
    protected virtual void Started() { }
    protected virtual void PhysicsStep() { }
    protected virtual void Frame() { }
    protected virtual void LateFrame() { }
    protected virtual void Disabled() { }
    protected virtual void Destroyed() { }

    /// <summary>The window was minimised or the machine slept (true), and is back (false). Losing the focus is neither.</summary>
    protected virtual void Paused(bool paused) { }

    /// <summary>The program ends. Everything written to the preference store in here is still kept.</summary>
    protected virtual void Quitting() { }

    /// <summary>A camera begins to see the renderer on this object.</summary>
    protected virtual void BecameVisible() { }

    protected virtual void TriggerEntered(Collider other) { }
    protected virtual void TriggerLeft(Collider other) { }
    protected virtual void Collided(Collision collision) { }

    /// <summary>Particles of a system on this object hit something, or this object was hit by some.</summary>
    protected virtual void ParticlesHit(ParticleHit hit) { }
    protected virtual void ParticlesStopped() { }

    /// <summary>The animator on this object has posed its figure: the moment to set goals for hands.</summary>
    protected virtual void HandGoals(Animator animator) { }

    public T? Get<T>() where T : class => Object.Get<T>();
    public T? GetInChildren<T>(bool inactive = false) where T : class => Object.GetInChildren<T>(inactive);
    public T? GetInParents<T>(bool inactive = false) where T : class => Object.GetInParents<T>(inactive);
    public List<T> GetAllInChildren<T>(bool inactive = false) where T : class => Object.GetAllInChildren<T>(inactive);

    // ------------------------------------------------------------ routines

    /// <summary>Runs the first stretch at once, inside this call. Refused on an inactive object.</summary>
    public Routine StartRoutine(IEnumerator<Wait> steps)
    {
        if (!Object.IsAwake || !Object.ActiveInHierarchy || IsDestroyed)
        {
            Log.Error($"{Object.Path} is inactive, so no routine can start on its {GetType().Name}.", this);
            return Routine.Ended(this, steps);
        }
        return Routines.Start(this, steps);
    }

    /// <summary>Does nothing for a routine that has ended, or for none.</summary>
    public void StopRoutine(Routine? routine) => routine?.Stop();

    /// <summary>A routine that calls this finishes its running stretch. Calls for later are no routines: they stay.</summary>
    public void StopAllRoutines() => EndRoutines(callsToo: false);

    /// <summary>Calls once after this many game seconds, unless the component is gone or its object was switched off in the meantime.</summary>
    public Routine CallLater(float seconds, Action action)
    {
        var call = StartRoutine(Later(seconds, action));
        call.IsCall = true;
        return call;
    }

    /// <summary>Calls at once and then every real second, until its object is switched off: for countdowns.</summary>
    public Routine EverySecond(Action action) => StartRoutine(Ticking(action));

    static IEnumerator<Wait> Ticking(Action action)
    {
        while (true)
        {
            action();
            yield return Wait.Real(1);
        }
    }

    static IEnumerator<Wait> Later(float seconds, Action action)
    {
        yield return Wait.Seconds(seconds);
        action();
    }

    internal void EndRoutines(bool callsToo = true)
    {
        if (_routines is null)
            return;
        // The last stretch of a routine may stop others: the list can shrink by more than one.
        for (int i = (_routines?.Count ?? 0) - 1; i >= 0; i--)
        {
            if (i < _routines!.Count && (callsToo || !_routines[i].IsCall))
                _routines[i].Stop();
        }
    }

    internal void Own(Routine routine) => (_routines ??= []).Add(routine);

    internal void Disown(Routine routine) => _routines?.Remove(routine);

    // ------------------------------------------------------------ the life cycle, driven by SceneObject and World

    /// <summary>Brings the component in line with its own switch and its object's state.</summary>
    internal void Refresh()
    {
        bool should = !IsDestroyed && Object.IsAwake && Object.ActiveInHierarchy;
        if (should && !_created)
        {
            _created = true;
            Run(static component => component.Created());
            should = !IsDestroyed && Object.ActiveInHierarchy;
        }
        should &= _switchedOn;
        if (should == IsRunning)
            return;
        IsRunning = should;
        if (should)
        {
            World.Enlist(this, !_started);
            Run(static component => component.Enabled());
        }
        else
        {
            World.Dismiss(this);
            Run(static component => component.Disabled());
        }
    }

    internal void RunStarted()
    {
        if (_started || !IsRunning)
            return;
        _started = true;
        Run(static component => component.Started());
    }

    /// <summary>The last call. The component still exists in it, and so does everything around it.</summary>
    internal void RunDestroyed()
    {
        if (_created)
            Run(static component => component.Destroyed());
        EndRoutines();
    }

    internal void MarkDestroyed() => IsDestroyed = true;

    /// <summary>A destroyed component is as before its first call.</summary>
    internal virtual void Renew() => (IsDestroyed, _switchedOn, _created, _started, _wasVisible) = (false, true, false, false, false);

    internal void RunFrame() => Frame();
    internal void RunLateFrame() => LateFrame();
    internal void RunPhysicsStep() => PhysicsStep();

    internal void LookWhetherVisible()
    {
        bool wasVisible = _wasVisible;
        _wasVisible = Get<Renderer>() is { } renderer && Camera.AnySees(renderer);
        if (_wasVisible && !wasVisible)
            BecameVisible();
    }

    internal void RunPaused(bool paused) => Run(static (component, paused) => component.Paused(paused), paused);
    internal void RunQuitting() => Run(static component => component.Quitting());
    internal void RunTriggerEntered(Collider other) => Run(static (component, other) => component.TriggerEntered(other), other);
    internal void RunTriggerLeft(Collider other) => Run(static (component, other) => component.TriggerLeft(other), other);
    internal void RunCollided(Collision collision) => Run(static (component, collision) => component.Collided(collision), collision);
    internal void RunParticlesHit(ParticleHit hit) => Run(static (component, hit) => component.ParticlesHit(hit), hit);
    internal void RunParticlesStopped() => Run(static component => component.ParticlesStopped());
    internal void RunHandGoals(Animator animator) => Run(static (component, animator) => component.HandGoals(animator), animator);

    void Run(Action<Component> callback) => Run(static (component, callback) => callback(component), callback);

    void Run<T>(Action<Component, T> callback, T news)
    {
        try
        {
            callback(this, news);
        }
        catch (Exception error)
        {
            Log.Error(error, this);
        }
    }
}
