namespace Game;

/// <summary>Loads a model by its address and adds it to a parent. Create a new instance for each model.</summary>
public sealed class CharacterModelInstantiator
{
    /// <summary>Raised when a model can't be loaded or set up, with its intended parent and the reason.</summary>
    public static event Action<Transform, string>? Failed;

    public readonly Action<SceneObject> finishAction;
    public readonly Transform parent;

    /// <param name="finishAction">Called with the model after it has been added to the parent.</param>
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
            // A model exactly at the origin of the world counts as misplaced.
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

/// <summary>When its object is destroyed, releases the asset from which the object was made.</summary>
public sealed class AssetReleaseOnDestruction : Component
{
    public AssetHandle<Template>? handle;

    public void Init(AssetHandle<Template> handle) => this.handle = handle;

    protected override void Destroyed() => handle?.Release();
}
