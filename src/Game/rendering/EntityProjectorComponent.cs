namespace Game;

/// <summary>
/// Requests a ring on the ground for its fighter, and returns the ring to the pool when the fighter dies or is switched off.
/// </summary>
public sealed class EntityProjectorComponent : Component
{
    /// <summary>Frames between two requests for a ring, while the fighter has none.</summary>
    const int AskEvery = 10;

    /// <summary>The bone that the ring follows.</summary>
    public Transform? projectorTargetTransform;
    public ProjectorSize projectorSize = ProjectorSize.Medium;

    /// <summary>Whether this fighter has priority if there aren't enough rings. True for heroes and bosses.</summary>
    public bool isPriorityEntity;

    /// <summary>If true, <see cref="Initialize"/> doesn't replace the bone that was set before.</summary>
    public bool useManualTargetTransform;

    Character_InGame? character;
    int frameOffset;
    bool isInitialized;

    static DecalProjectorPoolManager? Pool => DecalProjectorPoolManager.Instance;

    public void Initialize(Transform? targetTransform, bool isPriority)
    {
        character = Get<Character_InGame>();
        if (!useManualTargetTransform && targetTransform != null)
            projectorTargetTransform = targetTransform;
        (frameOffset, isPriorityEntity, isInitialized) = (Dice.Range(0, AskEvery), isPriority, true);
        StartRoutine(RequestNextFrame());
    }

    public void RequestProjector()
    {
        if (!isInitialized || character == null || character.isDead)
            return;
        if (Pool is { } pool)
            pool.RequestProjector(character, projectorTargetTransform.OrNull() ?? Transform, character.Transform, isPriorityEntity, projectorSize);
        else
            CustomDebug.LogWarning("[EntityProjectorComponent] DecalProjectorPoolManager not found in scene");
    }

    public void ReleaseProjector(bool immediate)
    {
        if (character is not null)
            Pool?.ReleaseProjector(character, immediate);
    }

    public void OnDeath() => ReleaseProjector(immediate: true);

    public void CheckVisibilityAndRequestIfNeeded()
    {
        if (character is not null && Pool?.HasProjector(character) == false)
            RequestProjector();
    }

    public void SetProjectorTargetTransform(Transform transform) => projectorTargetTransform = transform;

    public void SetPriority(bool isPriority) => isPriorityEntity = isPriority;

    public void SetProjectorSize(ProjectorSize size) => projectorSize = size;

    protected override void Enabled() => RequestProjector();

    protected override void Disabled() => ReleaseProjector(immediate: true);

    protected override void Frame()
    {
        if ((Clock.Frame + frameOffset) % AskEvery == 0)
            CheckVisibilityAndRequestIfNeeded();
    }

    IEnumerator<Wait> RequestNextFrame()
    {
        yield return Wait.NextFrame;
        RequestProjector();
    }
}
