namespace Game;

// Ends or skips a step, and begins the next one.
partial class TutorialManager
{
    public void TutorialStepFinished()
    {
        if (activeData is not { } data)
        {
            Warn("TutorialStepFinished but activeData is null.");
            return;
        }
        Trace($"TutorialStepFinished → id={data.tutorialId}, finishedStep={data.currentStep}");
        AnalyticsManager.Instance.CompleteTutorialStep(data.currentStep);
        GoTo(data, data.currentStep + 1);
    }

    /// <summary>
    /// Called when a run was won or lost. Skips the remaining steps of the run. If no tutorial is running, the next one may begin a frame
    /// later, after quests and invasions have handled the event.
    /// </summary>
    public void DungeonCompleted(bool isSuccesfull, int dungeonId)
    {
        if (activeData is not null)
        {
            PassOverRun();
        }
        else if (!deactivateTutorial)
        {
            MyTools.Instance.WaitOneFrameToCallAction(() =>
            {
                if (activeData is null)
                    TutorialEnd();
            });
        }
    }

    /// <summary>Called when the player leaves the first fight. Skips the remaining steps of this fight.</summary>
    public void LeaveFirstFight()
    {
        if (ShouldShowFirstScene())
            PassOverRun();
    }

    /// <summary>Skips this number of steps, beginning with the current one.</summary>
    internal void PassOver(int steps)
    {
        var data = activeData!;
        data.tutorialWaiters.ForEach(static waiter => waiter.Stop());
        Close(data.Step!);
        GoTo(data, Math.Min(data.Count, data.currentStep + steps));
    }

    /// <summary>
    /// Called when the visible step disappears together with its scene. The
    /// tutorial continues at a checkpoint, and waits for the right moment again.
    /// </summary>
    internal void WaitAnew(Tutorial_SO step)
    {
        step.isActive = false;
        if (IsRunning && activeData is { } data && data.Step == step)
            StartRoutine(Resume());

        IEnumerator<Wait> Resume()
        {
            yield return Wait.NextFrame;
            StopAllSteps();
            data.currentStep = CheckpointOf(data, data.currentStep);
            Prepare(data);
            ActivateTutorialStep();
        }
    }

    /// <summary>Finishes the running tutorial without raising <see cref="EventManager.OnTutorialCompleted"/>.</summary>
    public void EndTutorialToFixBug()
    {
        if (activeData is not { } data)
        {
            Warn("EndTutorialToFixBug called but activeData is null.");
            return;
        }
        Trace($"EndTutorialToFixBug → force finishing id={data.tutorialId}");
        StopAllSteps();
        data.currentStep = data.Count;
        SaveTutorialStep(data);
        TutorialEnd();
    }

    /// <summary>Starts this tutorial where it was left, and marks all others as finished.</summary>
    public void ActivateTutorialForDebug(int tutorialId)
    {
        StopAllSteps();
        foreach (var other in tutorialDatas.Where(data => data.tutorialId != tutorialId))
        {
            other.currentStep = other.Count;
            SaveTutorialStep(other);
        }
        activeData = Find(tutorialId);
        ActivateTutorialStep();
    }

    public void SkipTutorialIfDevelopmentBuild()
    {
        deactivateTutorial = true;
        Trace("SkipTutorialIfDevelopmentBuild → deactivateTutorial=true");
    }

    /// <summary>Unused. Does nothing, because all players begin with the same tutorial.</summary>
    public void SetStartingTutorial(int id) { }

    void PassOverRun()
    {
        int left = activeData!.tutorialSteps.Skip(activeData.currentStep).TakeWhile(static step => LessonsOfRuns.Contains(step.tutorialId)).Count();
        if (left > 0)
            PassOver(left);
    }

    void GoTo(TutorialData data, int step)
    {
        data.currentStep = step;
        // After a restart, the tutorial continues at a checkpoint, so the results of all steps before it must be saved.
        if (GlobalVariables.Instance.gameState == GameState.InMainScene && IsCheckpoint(data, step))
            EventManager.SaveGame(SaveType.SaveAll);
        SaveTutorialStep(data);
        if (ShouldActivateTutorial(data))
        {
            ActivateTutorialStep();
            return;
        }
        Trace($"Tutorial id={data.tutorialId} finished all steps.");
        EventManager.TutorialCompleted(data.tutorialId);
        TutorialEnd();
    }

    void TutorialEnd()
    {
        Trace("TutorialEnd → seeking next active tutorial…");
        if (activeData?.tutorialId == Tutorial.Starting)
            Preferences.Set(CompletedKey, 1);
        activeData = FindFirstActiveTutorial();
        if (activeData is null)
        {
            Trace("No more tutorials to run.");
            return;
        }
        Trace($"Next tutorial: id={activeData.tutorialId}, step={activeData.currentStep}");
        ActivateTutorialStep();
    }

    void ActivateTutorialStep()
    {
        if (deactivateTutorial)
            Trace("ActivateTutorialStep: deactivated");
        else if (activeData is not { } data)
            Warn("ActivateTutorialStep: activeData is null");
        else if (!ShouldActivateTutorial(data))
            Trace($"ActivateTutorialStep: no remaining steps for id={data.tutorialId}");
        else if (data.Step is not { } step)
            CustomDebug.LogError($"{Tag}Null step SO at idx={data.currentStep} (id={data.tutorialId})");
        else
            Begin(data, step);
    }

    void Begin(TutorialData data, Tutorial_SO step)
    {
        int id = step.tutorialId;
        Trace($"Activating step → tutorialId={data.tutorialId}, stepIdx={data.currentStep}, stepSO={step.Name}");
        AnalyticsManager.Instance.StartTutorialStep(data.currentStep);

        var modifiers = data.tutorialModifiers.FindAll(modifier => modifier.tutorialId == id);
        if (modifiers.Count > 0)
            Trace($"Applying modifier for tutorialId={id}");
        modifiers.ForEach(static modifier => modifier.Init());

        if (data.tutorialWaiters.Find(waiter => waiter.tutorialId == id) is { } found)
        {
            Trace($"Waiter found for tutorialId={id} → Init(wait)");
            // Must be set before Init, because the waiter may complete at once.
            step.isWaiting = true;
            found.Init(step);
            return;
        }
        Trace("No waiter → activate step immediately");
        step.isActive = true;
        EventManager.ActivateTutorialStep(step);
    }

    /// <summary>Stops all steps that are waiting or visible.</summary>
    void StopAllSteps()
    {
        StopAllRoutines();
        EndWaiters();
        foreach (var step in tutorialDatas.SelectMany(static data => data.tutorialSteps).OfType<Tutorial_SO>())
            step.ResetValuesAtStart();
        TutorialPanel.Current?.Close();
    }

    void EndWaiters()
    {
        foreach (var waiter in tutorialDatas.SelectMany(static data => data.tutorialWaiters))
            waiter.Stop();
    }

    static void Close(Tutorial_SO step)
    {
        step.ResetValuesAtStart();
        TutorialPanel.Current?.Close();
    }
}
