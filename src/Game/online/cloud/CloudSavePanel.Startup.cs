namespace Game;

// Until the player has finished the first fight, each launch looks for a cloud save while the splash screen is shown. So players who have
// lost their game needn't start a new one.
partial class CloudSavePanel
{
    enum StartupCheckState { NotStarted, Waiting, Done }

    readonly Answer<bool> accountAnswer = new();
    readonly Answer<CloudSaveMetadata?> metadataAnswer = new();
    StartupCheckState startupState;

    /// <summary>
    /// The player's choice at startup: true if he has restored the cloud save. Null unless the start of the game is waiting for the choice.
    /// </summary>
    Answer<bool>? startupChoice;

    /// <summary>
    /// Looks for a better cloud save and lets the player restore it. Returns whether it was restored. Waits at most
    /// <paramref name="maxWaitMs"/> for the cloud's answer, but without a limit for the player's choice.
    /// </summary>
    public async Task<bool> CheckAtStartup(int minWaitMs, int maxWaitMs)
    {
        var shortest = MainThread.Delay(minWaitMs / 1000.0);
        if (startupState != StartupCheckState.NotStarted)
        {
            await shortest;
            return false;
        }
        startupState = StartupCheckState.Waiting;
        CloudSaveLog.Log($"Startup check: first launch (tutorial), waiting up to {maxWaitMs} ms for the cloud");
        var canvas = Get<Canvas>()!;
        int usualOrder = canvas.SortingOrder;
        try
        {
            return await (forceOpenCloudSavePanel ? ReplaceBrokenSave(shortest, maxWaitMs) : OfferBetterSave(shortest, maxWaitMs));
        }
        finally
        {
            (startupChoice, startupState, canvas.SortingOrder) = (null, StartupCheckState.Done, usualOrder);
        }
    }

    /// <summary>Skips the check at startup. A better cloud save can still be offered or loaded while the game runs.</summary>
    public void SkipStartupCheck()
    {
        if (startupState != StartupCheckState.NotStarted)
            return;
        startupState = StartupCheckState.Done;
        CloudSaveLog.Log("Startup check: skipped (not first launch), using the in-game prompt");
        if (forceOpenCloudSavePanel && loggedInToCloudAccount)
            LoadCloud();
        else if (metadataAnswer.Value is { } metadata)
            StartRoutine(OpenCloudSavePanel(metadata));
    }

    async Task<bool> ReplaceBrokenSave(Task shortest, int maxWaitMs)
    {
        var (isAnswered, isSignedIn) = await accountAnswer.WaitWithTimeout(maxWaitMs / 1000.0);
        await shortest;
        if (!isSignedIn)
        {
            CloudSaveLog.Log($"Startup check: {(isAnswered ? "not signed in" : "login timed out")}, starting the tutorial");
            return false;
        }
        CloudSaveLog.Log("Startup check: local save was broken, loading the cloud save");
        return await WaitForChoice(LoadCloud);
    }

    async Task<bool> OfferBetterSave(Task shortest, int maxWaitMs)
    {
        var (isAnswered, metadata) = await metadataAnswer.WaitWithTimeout(maxWaitMs / 1000.0);
        await shortest;
        if (!isAnswered)
        {
            CloudSaveLog.Log($"Startup check: no cloud answer in {maxWaitMs} ms, starting the tutorial (a late answer uses the in-game prompt)");
            return false;
        }
        if (!IsCloudBetter(metadata))
            return false;
        CloudSaveLog.Log("Startup check: showing the restore prompt");
        return await WaitForChoice(() => ShowPanel(metadata!));
    }

    Task<bool> WaitForChoice(Action open)
    {
        RaiseAboveSplash();
        var choice = startupChoice = new();
        open();
        return ContinueIfPanelClosed(choice);
    }

    /// <summary>Waits for the player's choice. Closing the screens without one keeps the local save.</summary>
    async Task<bool> ContinueIfPanelClosed(Answer<bool> choice)
    {
        while (!(await choice.WaitWithTimeout(.5)).isAnswered)
        {
            if (IsDestroyed || !IsOpen)
                choice.Set(false);
        }
        return choice.Value;
    }

    void RaiseAboveSplash()
    {
        var canvas = Get<Canvas>()!;
        if (SceneObject.Find("Splash")?.GetInChildren<Canvas>() is { } splash && splash.SortingOrder >= canvas.SortingOrder)
            canvas.SortingOrder = splash.SortingOrder + 1;
    }
}
