namespace Engine;

/// <summary>One track of a <see cref="Timeline"/>, for example the movement of one object.</summary>
public abstract class TimelineTrack(string name)
{
    public string Name { get; } = name;

    /// <summary>
    /// The object that an <see cref="ActivationTrack"/>, <see cref="AnimationTrack"/> or <see cref="MoveTrack"/> changes. Other tracks
    /// ignore it.
    /// </summary>
    public SceneObject? Binding { get; set; }

    /// <summary>Seconds from the timeline's beginning to the track's end.</summary>
    public virtual float End { get; private protected set; }

    internal abstract void Show(float time, float seconds);

    /// <summary>Calls the signals between two times. The first time is exclusive, the second one inclusive.</summary>
    internal virtual void Signal(float from, float until) { }

    /// <summary>Ends what should only last while the track plays, such as clips and the cameras of a cut-scene.</summary>
    internal virtual void Release() { }
}

/// <summary>A span of time in a track, in seconds.</summary>
public record struct Span(float Start, float End)
{
    public readonly bool Holds(float time) => time >= Start && time <= End;
}

/// <summary>
/// Activates the track's object during these spans and deactivates it otherwise. If a span lasts until the timeline's end, the object stays
/// active afterwards.
/// </summary>
public sealed class ActivationTrack(string name, params Span[] spans) : TimelineTrack(name)
{
    public List<Span> Spans { get; } = [.. spans];

    public override float End
    {
        get
        {
            float end = 0;
            foreach (var span in Spans)
                end = MathF.Max(end, span.End);
            return end;
        }
    }

    internal override void Show(float time, float seconds)
    {
        bool active = false;
        foreach (var span in Spans)
            active |= span.Holds(time);
        Binding.OrNull()?.SetActive(active);
    }
}

/// <summary>
/// Plays clips on the first figure that is on or below the track's object. Between the clips, the figure animates as usual.
/// </summary>
public sealed class AnimationTrack(string name) : TimelineTrack(name)
{
    readonly List<(Span span, string clip, float speed)> _clips = [];
    Animator? _animator;

    /// <summary>Adds a clip. If the span is longer than the clip, the clip repeats or holds its last pose.</summary>
    public AnimationTrack Clip(float start, float end, string clip, float speed = 1)
    {
        _clips.Add((new(start, end), clip, speed));
        End = MathF.Max(End, end);
        return this;
    }

    internal override void Show(float time, float seconds)
    {
        if (_animator.OrNull() is null)
            _animator = Binding.OrNull()?.GetInChildren<Animator>(inactive: true);
        if (_animator?.Skeleton is not { } skeleton)
            return;
        foreach (var (span, clip, speed) in _clips)
        {
            if (!span.Holds(time))
                continue;
            _animator.Show(MotionText.Get(skeleton.Frame, clip), (time - span.Start) * speed, seconds);
            return;
        }
        _animator.Show(null, 0, seconds);
    }

    internal override void Release()
    {
        _animator.OrNull()?.Show(null, 0, 0);
        _animator = null;
    }
}

/// <summary>Moves the track's object through several positions, relative to the object's parent.</summary>
public sealed class MoveTrack(string name) : TimelineTrack(name)
{
    readonly List<(float time, Vector3 place, Quaternion? turn, Ease ease)> _keys = [];

    /// <summary>Adds a position. Keys must be added in the order of their times. The ease is used on the way to this key.</summary>
    public MoveTrack Key(float time, Vector3 place, Quaternion? turn = null, Ease ease = Ease.InOutSine)
    {
        _keys.Add((time, place, turn, ease));
        End = time;
        return this;
    }

    internal override void Show(float time, float seconds)
    {
        if (Binding.OrNull() is not { } thing || _keys.Count == 0)
            return;
        int next = 0;
        while (next < _keys.Count - 1 && _keys[next].time <= time)
            next++;
        var to = _keys[next];
        var from = _keys[Math.Max(0, next - 1)];
        float share = to.time > from.time ? to.ease.At((time - from.time) / (to.time - from.time)) : 1;
        thing.Transform.LocalPosition = Vector3.Lerp(from.place, to.place, share);
        if ((from.turn ?? to.turn) is { } turn)
            thing.Transform.LocalRotation = Quaternion.Slerp(turn, to.turn ?? turn, share);
    }
}

