namespace Game;

/// <summary>Writes all translated labels when a scene is loaded, including hidden ones.</summary>
public sealed class LocalizationManager : Component
{
    protected override void Enabled() => Scenes.Loaded += SceneLoaded;

    protected override void Disabled() => Scenes.Loaded -= SceneLoaded;

    void SceneLoaded(Scene scene, LoadMode mode) => ApplyAllLocalizedTexts();

    /// <summary>Writes the labels whose entry the layout has set. Texts that code has set stay as they are.</summary>
    public void ApplyAllLocalizedTexts()
    {
        foreach (var text in Scenes.FindAll<CustomLocalizedText>(inactive: true))
        {
            text.Init();
            text.Apply();
        }
    }
}
