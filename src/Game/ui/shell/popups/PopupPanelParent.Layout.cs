namespace Game;

partial class PopupPanelParent
{
    public static PopupPanelParent Build(Ui ui) => ui.Screen<PopupPanelParent>("Popups", host =>
    {
        // This box is activated with the first popup and never hidden again, so it must be empty. Each popup dims the screen itself.
        ui.Box("Backdrop", static () => { }).Fill().Object.SetActive(false);
        host.popups =
        [
            Popup_OfflineEarnings.Build(ui), Popup_Reward.Build(ui), PopUp_CommunityEventReward.Build(ui), PopUp_DailyReward.Build(ui),
            Popup_Notification.Build(ui),
        ];
    });
}
