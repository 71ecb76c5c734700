/*
 * Gathers the rectangles of buttons that an automated test taps, with one component for the main
 * menu and one for the result screens. Each static Build adds its component to an object that
 * exists already and fills the fields in a callback, walking from panel to panel. A missing panel
 * or button on that walk ends in a null reference while Build runs, not later when the test wants
 * to tap.
 */
namespace Game;

/// <summary>The buttons that the <see cref="AutomatedTest"/> taps between two dungeons.</summary>
public sealed class TestButtonReferences_MainScene : Component
{
    public RectTransform goToMapButton, continueWhereYouLeftOffButton, selectHeroesButton, enterDungeonButton;
    public RectTransform upgradeHeroButton, heroesButton, heroUpgradePanelButton, nextHeroButton, backFromUpgradeButton;
    public RectTransform questPanelButton, questPanelBackButton, claimMainQuestButton, claimMainQuestRewardButton;
    public SceneObject rewardClaimPanel;

    /// <summary>Collects the buttons. Must be called after all screens are built.</summary>
    public static void Build(MainCanvas_OpenPanelsByEvent router) => router.Object.Add<TestButtonReferences_MainScene>(buttons =>
    {
        var (home, card, training, quests) = (router.mainMenuPanel, router.mapPanel.chapterInfoPanel, router.upgradeHeroPanel, router.questMenuPanel);
        buttons.goToMapButton = home.mapButton.Object.Rect;
        // This button is found by its type, not through a field of the panel. The search includes
        // inactive objects, so the panel may be closed at this time. Another Button added to the
        // panel can change which one is found.
        buttons.continueWhereYouLeftOffButton = router.mapPanel.continuePanel.GetInChildren<Button>(inactive: true)!.Object.Rect;
        buttons.selectHeroesButton = card.partyButton.Object.Rect;
        buttons.enterDungeonButton = card.mapHeroSelectPanel.enterDungeonButtonUi.normalButton.Rect;
        buttons.upgradeHeroButton = training.upgradeMenuButtons.Get<UpgradeMenuButtonsAndUi>()!.upgradeButton.Object.Rect;
        buttons.heroesButton = home.heroesButton.Object.Rect;
        buttons.heroUpgradePanelButton = router.tabsPanel.UpgradesTabToggle.Object.Rect;
        buttons.nextHeroButton = router.tabsPanel.nextHeroButton.Object.Rect;
        buttons.backFromUpgradeButton = training.closePanelButton.Object.Rect;
        buttons.questPanelButton = home.questsButton.Object.Rect;
        buttons.questPanelBackButton = quests.closePanelButton.Object.Rect;
        buttons.claimMainQuestButton = quests.mainQuestUi.claimBtn.Object.Rect;
        buttons.claimMainQuestRewardButton = router.storeItemClaimPanel.claimButton.Rect;
        buttons.rewardClaimPanel = router.storeItemClaimPanel.Object;
    });
}

/// <summary>The buttons that the <see cref="AutomatedTest"/> taps after a run.</summary>
public sealed class TestButtonReferences_GameScene : Component
{
    public RectTransform claimLootButton, skipButton, goToMainMenuButton;

    /// <summary>Collects the buttons. Must be called after the result screens are built.</summary>
    public static void Build(SceneObject canvas) => canvas.Add<TestButtonReferences_GameScene>(buttons =>
    {
        // The menu may still be hidden here, so inactive objects are searched too. All three
        // buttons are reached through it.
        var result = canvas.GetInChildren<DungeonClearMenu>(inactive: true)!;
        buttons.claimLootButton = result.claimButton.Rect;
        buttons.skipButton = result.dungeonClearLootMenu.skipButton.Rect;
        buttons.goToMainMenuButton = result.campButton.Rect;
    });
}
