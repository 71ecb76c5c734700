namespace Game;

// The smith's animation, which hides the menu. The new item already exists; only its result screen waits for the animation.
partial class CraftingMenu
{
    public SceneObject? craftTimeline;
    public Canvas? craftingMenuCanvas;
    public CanvasGroup? craftingMenuCanvasGroup;

    Timeline? craftTimelineDirector;
    Action? onCraftTimelineFinished;
    bool _isHidden;

    public bool IsSmithAtWork => onCraftTimelineFinished is not null;

    /// <param name="onFinished">
    /// Called once: when the animation gives its signal, is skipped or ends. Never called if the menu is closed before.
    /// </param>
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

    /// <summary>Skips the rest of the animation.</summary>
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

    /// <summary>Stops the animation without calling <see cref="HandleCraftTimelineStopped"/>.</summary>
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
        // Invoked directly, because the top bar may already be destroyed when the scene ends. Then the event has no handlers.
        EventManager.OnCloseTopCurrencyAndSettings?.Invoke(!isShown);
    }
}
