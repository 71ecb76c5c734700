namespace Game;

/// <summary>
/// Keeps the splash screen in front while the camp is built behind it, and fades it out when the camp has been ready for a while.
/// </summary>
public sealed class SplashScreen : Component
{
    const float SecondsBeforeFade = 2;

    /// <summary>The splash screen itself. A tween on this object fades out the screen and deactivates it.</summary>
    public SceneObject splashScreen;

    public static SplashScreen On(SceneObject picture)
    {
        picture.Add<AudioListener>();
        Curtain.FadesAway(picture, seconds: .5f);
        return picture.Add<SplashScreen>(splash => splash.splashScreen = picture);
    }

    public void ActivateTransition() => StartRoutine(Fade());

    protected override void Created() => Object.KeepAcrossScenes();

    protected override void Enabled()
    {
        EventManager.OnMainSceneLoaded += ActivateTransition;
        Scenes.Loaded += SceneLoaded;
    }

    protected override void Disabled()
    {
        EventManager.OnMainSceneLoaded -= ActivateTransition;
        Scenes.Loaded -= SceneLoaded;
    }

    /// <summary>Disables the audio listener of the splash screen when the camp is loaded, because the camp has its own.</summary>
    void SceneLoaded(Scene scene, LoadMode mode)
    {
        if (scene.Name == GameManager.MainScene)
            Get<AudioListener>()!.IsEnabled = false;
    }

    IEnumerator<Wait> Fade()
    {
        yield return Wait.Real(SecondsBeforeFade);
        splashScreen.Get<TweenComponent>()!.Restart();
    }
}
