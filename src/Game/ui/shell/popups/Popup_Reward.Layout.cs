/*
 * Builds the reward popup with empty labels, including the caption inside the button. They are
 * kept in fields because InitPopup copies the caller's texts into them, so Build has to run first.
 */
namespace Game;

partial class Popup_Reward
{
    public static Popup_Reward Build(Ui ui) => Build<Popup_Reward>(ui, "Reward", Game.PopupId.Reward, popup =>
    {
        ui.Headline(Theme.Spend, popup.header1Text = ui.Label("", Text.Title));
        popup.header2Text = ui.Label("", Text.Heading.Of(Theme.Cream));
        popup.footerText = ui.Label("", Text.Sentence);
        Treasure(ui, new ModelSprite("Chest"));
        popup.infoText = ui.Label("", Text.Sentence);
        popup.rewardText = ui.Label("", Text.Title.Sized(36).Of(Theme.Gold));
        popup.claimBtn = ui.Button("", popup.ClosePopup, Theme.Confirm, height: 50,
            more: () => popup.buttonText = ui.Label("", Text.Value.Sized(23))).Named("Claim");
    });
}
