namespace Game;

partial class PopupPanelParent
{
    public static PopupPanelParent Build(Ui ui) => ui.Screen<PopupPanelParent>("Popups", host =>
    {
        // It is shown with the first popup and never hidden again, so it is empty: each popup dims the screen by itself.
        ui.Box("Backdrop", static () => { }).Fill().Object.SetActive(false);
        host.popups =
        [
            Popup_OfflineEarnings.Build(ui), Popup_Reward.Build(ui), PopUp_CommunityEventReward.Build(ui), PopUp_DailyReward.Build(ui),
            Popup_Notification.Build(ui),
        ];
    });
}
