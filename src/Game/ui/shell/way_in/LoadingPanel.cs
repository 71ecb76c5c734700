namespace Game;

/// <summary>Covers every change of scene, and names where the party is going.</summary>
public sealed partial class LoadingPanel : Component
{
    /// <summary>Real seconds in which it can be read before the machine is busy.</summary>
    const float Pause = .5f;

    public CustomLocalizedText explanationText;

    /// <summary>The screen itself. Its tween hides it.</summary>
    public SceneObject obj;
    public Image picture;

    public void LoadingScene(string sceneName, DungeonData_SO? dungeonData)
    {
        // It may still be fading from the last time.
        obj.Get<TweenComponent>()!.Pause();
        obj.Get<CanvasGroup>()!.Opacity = 1;
        obj.SetActive(true);
        if (dungeonData is null)
            explanationText.Apply(LocalizationTable.UI, "BaseCamp");
        else
            explanationText.Apply(LocalizationTable.Dungeons, dungeonData.locationNameKey);
        picture.Sprite = dungeonData is null ? Vistas.Camp : Vistas.Of(dungeonData);
        // Only the latest destination counts.
        StopAllRoutines();
        StartRoutine(Load(sceneName, dungeonData));
    }

    /// <summary>A load that hasn't begun yet is given up.</summary>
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
