namespace Game;

// The overlay, and what its steps point at in each scene. Waiters find the rest.
partial class TutorialPanel
{
    /// <summary>Last on the main canvas.</summary>
    public static TutorialPanel Build(Ui ui, MainCanvas_OpenPanelsByEvent camp) => Build(ui, panel =>
    {
        var (home, map, tabs, skills) = (camp.mainMenuPanel, camp.mapPanel, camp.tabsPanel, camp.skillsPanel);
        var firstTile = map.mapObj.GetAllInChildren<MapTile>(inactive: true).Find(static tile => tile.dungeonData.id == 0)!;

        panel.Aim(tabs.UpgradesTabToggle, 11);
        panel.Aim(camp.upgradeHeroPanel.upgradeMenuButtons.Get<UpgradeMenuButtonsAndUi>()!.upgradeButton, 12);
        panel.Aim(tabs.SkillsTabToggle, 14);
        panel.Aim(skills.treeButton, 15);
        panel.Aim(skills.skillTreePanel.firstWarriorNode.GetInChildren<Button>(inactive: true)!, 16);
        panel.Aim(skills.skillTreePanel.skillOverlayPanel.spendPointButton, 17);
        panel.Aim(skills.skillSelectSlotPanel.skillSelectSlotButtons[0], 18);

        panel.Aim(home.mapButton, 2, 101, 106);
        panel.Aim(firstTile.GetInChildren<FingerSelectable>(inactive: true)!, 3);
        panel.Aim(map.chapterInfoPanel.partyButton, 4, 104);
        panel.Aim(map.chapterInfoPanel.mapHeroSelectPanel.enterDungeonButtonUi.normalGoButton, 5, 105);
        panel.Aim(map.GetInChildren<MapZoomPanel>(inactive: true)!.zoomOutButton, 107);

        panel.Aim(home.questsButton, 21, 32);
        panel.Aim(camp.questMenuPanel.mainQuestUi.claimBtn, 22, 33);
        panel.Aim(home.storeButton, 34);
        panel.Aim(camp.inAppStorePanel.tutorialChestButton, 35);

        panel.Aim(home.heroesButton, 23, 201);
        panel.Aim(camp.heroesPanel.heroSlotPanels[0].button, 24);
        var assignment = camp.equipmentPanel.heroDetailsMenuButtons.GetInChildren<CharacterEquipUnequipButtons>(inactive: true)!;
        panel.SetRequiredButton(assignment.equipButton, 26);
        panel.Aim(tabs.EquipmentTabToggle, 27);
        panel.Aim(camp.equipmentPanel.weaponSlot, 28);
        panel.Aim(camp.itemSelectPanelList.GetInChildren<ItemUpgradeUi>(inactive: true)!._buyButton, 30);

        panel.Aim(camp.heroesPanel.rosterButton, 202);
        panel.Aim(camp.heroDetailsPanel.heroDetailsPanelTabsPanel.UpgradesTabToggle, 204);
        panel.Aim(camp.upgradeHeroPanel.heroDetailsMenuButton.Get<UpgradeMenuButtonsAndUi>()!.retireButton, 205);
        panel.Aim(camp.retireHeroPanel.retireButton, 206);
        panel.SetRequiredButton(camp.retireHeroPanel.retireHeroMenuConfirmationPanel.retireButton, 207);
        panel.Aim(camp.heroSelectPanel.closeButton, 208);
        panel.Aim(camp.heroesPanel.closeButton, 209);
        panel.Aim(home.legacyButton, 210);

        foreach (int card in (ReadOnlySpan<int>)[4, 104])
            panel.Light(card, map.chapterInfoPanel.mapEnemiesInfoUi.Object, map.chapterInfoPanel.mapLootIndicatorsUi.Object);
        foreach (int training in (ReadOnlySpan<int>)[12, 13])
            panel.Light(training, camp.upgradeHeroPanel.upgradeHeroUi.damageText.Transform.Parent!.Parent!.Object);
        panel.Light(17, skills.skillTreePanel.skillOverlayPanel.basicSkillPanel.Object);
        panel.Light(30, camp.itemSelectPanelList.GetInChildren<ItemUpgradeUi>(inactive: true)!.upgradeSlider.Transform.Parent!.Object);
        panel.Light(206, camp.retireHeroPanel.heroCardUi.Object, camp.retireHeroPanel.amountToGiveText.Transform.Parent!.Object);
        panel.Light(207, camp.retireHeroPanel.retireHeroMenuConfirmationPanel.amountToGiveText.Transform.Parent!.Object);
    });

    /// <summary>Last on the main canvas.</summary>
    public static TutorialPanel Build(Ui ui, InGame_MainCanvas fight) => Build(ui, panel =>
    {
        // The head of a fight is taller than the camp's wallet.
        const float BelowTheCounters = 102;
        panel.tutorialContainers[(int)TutorialPanelType.Small_Top].box.AnchoredPosition = new(0, -BelowTheCounters);
        // The lower box covers the heroes' cards whole, or their rims would look out.
        var lower = panel.tutorialContainers[(int)TutorialPanelType.Small_Bottom];
        lower.box.AnchoredPosition = new(0, 11);
        lower.speechText.Get<LayoutElement>()!.MinHeight += 18;
        panel.SetRequiredButton(fight.inGameHeroesPanel.Get<InGameHeroesMenu>()!.heroInGamePanels[1].ultimateUi.UltimateButton, 7);

        var arena = ui.Box("Arena", static () => { }).Fill(new(-2000, -2000, BelowTheCounters, InGameHeroesMenu.Height)).Object;
        panel.Light(0, arena);
        panel.Light(20, arena);
    });

    static TutorialPanel Build(Ui ui, Action<TutorialPanel> aim) => ui.Screen<TutorialPanel>(ObjectName, panel =>
    {
        panel.Get<Canvas>()!.IsEnabled = false;
        panel.audioSource = panel.Object.Add<AudioSource>(static voice => (voice.Group, voice.PlaysWhenShown) = (Mixing.Effects, false));
        panel.touchController = panel.Object.Add<TouchTutorialController>(static touch =>
            touch.fingerTaps = Scenes.FindAll<FingerTap>(inactive: true));
        panel.tutorialObjectsController = TutorialObjectsController.Build();
        panel.renderTextureCam = panel.tutorialObjectsController.camera.Object;
        panel.blocker = TutorialContainerUi.Everywhere(ui, "Blocker").Hidden();
        panel.dark = ui.Picture(null).Named("Dark").At(Anchor.MiddleCenter, 0, 0, 0, 0);
        panel.dark.Hidden();
        foreach (var kind in Enum.GetValues<TutorialPanelType>())
            panel.tutorialContainers.Add(TutorialContainerUi.Build(ui, kind, panel));
        panel.hand = TutorialHand.Build(ui);
        aim(panel);
    });

    void Aim(Component target, params ReadOnlySpan<int> steps)
    {
        foreach (int step in steps)
            SetRequiredButton(target.Object, step);
    }
}
