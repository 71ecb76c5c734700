namespace Engine;

/// <summary>
/// Lets the player turn the virtual camera on this object by dragging. The camera must have a <see cref="PointOfView"/>.
/// </summary>
public sealed class CameraDrag : Component
{
    /// <summary>Degrees that the camera turns while a finger is dragged across the whole width of the window.</summary>
    public float degreesPerWidth = 120;

    readonly FingerFilter _use = new();
    Vector2 _speed;

    protected override void Enabled() => _speed = default;

    protected override void Frame()
    {
        float seconds = Clock.RealDelta;
        if (Object.Get<VirtualCamera>()?.Aim is not { } aim || seconds <= 0)
            return;
        if (_use.Fingers is [var finger, ..])
            _speed = (finger.Position - finger.Before) / seconds;
        else
            _speed *= MathF.Exp(-6 * seconds);
        var turn = _speed * seconds * degreesPerWidth / Input.ScreenSize.X;
        // The camera turns against the drag, so that the world follows the finger.
        aim.Turn(-turn.X, -turn.Y);
    }
}
