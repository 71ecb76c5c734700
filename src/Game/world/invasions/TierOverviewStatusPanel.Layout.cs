namespace Game;

partial class TierOverviewStatusPanel
{
    /// <summary>The reward of an event stands above its rectangle.</summary>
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
