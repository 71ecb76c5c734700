namespace Game;

/// <summary>A panel in the island overview. It shows the world tier, and how many dungeons of all islands are won and invaded.</summary>
public sealed partial class TierOverviewStatusPanel : TierCountsPanel
{
    public SceneObject invasionTimerPanel;

    public void SetText()
    {
        invasionTimerPanel.SetActive(EventManager.IsIslandInInvasionMode(0));
        ShowCounts(EventManager.GetNumberOfDungeonsCompletedTotal(), GlobalVariables.Instance.allDungeons.Count,
            EventManager.GetNumberOfInvadedDungeonsTotal());
    }

    protected override void Enabled()
    {
        EventManager.OnInvasionTierChanged += TierChanged;
        EventManager.OnInvasionStarted += InvasionStarted;
        SetText();
        SetActiveRewardPanel();
    }

    protected override void Disabled()
    {
        EventManager.OnInvasionTierChanged -= TierChanged;
        EventManager.OnInvasionStarted -= InvasionStarted;
    }

    void TierChanged(int tier) => SetText();

    void InvasionStarted(DungeonData_SO dungeon) => SetText();
}
