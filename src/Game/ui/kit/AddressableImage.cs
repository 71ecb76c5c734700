namespace Game;

/// <summary>Loads the sprite of an image by its address. The image is hidden until its sprite is loaded.</summary>
public sealed class AddressableImage : Component
{
    /// <summary>Rotation of the spinner at the end of each turn, in degrees. The next turn starts at 0.</summary>
    static readonly Vector3 targetRotateAnimation = new(0, 0, 359);

    public Image image;
    public Image? loadingImage;
    public SceneObject? loadingParent;

    Tween? rotate;
    AssetHandle<Sprite>? handler;
    CancellationTokenSource? cts;

    /// <summary>Starts to load a sprite. An earlier load that is still running is cancelled.</summary>
    public async void LoadImageAsync(AssetReference reference)
    {
        CancelCurrentLoad();
        var own = cts = new();
        loadingParent.OrNull()?.SetActive(true);
        image.IsEnabled = false;
        Spin();
        var load = handler = Assets.Load<Sprite>(reference);
        await load.Task;
        if (IsDestroyed || !load.IsValid || own.IsCancellationRequested)
            return;
        if (load.Succeeded)
        {
            image.Sprite = load.Result;
            image.IsEnabled = true;
        }
        StopLoadingAnimation();
    }

    public void CancelCurrentLoad()
    {
        cts?.Cancel();
        cts?.Dispose();
        cts = null;
        handler?.Release();
        handler = null;
    }

    public void StopLoadingAnimation()
    {
        rotate?.Kill();
        rotate = null;
        loadingParent.OrNull()?.SetActive(false);
    }

    protected override void Disabled() => StopLoadingAnimation();

    protected override void Destroyed() => handler?.Release();

    void Spin()
    {
        rotate?.Kill();
        if (!loadingImage.Exists())
            return;
        var spinner = loadingImage.Transform;
        spinner.LocalEulerAngles = default;
        rotate = Tweens.To(() => Vector3.Zero, turn => spinner.LocalEulerAngles = turn, targetRotateAnimation, 1)
            .With(Ease.Linear).LoopForever().LivesWith(this);
    }
}
