namespace Game;

/// <summary>
/// Base class for panels that show the world tier and how many dungeons are won and invaded at that tier, on one island or on all.
/// </summary>
public abstract partial class TierCountsPanel : Component
{
    public Label tierText, completedVsNotText, invadedCountText;
    public Image tierBg, invadedCountBg;
    public Sprite invadedCountBgRed, invadedCountBgGreen;

    /// <summary>Shown while a timed reward of a community event is active.</summary>
    public SceneObject activeRewardPanel;

    public void SetActiveRewardPanel() => activeRewardPanel.SetActive(EventManager.GetActiveCommunityEventReward().IsTimedAndActive);

    protected void ShowCounts(int won, int all, int invaded)
    {
        int tier = EventManager.GetInvasionTier();
        tierBg.Sprite = GameConstants.Instance.ImagesOfTier(tier).tierSmallIndicator;
        tierText.Text = tier.ToString().ConvertToRomanNumeral();
        completedVsNotText.Text = $"{won}/{all}";
        invadedCountText.Text = invaded.ToString();
        invadedCountBg.Sprite = invaded > 0 ? invadedCountBgRed : invadedCountBgGreen;
        invadedCountText.Colour = invaded > 0 ? Theme.OnDark : Theme.OnLight;
    }
}
