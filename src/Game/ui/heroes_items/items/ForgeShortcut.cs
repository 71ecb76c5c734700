namespace Game;

/// <summary>The way from an item straight into the forge, past all the screens that led to the item.</summary>
static class ForgeShortcut
{
    /// <param name="entry">The lock of the forge's entry in the camp, if it has one.</param>
    public static bool IsOpen(LockedButton? entry) =>
        GlobalVariables.Instance.mainMenuState != MainMenuState.Map && entry.OrNull() is not { IsLocked: true };

    public static void Take(Component from, Item item)
    {
        var router = from.GetInParents<MainCanvas_OpenPanelsByEvent>(inactive: true)!;
        // The router must not go on waiting to bring back what it has hidden.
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
