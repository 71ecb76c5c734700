namespace Game;

/// <summary>When a scene is loaded, writes its translated labels, including hidden ones.</summary>
public sealed class LocalizationManager : Component
{
    protected override void Enabled() => Scenes.Loaded += SceneLoaded;

    protected override void Disabled() => Scenes.Loaded -= SceneLoaded;

    void SceneLoaded(Scene scene, LoadMode mode) => ApplyAllLocalizedTexts();

    /// <summary>
    /// Writes the labels that haven't been written yet, and all labels with an entry that the layout has set. These entries are shown
    /// without variables.
    /// </summary>
    public void ApplyAllLocalizedTexts()
    {
        foreach (var text in Scenes.FindAll<CustomLocalizedText>(inactive: true))
        {
            text.Init();
            text.Apply();
        }
    }
}
