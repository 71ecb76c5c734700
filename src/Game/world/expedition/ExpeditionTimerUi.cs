namespace Game;

/// <summary>
/// Base class for controls that show whether the expedition is running, and for how long. They are updated every second and after every
/// change of the expedition.
/// </summary>
public abstract class ExpeditionTimerUi : Component
{
    public Sprite active = Emblems.Medal(Signs.Boot, Theme.Confirm), idle = Emblems.Medal(Signs.Pause, Theme.Edge);

    protected static OfflineEarningsManager Expedition => OfflineEarningsManager.Instance;

    protected abstract void Refresh();

    protected override void Enabled()
    {
        Listen(true);
        EverySecond(Refresh);
    }

    protected override void Disabled() => Listen(false);

    protected void ShowState(Image image, CustomLocalizedText text)
    {
        bool isActive = Expedition.IsExpeditionActive();
        image.Sprite = isActive ? active : idle;
        if (isActive)
            text.Apply("{XX}", ("XX", Expedition.GetAccumulatedTime()));
        else
            text.Apply(LocalizationTable.UI, "Idle");
    }

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnExpeditionStarted, Refresh, listens);
        EventManager.Listen(ref EventManager.OnExpeditionCompleted, Refresh, listens);
        EventManager.Listen(ref EventManager.OnExpeditionClaimed, Refresh, listens);
        EventManager.Listen(ref EventManager.OnHeroInOfflineEarningsChanged, Refresh, listens);
    }
}
