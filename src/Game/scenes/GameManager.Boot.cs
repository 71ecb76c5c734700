namespace Game;

// From the splash screen to the camp or to the first fight.
partial class GameManager
{
    // Seconds: how long the splash screen is shown at least, the longest wait for remote values, and an extra wait
    // if there is no screen for the cloud save.
    const double ShortestSplash = 2.3;
    const float LongestWaitForRemoteValues = 3;
    const double WaitWithoutCloud = 2;

    // Milliseconds for the check for a cloud save: the shortest time, and the longest wait for an answer.
    const int ShortestCloudCheck = 2000;
    const int LongestCloudCheck = 3000;

    /// <summary>
    /// Leads from the splash screen into the game. New players begin in the middle of a fight, with heroes who don't belong to them yet.
    /// </summary>
    public async Task LoadFromFirstScene()
    {
        try
        {
            await Boot();
        }
        catch (Exception error)
        {
            Log.Error(error, this);
            // Don't leave the player on the splash screen. If a scene is already loading, it may finish.
            if (State.gameState == GameState.NA)
                LoadMainScene();
        }
    }

    async Task Boot()
    {
        CustomDebug.Log("bekliyor");
        await MainThread.Delay(ShortestSplash);
        await Task.Yield();
        await Manager<RemoteConfigManager>().WaitForDefaultsReady(LongestWaitForRemoteValues);
        // The game doesn't start while the player is asked for consent.
        while (Scenes.Find<ConsentManager>() is { IsAsking: true })
            await Task.Yield();

        var cloud = Scenes.Find<CloudSavePanel>(inactive: true);
        if (cloud == null)
            CloudSaveLog.Error("Startup: CloudSavePanel not found in the scene, no startup restore prompt");

        if (!tutorialManager.ShouldShowFirstScene())
        {
            cloud.OrNull()?.SkipStartupCheck();
            soundtrackManager.Init(false);
            LoadMainScene();
            return;
        }
        if (cloud == null)
        {
            await MainThread.Delay(WaitWithoutCloud);
        }
        else if (await cloud.CheckAtStartup(ShortestCloudCheck, LongestCloudCheck))
        {
            HideSplash();
            soundtrackManager.Init(false);
            return;
        }
        SetFirstStartingScene();
        State.currentDungeon_SO = State.firstGameStartDungeon;
        LoadDungeon(State.firstGameStartDungeon);
        HideSplash();
        soundtrackManager.Init(true);
    }

    static void LoadMainScene()
    {
        Scenes.Load(MainScene);
        State.gameState = GameState.LoadingMainScene;
    }

    static void HideSplash() => SceneObject.Find("Splash")?.SetActive(false);
}
