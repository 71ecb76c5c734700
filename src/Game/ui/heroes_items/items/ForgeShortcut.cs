namespace Game;

/// <summary>Opens an item in the forge, and closes the screens that led to the item.</summary>
static class ForgeShortcut
{
    /// <summary>Whether the forge can be opened now. False on the map, and while the forge's button in the camp is locked.</summary>
    /// <param name="entry">The button in the camp that opens the forge.</param>
    public static bool IsOpen(LockedButton? entry) =>
        GlobalVariables.Instance.mainMenuState != MainMenuState.Map && entry.OrNull() is not { IsLocked: true };

    public static void Take(Component from, Item item)
    {
        var router = from.GetInParents<MainCanvas_OpenPanelsByEvent>(inactive: true)!;
        // Shows the screens that the router has hidden, so that they can be closed below. Otherwise, the router would show them later.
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
