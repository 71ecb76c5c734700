namespace Game;

/// <summary>Keeps one projector of its own below a figure that stands outside any fight.</summary>
public sealed class SimpleDecalProjector : Component
{
    /// <summary>None: the pool's of this size.</summary>
    public Template? projectorTemplate;
    public ProjectorSize projectorSize = ProjectorSize.Medium;
    public Transform? projectorTargetTransform;
    public bool autoFindTargetTransform = true;

    SceneObject? projectorInstance;
    bool isInitialized;

    /// <summary>When the model is there, or half a second after the start; whichever comes first.</summary>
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
