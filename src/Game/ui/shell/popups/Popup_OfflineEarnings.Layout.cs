/*
 * Lays out the popup for expedition earnings and stores its changing parts in fields. It has to
 * run before InitPopup, which writes the amount and both times into these labels and gives the ad
 * button its action.
 */
namespace Game;

partial class Popup_OfflineEarnings
{
    public static Popup_OfflineEarnings Build(Ui ui) => Build<Popup_OfflineEarnings>(ui, "Expedition Earnings", Game.PopupId.OfflineEarnings, popup =>
    {
        ui.Headline(Theme.Travel, ui.Label("Welcome back!", Text.Title));
        Treasure(ui, new ModelSprite("Coins"));
        ui.Label("Your expedition earned", Text.Sentence);
        popup.rewardText = ui.Label("", Text.Title.Sized(42).Of(Theme.Gold));
        ui.Column(() =>
        {
            popup.awayTimeText = ui.Stat(Signs.Clock, Theme.Experience, "Time away");
            popup.maxAfkText = ui.Stat(Signs.Boot, Theme.Progress, "Earns for up to");
        }, gap: 4);
        ui.Row(() =>
        {
            ui.Button("Claim", popup.OnClickClaim, Theme.Confirm, height: 50).Wide(116);
            popup.adButton = AdButton.Build(ui, "Claim double", "OfflineEarningsPopup", height: 50);
            // The limiter is built around the ad button, so the button must exist first.
            AdLimiter.Build(ui, popup.adButton, "ExpeditionDouble", OfflineEarningsExpeditionDetailsPanel.DoublesInAPeriod);
        }, gap: 8, padding: new(0, 0, 4, 0));
    });
}
