using static Game.InGameNotificationType;

namespace Game;

// The one thing that a player most wants to press is the largest and the brightest.
partial class MainMenuPanel
{
    const float EntryHeight = 65, CardUp = 85, CardWidth = 266, CardHeight = 95, MapWidth = 106;

    static readonly Colour EntryColour = Colour.Hex(0x51467c);

    // What the tutorials point at.
    public Button mapButton, heroesButton, forgeButton, questsButton, storeButton, rankingButton, legacyButton;

    public static MainMenuPanel Build(Ui ui) => ui.Screen<MainMenuPanel>("Main Menu", menu =>
    {
        menu.questPanel = QuestPanel.Build(ui);
        menu.questPanel.Object.Rect.Pin(Anchor.LowerLeft, Theme.Margin, CardUp + CardHeight + 7, CardWidth, 46);
        menu.BuildStage(ui);
        menu.BuildMap(ui);
        menu.BuildEntries(ui);
    });

    void BuildStage(Ui ui) => ui.Box("Stage", () =>
    {
        (stageBgNormal, stageBgMainQuest, stageBgOfflineEarnings) = (StageBands.Normal, StageBands.MainQuest, StageBands.Expedition);
        ui.Shade(Pieces.GoldPanel);
        stagePicture = ui.Picture(null).At(7, 7, 88, 81);
        stageBg = ui.Shade(stageBgNormal).At(102, 8, 156, 20);
        stageText = ui.Localized(Text.Label.Sized(14).Of(Theme.OnLight)).At(107, 8, 146, 19);
        stageTextTMP = stageText.tmpUi!;
        stageTextTMP.Outline = 0;
        biomeText = ui.Localized(Text.Value.Sized(18), alignment: Anchor.MiddleLeft).At(103, 30, 155, 22);

        ui.Picture(new ModelSprite("Sword")).At(99, 57, 28, 28);
        ui.Label("Rating", Text.Small.Sized(12), Anchor.MiddleLeft).At(128, 54, 48, 13);
        partyRatingText = ui.Label("", Text.Gold.Sized(19), Anchor.MiddleLeft).At(128, 66, 48, 20);
        ui.Button("PLAY", () => EventManager.OpenMap(Stage.id, Stage.biome == Biome.OfflineEarnings ? 0 : -1), Theme.Confirm, height: 35).At(Anchor.LowerRight, 8, 8, 80, 35);
    }).At(Anchor.LowerLeft, Theme.Margin, CardUp, CardWidth, CardHeight);

    void BuildMap(Ui ui)
    {
        mapButton = Entry<OpenMapButton>(ui.Button("", null, Theme.Travel).Named("Map"), static it => it.OnClick());
        ui.Within(mapButton.At(Anchor.LowerRight, Theme.Margin, CardUp - 1, MapWidth, 149).Transform, () =>
        {
            ui.Picture(new ModelSprite("MapSheet"), outline: 1.8f).At(Anchor.UpperCenter, 0, 11, 96, 96);
            ui.Label("MAP", Text.Title.Sized(33)).Bottom(36, up: 13, aside: 6);
        });
        NotificationUI.Build(ui, mapButton, ExpeditionComplete);
    }

    void BuildEntries(Ui ui)
    {
        ui.Row(() =>
        {
            heroesButton = Entry<HeroesPanelButton>(ui.PictureButton("Heroes", new PortraitSprite("Knight"), null, EntryColour, EntryHeight), static it => it.OnClick());
            forgeButton = Entry<CraftingPanelButton>(ui.PictureButton("Forge", new ModelSprite("AnvilAndHammer"), null, EntryColour, EntryHeight), static it => it.OpenCraftingPanel());
            questsButton = Entry<OpenQuestMenuButton>(ui.PictureButton("Quests", new ModelSprite("Scroll"), null, EntryColour, EntryHeight), static it => it.OnClick());
            storeButton = Entry<InAppPanelButton>(ui.PictureButton("Store", new ModelSprite("Chest"), null, EntryColour, EntryHeight), static it => it.OnClick());
            rankingButton = ui.PictureButton("Ranking", new ModelSprite("Trophy"), null, EntryColour, EntryHeight);
        }, gap: 2.5f, name: "Entries").Bottom(EntryHeight, up: 9, aside: Theme.Margin);
        legacyButton = Entry<LegacyButton>(ui.PictureButton("Legacy", new ModelSprite("Medal"), null, EntryColour), static it => it.OnClick());
        legacyButton.At(Anchor.UpperRight, Theme.Margin, TopPanel.Height + 40, 60, 60);

        NotificationUI.Build(ui, heroesButton, SkillPointAvailable, NewCharacter).getLevelNotificationForSelectedGroup = true;
        NotificationUI.Build(ui, forgeButton, ForgeAvailable);
        NotificationUI.Build(ui, questsButton, QuestComplete, ContractComplete);
        NotificationUI.Build(ui, storeButton, FreePack, NewDeal);
    }

    static Button Entry<T>(Button button, Action<T> open) where T : Component, new()
    {
        var opener = button.Object.Add<T>();
        button.Clicked.Bind(() => open(opener));
        return button;
    }
}
