namespace Game;

/// <summary>One step of an enemy's entrance, which <see cref="SpawnSequence"/> runs.</summary>
public abstract class SpawnStep
{
    /// <summary>Longest time that a step waits for an animation, in game seconds.</summary>
    protected const float Patience = 30;

    /// <summary>Whether the next step waits until this step has ended. If false, the next step begins at once.</summary>
    public bool waitBeforeNextStep = true;

    public abstract IEnumerator<Wait> Run(SpawnContext ctx);

    /// <summary>Returns the animation state of the model or, during a transition, the state that is about to begin.</summary>
    protected static AnimatorState GetStateInfo(Animator animator) =>
        animator.IsInTransition() ? animator.GetNextState() : animator.GetCurrentState();

    protected static Wait WaitForStateEnd(Animator animator, int shortNameHash)
    {
        double end = Clock.Time + Patience;
        return Wait.Until(() => Clock.Time >= end || HasEnded(GetStateInfo(animator)));

        bool HasEnded(AnimatorState state) => state.ShortNameHash != shortNameHash || !state.Loops && state.NormalizedTime >= 1;
    }
}

/// <summary>A step that takes no time.</summary>
public abstract class InstantStep : SpawnStep
{
    public sealed override IEnumerator<Wait> Run(SpawnContext ctx)
    {
        Do(ctx);
        yield break;
    }

    protected abstract void Do(SpawnContext ctx);
}

public class WaitStep : SpawnStep
{
    public float seconds = .5f;

    public override IEnumerator<Wait> Run(SpawnContext ctx)
    {
        yield return Wait.Seconds(seconds);
    }
}

/// <summary>Moves an object from a point beside its place to the place itself, such as from the air to the ground.</summary>
public class MoveFromOffsetStep : SpawnStep
{
    /// <summary>The object to move, or null for the enemy.</summary>
    public Transform? target;
    public Vector3 offset = new(0, 4, 0);
    public float duration = 1;
    public Curve curve = new((0, 0), (1, 1));

    public override IEnumerator<Wait> Run(SpawnContext ctx)
    {
        if ((target.OrNull() ?? ctx.Root.OrNull()) is not { } moved)
            yield break;
        var end = moved == ctx.Root ? ctx.SpawnPosition : moved.Position;
        for (double start = Clock.Time; Clock.Time - start < duration;)
        {
            moved.Position = Vector3.Lerp(end + offset, end, curve.Evaluate((float)(Clock.Time - start) / duration));
            yield return Wait.NextFrame;
        }
        moved.Position = end;
    }
}

public class SetActiveStep : InstantStep
{
    public SceneObject? target;
    public bool active = true;

    protected override void Do(SpawnContext ctx) => target.OrNull()?.SetActive(active);
}

public class ParticleStep : InstantStep
{
    public Template? particle;

    /// <summary>Position of the effect relative to the enemy, along the enemy's own axes.</summary>
    public Vector3 offset;

    protected override void Do(SpawnContext ctx)
    {
        if (particle != null)
            EngineObject.Instantiate(particle, ctx.Root.Position + ctx.Root.DirectionToWorld(offset), ctx.Root.Rotation);
    }
}

public class TrailStep : InstantStep
{
    public TrailRenderer? trail;
    public bool emitting = true, clear;

    protected override void Do(SpawnContext ctx)
    {
        if (trail == null)
            return;
        trail.Object.SetActive(true);
        if (clear)
            trail.Clear();
        trail.IsEmitting = emitting;
    }
}

public class PlaySoundStep : InstantStep
{
    public SoundClip? clip;
    public float delay;
    public bool customizeAudioSourceValues;
    public AudioSourceCustomValuesData? audioSourceCustomValuesData;

    protected override void Do(SpawnContext ctx) => InGameAudioManager.Instance?.PlayEmptyAudioSource(
        ctx.Root, clip, delay, customizeAudioSourceValues ? audioSourceCustomValuesData : null);
}

public class HideReplacedObjectStep : InstantStep
{
    public bool destroy;

    protected override void Do(SpawnContext ctx)
    {
        if (destroy)
            EngineObject.Destroy(ctx.ReplacedObject);
        else
            ctx.ReplacedObject.OrNull()?.SetActive(false);
    }
}

public class CameraShakeStep : InstantStep
{
    public CameraShakeOptions cameraShakeOptions = new();

    protected override void Do(SpawnContext ctx) => EventManager.ShakeCamera(cameraShakeOptions);
}

public class InvokeEventStep : InstantStep
{
    public Action? onInvoke;

    protected override void Do(SpawnContext ctx) => onInvoke?.Invoke();
}
