namespace Engine;

/// <summary>
/// One finger pushes the ground along, and this object the other way: for what a map's camera follows. Let go in full swing, it glides on a little.
/// </summary>
public sealed class FingerDrag : Component
{
    readonly FingerFilter _use = new();
    Vector3 _speed;

    /// <summary>Called after every frame's move, to bring the object back within its limits.</summary>
    public Action? Constraint { get; set; }

    protected override void Disabled() => _speed = default;

    protected override void LateFrame()
    {
        float seconds = Clock.RealDelta;
        if (seconds <= 0)
            return;
        var fingers = _use.Fingers;
        if (fingers.Count == 0)
            _speed *= MathF.Exp(-6 * seconds);
        else if (fingers.Count == 1 && fingers[0].IsDragging && GroundAt(fingers[0].Before) is { } before && GroundAt(fingers[0].Position) is { } now)
            _speed = (before - now) / seconds;
        else
            _speed = default;
        Transform.Position += _speed * seconds;
        Constraint?.Invoke();
    }

    /// <summary>What lies under a pixel, on the height of this object. None towards the sky.</summary>
    Vector3? GroundAt(Vector2 pixel)
    {
        if (Camera.Main is not { } camera)
            return null;
        var (from, way) = camera.ScreenRay(pixel);
        float far = (Transform.Position.Y - from.Y) / way.Y;
        return far > 0 && far < camera.Far ? from + way * far : null;
    }
}
