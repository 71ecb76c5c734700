namespace Game;

// Opens the camp or the first fight after the splash screen.
partial class GameManager
{
    /// <summary>Shortest time for which the splash screen is shown, in seconds.</summary>
    const double ShortestSplash = 2.3;

    /// <summary>Longest wait for the default remote values, in seconds.</summary>
    const float LongestWaitForRemoteValues = 3;

    /// <summary>Seconds to wait in place of the check for a cloud save, if the scene has no screen for it.</summary>
    const double WaitWithoutCloud = 2;

    /// <summary>Shortest duration of the check for a cloud save, in milliseconds.</summary>
    const int ShortestCloudCheck = 2000;

    /// <summary>Longest wait for the cloud's answer when checking for a cloud save, in milliseconds.</summary>
    const int LongestCloudCheck = 3000;

    /// <summary>Leads from the splash screen to the camp or to the first fight.</summary>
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
