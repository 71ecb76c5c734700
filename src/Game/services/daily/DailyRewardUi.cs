namespace Game;

/// <summary>The tile of one day in the calendar: a row that its holder places.</summary>
public sealed class DailyRewardUi : Component
{
    public CustomLocalizedText dayText;

    public static DailyRewardUi Build(Ui ui) => ui.Part<DailyRewardUi>("Day", tile =>
    {
        ui.Shade(Pieces.Panel);
        tile.dayText = ui.Localized(Text.Value, alignment: Anchor.MiddleLeft).Fill(new(12, 12, 0, 0));
    });

    public void Init(int day, DailyRewardManager manager) => dayText.Apply(LocalizationTable.UI, "DayNumber", ("XX", day + 1));
}
