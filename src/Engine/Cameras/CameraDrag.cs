namespace Engine;

/// <summary>Lets the player turn the <see cref="PointOfView"/> of the virtual camera on this object by dragging. Switched off, it keeps its angles.</summary>
public sealed class CameraDrag : Component
{
    /// <summary>Degrees for a drag across the whole width of the window.</summary>
    public float degreesPerWidth = 120;

    Vector2 _before, _speed;
    bool _turns;

    protected override void Enabled() => _speed = default;

    protected override void Frame()
    {
        if (Object.Get<VirtualCamera>()?.Aim is not { } aim || Clock.RealDelta <= 0)
            return;
        // A drag that begins on a button or a list belongs to the interface.
        if (Input.PointerPressed)
            _turns = !Pointer.IsOverInterface;
        if (_turns && Input.PointerHeld && !Input.PointerPressed)
            _speed = (Input.Pointer - _before) / Clock.RealDelta;
        else
            _speed *= MathF.Exp(-6 * Clock.RealDelta);
        _before = Input.Pointer;
        var turn = _speed * Clock.RealDelta * degreesPerWidth / Input.ScreenSize.X;
        // The world comes along with the finger.
        aim.Turn(-turn.X, -turn.Y);
    }
}
