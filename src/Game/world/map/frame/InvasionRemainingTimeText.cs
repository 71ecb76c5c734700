namespace Game;

/// <summary>Counts down to the next invasion.</summary>
public sealed class InvasionRemainingTimeText : Component
{
    public CustomLocalizedText timeText;

    public static InvasionRemainingTimeText Build(Ui ui)
    {
        var text = ui.Localized(Text.Small.Of(Theme.Cream)).Named("Countdown");
        return text.Object.Add<InvasionRemainingTimeText>(made => made.timeText = text);
    }

    protected override void Enabled() => EverySecond(() =>
        timeText.Apply(LocalizationTable.UI, "NextInvasion", ("REMAININGTIME", Writing.Time(EventManager.GetInvasionRemaningTime()))));
}
