namespace Game;

/// <summary>Asks the player to confirm the choice between the local save and the cloud save.</summary>
public sealed partial class CloudSavePromptPanel : Component
{
    public CustomLocalizedText headerText, descriptionText, progressText;
    public Image progressBg;
    public CustomLocalizedText buttonText;
    public string localColorCode = "#0DCC81", cloudColorCode = "#FFB82D";

    Action? onClickContinue;

    public void InitForLocal(Action onContinue) => Show(onContinue, "KeepLocalPrompt", "LocalProgress", "KeepLocal", localColorCode);

    public void InitForCloud(Action onContinue) => Show(onContinue, "LoadCloudPrompt", "CloudProgress", "RestoreCloud", cloudColorCode);

    public void OnClickBack() => Object.SetActive(false);

    public void OnClickContinue()
    {
        Object.SetActive(false);
        onClickContinue?.Invoke();
    }

    void Show(Action onContinue, string prompt, string progress, string button, string colourCode)
    {
        onClickContinue = onContinue;
        headerText.Apply(LocalizationTable.UI, prompt + "_Header");
        descriptionText.Apply(LocalizationTable.UI, prompt + "_Description");
        progressText.Apply(LocalizationTable.UI, progress);
        buttonText.Apply(LocalizationTable.UI, button);
        progressBg.Colour = Colour.TryHtml(colourCode, out var colour) ? colour : Colour.White;
        Object.SetActive(true);
    }
}
