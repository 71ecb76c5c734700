/*
 * Creates the forge menu and fills the fields that the rest of the class relies on. Build lays the
 * tabs, then the three panels, the item picker they share, and finally the smithy with its two
 * animations. The menu starts hidden; Init later activates it, and Enabled then uses the toggles,
 * panels and cameras set here.
 */
namespace Game;

partial class CraftingMenu
{
    public static CraftingMenu Build(Ui ui, MenuCameraController cameras) => ui.Screen<CraftingMenu>("Crafting Menu", menu =>
    {
        (menu.craftingMenuCanvas, menu.craftingMenuCanvasGroup) = (menu.Get<Canvas>(), menu.Object.Add<CanvasGroup>());
        ui.Layer(Pieces.TopShade, "Shade").Top(ScreenParts.BelowHead + 14);
        menu.closeButton = ui.BackButton(menu);
        menu.LayTabs(ui);

        menu.craftingPanel = CraftingPanel.Build(ui, menu);
        menu.reforgePanel = ReforgePanel.Build(ui);
        menu.salvagePanel = SalvagePanel.Build(ui);
        var picker = ItemSelectPanel_CraftingMenu.Build(ui);
        menu.craftingPanel.itemSelectPanel = menu.reforgePanel.itemSelectPanel = menu.salvagePanel.itemSelectPanel = picker;
        (picker.canvasCombine, picker.canvasSalvage) = (menu.craftingPanel.Get<Canvas>()!, menu.salvagePanel.Get<Canvas>()!);

        // Must come after the panels, because ForgeTimelines.Craft binds a method of
        // menu.craftingPanel while it adds the signals.
        var smithy = ForgeYard.Build();
        (menu.blacksimthGameobject, menu.idleTimeline, menu.craftTimeline) =
            (smithy.Object, ForgeTimelines.Idle(smithy), ForgeTimelines.Craft(smithy, menu));
        // The menu switches this camera's whole object on and off, while the picker only disables
        // the camera itself.
        menu.secondaryCamera = picker.mainCam = smithy.camera;
        menu.mainCamera = menu.salvagePanel.mainCam = cameras.mainCamera.Get<Camera>()!;
    }, hidden: true);

    /// <summary>
    /// Builds the row of tab buttons. Must be called before the panels of the tabs are built, because the panels cover the lower ends of
    /// the buttons.
    /// </summary>
    void LayTabs(Ui ui)
    {
        var tabs = ui.Tabs(
            (Signs.Hammer, "Craft", _ => ToggleCraftingValueChanged(toggleCraft)),
            (Signs.Sparkle, "Reforge", _ => ToggleReforgeValueChanged(toggleReforge)),
            (Signs.Flame, "Salvage", _ => ToggleSalvageValueChanged(toggleSalvage)));
        (toggleCraft, toggleReforge, toggleSalvage) = (tabs[0], tabs[1], tabs[2]);
        // Keeps the order of the tabs, because the toggle handlers colour index 0 for craft, 1 for
        // reforge and 2 for salvage.
        tabImages = [.. tabs.Select(Ui.SignOf)];
        (activeTabIconColor, deactiveTabIconColor) = (Theme.Gold, Theme.Quiet.Shade(.75f));
        toggleCraft.Transform.Parent!.Bottom(ScreenParts.TabsHeight, up: ForgeParts.SheetHeight, aside: Theme.Margin);
    }
}
