namespace Game;

/// <summary>
/// Loads, applies and saves the player's settings. Every change applies at once, but is only saved by <see cref="SaveSettings"/>.
/// </summary>
public sealed class GameSettingsManager : Component
{
    public const string MainVolume = "Post-Processing Volume (Main)";

    const string Key = "GameSettingsData";

    /// <summary>Lowest volume of a slider, in decibels. The highest is 0. The lowest half decibel is replaced by silence.</summary>
    const float Quietest = -30;

    /// <summary>Darkens the edges of the screen in the camp at medium quality.</summary>
    public PostProfile? qualityProfile = new() { Edge = Colour.Hex(0x0c0a22), Top = .5f, Sides = .2f, Bottom = .7f };

    /// <summary>Darkens the edges of the screen in the camp at the highest quality.</summary>
    public PostProfile? highEndProfile = new() { Edge = Colour.Hex(0x0c0a22), Top = .59f, Sides = .36f, Bottom = .86f };

    bool _inited, _isMuted;

    static GameSettingsData Settings => GlobalVariables.Instance.gameSettingsData;

    /// <summary>Converts the position of a volume slider, from 0 to 1, to decibels.</summary>
    public static float SetDb(float sliderVal)
    {
        float decibels = (1 - sliderVal) * Quietest;
        return decibels > Quietest + .5f ? decibels : Mixer.Silence;
    }

    public void Init()
    {
        LoadSaveData();
        SetLanguage();
        SetQualitySettings();
        SetFps();
        SetVolumes();
    }

    // Despite their names, these methods use the positions of the sliders, from 0 to 1, and not decibels.

    public float GetMusicDb() => Settings.musicSlider;

    public float GetSfxDb() => Settings.soundEffectsSlider;

    public float GetAmbianceDb() => Settings.ambianceSlider;

    public void ChangeMusicDb(float val) => ChangeVolume(ref Settings.musicSlider, val);

    public void ChangeSfxDb(float val) => ChangeVolume(ref Settings.soundEffectsSlider, val);

    public void ChangeAmbianceDb(float val) => ChangeVolume(ref Settings.ambianceSlider, val);

    public void ChangeQuality(int qualityLevel)
    {
        (Settings.isPerformanceMode, Settings.isQualityMode, Settings.isHighEndMode) =
            (qualityLevel == 0, qualityLevel == 1, qualityLevel == 2);
        SetQualitySettings();
        SetPostProcessObjects();
    }

    public void BatterSaverModeChaned(bool isActive)
    {
        Settings.isBatterySaveModeOn = isActive;
        SetFps();
    }

    public void ScreenShakeChanged(bool isActive) => Settings.isScreenShakeOn = isActive;

    public void LanguageChanged(int languageIndex)
    {
        Settings.languageIndex = languageIndex;
        SetLanguage();
    }

    /// <summary>Mutes or unmutes all sounds. Doesn't change the player's settings.</summary>
    public void MuteAllSounds(bool mute)
    {
        _isMuted = mute;
        SetVolumes();
    }

    public void SaveSettings()
    {
        Preferences.Set(Key, Json.Records.Write(Settings));
        Preferences.FlushLater();
    }

    protected override void Enabled()
    {
        EventManager.OnMuteAllSounds += MuteAllSounds;
        Scenes.Loaded += SceneLoaded;
    }

    protected override void Started() => Init();

    protected override void Disabled()
    {
        EventManager.OnMuteAllSounds -= MuteAllSounds;
        Scenes.Loaded -= SceneLoaded;
    }

    void SceneLoaded(Scene scene, LoadMode mode)
    {
        if (_inited)
            SetPostProcessObjects();
    }

    void LoadSaveData()
    {
        if (!SavedText.TryRead(Json.Records, Key, Preferences.GetText(Key), out GameSettingsData? settings))
            (settings = new()).SetDefault();
        GlobalVariables.Instance.gameSettingsData = settings;
        CustomDebug.Log($"json : {Preferences.GetText(Key)}, saved: {Preferences.Has(Key)}");
        _inited = true;
    }

    static void SetLanguage()
    {
        if ((uint)Settings.languageIndex >= Locales.Available.Count)
            Settings.languageIndex = 0;
        Locales.Selected = Locales.Available[Settings.languageIndex];
    }

    static void SetQualitySettings() =>
        Quality.Level = Settings.isPerformanceMode ? 0 : Settings.isQualityMode ? 1 : Settings.isHighEndMode ? 2 : Quality.Level;

    static void SetFps() => World.FrameRate = Settings.isBatterySaveModeOn ? 30 : 60;

    void ChangeVolume(ref float slider, float value)
    {
        slider = value;
        SetVolumes();
    }

    void SetVolumes()
    {
        SetMusicDb();
        SetSfxDb();
        SetAmbianceDb();
    }

    void SetMusicDb() => SetVolume("musicVolume", Settings.musicSlider);
    void SetSfxDb() => SetVolume("sfxVolume", Settings.soundEffectsSlider);
    void SetAmbianceDb() => SetVolume("ambientVolume", Settings.ambianceSlider);

    void SetVolume(string volume, float slider) => Mixer.SetFloat(volume, _isMuted ? Mixer.Silence : SetDb(Math.Clamp(slider, 0, 1)));

    void SetPostProcessObjects()
    {
        foreach (var volume in Scenes.FindAll<PostVolume>(inactive: true))
        {
            volume.IsEnabled = !Settings.isPerformanceMode;
            if (volume.IsEnabled && volume.Name == MainVolume && Scenes.ActiveName == GameManager.MainScene)
                volume.Profile = (Settings.isQualityMode ? qualityProfile : Settings.isHighEndMode ? highEndProfile : null) ?? volume.Profile;
        }
        foreach (var foliage in Scenes.FindAll<FoliageVisibilityController>(inactive: true))
            foliage.OrNull()?.ApplySettings();
    }
}
