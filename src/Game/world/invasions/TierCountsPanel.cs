namespace Game;

/// <summary>Tells the world tier, how many dungeons are won at it and how many invaded: of one island, or of all.</summary>
public abstract partial class TierCountsPanel : Component
{
    public Label tierText, completedVsNotText, invadedCountText;
    public Image tierBg, invadedCountBg;
    public Sprite invadedCountBgRed, invadedCountBgGreen;

    /// <summary>Seen while the reward of a community event is at work.</summary>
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
