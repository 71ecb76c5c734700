namespace Game;

// Small components for trying things out in a scene during development. The game uses none of them.

/// <summary>Opens a pack of items and logs their names.</summary>
public sealed class Test : Component
{
    public Pack_Item_Random_SO itemPack;

    protected override void Started() => new PackOpener().OpenRandomItemPack(itemPack, 1).selectedItems.ForEach(static item => Log.Info(item.Name));
}

/// <summary>Logs when its object is activated, deactivated or destroyed.</summary>
public sealed class Test_OnDisable : Component
{
    protected override void Enabled() => Log.Info("Enabled");

    protected override void Disabled() => Log.Info("Disabled");

    protected override void Destroyed() => Log.Info("Destroyed");
}

/// <summary>Plays an animation and an effect together, to find the right delay between them.</summary>
public sealed class ParticleTester : Component
{
    public Animator animator;
    public SceneObject? particle;
    public int actionNumber, triggerNumber;

    /// <summary>If true, game time stops when the animation begins. The debug panel can start it again.</summary>
    public bool pauseWhenTriggered;

    /// <summary>Game seconds from the beginning of the animation to the effect.</summary>
    public float timeDelay;

    public void Trigger()
    {
        animator.SetInteger("TriggerNumber", triggerNumber);
        animator.SetInteger("ActionNumber", actionNumber);
        animator.SetTrigger("Trigger");
        animator.SetTrigger("SecondTrigger");
        CallLater(timeDelay, () => particle.OrNull()?.GetAllInChildren<ParticleSystem>().ForEach(static system => system.Play(children: false)));
        if (pauseWhenTriggered)
            Clock.Scale = 0;
    }
}

/// <summary>Creates objects in the scene from a list of addresses.</summary>
public sealed class TestMapInstantiator : Component
{
    public List<AssetReference> objects = [];

    readonly List<AssetHandle<Template>> _held = [];

    public void Instantiate() => objects.ForEach(address => StartRoutine(Bring(address)));

    protected override void Destroyed() => _held.ForEach(static handle => handle.Release());

    IEnumerator<Wait> Bring(AssetReference address)
    {
        var loading = Assets.Load<Template>(address);
        _held.Add(loading);
        yield return Wait.Until(loading.Task);
        if (loading.Result is { } template)
            Instantiate(template);
        else
            Log.Error($"Nothing has the address \"{address.Address}\".", this);
    }
}

/// <summary>Saves the view of the main camera as an image in the data folder.</summary>
public sealed class TakeCharacterImageFromCamera : Component
{
    const int Size = 800;

    public static void SaveCameraImage()
    {
        var camera = Camera.Main ?? throw new InvalidOperationException("There is no main camera to take the picture.");
        var (before, texture) = (camera.Target, new RenderTexture(Size, Size));
        camera.Target = texture;
        try
        {
            Photographer.Draw(camera);
            var folder = Directory.CreateDirectory(Path.Combine(World.DataFolder, "Assets", "Textures", "UI", "Hero Images"));
            File.WriteAllBytes(Path.Combine(folder.FullName, "image.png"), Photographer.Read(texture).ToPng());
        }
        finally
        {
            camera.Target = before;
            Destroy(texture);
        }
    }
}
