/*
 * Lays out the popup for test fights and hands its controls to the fields that OnClickStart and
 * Enabled use. The dungeon loaded here is the one whose enemies and bosses OnClickStart replaces
 * before each fight.
 */
namespace Game;

partial class TestScenePanel
{
    public const string Dungeon = "The Proving Ground";

    public static TestScenePanel Build(Ui ui) => ui.Popup<TestScenePanel>("Test Panel", panel =>
    {
        panel.dungeonSO = Assets.Get<DungeonData_SO>(Dungeon);
        ui.Headline(Theme.Danger, ui.Label("Test fight", Text.Title));
        ui.Label("Opponent", Text.Label, Anchor.MiddleLeft);
        panel.enemyName = ui.Input("The enemy's exact name");
        panel.bossInvulnerableToggle = ui.Switch("Enemies can't be hurt");
        panel.heroInvulnerableToggle = ui.Switch("Heroes can't be hurt");
        ui.Button("Start the fight", panel.OnClickStart, Theme.Confirm, Signs.CrossedSwords, height: 50);
        ui.Rule();
        ui.Row(() =>
        {
            panel.trainingButton = ui.Button("Free training", null, Theme.Spend, height: 40);
            // Bound only now, because the handler belongs to a component that is added to the
            // button's own object.
            panel.trainingButton.Clicked.Bind(panel.trainingButton.Object.Add<OpenCharacterPanel_Button>().OnClick);
            ClosePanelButton.On(ui.Button("Close", null, height: 40), panel.Object).secondCloseButton = panel.trainingButton;
        });
        ui.Label("Training is for the hero in the first slot.", Text.Sentence.Sized(14));
    }, hidden: true);
}