/// <summary>Changes a number over time, for anything that has no track of its own: a size, an angle, the strength of a lamp.</summary>
public sealed class NumberTrack(string name, Action<float> set) : TimelineTrack(name)
{
    readonly List<(float time, float value, Ease ease)> _keys = [];

    /// <summary>Adds a value. Keys must be added in the order of their times. The ease is used on the way to this key.</summary>
    public NumberTrack Key(float time, float value, Ease ease = Ease.InOutSine)
    {
        _keys.Add((time, value, ease));
        End = time;
        return this;
    }

    internal override void Show(float time, float seconds)
    {
        if (_keys.Count == 0)
            return;
        int next = 0;
        while (next < _keys.Count - 1 && _keys[next].time <= time)
            next++;
        var (from, to) = (_keys[Math.Max(0, next - 1)], _keys[next]);
        set(float.Lerp(from.value, to.value, to.time > from.time ? to.ease.At((time - from.time) / (to.time - from.time)) : 1));
    }
}

/// <summary>
/// Shows the scene through certain virtual cameras, which take priority over all others. The objects of these cameras must be active.
/// </summary>
public sealed class CameraTrack(string name) : TimelineTrack(name)
{
    readonly List<(Span span, VirtualCamera camera, float blend)> _shots = [];

    /// <summary>Adds a shot. The transition to its camera takes <c>blend</c> seconds; 0 is a cut.</summary>
    public CameraTrack Shot(float start, float end, VirtualCamera camera, float blend = 0)
    {
        _shots.Add((new(start, end), camera, blend));
        End = MathF.Max(End, end);
        return this;
    }

    internal override void Show(float time, float seconds)
    {
        // Releases all cameras first, because one camera may be used in several shots.
        Release();
        foreach (var (span, camera, blend) in _shots)
        {
            if (span.Holds(time))
                camera.CutSceneBlend = blend;
        }
    }

    internal override void Release()
    {
        foreach (var (_, camera, _) in _shots)
            camera.CutSceneBlend = null;
    }
}

/// <summary>Calls methods at certain times.</summary>
public sealed class SignalTrack(string name) : TimelineTrack(name)
{
    readonly List<(float time, Action call)> _signals = [];

    public SignalTrack Call(float time, Action call)
    {
        _signals.Add((time, call));
        End = MathF.Max(End, time);
        return this;
    }

    internal override void Show(float time, float seconds) { }

    internal override void Signal(float from, float until)
    {
        foreach (var (time, call) in _signals)
        {
            if (time > from && time <= until)
                call();
        }
    }
}

/// <summary>
/// One span of a <see cref="ControlTrack"/>, and the object that is active during this span. Set the object before the span begins.
/// </summary>
public sealed class ControlClip(float start, float end, SceneObject? source = null)
{
    public Span Span { get; } = new(start, end);

    public SceneObject? Source { get; set; } = source;

    internal bool Shows { get; set; }
}

/// <summary>
/// Activates objects during certain spans. Meant for effects and timelines that start when their object is activated.
/// </summary>
public sealed class ControlTrack(string name, params ControlClip[] clips) : TimelineTrack(name)
{
    public List<ControlClip> Clips { get; } = [.. clips];

    public override float End
    {
        get
        {
            float end = 0;
            foreach (var clip in Clips)
                end = MathF.Max(end, clip.Span.End);
            return end;
        }
    }

    internal override void Show(float time, float seconds)
    {
        // Ends old clips first, because the next clip may show the same object.
        foreach (var clip in Clips)
        {
            if (!clip.Span.Holds(time))
                Switch(clip, false);
        }
        foreach (var clip in Clips)
        {
            if (clip.Span.Holds(time))
                Switch(clip, true);
        }
    }

    internal override void Release()
    {
        foreach (var clip in Clips)
            Switch(clip, false);
    }

    static void Switch(ControlClip clip, bool shows)
    {
        if (clip.Shows == shows || clip.Source.OrNull() is not { } source)
            return;
        clip.Shows = shows;
        // Deactivated first, so that an object that was already active starts again.
        if (shows)
            source.SetActive(false);
        source.SetActive(shows);
    }
}
