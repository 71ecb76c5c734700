namespace Game;

// The smith makes the item while the interface is away. The item exists before he begins; only its showing waits for him.
partial class CraftingMenu
{
    public SceneObject? craftTimeline;
    public Canvas? craftingMenuCanvas;
    public CanvasGroup? craftingMenuCanvasGroup;

    Timeline? craftTimelineDirector;
    Action? onCraftTimelineFinished;
    bool _isHidden;

    public bool IsSmithAtWork => onCraftTimelineFinished is not null;

    /// <param name="onFinished">Runs once: at the animation's signal, at a tap or at its end. Never, when the menu is closed before.</param>
    public void PlayCraftTimeline(Action onFinished)
    {
        if (!IsActiveAndEnabled || craftTimeline == null)
        {
            onFinished();
            return;
        }
        craftTimelineDirector ??= craftTimeline.GetInChildren<Timeline>(inactive: true);
        onCraftTimelineFinished = onFinished;
        idleTimeline.SetActive(false);
        HideCraftingMenuUiForTimeline();
        craftTimeline.SetActive(true);
        if (craftTimelineDirector is not { } director)
        {
            CompleteCraftTimeline();
            return;
        }
        Rewind();
        director.Stopped += HandleCraftTimelineStopped;
        director.Play();
    }

    public void StopCraftTimeline()
    {
        onCraftTimelineFinished = null;
        PutTimelineAway();
    }

    public void HandleCraftTimelineStopped(Timeline director) => CompleteCraftTimeline();

    public void CompleteCraftTimeline()
    {
        PutTimelineAway();
        if (IsActiveAndEnabled)
            idleTimeline.SetActive(true);
        Finish();
    }

    /// <summary>Skips to the end.</summary>
    public void CompleteTimeline()
    {
        if (craftTimelineDirector is { } director)
        {
            director.Time = director.Duration;
            director.Evaluate();
            director.Stop();
        }
        Finish();
    }

    public void HideCraftingMenuUiForTimeline() => ShowInterface(false);

    public void ShowCraftingMenuUiFromTimelineSignal() => ShowInterface(true);

    public void ShowCraftingMenuAndResultFromTimelineSignal()
    {
        ShowInterface(true);
        Finish();
    }

    protected override void Frame()
    {
        if (craftTimelineDirector is { IsPlaying: true } && Input.PointerPressedAnew && !Pointer.IsOverInterface)
            CompleteTimeline();
    }

    void Finish()
    {
        var finished = onCraftTimelineFinished;
        onCraftTimelineFinished = null;
        finished?.Invoke();
    }

    void PutTimelineAway()
    {
        Rewind();
        craftTimeline.OrNull()?.SetActive(false);
        ShowInterface(true);
    }

    /// <summary>Nobody hears of this stop.</summary>
    void Rewind()
    {
        if (craftTimelineDirector is not { } director)
            return;
        director.Stopped -= HandleCraftTimelineStopped;
        director.Stop();
    }

    void ShowInterface(bool isShown)
    {
        if (_isHidden != isShown)
            return;
        _isHidden = !isShown;
        craftingMenuCanvas?.IsEnabled = isShown;
        if (craftingMenuCanvasGroup is { } group)
            (group.Opacity, group.Interactable, group.BlocksPointer) = (isShown ? 1 : 0, isShown, isShown);
        // A scene that ends has lost its top bar already.
        EventManager.OnCloseTopCurrencyAndSettings?.Invoke(!isShown);
    }
}
