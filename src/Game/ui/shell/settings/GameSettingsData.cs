namespace Game;

/// <summary>The player's settings. Saved.</summary>
public sealed class GameSettingsData
{
    // At most one of them is on.
    public bool isPerformanceMode, isQualityMode, isHighEndMode;

    /// <summary>30 frames a second instead of 60.</summary>
    public bool isBatterySaveModeOn;
    public bool isScreenShakeOn = true;

    // Volumes, 0 to 1.
    public float musicSlider, soundEffectsSlider, ambianceSlider;

    public int languageIndex;

    /// <summary>For a first launch, which speaks like the system if it can. A machine with little memory is spared.</summary>
    public void SetDefault()
    {
        SetQualitySettings();
        musicSlider = soundEffectsSlider = ambianceSlider = 1;
        languageIndex = Locales.Available.ToList().IndexOf(Locales.OfDevice);
    }

    public void SetQualitySettings()
    {
        const int LittleMemory = 4096;
        CustomDebug.Log("mem size : " + Quality.SystemMemory);
        isPerformanceMode = isBatterySaveModeOn = Quality.SystemMemory <= LittleMemory;
        isQualityMode = !isPerformanceMode;
    }
}
