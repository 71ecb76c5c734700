namespace Game;

/// <summary>Loads one model by its address and puts it below a parent. Make one for every load: it lives until that is over.</summary>
public sealed class CharacterModelInstantiator
{
    /// <summary>Hears of every parent that waits in vain, and why.</summary>
    public static event Action<Transform, string>? Failed;

    public readonly Action<SceneObject> finishAction;
    public readonly Transform parent;

    /// <param name="finishAction">Gets the model in a later frame; never, when there is none.</param>
    public CharacterModelInstantiator(Transform parent, string address, Action<SceneObject> finishAction)
    {
        (this.parent, this.finishAction) = (parent, finishAction);
        Load(address).Detach();
    }

    async Task Load(string address)
    {
        var handle = Assets.Load<Template>(address);
        var template = await handle.Task;
        if (template == null || parent == null)
        {
            handle.Release();
            Fail($"there is no model \"{address}\"");
            return;
        }
        try
        {
            var model = EngineObject.Instantiate(template, parent);
            model.Add<AssetReleaseOnDestruction>().Init(handle);
            if (model.Transform.Position.LengthSquared() >= 1e-10f)
            {
                finishAction(model);
                return;
            }
            // Only what has lost its place stands there.
            EngineObject.Destroy(model);
            Fail($"the model \"{address}\" stands at the origin of the world");
        }
        catch (Exception error)
        {
            Log.Error(error, parent.Object);
            Fail($"the model \"{address}\" can't be set up");
        }
    }

    void Fail(string reason)
    {
        if (parent != null)
            Failed?.Invoke(parent, reason);
    }
}

/// <summary>Lets go of the asset that its object was made from.</summary>
public sealed class AssetReleaseOnDestruction : Component
{
    public AssetHandle<Template>? handle;

    public void Init(AssetHandle<Template> handle) => this.handle = handle;

    protected override void Destroyed() => handle?.Release();
}
