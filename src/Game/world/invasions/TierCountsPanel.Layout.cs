/*
 * Lays out the widgets that ShowCounts and SetActiveRewardPanel fill later, so a subclass must
 * call both layout methods before it refreshes the panel. LayCounts adds three boxes to the row
 * that is open at that moment, with empty labels. LayActiveReward makes a separate note, hidden at
 * first, which the caller places itself.
 */
namespace Game;

partial class TierCountsPanel
{
    /// <summary>
    /// Height of each of the three boxes. TierOverviewStatusPanel adds 18 for its margin of 9 above
    /// and below the row: 32 + 18 = 50.
    /// </summary>
    protected const float CountsHeight = 32;

    /// <summary>
    /// Adds the world tier and the numbers of won and invaded dungeons to a row. Returns the field for the invaded dungeons.
    /// </summary>
    protected SceneObject LayCounts(Ui ui)
    {
        (invadedCountBgRed, invadedCountBgGreen) = (Pieces.Tag(Theme.Danger.Shade(.72f)), Pieces.Tag(Theme.Better));
        ui.Box("Tier", () =>
        {
            tierBg = ui.Layer(Pieces.Pill, "Field");
            ui.Row(() =>
            {
                var caption = ui.Localized(Text.Small.Of(Theme.Cream));
                caption.Apply(LocalizationTable.General, "Tier");
                tierText = ui.Label("", Text.Value);
            }, gap: 3).Fill(new(6, 6, 0, 0));
        }).Wide(72).Tall(CountsHeight);
        ui.Box("Won", () =>
        {
            ui.Layer(Pieces.Inset, "Field");
            ui.Picture(Signs.Check, colour: Theme.Better, outline: 1).At(Anchor.MiddleLeft, 7, 0, 16, 16);
            completedVsNotText = ui.Label("", Text.Value).Fill(new(25, 4, 0, 0));
        }).Wide(70).Tall(CountsHeight);
        return ui.Box("Invaded", () =>
        {
            // Starts green, as for zero invaded dungeons. ShowCounts swaps in the red sprite when
            // the number is above 0.
            invadedCountBg = ui.Layer(invadedCountBgGreen, "Field").Fill(new(1.5f));
            ui.Picture(Signs.Skull, outline: 1.2f).At(Anchor.MiddleLeft, 8, 0, 17, 17);
            invadedCountText = ui.Label("", Text.Value.Sized(19)).WithoutOutline().Fill(new(26, 5, 0, 0));
        }).Wide(50).Tall(CountsHeight).Object;
    }

    protected SceneObject LayActiveReward(Ui ui) => activeRewardPanel = ui.Box("Active Reward", () =>
    {
        ui.Layer(Pieces.GoldPill, "Field");
        ui.Picture(new ModelSprite("Trophy"), outline: 1.2f).At(Anchor.MiddleLeft, -4, 0, 32, 32);
        ui.Label("An event reward is active", Text.Price.Sized(14)).Fill(new(30, 10, 0, 0));
    }).Hidden();
}
