namespace Game;

/// <summary>The loading screen, which names the place to which the party is going.</summary>
public sealed partial class LoadingPanel : Component
{
    /// <summary>Real seconds in which the player can read the destination before loading begins.</summary>
    const float Pause = .5f;

    public CustomLocalizedText explanationText;

    /// <summary>The loading screen itself. A tween on this object fades out the screen and deactivates it.</summary>
    public SceneObject obj;
    public Image picture;

    public void LoadingScene(string sceneName, DungeonData_SO? dungeonData)
    {
        // The screen may still be fading out after an earlier change of scene.
        obj.Get<TweenComponent>()!.Pause();
        obj.Get<CanvasGroup>()!.Opacity = 1;
        obj.SetActive(true);
        if (dungeonData is null)
            explanationText.Apply(LocalizationTable.UI, "BaseCamp");
        else
            explanationText.Apply(LocalizationTable.Dungeons, dungeonData.locationNameKey);
        picture.Sprite = dungeonData is null ? Vistas.Camp : Vistas.Of(dungeonData);
        // Cancels an earlier change of scene that hasn't begun yet.
        StopAllRoutines();
        StartRoutine(Load(sceneName, dungeonData));
    }

    /// <summary>Fades out the loading screen, and cancels a change of scene that hasn't begun yet.</summary>
    public void LoadingComplete()
    {
        Scenes.ReleaseUnusedAssets();
        obj.Get<TweenComponent>()!.Restart();
        StopAllRoutines();
    }

    protected override void Enabled() => Listen(true);

    protected override void Disabled() => Listen(false);

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnOpenLoadingPanel, LoadingScene, listens);
        EventManager.Listen(ref EventManager.OnCloseLoadingPanel, LoadingComplete, listens);
        EventManager.Listen(ref EventManager.OnMainSceneLoaded, LoadingComplete, listens);
    }

    static IEnumerator<Wait> Load(string sceneName, DungeonData_SO? dungeonData)
    {
        yield return Wait.Real(Pause);
        if (sceneName == GameManager.MainScene)
            GlobalVariables.Instance.gameState = GameState.LoadingMainScene;
        Scenes.Load(sceneName);
        GlobalVariables.Instance.currentDungeon_SO = dungeonData;
    }
}
