namespace Game;

partial class Popup_Notification
{
    public static Popup_Notification Build(Ui ui) => Build<Popup_Notification>(ui, "Reminder Question", Game.PopupId.Notification, popup =>
    {
        ui.Headline(Theme.Rarity[(int)Rarity.Epic], ui.Label("Don't miss it!", Text.Title));
        Treasure(ui, new ModelSprite("Chest"));
        popup.text = ui.Localized(Text.Sentence.Sized(17).Of(Theme.White), "NotificationPopUpSurprise").Tall(52);
        ui.Row(() =>
        {
            ui.Button("No, thanks", popup.OnClickNo);
            ui.Button("Remind me", popup.OnClickYes, Theme.Confirm);
        }, gap: 8).Tall(44);
    });
}
