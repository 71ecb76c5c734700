namespace Engine;

/// <summary>A way to look at the scene: place, turn and lens.</summary>
public readonly record struct CameraView(Vector3 Position, Quaternion Rotation, float FieldOfView, float OrthographicSize)
{
    public static CameraView Blend(CameraView from, CameraView to, float share) => new(
        Vector3.Lerp(from.Position, to.Position, share), Quaternion.Slerp(from.Rotation, to.Rotation, share),
        float.Lerp(from.FieldOfView, to.FieldOfView, share), float.Lerp(from.OrthographicSize, to.OrthographicSize, share));
}

/// <summary>
/// Follows a place like a weight on a soft spring that never swings over. The way is the same however long the frames are.
/// </summary>
struct Spring
{
    public Vector3 Place;
    Vector3 _speed;

    public void Jump(Vector3 to) => (Place, _speed) = (to, default);

    /// <summary>After the given time most of the way is done.</summary>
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
