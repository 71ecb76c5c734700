namespace Game;

/// <summary>Writes the localized labels of every scene that is loaded, hidden ones too.</summary>
public sealed class LocalizationManager : Component
{
    protected override void Enabled() => Scenes.Loaded += SceneLoaded;

    protected override void Disabled() => Scenes.Loaded -= SceneLoaded;

    void SceneLoaded(Scene scene, LoadMode mode) => ApplyAllLocalizedTexts();

    /// <summary>Those that code has set stay as they are.</summary>
    public void ApplyAllLocalizedTexts()
    {
        foreach (var text in Scenes.FindAll<CustomLocalizedText>(inactive: true))
        {
            text.Init();
            text.Apply();
        }
    }
}
