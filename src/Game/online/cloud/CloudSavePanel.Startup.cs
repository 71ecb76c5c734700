namespace Game;

// The first launch waits a moment for the cloud behind the first picture, so that a player who has lost his game needn't begin another.
partial class CloudSavePanel
{
    enum StartupCheckState { NotStarted, Waiting, Done }

    readonly Answer<bool> accountAnswer = new();
    readonly Answer<CloudSaveMetadata?> metadataAnswer = new();
    StartupCheckState startupState;

    /// <summary>Whether the copy was restored. None unless the start waits for that.</summary>
    Answer<bool>? startupChoice;

    /// <summary>True when the copy has been restored, and the game is on its way to the camp. Only the player can make it take longer.</summary>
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

    /// <summary>Later launches don't wait.</summary>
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

    /// <summary>Screens that are closed without a choice keep the local save.</summary>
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
