namespace Game;

/// <summary>Leads from an item directly to the forge, and closes all screens that led to the item.</summary>
static class ForgeShortcut
{
    /// <param name="entry">The button in the camp that opens the forge. The forge counts as closed while this button is locked.</param>
    public static bool IsOpen(LockedButton? entry) =>
        GlobalVariables.Instance.mainMenuState != MainMenuState.Map && entry.OrNull() is not { IsLocked: true };

    public static void Take(Component from, Item item)
    {
        var router = from.GetInParents<MainCanvas_OpenPanelsByEvent>(inactive: true)!;
        // Empties the router's list of screens that it has hidden. Otherwise, it would show them again later.
        router.ItemDetailsPanelClosed();
        if (router.heroDetailsPanel.Object.ActiveSelf)
            router.CloseHeroDetailsPanel();
        foreach (var screen in (ReadOnlySpan<Component>)[router.itemDetailsPanel, router.itemSelectPanelList, router.itemSelectPanel,
            router.heroSelectPanel])
            screen.Object.SetActive(false);
        Leave(router.equipmentPanel, router.equipmentPanel.OnClose);
        Leave(router.heroesPanel, router.heroesPanel.OnClose);
        router.heroesPanel.EnableCanvas();
        EventManager.OpenCraftingPanel(CraftingPanelOpenState.CraftingWithItem, item);
    }

    static void Leave(Component screen, Action close)
    {
        if (!screen.IsActiveAndEnabled)
            return;
        screen.Object.SetActive(false);
        close();
    }
}
