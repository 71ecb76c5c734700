/*
 * Builds the widgets of the details panel and stores them in the fields that the rest of the class
 * works with. Build makes the panel hidden and gives it a slide from below, which Init plays.
 * LayEarnings and LayClaims run while their rows are being built, so what they create lands in
 * those rows. Refresh later supplies the amounts, the times and the button states.
 */
namespace Game;

partial class OfflineEarningsExpeditionDetailsPanel
{
    const float Height = 432;
    internal const int DoublesInAPeriod = 3;

    public static OfflineEarningsExpeditionDetailsPanel Build(Ui ui, Action close) =>
        ui.Part<OfflineEarningsExpeditionDetailsPanel>("Details Panel", panel =>
        {
            panel.tween = OfflineEarningsExpeditionPanel.Slide(panel, Height, comesUp: true);
            ui.Panel(() =>
            {
                ui.Label("Your expedition", Text.Title.Sized(26)).Tall(28);
                ui.Label("Heroes earn gold for up to 12 hours, even while you are away.", Text.Sentence).Tall(32);
                panel.heroUis = WorkSlotUi.BuildRow<OfflineEarningsHeroSlotUi>(ui);
                ui.Row(() => panel.LayEarnings(ui), name: "Earnings").Tall(120);
                ui.Row(() => panel.LayClaims(ui), gap: 8, name: "Claims").Tall(52);
            }, Pieces.GoldPanel, gap: 10).Fill();
            ui.SignButton(Signs.Close, close, Theme.Danger, 38).Named("Close Details").At(Anchor.UpperRight, 6, -12, 38, 39);
        }, hidden: true);

    void LayEarnings(Ui ui)
    {
        ui.Column(() =>
        {
            Field(ui, "Earnings", () => rewardAmountText = ui.Localized(Text.Price.Sized(23)).Named("Rate").Bottom(28, up: 5, aside: 6));
            Field(ui, "On the road", () => ui.Row(() =>
            {
                durationImage = ui.Picture(idle, 26).Named("State");
                durationText = ui.Localized(Text.Heading).Named("Time");
            }, gap: 4).Bottom(26, up: 6, aside: 6));
        }).Wide(140);
        ui.Box("Waiting", () =>
        {
            ui.Layer(Emblems.WideField(Theme.Spend.Shade(.8f)), "Field");
            ui.Rays(Theme.Gold.Cover(.6f), count: 12).At(Anchor.UpperCenter, 0, 0, 110, 90);
            ui.Picture(new ModelSprite("Coins"), outline: 1.5f).At(Anchor.UpperCenter, 0, 0, 80, 80);
            totalAccumulatedGoldText = ui.Label("", Text.Title.Of(Text.Price.Colour).Sized(34)).Named("Gold").Bottom(38, up: 5, aside: 8);
        }).Wide();
    }

    void LayClaims(Ui ui)
    {
        claimBtn = ui.Button("Claim", OnClickClaim, Theme.Confirm, height: 52).Wide(140)
            .SaysWhy("No gold earned yet").WaitsForTheTime();
        doubleRewardLock = ui.Box("Double", () =>
        {
            adButton = AdButton.Build(ui, "Claim double", "ExpeditionDouble", height: 52).Fill();
            AdLimiter.Build(ui, adButton, "ExpeditionDouble", DoublesInAPeriod);
        }).Wide().Object.Add<CanvasGroup>();
        // Reads adButton, so the box above must be built first. Refresh gives claimBtn and the
        // lock the same state, so a disabled claimBtn means that the gold or the time, not a
        // missing video, holds this button back.
        doubleRewardBtn = adButton.Get<Button>()!
            .SaysWhy("No gold earned yet", () => !claimBtn.Interactable).WaitsForTheTime();
    }

    /// <summary>
    /// Draws the backdrop first and runs value last, so that the content lies inside the box and
    /// over the backdrop. Two fields of 57 take 114 of the 120 units in the earnings row.
    /// </summary>
    static void Field(Ui ui, string words, Action value) => ui.Box(words, () =>
    {
        ui.Layer(Pieces.Inset, "Field");
        ui.Label(words, Text.Small).Top(16, down: 5, aside: 6);
        value();
    }).Tall(57);
}
