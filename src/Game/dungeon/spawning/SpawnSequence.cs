namespace Game;

/// <summary>Data shared by all steps of one <see cref="SpawnSequence"/>, the entrance of an enemy.</summary>
public sealed class SpawnContext
{
    /// <summary>The enemy's own transform.</summary>
    public Transform Root;

    /// <summary>The enemy's model, which is a child of his own object.</summary>
    public SceneObject? Model;
    public Animator? Animator;
    public AnimatorController? AnimatorController;

    /// <summary>Hash of the animation state that the last <see cref="PlayAnimationStep"/> started, or 0.</summary>
    public int LastPlayedStateHash;

    /// <summary>Where the enemy stands after the entrance.</summary>
    public Vector3 SpawnPosition;

    /// <summary>The object that the enemy comes out of, such as the chest of a mimic.</summary>
    public SceneObject? ReplacedObject;
}

/// <summary>The entrance of an enemy who joins a running fight, step by step. Must be on the enemy's model.</summary>
public class SpawnSequence : Component
{
    /// <summary>If true, animations don't move the enemy during the entrance.</summary>
    public bool disableRootMotion = true;

    /// <summary>Seconds after which the remaining steps are skipped.</summary>
    public float maxDuration = 10;
    public List<SpawnStep?> steps = [];

    public bool DisableRootMotion => disableRootMotion;
    public float MaxDuration => maxDuration;

    /// <summary>Runs all steps. Ends when every step has ended, including those that run alongside others.</summary>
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
