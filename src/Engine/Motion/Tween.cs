namespace Engine;

public enum TweenClock
{
    /// <summary>Game time. The tween stands still while game time does.</summary>
    Game,
    /// <summary>Real time. The tween continues while game time stands still.</summary>
    Real,
    /// <summary>Game time in whole physics steps.</summary>
    Physics,
}

/// <summary>
/// Changes a value smoothly from a start to an end. <see cref="Tweens"/> creates and starts tweens. Options such as <see cref="With"/> are
/// set right after that.
/// </summary>
public abstract class Tween
{
    const int Forever = -1;

    EngineObject? _life;
    Action? _completed, _rewound;
    bool _backwards, _hasStart, _keeps, _bound;
    /// <summary>Current position in seconds, counted from the start of the delay.</summary>
    float _position;

    public float Delay { get; private set; }

    /// <summary>Seconds of one round.</summary>
    public float Duration { get; private protected set; }

    public int Loops { get; private set; } = 1;

    public bool IsYoyo { get; private set; }

    public Ease Ease { get; private set; } = Ease.OutQuad;

    public TweenClock Clock { get; private set; }

    /// <summary>Seconds of the delay and all rounds. Infinite if the tween never ends.</summary>
    public float FullDuration => Loops == Forever ? float.PositiveInfinity : Delay + Duration * Loops;

    /// <summary>False after the tween was killed, or completed without <see cref="Keep"/>.</summary>
    public bool IsActive { get; private set; } = true;

    public bool IsPlaying { get; private set; } = true;

    public bool IsComplete { get; private set; }

    // ------------------------------------------------------------ options

    public Tween After(float delay)
    {
        Delay = MathF.Max(0, delay);
        return this;
    }

    public Tween With(Ease ease)
    {
        Ease = ease;
        return this;
    }

    /// <summary>Sets the number of rounds. Below 0, the tween never ends. With yoyo, every second round runs backwards.</summary>
    public Tween Loop(int rounds, bool yoyo = false)
    {
        (Loops, IsYoyo) = (rounds < 0 ? Forever : Math.Max(1, rounds), yoyo);
        return this;
    }

    public Tween LoopForever(bool yoyo = false) => Loop(Forever, yoyo);

    public Tween On(TweenClock clock)
    {
        Clock = clock;
        return this;
    }

    /// <summary>Kills the tween when the given object is destroyed, without showing its end value.</summary>
    public Tween LivesWith(EngineObject life)
    {
        (_life, _bound) = (life, true);
        return this;
    }

    /// <summary>Keeps the tween after its end, so that it can be played again until it is killed.</summary>
    public Tween Keep()
    {
        _keeps = true;
        return this;
    }

    /// <summary>Adds a callback for the end of the last round, also if <see cref="Complete"/> jumps there.</summary>
    public Tween OnComplete(Action call)
    {
        _completed += call;
        return this;
    }

    /// <summary>Adds a callback for when the tween has played backwards to its beginning.</summary>
    public Tween OnRewind(Action call)
    {
        _rewound += call;
        return this;
    }

    // ------------------------------------------------------------ control

    public void Pause() => IsPlaying = false;

    /// <summary>Plays from the current position towards the end.</summary>
    public void Play() => Go(backwards: false);

    /// <summary>Plays from the current position back to the beginning, without waiting for the delay.</summary>
    public void PlayBackwards() => Go(backwards: true);

    void Go(bool backwards)
    {
        if (!IsActive)
            return;
        _backwards = backwards;
        // A tween with a length of 0 must still run once, to show its end value.
        IsPlaying = backwards ? _position > 0 : !IsComplete;
        IsComplete &= !backwards;
        Tweens.Join(this);
    }

    /// <summary>Plays from the very beginning, with or without the delay.</summary>
    public void Restart(bool withDelay = true)
    {
        Rewind(withDelay);
        Play();
    }

