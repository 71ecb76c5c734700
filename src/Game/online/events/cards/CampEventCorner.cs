namespace Game;

/// <summary>Shows the community event on the home screen: a small card that opens the ranking, and the active timed reward.</summary>
public sealed class CampEventCorner : Component
{
    public SceneObject card, rewardLabel;

    public static CampEventCorner Build(Ui ui, MainMenuPanel home, Action openRanking)
    {
        CampEventCorner made = null!;
        ui.Within(home.Transform, () => made = ui.Part<CampEventCorner>("Event Corner", corner =>
        {
            const float Top = TopPanel.Height + 13;
            var card = CommunityMissionPanelSmall.Build(ui)
                .At(Anchor.UpperRight, Theme.Margin, Top, CommunityMissionPanelSmall.Width, CommunityMissionPanelSmall.Height);
            Ui.Pressable(card, openRanking);
            corner.card = card.Hidden();
            corner.rewardLabel = CommunityEventActiveRewardSmallUi.Build(ui)
                .At(Anchor.UpperRight, Theme.Margin, Top + CommunityMissionPanelSmall.Height + 7, 208, 24).Object;
        }).Fill());
        return made;
    }

    protected override void Enabled()
    {
        Show();
        EventManager.OnCommunityEventDataUpdated += Show;
        EventManager.OnCommunityEventRewardPopupSeen += Show;
    }

    protected override void Disabled()
    {
        EventManager.OnCommunityEventDataUpdated -= Show;
        EventManager.OnCommunityEventRewardPopupSeen -= Show;
    }

    /// <summary>Shows the event if the player takes part in one, and the reward if a timed one is active.</summary>
    void Show()
    {
        card.SetActive(CommunityEventManager.IsOpen && CommunityEventManager.Instance?.GetCommunityEventData() is not null);
        rewardLabel.SetActive(EventManager.GetActiveCommunityEventReward().IsTimedAndActive);
    }
}
