namespace Game;

/// <summary>How the camera shakes: evenly for a while, or rising and falling.</summary>
public class CameraShakeOptions
{
    /// <summary>How far and how fast the picture moves at its strongest.</summary>
    public float amplitude, frequency;

    /// <summary>Seconds of the whole shake.</summary>
    public float duration;

    /// <summary>Rises and falls.</summary>
    public bool useEase;

    /// <summary>Otherwise it falls as it rose.</summary>
    public bool useDifferentEaseForEnd;
    public Ease ease = Ease.OutElastic, easeEnd = Ease.OutElastic;

    /// <summary>A shake only gives way to one that is at least as important.</summary>
    public int priority;

    public float Amplitude => amplitude;
    public float Frequency => frequency;
    public float Duration => duration;
    public bool UseEase => useEase;
    public bool UseDifferentEaseForEnd => useDifferentEaseForEnd;
    public Ease EaseEnd => easeEnd;
    public int Priority => priority;
}

/// <summary>Shakes the camera whenever it is told to.</summary>
public class CameraShakeSource : Component
{
    public CameraShakeOptions cameraShakeOptions = new();

    public void ShakeCamera() => EventManager.ShakeCamera(cameraShakeOptions);

    /// <summary>For trying a shake out.</summary>
    public void Test() => ShakeCamera();
}