    /// <summary>Returns to the beginning and stops there.</summary>
    public void Rewind(bool withDelay = true)
    {
        if (!IsActive)
            return;
        _position = withDelay ? 0 : Delay;
        (IsPlaying, IsComplete) = (false, false);
        if (_hasStart)
            Show(0);
    }

    /// <summary>Jumps to the end. Does nothing if the tween loops for ever.</summary>
    public void Complete()
    {
        if (!IsActive || IsComplete || Loops == Forever)
            return;
        _backwards = false;
        IsPlaying = true;
        Advance(FullDuration - _position + 1);
    }

    public void Kill(bool finish = false)
    {
        if (finish)
            Complete();
        (IsActive, IsPlaying) = (false, false);
    }

    // ------------------------------------------------------------ time

    internal bool IsListed { get; set; }

    /// <summary>Whether the tween must stay in the list of running tweens.</summary>
    internal bool Waits => IsActive && IsPlaying;

    internal void Advance(float seconds)
    {
        if (!Waits)
            return;
        if (_bound && !_life.Exists())
        {
            Kill();
            return;
        }
        try
        {
            Move(seconds);
        }
        catch (Exception error)
        {
            // The tween is killed, because it would probably fail again in every frame.
            Log.Error(error, _life);
            Kill();
        }
    }

    void Move(float seconds)
    {
        _position = _backwards ? MathF.Min(_position, FullDuration) - seconds : _position + seconds;
        if (_position < Delay && !_backwards)
            return;
        if (!_hasStart)
        {
            _hasStart = true;
            Begin();
        }
        bool atEnd = !_backwards && _position >= FullDuration, atStart = _backwards && _position <= Delay;
        if (atEnd)
            _position = FullDuration;
        else if (atStart)
            _position = 0;
        Show(ShareAt(MathF.Max(0, _position - Delay)));
        if (atStart && IsPlaying)
        {
            IsPlaying = false;
            _rewound?.Invoke();
        }
        else if (atEnd && IsPlaying && IsActive)
        {
            IsPlaying = false;
            IsComplete = true;
            IsActive = _keeps;
            _completed?.Invoke();
        }
        else if (Loops == Forever && Duration > 0 && _position > Delay + Duration * 2000)
        {
            // A large position would make the movement coarse. Subtracts an even number of rounds, so that a yoyo keeps its direction.
            _position -= Duration * 2000;
        }
    }

    float ShareAt(float time)
    {
        if (Duration <= 0)
            return Loops != Forever && IsYoyo && Loops % 2 == 0 ? 0 : 1;
        int round = (int)(time / Duration);
        if (Loops != Forever && round >= Loops)
            round = Loops - 1;
        float share = Math.Clamp(time / Duration - round, 0, 1);
        return IsYoyo && round % 2 == 1 ? 1 - share : share;
    }

    void Show(float share) => Write(Ease.At(share));

    /// <summary>Reads the start value, unless it was already set.</summary>
    private protected abstract void Begin();

    private protected abstract void Write(float share);
}

/// <summary>A tween whose end value can be read and changed.</summary>
public sealed class Tween<T> : Tween
{
    readonly Func<T> _read;
    readonly Action<T> _write;
    readonly Func<T, T, float, T> _mix;
    T _from = default!;
    bool _fromFixed;

    internal Tween(Func<T> read, Action<T> write, T end, float duration, Func<T, T, float, T> mix)
    {
        (_read, _write, EndValue, _mix) = (read, write, end, mix);
        Duration = MathF.Max(0, duration);
    }

    public T EndValue { get; set; }

    /// <summary>
    /// Sets the start value and applies it at once. Without this call, the tween starts from the value that it finds after the delay.
    /// </summary>
    public Tween<T> From(T start)
    {
        (_from, _fromFixed) = (start, true);
        _write(start);
        return this;
    }

    private protected override void Begin()
    {
        if (!_fromFixed)
            _from = _read();
    }

    private protected override void Write(float share) => _write(_mix(_from, EndValue, share));
}
