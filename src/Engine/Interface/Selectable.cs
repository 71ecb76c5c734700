namespace Engine;

/// <summary>Base class of controls that can be pressed, such as buttons, toggles and sliders.</summary>
public abstract class Selectable : Component, IPointerDown, IPointerUp
{
    const float ShakeSeconds = .35f;

    bool _held;
    float _shaking;

    public bool Interactable { get; set; } = true;

    /// <summary>Whether the control looks dim while it is disabled.</summary>
    public bool LooksDim { get; set; } = true;

    /// <summary>Whether the control sinks while it is pressed.</summary>
    public bool Sinks { get; set; } = true;

    /// <summary>
    /// Names what a press does. Needed if several controls do the same thing, or if one control does different things at different times.
    /// The second half of a double tap is ignored if its meaning differs from that of the first.
    /// </summary>
    public string? Meaning { get; set; }

    /// <summary>How far the control has sunk, from 0 to 1.</summary>
    public float Sink { get; private set; }

    /// <summary>Offset to the right in units, while the control shakes because it can't be used.</summary>
    public float Sway => 4 * _shaking / ShakeSeconds * MathF.Sin(_shaking * 55);

    /// <summary>Raised when a button or toggle is clicked but can't be used.</summary>
    public Clicks Refused => field ??= new(this);

    /// <summary>Whether the control is active, enabled and interactable, and no <see cref="CanvasGroup"/> forbids its use.</summary>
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
        // The control goes down faster than it comes up, so that even a quick tap is seen.
        const float DownPerSecond = 25, UpPerSecond = 9;
        if (_held || Sink > 0)
            Sink = Sinks ? MoveTowards(Sink, _held ? 1 : 0, Clock.RealDelta * (_held ? DownPerSecond : UpPerSecond)) : 0;
        _shaking = MathF.Max(0, _shaking - Clock.RealDelta);
    }
}
