/*
 * Lays out the overview of the islands: a back button and title, a card for a stage, the controls
 * for the world tier, and the community mission at the window's edge. Build leaves the panel
 * hidden and stores the controls in its fields. BuildTierPicker has to follow before the tier
 * button is pressed, because that button opens the window it creates.
 */
namespace Game;

partial class MapOverviewPanel
{
    public static MapOverviewPanel Build(Ui ui, MapPanel map, MapZoomButton zoomIn, SceneObject leaveMap) =>
        ui.Part<MapOverviewPanel>("Overview Panel", panel =>
        {
            (panel.mapMenu, panel.map, panel.mapZoomButton, panel.closeButton) = (map, map.mapObj, zoomIn, leaveMap);
            (panel.stageBgNormal, panel.stageBgMainQuest) = (StageBands.Normal, StageBands.MainQuest);
            zoomIn.Get<Button>()!.Clicked.Bind(panel.CloseOverviewPanel);
            ui.SignButton(Signs.Back, panel.Leave).At(Theme.Margin, Theme.Margin, 40, 40).Named("Leave Overview");
            ui.Label("All Islands", Text.Title).Top(40, down: Theme.Margin, aside: 130);

            panel.stageInfoPanel = Stages.Card(ui, "Stage", panel.OnClickContinue, out panel.stageBg, out panel.chapterText, out panel.biomeText);
            panel.continueButton = panel.stageInfoPanel.GetInChildren<Button>(inactive: true)!.Object;

            panel.tierButton = ui.Box("World Tier", () =>
            {
                // The field is read on the click and not here, so the window may be built later.
                ChangeTierButton.Build(ui, () => panel.worldTierPanel.Object.SetActive(true)).At(Anchor.UpperRight, Theme.Margin, 12, 116, 36);
                TierOverviewStatusPanel.Build(ui).At(Anchor.LowerCenter, 0, Theme.Margin, 380, 50);
            }).Fill().Object;
            ui.AtWindowEdges(() =>
            {
                // Has to exist before the mission panel, which receives its transform. That panel
                // spans 57 to 170, so a top of 172 leaves 2 units between them.
                panel.contributionPanel = ui.Box("Contribution", static () => { }).At(Theme.Margin, 172, 104, 22).Object;
                panel.communityMissionPanel = CommunityMissionPanel.BuildNarrow(ui, panel.contributionPanel.Transform)
                    .At(Theme.Margin, 57, 104, 113).Hidden();
            });
        }, hidden: true).Fill();

    /// <summary>
    /// Builds the window for choosing the world tier. Must be called after all other panels of the map are built, so that the window is in
    /// front of them.
    /// </summary>
    public void BuildTierPicker(Ui ui) => worldTierPanel = WorldTierPanel.Build(ui);
}
