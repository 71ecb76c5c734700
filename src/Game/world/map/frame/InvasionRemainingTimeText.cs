namespace Game;

/// <summary>Shows the time until the next invasion.</summary>
public sealed class InvasionRemainingTimeText : Component
{
    public CustomLocalizedText timeText;

    /// <summary>The field around the text. It is hidden while the server's time is unknown.</summary>
    public CanvasGroup field;

    public static InvasionRemainingTimeText Build(Ui ui)
    {
        var text = ui.Localized(Text.Small.Of(Theme.Cream)).Named("Countdown");
        return text.Object.Add<InvasionRemainingTimeText>(made =>
            (made.timeText, made.field) = (text, ui.Here.Object.Add<CanvasGroup>()));
    }

    protected override void Enabled() => EverySecond(() =>
    {
        field.Opacity = ServerTimeManager.Instance.IsKnown ? 1 : 0;
        timeText.CountDown(LocalizationTable.UI, "NextInvasion", "REMAININGTIME", EventManager.GetInvasionRemaningTime());
    });
}
