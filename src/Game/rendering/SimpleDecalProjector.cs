namespace Game;

/// <summary>Shows a soft shadow or a ring below a figure that isn't in a fight.</summary>
public sealed class SimpleDecalProjector : Component
{
    /// <summary>Template of the shadow or ring. If null, a ring of the size <see cref="projectorSize"/> is shown.</summary>
    public Template? projectorTemplate;
    public ProjectorSize projectorSize = ProjectorSize.Medium;
    public Transform? projectorTargetTransform;
    public bool autoFindTargetTransform = true;

    SceneObject? projectorInstance;
    bool isInitialized;

    /// <summary>Creates the shadow or ring. Does nothing if it exists already.</summary>
    public void InitializeProjector()
    {
        if (isInitialized)
            return;
        if (autoFindTargetTransform && projectorTargetTransform == null)
            projectorTargetTransform = FindTargetTransform();
        if (projectorTargetTransform == null)
        {
            CustomDebug.LogWarning("[SimpleDecalProjector] No target transform found for " + Name);
            projectorTargetTransform = Transform;
        }
        if ((projectorTemplate ??= GetTemplateFromPoolManager()) is not { } template)
        {
            CustomDebug.LogWarning("[SimpleDecalProjector] No projector template available for " + Name);
            return;
        }
        projectorInstance = Instantiate(template, Transform);
        projectorInstance.SetActive(true);
        isInitialized = true;
        Place();
    }

    public Transform FindTargetTransform() => ProjectorTransformHelper.FindProjectorTargetTransform(Object, null);

    public Template? GetTemplateFromPoolManager() => DecalProjectorPoolManager.Instance?.GetTemplateForSize(projectorSize);

    public void SetTargetTransform(Transform transform) => projectorTargetTransform = transform;

    public void SetProjectorSize(ProjectorSize size) => projectorSize = size;

    protected override void Started() => CallLater(.5f, InitializeProjector);

    protected override void LateFrame() => Place();

    protected override void Enabled() => projectorInstance.OrNull()?.SetActive(true);

    protected override void Disabled() => projectorInstance.OrNull()?.SetActive(false);

    protected override void Destroyed() => Destroy(projectorInstance);

    void Place()
    {
        if (projectorInstance != null && projectorTargetTransform != null)
            projectorInstance.Transform.Position = projectorTargetTransform.Position with { Y = Transform.Position.Y };
    }
}
