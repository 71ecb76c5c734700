namespace Engine;

public enum TweenClock
{
    /// <summary>Stands still with the game.</summary>
    Game,
    /// <summary>Goes on while the game stands still.</summary>
    Real,
    /// <summary>In steps of the physics.</summary>
    Physics,
}

/// <summary>
/// A value that glides from one end to the other. Made by <see cref="Tweens"/>; it plays at once and forgets itself when it is done.
/// What changes how it plays is set right after it is made.
/// </summary>
public abstract class Tween
{
    const int Forever = -1;

    EngineObject? _life;
    Action? _completed, _rewound;
    bool _backwards, _hasStart, _keeps, _bound;
    /// <summary>Seconds played, the delay included.</summary>
    float _position;

    public float Delay { get; private set; }

    /// <summary>Seconds of one round.</summary>
    public float Duration { get; private protected set; }

    public int Loops { get; private set; } = 1;

    public bool IsYoyo { get; private set; }

    public Ease Ease { get; private set; } = Ease.OutQuad;

    public TweenClock Clock { get; private set; }

    /// <summary>Delay and all rounds. Infinite when it never ends.</summary>
    public float FullDuration => Loops == Forever ? float.PositiveInfinity : Delay + Duration * Loops;

    /// <summary>False once it is killed, or complete and not kept.</summary>
    public bool IsActive { get; private set; } = true;

    public bool IsPlaying { get; private set; } = true;

    public bool IsComplete { get; private set; }

    // ------------------------------------------------------------ how it plays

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

    /// <summary>Yoyo goes back every second round.</summary>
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

    /// <summary>Ends without finishing when this is destroyed.</summary>
    public Tween LivesWith(EngineObject life)
    {
        (_life, _bound) = (life, true);
        return this;
    }

    /// <summary>Can be played again after its end, until it is killed.</summary>
    public Tween Keep()
    {
        _keeps = true;
        return this;
    }

    /// <summary>Called once at the end of the last round, whichever way it was reached.</summary>
    public Tween OnComplete(Action call)
    {
        _completed += call;
        return this;
    }

    /// <summary>Called when it has played back to its beginning.</summary>
    public Tween OnRewind(Action call)
    {
        _rewound += call;
        return this;
    }

    // ------------------------------------------------------------ control

    public void Pause() => IsPlaying = false;

    /// <summary>On from where it is, towards the end.</summary>
    public void Play() => Go(backwards: false);

    /// <summary>Back to the beginning from where it is. The delay isn't waited for.</summary>
    public void PlayBackwards() => Go(backwards: true);

    void Go(bool backwards)
    {
        if (!IsActive)
            return;
        _backwards = backwards;
        // One without any length still has to show its end.
        IsPlaying = backwards ? _position > 0 : !IsComplete;
        IsComplete &= !backwards;
        Tweens.Join(this);
    }

    /// <summary>From the very beginning, with or without its delay.</summary>
    public void Restart(bool withDelay = true)
    {
        Rewind(withDelay);
        Play();
    }

    /// <summary>Shows the beginning and waits there.</summary>
    public void Rewind(bool withDelay = true)
    {
        if (!IsActive)
            return;
        _position = withDelay ? 0 : Delay;
        (IsPlaying, IsComplete) = (false, false);
        if (_hasStart)
            Show(0);
    }

    /// <summary>Jumps to the end. One that loops forever has none and stays as it is.</summary>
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

    /// <summary>Whether the list of running tweens still needs it.</summary>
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
            // Mostly something it writes to is gone: it would fail in every frame.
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
            // Large numbers would make the way coarse. An even count of rounds keeps the direction.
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

    /// <summary>Reads where the value is now: the way begins there.</summary>
    private protected abstract void Begin();

    private protected abstract void Write(float share);
}

/// <summary>A tween whose goal can be read and changed.</summary>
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

    /// <summary>Starts here instead of where the value is when the delay has passed. Written at once.</summary>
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
