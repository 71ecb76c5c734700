namespace Game;

/// <summary>Fades in the camp when it opens for the first time after the start of the program. The menus only appear after that.</summary>
public sealed class SplashLoadingMainMenuController : Component
{
    public SceneObject mainCanvas, splashTransition;
    public MenuCameraController cameras;

    static bool IsFirstOpening => GlobalVariables.Instance.isMainMenuOpenedForTheFirstTimeThisSession;

    public static void Build(SceneObject mainCanvas, MenuCameraController cameras)
    {
        var ui = Ui.Canvas("Splash Fade", order: 40);
        var dark = ui.Picture(null, colour: Colour.Hex(0x120c30)).Fill(new(-2000)).Named("Dark").Object;
        dark.Add<TweenComponent>(static fade =>
            (fade.target, fade.from, fade.to, fade.delay, fade.duration) = (TweenTarget.Fade, 1f, 0f, .5f, 1.2f));
        dark.SetActive(false);
        ui.Here.Object.Add<SplashLoadingMainMenuController>(fade =>
            (fade.mainCanvas, fade.splashTransition, fade.cameras) = (mainCanvas, dark, cameras));
    }

    protected override void Enabled()
    {
        EventManager.OnMainSceneLoaded += MainSceneLoaded;
        if (IsFirstOpening)
            ShowCanvas(false);
    }

    protected override void Disabled() => EventManager.OnMainSceneLoaded -= MainSceneLoaded;

    void MainSceneLoaded()
    {
        cameras.MainSceneLoaded();
        if (IsFirstOpening)
            StartRoutine(Fade());
    }

    IEnumerator<Wait> Fade()
    {
        splashTransition.SetActive(true);
        yield return Wait.Seconds(1.75f);
        ShowCanvas(true);
        splashTransition.SetActive(false);
    }

    /// <summary>
    /// Shows or hides the menus. Only the canvas is disabled and not its object, because
    /// components on the object need the event that is raised when the scene is loaded.
    /// </summary>
    void ShowCanvas(bool shown) => mainCanvas.Get<Canvas>()!.IsEnabled = shown;
}
