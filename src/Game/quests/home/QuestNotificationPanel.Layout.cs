namespace Game;

// The toasts appear below the buttons at the top of the home screen. Clicks go through a toast to what is behind it.
partial class QuestNotificationPanel
{
    public static QuestNotificationPanel Build(Ui ui, SceneObject questMenu) => ui.Screen<QuestNotificationPanel>("Toasts", toasts =>
    {
        toasts.contractObj = toasts.Toast(ui, SmallNotificationData.Contract, Theme.Confirm, new ModelSprite("Diamond"), (toast, words) =>
            toast.Add<ContractCompleteNotificationUi>().text = words);
        toasts.questObj = toasts.Toast(ui, SmallNotificationData.MainQuest, Theme.Progress, new ModelSprite("Scroll"), (toast, words) =>
            toast.Add<QuestCompleteNotificationUi>(content =>
                (content.questText, content.chapterText) = (words, ui.Label("", Text.Gold).At(Anchor.LowerLeft, 28, 5, 24, 18))));
        toasts.invasionObj = toasts.Toast(ui, SmallNotificationData.Invasion, Theme.Danger, Signs.Skull);
        toasts.sideQuestObj = toasts.Toast(ui, SmallNotificationData.SideQuest, Theme.Experience, new ModelSprite("MapSheet"));
        toasts.questObj.Get<ToastPlace>()!.givesWayTo = toasts.sideQuestObj.Get<ToastPlace>()!.givesWayTo = questMenu;
    });

    SceneObject Toast(Ui ui, int kind, Colour colour, Sprite picture, Action<SceneObject, CustomLocalizedText>? more = null) =>
        ui.Part<SmallNotificationUi>($"Toast {kind}", toast =>
        {
            toast.At(Theme.Margin, ToastPlace.Down, 380, 62).Object.Add<CanvasGroup>();
            toast.Object.Add<ToastPlace>();
            ui.Layer(Pieces.PanelOf(Colour.Mix(Theme.Panel, colour, .18f), colour), "Panel");
            ui.Picture(picture, outline: 1.4f).At(Anchor.MiddleLeft, 8, 0, 40, 40);
            var words = ui.Localized(Text.Value.Sized(20), alignment: Anchor.MiddleLeft).Fill(new(56, 8, 4, 4));
            (toast.id, toast.text) = (kind, words.tmpUi!);
            // The text of a contract can need two lines if it names a dungeon.
            toast.text.Wraps = true;
            notificationUis.Add(toast);
            more?.Invoke(toast.Object, words);
        }, hidden: true).Object;
}

/// <summary>
/// Moves a toast below the tutorial's speech box if that box is at the top of the screen. Hides the toast while <see cref="givesWayTo"/> is
/// open.
/// </summary>
public sealed class ToastPlace : Component
{
    public const float Down = TopPanel.Height + 77;

    public SceneObject? givesWayTo;

    protected override void LateFrame()
    {
        var box = TutorialPanel.Current?.Container?.box;
        float down = box?.AnchoredPosition.Y < 0 ? box.Height - box.AnchoredPosition.Y + 10 : Down;
        Object.Rect.AnchoredPosition = Object.Rect.AnchoredPosition with { Y = -down };
        Transform.LocalScale = new(givesWayTo is { ActiveSelf: true } ? 0 : 1);
    }
}
