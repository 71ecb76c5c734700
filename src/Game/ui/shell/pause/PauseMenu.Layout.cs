namespace Game;

partial class PauseMenu
{
    const string SeeItThrough = "Finish this fight first";

    /// <summary>Builds the menu and the settings panel that belongs to it. Both are hidden until they are opened.</summary>
    public static PauseMenu Build(Ui ui, DungeonManager run, Label enemyTextToCopy, SceneObject statusMenu)
    {
        SettingsPanel settings = null!;
        var built = ui.Popup<PauseMenu>("Pause Menu", menu =>
        {
            (menu.dungeonManager, menu.enemyTextToCopy, menu.statusMenu) = (run, enemyTextToCopy, statusMenu);
            ui.Headline(Theme.Plain, ui.Label("Paused", Text.Title));
            PauseMenuLocationIndicator.Build(ui);
            ui.Row(() =>
            {
                menu.elapsedTimeText = ui.Stat(Signs.Clock, Theme.Experience, "Time");
                menu.enemyText = ui.Stat(Signs.CrossedSwords, Theme.Worse, "Enemies");
            });
            ui.Row(() =>
            {
                menu.returnToMenuButton = ui.Button("Leave", menu.OnClickQuit, Theme.Danger).SaysWhy(SeeItThrough);
                ui.Button("Settings", () => settings.Open(), sign: Signs.Cog);
            }, gap: 8).Tall(44);
            menu.enterDungeon = EnterDungeonButtonUi.Build(ui, "Start over", menu.RestartDungeon);
            menu.enterDungeon.Object.Add<CanvasGroup>();
            menu.retryDungeon = menu.enterDungeon.normalGoButton;
            foreach (var again in menu.enterDungeon.GetAllInChildren<Button>(inactive: true))
                again.SaysWhy(SeeItThrough, static () => MustFinishRun).SaysWhy("This run is over", () => run.dungeonCompleted);
            // The buttons that start over are red like "Leave", because they also give up the current run.
            menu.retryDungeon.Get<Image>()!.Sprite = menu.enterDungeon.ticketButton.Get<Image>()!.Sprite = Pieces.Plate(Theme.Danger);
            ClosePanelButton.On(ui.Button("Resume", null, Theme.Confirm, Signs.Play, height: 56), menu.Object);

            var shortCut = ui.Button("Straight to the camp", null, sign: Signs.Bolt, height: 34).Named("Back To Main Menu (Test)");
            shortCut.Clicked.Bind(shortCut.Object.Add<BackToMainMenu_TestButton>().OnClick);
            shortCut.Object.SetActive(false);
        }, hidden: true);
        ui.Within(built.Transform, () => settings = SettingsPanel.Build(ui));
        return built;
    }
}
