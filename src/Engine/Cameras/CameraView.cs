namespace Engine;

/// <summary>What a camera shows: its position, its rotation and the size of its view.</summary>
public readonly record struct CameraView(Vector3 Position, Quaternion Rotation, float FieldOfView, float OrthographicSize)
{
    public static CameraView Blend(CameraView from, CameraView to, float share) => new(
        Vector3.Lerp(from.Position, to.Position, share), Quaternion.Slerp(from.Rotation, to.Rotation, share),
        float.Lerp(from.FieldOfView, to.FieldOfView, share), float.Lerp(from.OrthographicSize, to.OrthographicSize, share));
}

/// <summary>
/// A position that follows another one like a critically damped spring, so it doesn't swing back and forth. Independent of the frame rate.
/// </summary>
struct Spring
{
    public Vector3 Place;
    Vector3 _speed;

    public void Jump(Vector3 to) => (Place, _speed) = (to, default);

    /// <summary>
    /// Moves towards a position. <c>seconds</c> is the time since the previous call. After <c>time</c> seconds, most of the distance is
    /// covered.
    /// </summary>
    public void Follow(Vector3 to, float time, float seconds)
    {
        if (time <= 0)
        {
            Jump(to);
            return;
        }
        float pull = 3 / time, fade = MathF.Exp(-pull * seconds);
        var away = Place - to;
        var push = (_speed + away * pull) * seconds;
        Place = to + (away + push) * fade;
        _speed = (_speed - push * pull) * fade;
    }
}
