namespace Game;

partial class HeroTabBar
{
    /// <summary>Builds the tabs, the arrows to other heroes, and the shade behind the hero's name.</summary>
    /// <param name="before">Additional tabs, to the left of the three about the hero.</param>
    /// <returns>All tabs, from left to right.</returns>
    protected Toggle[] Lay(Ui ui, params (Sign sign, string text, Action<bool> changed)[] before)
    {
        ui.Layer(Pieces.TopShade, "Shade").Top(150);
        ui.SignButton(Signs.Back, OnClickLeft, size: 34).Named("Previous Hero")
            .At(Anchor.LowerCenter, -116, ScreenParts.PowerRow - 1, 34, 34);
        nextHeroButton = ui.SignButton(Signs.Back, OnClickRight, size: 34).Named("Next Hero")
            .At(Anchor.LowerCenter, 116, ScreenParts.PowerRow - 1, 34, 34);
        nextHeroButton.Transform.GetChild(0).LocalScale = new(-1, 1, 1);

        var tabs = ui.Tabs([.. before, (Signs.Helm, "Equipment", OpenEquipmentPanel), (Signs.Weight, "Training", OpenUpgradesPanel),
            (Signs.Book, "Skills", OpenSkillsPanel)]);
        foreach (var tab in tabs)
            tab.SaysWhy("Your party needs a hero");
        tabs[0].Transform.Parent!.Bottom(ScreenParts.TabsHeight, up: ScreenParts.SheetHeight, aside: 6);
        (EquipmentTabToggle, UpgradesTabToggle, SkillsTabToggle) = (tabs[^3], tabs[^2], tabs[^1]);
        tabIcons = [.. tabs.Select(Ui.SignOf)];
        (activeTabIconColor, deactiveTabIconColor) = (Theme.Gold, Theme.Quiet.Shade(.75f));
        return tabs;
    }
}

partial class TabsPanel
{
    /// <summary>Text that asks the player to choose a hero. Visible instead of the hero's name while no hero is selected.</summary>
    public SceneObject nobodyText;

    public static TabsPanel Build(Ui ui) => ui.Screen<TabsPanel>("Tabs Panel", bar =>
    {
        bar.heroesTabToggle = bar.Lay(ui, (Signs.CrossedSwords, "Party", bar.OpenHeroesPanel))[0];
        bar.nobodyText = ui.Label("Choose a hero below", Text.Title.Sized(26)).Top(41, down: ScreenParts.HeadTop, aside: 56).Hidden();
        bar.notificationUI_Character = NotificationUI.Build(ui, bar.heroesTabToggle, InGameNotificationType.NewCharacter);
        bar.notificationUI_Inventory = NotificationUI_Inventory.Build(ui, bar.EquipmentTabToggle, EquipmentPanel.Slots, forAbsentClasses: true);
        bar.notificationUI_skill = NotificationUI.Build(ui, bar.SkillsTabToggle, InGameNotificationType.SkillPointAvailable);
        // These badges are further inside than usual, because the next tab would cover a badge on the corner of a tab.
        foreach (var badge in (ReadOnlySpan<NotificationUI>)[bar.notificationUI_Character, bar.notificationUI_Inventory,
            bar.notificationUI_skill])
            badge.notificationObj.At(Anchor.UpperRight, 2, -3, 19, 19);
    }, hidden: true);
}

partial class HeroDetailsPanelTabsPanel
{
    public static HeroDetailsPanelTabsPanel Build(Ui ui, HeroDetailsPanel details) => ui.Part<HeroDetailsPanelTabsPanel>("Tab Bar", bar =>
    {
        bar.heroDetailsPanel = details;
        bar.Lay(ui);
    }).Fill();
}
