namespace Engine;

/// <summary>
/// Base class of everything that a scene object can do. The engine calls the methods of a component in this order:
/// <list type="number">
/// <item><see cref="Created"/> once, when the object is active for the first time and the recipe that builds it has ended. Parents come
/// before children, and components in the order in which they were added.</item>
/// <item><see cref="Enabled"/> whenever the component becomes enabled on an active object. The first time is usually right after
/// <see cref="Created"/>.</item>
/// <item><see cref="Started"/> once, before the first <see cref="PhysicsStep"/> or <see cref="Frame"/>. When a scene is loaded,
/// <see cref="Created"/> is called on all its active components before <see cref="Started"/> is called on any of them.</item>
/// <item><see cref="PhysicsStep"/> every 0.02 game seconds, but not while game time stands still.</item>
/// <item><see cref="Frame"/> once per frame, then routines and tasks, then <see cref="LateFrame"/>, then layout and drawing.</item>
/// <item><see cref="Disabled"/> when the object is deactivated or the component is disabled; <see cref="Destroyed"/> once at the end, if
/// <see cref="Created"/> was ever called. In a tree of objects, all components are disabled before any is destroyed, and all still exist
/// during these calls.</item>
/// </list>
/// A component that is added during a round of calls waits for the next round; one that is removed is skipped at once.
/// An exception in one of these methods is logged with the object's path, and the frame continues.
/// </summary>
public abstract class Component : EngineObject
{
    /// <summary>The running routines. Null until the first one starts, because most components never have any.</summary>
    List<Routine>? _routines;
    bool _switchedOn = true, _created, _started, _wasVisible;

    protected Component() => Wanted = CallbackTable.Of(GetType());

    public SceneObject Object { get; internal set; } = null!;

    /// <summary>The name of the component's object. Setting it renames the object.</summary>
    public override string Name
    {
        get => Object is null ? GetType().Name : Object.Name;
        set => Object.Name = value;
    }

    public Transform Transform => Object.Transform;

    /// <summary>Whether the component itself is enabled. Routines of a disabled component continue.</summary>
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

    /// <summary>Whether the component is in use: from the call of <see cref="Enabled"/> to the call of <see cref="Disabled"/>.</summary>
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

    /// <summary>Called with true when the game is paused, and with false when it continues. See <see cref="World.IsPaused"/>.</summary>
    protected virtual void Paused(bool paused) { }

    /// <summary>Called when the program ends. Everything that is written to the preference store here is still saved.</summary>
    protected virtual void Quitting() { }

    /// <summary>Called when a camera begins to see the renderer on this object.</summary>
    protected virtual void BecameVisible() { }

    protected virtual void TriggerEntered(Collider other) { }
    protected virtual void TriggerLeft(Collider other) { }
    protected virtual void Collided(Collision collision) { }

    /// <summary>Called when a particle of the system on this object hits something, or when a particle hits this object.</summary>
    protected virtual void ParticlesHit(ParticleHit hit) { }
    protected virtual void ParticlesStopped() { }

    /// <summary>
    /// Called whenever the animator on this object has advanced, so that goals for the hands can be set before the figure is drawn.
    /// </summary>
    protected virtual void HandGoals(Animator animator) { }

    public T? Get<T>() where T : class => Object.Get<T>();
    public T? GetInChildren<T>(bool inactive = false) where T : class => Object.GetInChildren<T>(inactive);
    public T? GetInParents<T>(bool inactive = false) where T : class => Object.GetInParents<T>(inactive);
    public List<T> GetAllInChildren<T>(bool inactive = false) where T : class => Object.GetAllInChildren<T>(inactive);

    // ------------------------------------------------------------ routines

    /// <summary>Starts a routine and runs it to its first wait before returning. On an inactive object, this only logs an error.</summary>
    public Routine StartRoutine(IEnumerator<Wait> steps)
    {
        if (!Object.IsAwake || !Object.ActiveInHierarchy || IsDestroyed)
        {
            Log.Error($"{Object.Path} is inactive, so no routine can start on its {GetType().Name}.", this);
            return Routine.Ended(this, steps);
        }
        return Routines.Start(this, steps);
    }

    /// <summary>Stops a routine. Does nothing if it has ended or is null.</summary>
    public void StopRoutine(Routine? routine) => routine?.Stop();

    /// <summary>
    /// Stops all routines, but not those of <see cref="CallLater"/>. A routine that calls this still runs to its next wait.
    /// </summary>
    public void StopAllRoutines() => EndRoutines(callsToo: false);

    /// <summary>
    /// Calls an action after some game seconds, unless the component is destroyed or its object deactivated before.
    /// </summary>
    public Routine CallLater(float seconds, Action action)
    {
        var call = StartRoutine(Later(seconds, action));
        call.IsCall = true;
        return call;
    }

    /// <summary>Calls an action at once and then every real second, until the routine is stopped or the object is deactivated.</summary>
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
        // A routine may stop others when it ends, so the list can shrink by more than one.
        for (int i = (_routines?.Count ?? 0) - 1; i >= 0; i--)
        {
            if (i < _routines!.Count && (callsToo || !_routines[i].IsCall))
                _routines[i].Stop();
        }
    }

    internal void Own(Routine routine) => (_routines ??= []).Add(routine);

    internal void Disown(Routine routine) => _routines?.Remove(routine);

    // ------------------------------------------------------------ the life cycle, driven by SceneObject and World

    /// <summary>Creates, enables or disables the component after its own state or that of its object has changed.</summary>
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

    /// <summary>
    /// Calls <see cref="Destroyed"/> if <see cref="Created"/> was ever called, then ends the component's routines. The caller must mark the
    /// component as destroyed.
    /// </summary>
    internal void RunDestroyed()
    {
        if (_created)
            Run(static component => component.Destroyed());
        EndRoutines();
    }

    internal void MarkDestroyed() => IsDestroyed = true;

    /// <summary>Resets a destroyed component to its state before <see cref="Created"/> was called, so that it can be used again.</summary>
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
