namespace Game;

partial class TierOverviewStatusPanel
{
    /// <summary>Builds the panel. The note about an event's reward is placed above the panel's own area.</summary>
    public static TierOverviewStatusPanel Build(Ui ui) => ui.Part<TierOverviewStatusPanel>("Tier Status", panel =>
    {
        ui.Shade(Pieces.GoldPanel);
        ui.Row(() =>
        {
            panel.LayCounts(ui);
            panel.invasionTimerPanel = ui.Box("Next Invasion", () => InvasionRemainingTimeText.Build(ui).Fill()).Wide().Object;
        }, name: "Counts").Fill(new(9));
        panel.LayActiveReward(ui).At(Anchor.UpperRight, 0, -32, 230, 24);
    }).Wide(380).Tall(CountsHeight + 18);
}
