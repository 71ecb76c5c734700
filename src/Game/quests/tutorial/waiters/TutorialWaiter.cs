namespace Game;

/// <summary>Holds a step back until the game is where the step wants it, and often finds what the step will point at.</summary>
public abstract class TutorialWaiter(int tutorialId)
{
    /// <summary>Game seconds between two tests.</summary>
    protected const float Interval = .2f;

    /// <summary>Its step, a <see cref="Lesson"/>.</summary>
    public readonly int tutorialId = tutorialId;

    public Tutorial_SO tutorialSO;
    public bool isConditionComplete;

    /// <summary>Real seconds before the first test.</summary>
    public float waitBeforeChecking;

    internal TutorialManager host;

    Routine? _watch;
    bool _isStopped;

    /// <summary>A second look that the last test has asked for.</summary>
    (Wait delay, Action look)? _confirm;

    /// <summary>The last tap has set off what it waits for, so the player has nothing to do meanwhile, and can't go astray.</summary>
    protected virtual bool IsBrief => false;

    public virtual void Init(Tutorial_SO tutorialSO)
    {
        (this.tutorialSO, _isStopped) = (tutorialSO, false);
        if (IsBrief)
            TutorialPanel.Current?.HoldTaps();
        _watch = host.StartRoutine(Watch());
    }

    public abstract void CheckForCondition();

    public virtual void ConditionCompleted() => isConditionComplete = true;

    /// <summary>Its step will not be shown, or no longer is: gives up the wait, and undoes what it has arranged.</summary>
    public virtual void Stop()
    {
        (_isStopped, _confirm, isConditionComplete) = (true, null, false);
        _watch?.Stop();
    }

    protected void CompleteIf(bool holds)
    {
        if (holds)
            ConditionCompleted();
    }

    /// <summary>Does nothing without a target.</summary>
    protected void CompleteAt(SceneObject? target)
    {
        if (target == null)
            return;
        TutorialPanel.Current?.SetRequiredButton(target, tutorialId);
        ConditionCompleted();
    }

    /// <summary>Instead of the next test.</summary>
    protected void Confirm(Wait delay, Action look) => _confirm = (delay, look);

    IEnumerator<Wait> Watch()
    {
        if (waitBeforeChecking != 0)
            yield return Wait.Real(waitBeforeChecking);
        while (true)
        {
            // No step comes over a cut-scene, a video or the pause menu.
            while (Clock.Scale == 0)
                yield return Wait.NextFrame;
            var look = _confirm?.look ?? CheckForCondition;
            _confirm = null;
            if (!isConditionComplete)
                look();
            if (_isStopped)
                yield break;
            if (isConditionComplete)
                break;
            // Where the player is free in the camp, a double click would take him past the screen that is waited for between two tests.
            yield return _confirm?.delay ?? (TutorialScene.IsCamp && !IsBrief ? Wait.EndOfFrame : Wait.Seconds(Interval));
        }
        (tutorialSO.isActive, tutorialSO.isWaiting) = (true, false);
        EventManager.ActivateTutorialStep(tutorialSO);
    }
}
