/*
 * Builds the summary as a column, with a grid of six figures above two panels for the damage dealt
 * and taken. Build stores the labels that show figures in fields of the component, and Shares
 * fills the component's two lists of rows. Started later writes the run's figures into them, so a
 * label that isn't stored here would never receive its value.
 */
namespace Game;

partial class DungeonSummaryUi
{
    public static DungeonSummaryUi Build(Ui ui) => ui.Part<DungeonSummaryUi>("Summary", summary => ui.Column(() =>
    {
        ui.Grid(2, 187, 31, () =>
        {
            summary.dungeonClearTimeText = ui.Stat(Signs.Clock, Theme.Quiet, "Time");
            summary.enemiesSlainText = ui.Stat(Signs.Skull, Theme.Cream, "Enemies defeated");
            summary.healDoneText = ui.Stat(Signs.Plus, Theme.Health, "Healed");
            summary.heroesLostText = ui.Stat(Signs.Helm, Theme.Worse, "Heroes fallen");
            summary.chestsOpenedText = ui.Stat(Signs.Lock, Theme.Gold, "Chests opened");
            summary.vasesBrokenText = ui.Stat(Signs.Hammer, Theme.Experience, "Vases broken");
        });
        ui.Row(() =>
        {
            // The row for the taps is passed as an extra step, so it stands below the heroes' rows
            // but isn't in damageDoneUis. That is why Started adds the taps to the sum itself.
            summary.totalDamageDoneText = Shares(ui, Theme.Gold, summary.damageDoneUis, () =>
            {
                summary.tapDamageText = ui.Label("", Text.Value.Sized(19), Anchor.MiddleLeft).Named("Taps");
                // Lies inside the number's label, so that hiding tapDamageObj also hides this
                // caption.
                ui.Within(summary.tapDamageText.Transform, () => ui.Label("Your taps", Text.Label, Anchor.MiddleRight).Fill(new(84, 0, 0, 0)));
                summary.tapDamageObj = summary.tapDamageText.Object;
            });
            summary.totalDamageTakenText = Shares(ui, Theme.Worse, summary.damageTakenUis);
        }).Tall(142);
    }).Fill());

    /// <returns>The heading, which shows the sum of the rows.</returns>
    static CustomLocalizedText Shares(Ui ui, Colour colour, List<DungeonSummary_DamageDoneTakenUi> rows, Action? more = null)
    {
        // Assigned inside the panel's callback, which has to run before Panel returns. The heading
        // would be null otherwise.
        CustomLocalizedText sum = null!;
        var panel = ui.Panel(() =>
        {
            sum = ui.Localized(Text.Value.Of(colour), alignment: Anchor.MiddleLeft).Named("Sum");
            ui.Rule();
            // The number of rows built here also limits how many heroes List shows and adds up.
            for (int i = 0; i < 3; i++)
            {
                var text = ui.Label("", Text.Value.Sized(19), Anchor.MiddleLeft).Named("Hero");
                var row = text.Object.Add<DungeonSummary_DamageDoneTakenUi>(made => made.damageText = text);
                ui.Within(text.Transform, () => row.nameText = ui.Label("", Text.Label, Anchor.MiddleRight).Fill(new(84, 0, 0, 0)));
                rows.Add(row);
            }
            more?.Invoke();
        }, gap: 4).Wide(187);
        panel.Object.Get<LineGroup>()!.ChildAlignment = Anchor.UpperCenter;
        return sum;
    }
}
