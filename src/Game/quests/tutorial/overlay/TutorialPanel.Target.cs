namespace Game;

// The one thing that answers while a step is shown.
partial class TutorialPanel
{
    /// <summary>Real seconds that a target may be out of reach, as while it slides in, before the step gives up on it.</summary>
    const float Patience = 2.5f;

    Action? _stopListening;
    double _reachedAt;

    /// <summary>None when the step ends with a tap on its words.</summary>
    public SceneObject? Target { get; private set; }

    /// <summary>A tab that is open already can't be opened.</summary>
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

    /// <summary>The hand follows a target that moves.</summary>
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
        else if (Clock.RealTime - _reachedAt < Patience)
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

    // Each of these answers how it is undone.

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

/// <summary>Lifts a control above the veil. The list that it lies in stays where it is, whatever finger and wheel do on it.</summary>
public sealed class TutorialLift : Component, IPointerDrag, IPointerWheel
{
    /// <summary>Answers how to set it down again.</summary>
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

/// <summary>Lets taps through the overlay into the world, where they reach the step's target and nothing else.</summary>
public sealed class TouchTutorialController : Component
{
    /// <summary>Real seconds. The tap that has ended the step before, or one that was meant for the fight, must not end this one.</summary>
    const float Delay = .3f;

    public List<FingerTap> fingerTaps = [];

    /// <summary>Their filters are lowered.</summary>
    public bool set;

    Routine? _lowering;

    /// <param name="target">None: taps on the interface stay there again.</param>
    public void Admit(FingerSelectable? target)
    {
        StopRoutine(_lowering);
        Lower(null);
        if (target is not null)
            _lowering = StartRoutine(LowerSoon(target));
    }

    IEnumerator<Wait> LowerSoon(FingerSelectable target)
    {
        yield return Wait.Real(Delay);
        Lower(target);
    }

    void Lower(FingerSelectable? target)
    {
        set = target is not null;
        foreach (var taps in fingerTaps)
            (taps.Only, taps.IgnoresStartedOverInterface, taps.IgnoresOverInterface) = (target, !set, !set);
    }
}
