namespace Game;

/// <summary>What the steps of one entrance share.</summary>
public sealed class SpawnContext
{
    /// <summary>The enemy's body, and the model in it.</summary>
    public Transform Root;
    public SceneObject? Model;
    public Animator? Animator;
    public AnimatorController? AnimatorController;

    /// <summary>The state that the last <see cref="PlayAnimationStep"/> began; 0 for none.</summary>
    public int LastPlayedStateHash;

    /// <summary>Where the enemy stands afterwards.</summary>
    public Vector3 SpawnPosition;

    /// <summary>What it comes out of: the chest of a mimic.</summary>
    public SceneObject? ReplacedObject;
}

/// <summary>How somebody enters a run that has already begun, step by step. Sits on the model.</summary>
public class SpawnSequence : Component
{
    /// <summary>The clips don't move the body meanwhile.</summary>
    public bool disableRootMotion = true;

    /// <summary>Seconds after which the rest is skipped.</summary>
    public float maxDuration = 10;
    public List<SpawnStep?> steps = [];

    public bool DisableRootMotion => disableRootMotion;
    public float MaxDuration => maxDuration;

    /// <summary>Ends when all steps have, also those that nobody waited for.</summary>
    public IEnumerator<Wait> Play(SpawnContext ctx)
    {
        List<Routine> alongside = [];
        foreach (var step in steps.OfType<SpawnStep>())
        {
            var running = StartRoutine(step.Run(ctx));
            if (!step.waitBeforeNextStep)
                alongside.Add(running);
            else if (!running.HasEnded)
                yield return Wait.Until(running);
        }
        foreach (var running in alongside)
        {
            if (!running.HasEnded)
                yield return Wait.Until(running);
        }
    }

    public void StopAll() => StopAllRoutines();
}
