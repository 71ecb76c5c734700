namespace Game;

/// <summary>Hides its object, such as leaves or weather, in performance mode.</summary>
public class FoliageVisibilityController : Component
{
    public void ApplySettings()
    {
        if (GlobalVariables.instance.OrNull()?.gameSettingsData is { } settings)
            Object.SetActive(!settings.isPerformanceMode);
    }

    protected override void Created() => ApplySettings();
}
