namespace Game;

partial class InGame_MainCanvas
{
    /// <summary>Height of the row at the top of the screen, and width of the fields at both of its ends.</summary>
    const float Corner = 44;

    /// <summary>Distance of the top row from the upper edge of the screen.</summary>
    const float Top = 9;

    /// <summary>Distance of the dungeon's name from the sides of the screen.</summary>
    const float Between = Theme.Margin + Corner + 5;

    const float MarkerHeight = 42;

    public static InGame_MainCanvas Build(Ui ui, DungeonManager run, CameraInGame camera)
    {
        return ui.Here.Object.Add<InGame_MainCanvas>(canvas =>
        {
            BossEnrageScreenEffect.Build(ui);
            // Fighters behind the cards or the top row count as out of view,
            // too. Markers above their targets also need some room at the top.
            canvas.markers = ui.Part<MarkerLayer>("Markers", static markers => markers.Margin = new(30, 30, 16, 30))
                .Fill(new(0, 0, Top + Corner + MarkerHeight, InGameHeroesMenu.Height)).Object;
            canvas.markers.Add<WindowWide>();
            canvas.inGameLootPanel = InGameLootPanel.Build(ui).Object;
            canvas.inGameHeroesPanel = InGameHeroesMenu.Build(ui).Object;
            canvas.inGameStatusPanel = ui.Box("Status Panel", () =>
            {
                ui.Here.Object.Add<Canvas>();
                canvas.enemyCount = EnemyCountDisplayer.Build(ui).At(Theme.Margin, Top, Corner, Corner);
                canvas.dungeonInfo = InGameDungeonInfoPanel.Build(ui).Top(Corner, Top, Between);
                BossHealthBarUi.Build(ui).Top(Corner, Top, Between);
                canvas.pauseButton = ui.SignButton(Signs.Pause, null, size: Corner).At(Anchor.UpperRight, Theme.Margin, Top, Corner, Corner - 2);
                ui.Wallet(CurrencyType.Gold).Transform.Parent!.At(Theme.Margin, Top + Corner + Theme.Gap, 84, 26);
            }).Fill().Object;
            canvas.pauseMenu = PauseMenu.Build(ui, run, canvas.enemyCount.text, canvas.dungeonInfo.Object);
            canvas.pauseButton.Clicked.Bind(canvas.pauseMenu.Open);
            canvas.dungeonClearMenu = DungeonClearMenu.Build(ui, run, camera);
        });
    }
}
