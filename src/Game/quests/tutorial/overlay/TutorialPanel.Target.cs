namespace Game;

// Manages the target of a step: the control or the object in the world that the player has to press.
partial class TutorialPanel
{
    /// <summary>
    /// Real seconds for which a target may be out of reach, for example while it slides in. After that, a tap anywhere
    /// continues the tutorial.
    /// </summary>
    const float TargetTimeout = 2.5f;

    Action? _stopListening;
    double _reachedAt;

    /// <summary>What the player has to press. Null if no step is visible, or if a tap anywhere continues the tutorial.</summary>
    public SceneObject? Target { get; private set; }

    /// <summary>Whether the player can press the target. A tab that is already open can't be pressed.</summary>
    bool CanBeReached => Target != null && Target.ActiveInHierarchy
        && (Target.Transform is RectTransform ? TutorialScene.IsInWindow(Target) : TutorialScene.IsOnScreen(Target))
        && Target.Get<Selectable>() is not ({ CanBeUsed: false } or Toggle { IsOn: true });

    public void ButtonClicked()
    {
        if (ShouldAdvanceToNextTutorialStep())
            EndTutorialStep();
        else
            hand.Bounce();
    }

    public void ToggleClicked(bool toggleState) => ButtonClicked();

    public void TouchClicked(FingerSelectable? selection) => ButtonClicked();

    /// <summary>Keeps the hand on a moving target, and gives up a target that has been out of reach for too long.</summary>
    protected override void LateFrame()
    {
        if (tutorialStep is not { } step)
            return;
        FollowLight(step);
        if (Target is null)
            return;
        bool isThere = CanBeReached;
        if (isThere)
        {
            _reachedAt = Clock.RealTime;
            if (step.makeHandChildOfButton || !hand.isEnabled)
                SetHand(step);
        }
        else if (Clock.RealTime - _reachedAt < TargetTimeout)
        {
            hand.Disable();
        }
        else
        {
            CustomDebug.LogError($"[TutorialPanel] The target of step {step.tutorialId} can't be pressed; a tap on the speech goes on.");
            DeSetButton();
            Speak(Container!, step);
        }
    }

    void SetButton(Tutorial_SO step)
    {
        var target = requiredButtonAndTutorialIds.Find(entry => entry.tutorialId == step.tutorialId && entry.button != null)?.button;
        _stopListening = target?.Get<Button>() is { } button ? SetUiButton(button)
            : target?.Get<Toggle>() is { } toggle ? SetToggle(toggle)
            : target?.Get<FingerSelectable>() is { } touch ? SetTouch3dButton(touch)
            : null;
        if (_stopListening is null)
        {
            CustomDebug.LogError($"[TutorialPanel] Step {step.tutorialId} has no target; a tap on the speech goes on.");
            return;
        }
        (Target, _reachedAt) = (target, Clock.RealTime);
        if (CanBeReached)
            SetHand(step);
    }

    // The next three methods each let the player press one kind of target, and return an action that undoes this.

    Action SetUiButton(Button button)
    {
        button.Clicked.Add(ButtonClicked);
        return TutorialLift.Raise(button.Object) + (() => button.Clicked.Remove(ButtonClicked));
    }

    Action SetToggle(Toggle toggle)
    {
        toggle.Changed.Add(ToggleClicked);
        return TutorialLift.Raise(toggle.Object) + (() => toggle.Changed.Remove(ToggleClicked));
    }

    Action SetTouch3dButton(FingerSelectable touch)
    {
        touch.Selected.Add(TouchClicked);
        touchController.Admit(touch);
        return () =>
        {
            touch.Selected.Remove(TouchClicked);
            touchController.Admit(null);
        };
    }

    void SetHand(Tutorial_SO step)
    {
        var middle = TutorialScene.PointOf(Target!);
        hand.PointAt(step.alterHandPosition ? middle + step.vector2 : middle, Target!);
    }

    void DeSetButton()
    {
        _stopListening?.Invoke();
        (_stopListening, Target) = (null, null);
        hand.Disable();
    }
}

/// <summary>
/// Shows a control above the darkened screen, and catches drags and the mouse wheel, so that the list around the control doesn't scroll.
/// </summary>
public sealed class TutorialLift : Component, IPointerDrag, IPointerWheel
{
    /// <summary>Shows the control above the darkened screen, and returns an action that undoes this.</summary>
    public static Action Raise(SceneObject control)
    {
        var canvas = control.Add<Canvas>(static canvas => (canvas.OverrideSorting, canvas.SortingOrder) = (true, CanvasOrder.LessonTarget));
        var lift = control.Add<TutorialLift>();
        return () =>
        {
            (canvas.OverrideSorting, lift.IsEnabled) = (false, false);
            Destroy(canvas);
            Destroy(lift);
        };
    }

    public void DragBegan(PointerEvent pointer) { }

    public void Dragged(PointerEvent pointer) { }

    public void DragEnded(PointerEvent pointer) { }

    public void WheelTurned(PointerEvent pointer) { }
}

/// <summary>Lets taps go through the overlay if the target of the step is an object in the world.</summary>
public sealed class TouchTutorialController : Component
{
    /// <summary>
    /// Real seconds before taps go through the overlay. The tap that ended the previous step, or one that was meant for the fight, must not
    /// end this step.
    /// </summary>
    const float Delay = .3f;

    public List<FingerTap> fingerTaps = [];

    /// <summary>Whether taps go through the overlay now.</summary>
    public bool set;

    Routine? _delayed;

    /// <param name="target">The object that reacts to taps. Null stops taps from going through the overlay.</param>
    public void Admit(FingerSelectable? target)
    {
        StopRoutine(_delayed);
        LetThrough(null);
        if (target is not null)
            _delayed = StartRoutine(LetThroughSoon(target));
    }

    IEnumerator<Wait> LetThroughSoon(FingerSelectable target)
    {
        yield return Wait.Real(Delay);
        LetThrough(target);
    }

    void LetThrough(FingerSelectable? target)
    {
        set = target is not null;
        foreach (var taps in fingerTaps)
            (taps.Only, taps.IgnoresStartedOverInterface, taps.IgnoresOverInterface) = (target, !set, !set);
    }
}
