namespace Game;

partial class AdLimiter
{
    /// <summary>
    /// Adds a limiter to a video button: a label in the corner with the number of videos left, and a countdown that can replace the
    /// button's text.
    /// </summary>
    public static AdLimiter Build(Ui ui, AdButton on, string timerId, int maxWatchCount, int hours = 8) => on.Object.Add<AdLimiter>(limiter =>
    {
        (limiter.adButton, limiter.timerId, limiter.maxWatchCount, limiter.resetTimerInHours) = (on, timerId, maxWatchCount, hours);
        (limiter.remainingText, limiter.remainingString) = ("XX/YY", "VideosReturnIn");
        ui.Within(on.Transform, () =>
        {
            limiter.timerText = ui.Localized(Text.Value.Sized(15)).Named("Countdown").Fill(new(6, 6, 0, 3));
            limiter.timerText.Object.SetActive(false);
            ui.Box("Left", () =>
            {
                ui.Shade(Pieces.Pill).CatchesPointer = false;
                limiter.reminingWatchText = ui.Label("", Text.Small.Sized(12).Of(Theme.Cream)).Fill();
            }).At(Anchor.UpperRight, -3, -8, 32, 17);
        });
    });
}
