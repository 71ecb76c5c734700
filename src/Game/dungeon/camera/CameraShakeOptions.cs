namespace Game;

/// <summary>Settings of a camera shake, which is either constant or grows and fades.</summary>
public class CameraShakeOptions
{
    /// <summary>How far the view moves when the shake is strongest.</summary>
    public float amplitude;

    /// <summary>How fast the view moves when the shake is strongest.</summary>
    public float frequency;

    /// <summary>Seconds of the whole shake.</summary>
    public float duration;

    /// <summary>If true, the shake grows and fades. Otherwise its strength is constant.</summary>
    public bool useEase;

    /// <summary>If true, the shake fades with <see cref="easeEnd"/>. Otherwise it grows and fades with the same ease.</summary>
    public bool useDifferentEaseForEnd;
    public Ease ease = Ease.OutElastic, easeEnd = Ease.OutElastic;

    /// <summary>Priority of the shake. A running shake is only replaced by one with the same or a higher priority.</summary>
    public int priority;

    public float Amplitude => amplitude;
    public float Frequency => frequency;
    public float Duration => duration;
    public bool UseEase => useEase;
    public bool UseDifferentEaseForEnd => useDifferentEaseForEnd;
    public Ease EaseEnd => easeEnd;
    public int Priority => priority;
}

/// <summary>Shakes the camera with the settings of this component.</summary>
public class CameraShakeSource : Component
{
    public CameraShakeOptions cameraShakeOptions = new();

    public void ShakeCamera() => EventManager.ShakeCamera(cameraShakeOptions);

    /// <summary>Shakes the camera. Meant for trying out the settings.</summary>
    public void Test() => ShakeCamera();
}
