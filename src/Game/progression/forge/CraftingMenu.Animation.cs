namespace Game;

// Plays the smith's animation, which hides the menu. The item is crafted before the animation begins; only the result screen appears later.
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
    /// Called once: when the animation reaches the result, is skipped or can't be played. Never called if the menu is closed first.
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
        // When the scene ends, the top bar may be destroyed first. Then the event has no handlers, which must not cause an error.
        EventManager.OnCloseTopCurrencyAndSettings?.Invoke(!isShown);
    }
}
