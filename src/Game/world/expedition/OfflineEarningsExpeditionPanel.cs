namespace Game;

/// <summary>The lower part of the expedition's screen: a strip with the state of the expedition, and the details that replace it.</summary>
public sealed partial class OfflineEarningsExpeditionPanel : Component
{
    public OfflineEarningsStatusPanel statusPanel;
    public OfflineEarningsExpeditionDetailsPanel expeditionDetailsPanel;

    /// <summary>Darkens the list of stages behind the details.</summary>
    public TweenComponent veil;

    public void OnClickExpeditionDetails()
    {
        expeditionDetailsPanel.Init();
        statusPanel.OnClickDetails();
        veil.Object.SetActive(true);
        veil.Restart();
    }

    public void OnClickClose()
    {
        statusPanel.ReOpen();
        veil.PlayBackwards();
        expeditionDetailsPanel.Close();
    }

    protected override void Enabled()
    {
        veil.Object.SetActive(false);
        expeditionDetailsPanel.Disable();
        statusPanel.Init();
    }
}

/// <summary>A strip that shows whether the expedition is running, with a button for the details.</summary>
public sealed class OfflineEarningsStatusPanel : ExpeditionTimerUi
{
    public Image notificationObj;
    public CustomLocalizedText timeText;
    public Button detailsButton;

    /// <summary>Slides the strip out of view.</summary>
    public TweenComponent tween;

    public void Init()
    {
        tween.Rewind();
        Show();
    }

    public void SetTexts() => ShowState(notificationObj, timeText);

    public void OnClickDetails()
    {
        detailsButton.Interactable = false;
        tween.Restart();
    }

    public void ReOpen()
    {
        Show();
        tween.PlayBackwards();
    }

    public void ClosePanel() => Object.SetActive(false);

    protected override void Refresh() => SetTexts();

    void Show()
    {
        Object.SetActive(true);
        detailsButton.Interactable = true;
    }
}
