/*
 * Assembles the tutorial overlay and registers, by step id, the object that each step points at.
 * Each public Build passes a callback to the private one, which first creates the guide's stage,
 * the speech boxes and the hand, and then runs the callback to aim the steps at the controls of
 * the camp or the fight. Aim and SetRequiredButton set a step's target, while Light names further
 * objects for it. The callbacks look up existing controls, so those must be built first.
 */
namespace Game;

// Builds the overlay and sets the controls that the steps point at. Targets that don't exist yet are set while the game runs.
partial class TutorialPanel
{
    /// <summary>
    /// Builds the overlay for the camp. Must be called after all other
    /// panels of the main canvas are built, so that the overlay covers them.
    /// </summary>
    public static TutorialPanel Build(Ui ui, MainCanvas_OpenPanelsByEvent camp) => Build(ui, panel =>
    {
        var (home, map, tabs, skills) = (camp.mainMenuPanel, camp.mapPanel, camp.tabsPanel, camp.skillsPanel);
        // Found by its id, so the order of the tiles doesn't matter. Inactive tiles are included,
        // because the map needn't be open now. A tile with id 0 must exist, or the lookup for
        // Lesson.FirstDungeon below fails.
        var firstTile = map.mapObj.GetAllInChildren<MapTile>(inactive: true).Find(static tile => tile.dungeonData.id == 0)!;

        panel.Aim(tabs.UpgradesTabToggle, Lesson.TrainingTab);
        // The upgrade panel has two sets of these buttons. Training uses this one, and
        // Lesson.Retire below uses the one in heroDetailsMenuButton.
        panel.Aim(camp.upgradeHeroPanel.upgradeMenuButtons.Get<UpgradeMenuButtonsAndUi>()!.upgradeButton, Lesson.Train);
        panel.Aim(tabs.SkillsTabToggle, Lesson.SkillsTab);
        panel.Aim(skills.treeButton, Lesson.SkillTree);
        panel.Aim(skills.skillTreePanel.firstWarriorNode.GetInChildren<Button>(inactive: true)!, Lesson.FirstSkill);
        panel.Aim(skills.skillTreePanel.skillOverlayPanel.spendPointButton, Lesson.Unlock);
        panel.Aim(skills.skillSelectSlotPanel.skillSelectSlotButtons[0], Lesson.SkillSlot);

        // Targets are stored per step, so a button that several steps share needs the id of each
        // of them.
        panel.Aim(home.mapButton, Lesson.ToTheMap, Lesson.ToTheInvasion, Lesson.DrivenOut);
        panel.Aim(firstTile.GetInChildren<FingerSelectable>(inactive: true)!, Lesson.FirstDungeon);
        panel.Aim(map.chapterInfoPanel.partyButton, Lesson.TheCard, Lesson.TheInvadersCard);
        panel.Aim(map.chapterInfoPanel.mapHeroSelectPanel.enterDungeonButtonUi.normalGoButton, Lesson.Enter, Lesson.DriveThemOut);
        panel.Aim(map.GetInChildren<MapZoomPanel>(inactive: true)!.zoomOutButton, Lesson.ToTheOverview);

        panel.Aim(home.questsButton, Lesson.ToTheFirstQuest, Lesson.ToTheSecondQuest);
        panel.Aim(camp.questMenuPanel.mainQuestUi.claimBtn, Lesson.FirstReward, Lesson.SecondReward);
        panel.Aim(home.storeButton, Lesson.ToTheStore);
        panel.Aim(camp.inAppStorePanel.tutorialChestButton, Lesson.TheFreeChest);

        panel.Aim(home.heroesButton, Lesson.ToTheHeroes, Lesson.ToTheOldHero);
        // Takes the first slot, so the list must already be filled when the overlay is built.
        panel.Aim(camp.heroesPanel.heroSlotPanels[0].button, Lesson.PartySlot);
        var assignment = camp.equipmentPanel.heroDetailsMenuButtons.GetInChildren<CharacterEquipUnequipButtons>(inactive: true)!;
        // The button is already a SceneObject, and Aim accepts only components, so it is set
        // directly.
        panel.SetRequiredButton(assignment.equipButton, Lesson.Assign);
        panel.Aim(tabs.EquipmentTabToggle, Lesson.EquipmentTab);
        panel.Aim(camp.equipmentPanel.weaponSlot, Lesson.WeaponSlot);
        panel.Aim(camp.itemSelectPanelList.GetInChildren<ItemUpgradeUi>(inactive: true)!._buyButton, Lesson.Enhance);

        panel.Aim(camp.heroesPanel.rosterButton, Lesson.TheRoster);
        // This tab belongs to the hero details, unlike the one for Lesson.TrainingTab, which is in
        // the tabs panel.
        panel.Aim(camp.heroDetailsPanel.heroDetailsPanelTabsPanel.UpgradesTabToggle, Lesson.HisTrainingTab);
        panel.Aim(camp.upgradeHeroPanel.heroDetailsMenuButton.Get<UpgradeMenuButtonsAndUi>()!.retireButton, Lesson.Retire);
        panel.Aim(camp.retireHeroPanel.retireButton, Lesson.HisMedals);
        panel.SetRequiredButton(camp.retireHeroPanel.retireHeroMenuConfirmationPanel.retireButton, Lesson.Farewell);
        panel.Aim(camp.heroSelectPanel.closeButton, Lesson.LeaveTheRoster);
        panel.Aim(camp.heroesPanel.closeButton, Lesson.LeaveTheParty);
        panel.Aim(home.legacyButton, Lesson.ToTheLegacy);

        foreach (int card in (ReadOnlySpan<int>)[Lesson.TheCard, Lesson.TheInvadersCard])
            panel.Light(card, map.chapterInfoPanel.mapEnemiesInfoUi.Object, map.chapterInfoPanel.mapLootIndicatorsUi.Object);
        // The object is two levels above the damage text. If the nesting in upgradeHeroUi changes,
        // these steps get a different object without any error.
        foreach (int training in (ReadOnlySpan<int>)[Lesson.Train, Lesson.Stronger])
            panel.Light(training, camp.upgradeHeroPanel.upgradeHeroUi.damageText.Transform.Parent!.Parent!.Object);
        panel.Light(Lesson.Unlock, skills.skillTreePanel.skillOverlayPanel.basicSkillPanel.Object);
        panel.Light(Lesson.Enhance, camp.itemSelectPanelList.GetInChildren<ItemUpgradeUi>(inactive: true)!.upgradeSlider.Transform.Parent!.Object);
        panel.Light(Lesson.HisMedals, camp.retireHeroPanel.heroCardUi.Object, camp.retireHeroPanel.amountToGiveText.Transform.Parent!.Object);
        panel.Light(Lesson.Farewell, camp.retireHeroPanel.retireHeroMenuConfirmationPanel.amountToGiveText.Transform.Parent!.Object);
    });

