namespace Game;

/// <summary>Shows the settings and applies every change at once. The settings are saved when the panel is closed.</summary>
public sealed partial class SettingsPanel : Component
{
    public Toggle batterySaverToggle, performanceToggle, qualityToggle, highEndToggle, screenShakeToggle;
    public Slider musicSlider, soundEffectsSlider, ambianceSlider;
    public Label fpsText;
    public SettingsAccountPanel acountPanel;
    public Dropdown languageDropdown;
    public GameSettingsManager? gameSettingsManager;

    Button _signInButton;

    /// <summary>
    /// Whether the player has pressed "Sign in" and waits for the answer. Only then is a failure shown, because the game also signs in by
    /// itself.
    /// </summary>
    bool _isSigningIn;

    static bool IsInCamp => GlobalVariables.Instance.gameState == GameState.InMainScene;

    public void Open() => Object.SetActive(true);

    public void BatterySaverToggled(bool isOn)
    {
        fpsText.Text = isOn ? "30 FPS" : "60 FPS";
        gameSettingsManager?.BatterSaverModeChaned(isOn);
    }

    public void PerformanceToggled(bool isOn) => ChooseQuality(0, isOn);

    public void QualityToggled(bool isOn) => ChooseQuality(1, isOn);

    public void HighEndToggled(bool isOn) => ChooseQuality(2, isOn);

    public void ScreenShakeToggled(bool isOn) => gameSettingsManager?.ScreenShakeChanged(isOn);

    public void MusicSliderOnChange(float value) => gameSettingsManager?.ChangeMusicDb(value);

    public void SoundEffectsSliderOnChange(float value) => gameSettingsManager?.ChangeSfxDb(value);

    public void AmbianceSliderOnChange(float value) => gameSettingsManager?.ChangeAmbianceDb(value);

    public void OnLanguageDropdownChanged(int index) => gameSettingsManager?.LanguageChanged(index);

    public void OnClickSupport() => Visit(ServiceSettings.Instance.website + "/contact");

    public void OnClickPrivacy() => Visit(ServiceSettings.Instance.website + "/gloomkeep-privacypolicy");

    public void OnClickReleaseNotes() => Visit(ServiceSettings.Instance.website + "/gloomkeepdelvers/releasenotes");

    public void OnClickDiscord() => Visit(ServiceSettings.Instance.communityChat);

    public void OnClickConsent() => SceneObject.Find(ServiceSettings.Instance.consentObject)?.Get<ConsentManager>()?.ShowSecondLayer();

    public void OnClickGooglePlay()
    {
        _isSigningIn = true;
        EventManager.OpenGooglePlayLogin();
    }

    /// <summary>Does nothing, because permanent purchases are restored by themselves at every start.</summary>
    public void OnClickRestorePurchase() { }

    protected override void Enabled()
    {
        SetStuffAtEnable();
        if (IsInCamp)
            EventManager.DeactivateCameraMouseControllsInMenu(true);
        EventManager.OnGooglePlayServicesLogin += SignInAnswered;
        gameSettingsManager = SceneObject.Find("Persistent Objects")?.GetInChildren<GameSettingsManager>();
    }

    protected override void Disabled()
    {
        gameSettingsManager.OrNull()?.SaveSettings();
        EventManager.OnGooglePlayServicesLogin -= SignInAnswered;
        _isSigningIn = false;
        if (IsInCamp)
            EventManager.DeactivateCameraMouseControllsInMenu(false);
    }

    /// <summary>Saves the settings if the game is quit while the panel is open.</summary>
    protected override void Quitting() => gameSettingsManager?.SaveSettings();

    void SetStuffAtEnable()
    {
        var settings = GlobalVariables.Instance.gameSettingsData;
        // This switch isn't set silently, because its handler also updates the frame rate that is shown beside the switch.
        batterySaverToggle.IsOn = settings.isBatterySaveModeOn;
        screenShakeToggle.SetSilently(settings.isScreenShakeOn);
        performanceToggle.SetSilently(settings.isPerformanceMode);
        qualityToggle.SetSilently(settings.isQualityMode);
        highEndToggle.SetSilently(settings.isHighEndMode);
        musicSlider.SetSilently(settings.musicSlider);
        soundEffectsSlider.SetSilently(settings.soundEffectsSlider);
        ambianceSlider.SetSilently(settings.ambianceSlider);
        languageDropdown.SetSilently(settings.languageIndex);
        acountPanel.Init(true);
    }

    void SignInAnswered(Status status, string? code)
    {
        acountPanel.Init(true);
        if (_isSigningIn && status == Status.Fail)
            Excuse.Show(_signInButton, new(LocalizationTable.UI, "Sign-in failed"));
        _isSigningIn = false;
    }

    void ChooseQuality(int level, bool isOn)
    {
        if (isOn)
            gameSettingsManager?.ChangeQuality(level);
    }

    static void Visit(string address) => Outside.Service<ILinks>().Open(address);
}

/// <summary>Shows who is signed in, or a button to sign in.</summary>
public sealed class SettingsAccountPanel : Component
{
    public SceneObject signedInPanel, signedOutPanel;
    public CustomLocalizedText playerNameText;

    public void Init(bool enable)
    {
        Object.SetActive(enable);
        if (!enable)
            return;
        var account = Outside.Service<IGameAccount>();
        signedInPanel.SetActive(account.IsSignedIn);
        signedOutPanel.SetActive(!account.IsSignedIn);
        if (account.IsSignedIn)
            playerNameText.Apply(LocalizationTable.UI, "Settings_SignedIn", ("PlayerName", RichText.Escape(account.DisplayName)));
    }
}
