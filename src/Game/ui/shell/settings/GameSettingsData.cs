namespace Game;

/// <summary>The player's settings, as they are saved.</summary>
public sealed class GameSettingsData
{
    // The quality of the graphics. At most one of these three flags is true.
    public bool isPerformanceMode, isQualityMode, isHighEndMode;

    /// <summary>If true, the game runs at 30 frames per second instead of 60.</summary>
    public bool isBatterySaveModeOn;
    public bool isScreenShakeOn = true;

    // Volumes, from 0 to 1.
    public float musicSlider, soundEffectsSlider, ambianceSlider;

    public int languageIndex;

    /// <summary>
    /// Sets the values for a first launch: full volume and the language of the system, if the game has it. If the computer has little
    /// memory, also chooses low quality and 30 frames per second.
    /// </summary>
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
