namespace Game;

// The way from the first picture into the game.
partial class GameManager
{
    // Seconds. Longer waits than these are up to the player's connection and choice.
    const double FirstPicture = 2.3;
    const float PatienceForRemoteValues = 3;
    const double WaitWithoutCloud = 2;

    // Milliseconds that the question for a cloud save takes at least, and waits at most.
    const int ShortestCloudCheck = 2000;
    const int LongestCloudCheck = 3000;

    /// <summary>New players begin in the middle of a fight, with heroes that they will not own for a while.</summary>
    public async Task LoadFromFirstScene()
    {
        try
        {
            await Boot();
        }
        catch (Exception error)
        {
            Log.Error(error, this);
            // Nobody may be left with the first picture. Whoever is on the way already gets there.
            if (State.gameState == GameState.NA)
                LoadMainScene();
        }
    }

    async Task Boot()
    {
        CustomDebug.Log("bekliyor");
        await MainThread.Delay(FirstPicture);
        await Task.Yield();
        await Manager<RemoteConfigManager>().WaitForDefaultsReady(PatienceForRemoteValues);
        // Nothing begins behind the question for consent.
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
