namespace Engine;

/// <summary>
/// Lets the player drag a map with one finger. This moves the component's object the opposite way, so the camera must follow that object.
/// After a quick release, the object glides on a little.
/// </summary>
public sealed class FingerDrag : Component
{
    readonly FingerFilter _use = new();
    Vector3 _speed;
    bool _holdsGround;

    /// <summary>Height of the dragged ground in the world. The height of this object doesn't matter.</summary>
    public float GroundHeight { get; set; }

    /// <summary>Called after every frame's movement, to bring the object back within its limits.</summary>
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
        else if (fingers is [{ IsDragging: true } finger] && GroundAt(finger.Before) is { } before && GroundAt(finger.Position) is { } now)
            Push(finger, before, (before - now) / seconds);
        else
            _speed = default;
        _holdsGround = fingers is [{ IsDragging: true }] or [_, _, ..];
        Transform.Position += _speed * seconds;
        Constraint?.Invoke();
    }

    void Push(Finger finger, Vector3 before, Vector3 speed)
    {
        // Catches up on the distance that the finger moved before its movement counted as a drag.
        if (!_holdsGround && GroundAt(finger.Start) is { } start)
            Transform.Position += start - before;
        _speed = speed;
    }

    /// <summary>Returns the point of the ground under a pixel, or null if the camera sees no ground there.</summary>
    Vector3? GroundAt(Vector2 pixel)
    {
        if (Camera.Main is not { } camera)
            return null;
        var (from, way) = camera.ScreenRay(pixel);
        float far = (GroundHeight - from.Y) / way.Y;
        return far > 0 && far < camera.Far ? from + way * far : null;
    }
}
