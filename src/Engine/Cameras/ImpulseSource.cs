namespace Engine;

/// <summary>Gives every picture a short push, as an explosion does.</summary>
public class ImpulseSource : Component
{
    /// <summary>Way and strength of the push.</summary>
    public Vector3 defaultVelocity = new(0, -1, 0);

    /// <summary>Seconds until the picture is calm again.</summary>
    public float duration = .5f;

    public void GenerateImpulse() => GenerateImpulse(defaultVelocity);

    public void GenerateImpulse(Vector3 velocity)
    {
        if (duration > 0)
            CameraDirector.Strike(velocity, duration);
    }
}
