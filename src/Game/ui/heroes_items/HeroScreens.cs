namespace Game;

/// <summary>Builds the screens about heroes and items, from back to front, and connects them with each other.</summary>
static class HeroScreens
{
    public static void Build(Ui ui, MainCanvas_OpenPanelsByEvent router)
    {
        var forgeEntry = router.mainMenuPanel.forgeButton.Get<LockedButton>();

        // Tab bars are built before the content of their tabs, because the content has to cover the lower edge of the bar.
        router.tabsPanel = TabsPanel.Build(ui);
        router.heroesPanel = router.tabsPanel.heroesPanel = HeroesPanel.Build(ui, router.tabsPanel);
        router.heroSelectPanel = HeroSelectPanel.Build(ui);
        router.heroDetailsPanel = HeroDetailsPanel.Build(ui, router);
        router.equipmentPanel = EquipmentPanel.Build(ui);
        router.upgradeHeroPanel = UpgradeHeroPanel.Build(ui);
        router.skillsPanel = SkillsPanel.Build(ui);
        router.skillsPanel.skillTreePanel = SkillTreePanel.Build(ui);
        router.itemSelectPanel = ItemSelectPanel.BuildGrid(ui);
        router.itemSelectPanelList = ItemSelectPanel.BuildList(ui, forgeEntry);
        router.itemDetailsPanel = ItemDetailsPanel.Build(ui, router.ItemDetailsPanelClosed, forgeEntry);
        router.retireHeroPanel = RetireHeroPanel.Build(ui, router.heroDetailsPanel);
        router.retireUpgradesPanel = RetireUpgradesPanel.Build(ui);
        CharacterUpgradePanel.Build(ui);

        foreach (var bar in (ReadOnlySpan<HeroTabBar>)[router.tabsPanel, router.heroDetailsPanel.heroDetailsPanelTabsPanel])
            (bar.equipmentPanel, bar.upgradeHeroPanel, bar.skillsPanel) =
                (router.equipmentPanel, router.upgradeHeroPanel, router.skillsPanel);
    }
}
