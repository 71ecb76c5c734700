namespace Game;

/// <summary>Loads the sprite of an image by its address, and shows a turning spinner until then.</summary>
public sealed class AddressableImage : Component
{
    /// <summary>
    /// Angle at the end of each turn of the spinner, in degrees. Not 360, because that would look the same as the start of the next turn.
    /// </summary>
    static readonly Vector3 targetRotateAnimation = new(0, 0, 359);

    public Image image;
    public Image? loadingImage;
    public SceneObject? loadingParent;

    Tween? rotate;
    AssetHandle<Sprite>? handler;
    CancellationTokenSource? cts;

    /// <summary>Starts to load a sprite and returns at once. An earlier load that is still running is cancelled.</summary>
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
