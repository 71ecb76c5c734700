/*
 * Lays out the ranking screen: the head with the timer, then a column with the community mission,
 * the player's own row or an invitation to contribute, and the list. The parts that depend on
 * loaded data start hidden, and the panel's loading methods switch them on. The loading notice is
 * built after the column, so that it lies over it.
 */
namespace Game;

partial class LeaderboardPanel
{
    public static LeaderboardPanel Build(Ui ui) => ui.Screen<LeaderboardPanel>("Leaderboard", panel =>
    {
        ui.WideBackdrop();
        ui.BackButton(panel);
        ui.Label("Ranking", Text.Title.Sized(26), Anchor.MiddleLeft).At(58, ScreenParts.HeadTop, 120, 41);
        panel.timerText = ui.Localized(Text.Label, alignment: Anchor.MiddleRight).At(Anchor.UpperRight, Theme.Margin, ScreenParts.HeadTop, 206, 41);

        ui.Column(() =>
        {
            panel.communityMissionPanel = CommunityMissionPanel.Build(ui, panel.Object);
            panel.communityMissionPanel.Hidden();
            // Lay adds the card to this box itself, so youUi.Object is the box hidden here.
            // SetYouUi shows either it or the invitation, depending on whether the player has
            // contributed.
            ui.Box("You", () => panel.youUi = LeaderboardOtherUserCard.Lay(ui, isOwn: true)).Tall(LeaderboardOtherUserCard.Height).Hidden();
            panel.noContributionUi = BuildInvitation(ui).Hidden();
            panel.BuildList(ui);
        }, gap: 7).Fill(new(Theme.Margin, Theme.Margin, ScreenParts.BelowHead + 2, 0));

        panel.loadingPanel = ui.Box("Loading", () =>
        {
            Curtain.Dots(ui).At(Anchor.MiddleCenter, 0, 0, 100, 20);
            ui.Label("No news from the guild yet", Text.Sentence).At(Anchor.MiddleCenter, 0, 30, 300, 20);
            ui.OthersAreSimulated().Bottom(18, up: 14, aside: 24);
        }).Fill().Object;
    }, hidden: true);

    static RectTransform BuildInvitation(Ui ui) => ui.Box("No Contribution", () =>
    {
        ui.Shade(Pieces.Inset);
        ui.Picture(new ModelSprite("Scroll"), outline: 1.3f).At(Anchor.MiddleLeft, 10, 0, 40, 40);
        ui.Label("You are not ranked yet", Text.Value, Anchor.MiddleLeft).Fill(new(60, 8, 6, 25));
        ui.Label("Contribute to the event to get a rank.", Text.Sentence.Sized(14), Anchor.MiddleLeft).Fill(new(60, 8, 25, 6));
    }).Tall(50);

    void BuildList(Ui ui)
    {
        ScrollRectController = ui.List(PooledLeaderboardCardView.Row, LeaderboardOtherUserCard.Height, gap: 5, new(0, 0, 2, 12));
        // The list assumes one height for its rows, so the taller first row is declared as an
        // extra of 90 - 66 = 24.
        ScrollRectController.FirstRowExtra = LeaderboardOtherUserCard.HeightOfTheFirst - LeaderboardOtherUserCard.Height;
        ScrollRectController.Provider = this;
        // Only Y matters to ScrollRectValueChanged, which loads more entries near the end.
        ScrollRectController.Scrolled.Bind(position => ScrollRectValueChanged(new(0, position)));
    }
}
