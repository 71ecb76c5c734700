/*
 * Builds the veil, the strip and the details in that order, so that the panels lie over the veil.
 * The strip and the details share Slide with opposite directions: playing both forwards swaps the
 * strip for the details, and playing both backwards swaps them back. A tap on the veil closes the
 * details just as their close button does.
 */
namespace Game;

partial class OfflineEarningsExpeditionPanel
{
    const float StripHeight = 64, Up = 8;

    public static OfflineEarningsExpeditionPanel Build(Ui ui) => ui.Part<OfflineEarningsExpeditionPanel>("Expedition Panel", panel =>
    {
        var veil = ui.Shade(Pieces.Veil).Named("Veil");
        Ui.Pressable(veil, panel.OnClickClose).Sinks = false;
        panel.veil = veil.Object.Add<TweenComponent>(static fade =>
            (fade.target, fade.from, fade.to, fade.playsWhenEnabled, fade.hidesAtStart) = (TweenTarget.Fade, 0f, .8f, false, true));
        panel.statusPanel = BuildStrip(ui, panel.OnClickExpeditionDetails);
        panel.expeditionDetailsPanel = OfflineEarningsExpeditionDetailsPanel.Build(ui, panel.OnClickClose);
    }).Fill();

    /// <summary>Adds an animation that slides the panel between its place and a point below the screen.</summary>
    internal static TweenComponent Slide(Component panel, float height, bool comesUp)
    {
        // The hidden point lies the panel's height plus 20 units below the anchor: -84 for the
        // strip of 64, -452 for the details of 432.
        Vector2 shown = new(0, Up), gone = new(0, -height - 20);
        return panel.At(Anchor.LowerCenter, 0, Up, 384, height).Object.Add<TweenComponent>(slide =>
        {
            (slide.target, slide.from, slide.to) = (TweenTarget.Move, comesUp ? gone : shown, comesUp ? shown : gone);
            (slide.ease, slide.playsWhenEnabled, slide.hidesAtStart) = (Ease.OutCubic, false, comesUp);
        });
    }

    static OfflineEarningsStatusPanel BuildStrip(Ui ui, Action openDetails) => ui.Part<OfflineEarningsStatusPanel>("Status", strip =>
    {
        strip.tween = Slide(strip, StripHeight, comesUp: false);
        // Deactivates the strip once it has slid out. ReOpen activates it again before it plays
        // the slide backwards.
        strip.tween.Completed += strip.ClosePanel;
        ui.Shade(Pieces.GoldPanel).CatchesPointer = true;
        Ui.Pressable(strip, () =>
        {
            // OnClickDetails disables the button as the strip leaves, so this check stops a tap on
            // the moving strip from opening the details again.
            if (strip.detailsButton.Interactable)
                openDetails();
        });
        strip.notificationObj = ui.Picture(strip.idle).Named("State").At(Anchor.MiddleLeft, 9, 0, 46, 46);
        ui.Label("Your expedition", Text.Small.Of(Theme.Gold), Anchor.MiddleLeft).At(62, 11, 150, 16);
        strip.timeText = ui.Localized(Text.Heading.Sized(23), alignment: Anchor.MiddleLeft).Named("Time").At(62, 27, 150, 26);
        strip.detailsButton =
            ui.Button("Heroes and gold", openDetails, Theme.Confirm, height: 40).Named("Details").At(Anchor.MiddleRight, 10, -1, 158, 44);
        NotificationUI.Build(ui, strip.detailsButton, InGameNotificationType.ExpeditionComplete);
    });
}
