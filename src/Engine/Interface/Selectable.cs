namespace Engine;

/// <summary>Base of everything that can be pressed. A press lets it sink; locked, it looks dim.</summary>
public abstract class Selectable : Component, IPointerDown, IPointerUp
{
    const float ShakeSeconds = .35f;

    bool _held;
    float _shaking;

    public bool Interactable { get; set; } = true;

    /// <summary>Off for controls that show by themselves that they are locked.</summary>
    public bool LooksDim { get; set; } = true;

    /// <summary>Whether a press lets it sink.</summary>
    public bool Sinks { get; set; } = true;

    /// <summary>
    /// What a press does, for controls that share it or change it. A quick finger goes from one arrow that leads back to the next, but a row that
    /// has put something on doesn't take it off in the same double tap.
    /// </summary>
    public string? Meaning { get; set; }

    /// <summary>How deep it is pressed now, 0 to 1.</summary>
    public float Sink { get; private set; }

    /// <summary>Units by which it stands to the right, while it shakes its head.</summary>
    public float Sway => 4 * _shaking / ShakeSeconds * MathF.Sin(_shaking * 55);

    /// <summary>It was clicked while it can't be used.</summary>
    public Clicks Refused => field ??= new(this);

    /// <summary>Its own switch and those of all canvas groups above.</summary>
    public bool CanBeUsed
    {
        get
        {
            if (!Interactable || !IsActiveAndEnabled)
                return false;
            for (var at = Transform; at is not null; at = at.Parent)
            {
                if (at.Object.Get<CanvasGroup>() is { IsEnabled: true, Interactable: false })
                    return false;
            }
            return true;
        }
    }

    public virtual void PointerDown(PointerEvent pointer) => _held = CanBeUsed;

    public virtual void PointerUp(PointerEvent pointer) => _held = false;

    protected override void Disabled() => (_held, Sink, _shaking) = (false, 0, 0);

    protected void Refuse()
    {
        _shaking = Sinks ? ShakeSeconds : 0;
        Refused.Raise();
    }

    protected override void Frame()
    {
        // Down at once, up again within a tenth of a second: a quick tap is still seen.
        const float DownPerSecond = 25, UpPerSecond = 9;
        if (_held || Sink > 0)
            Sink = Sinks ? MoveTowards(Sink, _held ? 1 : 0, Clock.RealDelta * (_held ? DownPerSecond : UpPerSecond)) : 0;
        _shaking = MathF.Max(0, _shaking - Clock.RealDelta);
    }
}
