namespace Engine;

/// <summary>Shakes the view of every <see cref="CameraBrain"/> for a moment, for example when something explodes.</summary>
public class ImpulseSource : Component
{
    /// <summary>Direction and strength of the shake.</summary>
    public Vector3 defaultVelocity = new(0, -1, 0);

    /// <summary>Seconds until the view is still again.</summary>
    public float duration = .5f;

    public void GenerateImpulse() => GenerateImpulse(defaultVelocity);

    public void GenerateImpulse(Vector3 velocity)
    {
        if (duration > 0)
            CameraDirector.AddImpulse(velocity, duration);
    }
}
