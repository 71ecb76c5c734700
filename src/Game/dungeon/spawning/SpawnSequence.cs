namespace Game;

/// <summary>How somebody enters a run that has already begun, step by step. Sits on the model.</summary>
public class SpawnSequence : Component
{
    /// <summary>The clips don't move the body meanwhile.</summary>
    public bool disableRootMotion = true;

    /// <summary>Seconds after which the rest is skipped.</summary>
    public float maxDuration = 10;
    public List<SpawnStep> steps = [];

    public bool DisableRootMotion => disableRootMotion;
    public float MaxDuration => maxDuration;
}

public abstract class SpawnStep
{
    /// <summary>Otherwise the next step begins at once.</summary>
    public bool waitBeforeNextStep = true;
}

public class WaitStep : SpawnStep
{
    public float seconds = .5f;
}

public class PlayAnimationStep : SpawnStep
{
    public int triggerNumber, actionNumber;
}

public class ParticleStep : SpawnStep
{
    public Template? particle;

    /// <summary>Seen from the enemy.</summary>
    public Vector3 offset;
}

public class CameraShakeStep : SpawnStep
{
    public CameraShakeOptions cameraShakeOptions = new();
}