    /// <summary>
    /// Builds the overlay for a fight. Must be called after all other panels of the main canvas are built, so that the overlay covers them.
    /// </summary>
    public static TutorialPanel Build(Ui ui, InGame_MainCanvas fight) => Build(ui, panel =>
    {
        // The upper box is lower than in the camp, because the counters above it are taller than the camp's wallet.
        const float BelowTheCounters = 102;
        // Replaces the distance of 52 that LaySmall has set. The y axis points upwards, so a
        // negative value moves the box down from the top edge.
        panel.tutorialContainers[(int)TutorialPanelType.Small_Top].box.AnchoredPosition = new(0, -BelowTheCounters);
        // The lower box covers the heroes' cards completely. Otherwise, their edges would stick out.
        var lower = panel.tutorialContainers[(int)TutorialPanelType.Small_Bottom];
        lower.box.AnchoredPosition = new(0, 11);
        // Raises the minimum from 96 - 29 - 14 = 53 to 71 units, which makes the whole box taller
        // even with a short text.
        lower.speechText.Get<LayoutElement>()!.MinHeight += 18;
        // Index 1 is the second hero's panel, so the fight must have at least two panels by now.
        panel.SetRequiredButton(fight.inGameHeroesPanel.Get<InGameHeroesMenu>()!.heroInGamePanels[1].ultimateUi.UltimateButton, Lesson.TheUltimate);

        // An empty box that stands for the visible part of the fight, between the counters and the
        // heroes' cards. These steps have no single control that could be named instead.
        var arena = ui.Box("Arena", static () => { }).Fill(new(-2000, -2000, BelowTheCounters, InGameHeroesMenu.Height)).Object;
        panel.Light(Lesson.Welcome, arena);
        panel.Light(Lesson.OnToTheBoss, arena);
    });

    /// <summary>
    /// Creates what camp and fight have in common. The order is binding, because later parts read
    /// earlier ones.
    /// </summary>
    static TutorialPanel Build(Ui ui, Action<TutorialPanel> aim) => ui.Screen<TutorialPanel>(ObjectName, panel =>
    {
        // Keeps the finished overlay from being drawn until a step needs it.
        panel.Get<Canvas>()!.IsEnabled = false;
        panel.audioSource = panel.Object.Add<AudioSource>(static voice => (voice.Group, voice.PlaysWhenShown) = (Mixing.Effects, false));
        // The list is collected once, with inactive objects included. A FingerTap that is created
        // later isn't in it.
        panel.touchController = panel.Object.Add<TouchTutorialController>(static touch =>
            touch.fingerTaps = Scenes.FindAll<FingerTap>(inactive: true));
        // Must come before the speech boxes, which read the camera's texture while they are built.
        panel.tutorialObjectsController = TutorialObjectsController.Build();
        panel.renderTextureCam = panel.tutorialObjectsController.camera.Object;
        // Built before the speech boxes, so that it lies below them and doesn't take their taps.
        panel.blocker = TutorialContainerUi.Everywhere(ui, "Blocker").Hidden();
        panel.dark = ui.Picture(null).Named("Dark").At(Anchor.MiddleCenter, 0, 0, 0, 0);
        panel.dark.Hidden();
        // GetValues returns the values in ascending order, from Full = 0 to Small_Bottom = 2. A
        // container's index therefore equals its type's number, on which the casts in the fight's
        // Build rely.
        foreach (var kind in Enum.GetValues<TutorialPanelType>())
            panel.tutorialContainers.Add(TutorialContainerUi.Build(ui, kind, panel));
        panel.hand = TutorialHand.Build(ui);
        // Runs last, because the fight's callback changes boxes that must already be in
        // tutorialContainers.
        aim(panel);
    });

    /// <summary>
    /// Sets the same target for all the given steps.
    /// </summary>
    void Aim(Component target, params ReadOnlySpan<int> steps)
    {
        foreach (int step in steps)
            SetRequiredButton(target.Object, step);
    }
}
