namespace Game;

/// <summary>Delays a tutorial step until the right moment. Many waiters also find the target of the step.</summary>
public abstract class TutorialWaiter(int tutorialId)
{
    /// <summary>Game seconds between two checks, unless the condition is checked in every frame.</summary>
    protected const float Interval = .2f;

    /// <summary>Id of the step, from <see cref="Lesson"/>.</summary>
    public readonly int tutorialId = tutorialId;

    public Tutorial_SO tutorialSO;
    public bool isConditionComplete;

    /// <summary>Real seconds before the first check.</summary>
    public float waitBeforeChecking;

    internal TutorialManager host;

    Routine? _watch;
    bool _isStopped;

    /// <summary>A check that replaces the next regular one, and the delay before it. Null if the next check is a regular one.</summary>
    (Wait delay, Action look)? _confirm;

    /// <summary>
    /// Whether the wait is short, because the player's last tap has already started what the waiter
    /// waits for. Taps are blocked meanwhile, so that the player can't leave the right screen.
    /// </summary>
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

    /// <summary>Stops waiting and undoes what the waiter has changed.</summary>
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

    /// <summary>Sets the target of the step and ends the wait. Does nothing if there is no target.</summary>
    protected void CompleteAt(SceneObject? target)
    {
        if (target == null)
            return;
        TutorialPanel.Current?.SetRequiredButton(target, tutorialId);
        ConditionCompleted();
    }

    /// <summary>Runs this check after the delay, in place of the next regular check.</summary>
    protected void Confirm(Wait delay, Action look) => _confirm = (delay, look);

    IEnumerator<Wait> Watch()
    {
        if (waitBeforeChecking != 0)
            yield return Wait.Real(waitBeforeChecking);
        while (true)
        {
            // No step may appear while the game time stands still, for example during a video or in the pause menu.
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
            // In the camp, the condition is checked in every frame, so that a double click can't lead the player past the right screen
            // between two checks. While taps are blocked, this isn't necessary.
            yield return _confirm?.delay ?? (TutorialScene.IsCamp && !IsBrief ? Wait.EndOfFrame : Wait.Seconds(Interval));
        }
        (tutorialSO.isActive, tutorialSO.isWaiting) = (true, false);
        EventManager.ActivateTutorialStep(tutorialSO);
    }
}
