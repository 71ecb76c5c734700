namespace Game;

/// <summary>The menu of the forge, with three tabs. While it is open, the smithy is visible behind it instead of the camp.</summary>
public sealed partial class CraftingMenu : Component
{
    public ClosePanelButton closeButton;
    public Toggle toggleCraft, toggleSalvage, toggleReforge;
    public CraftingPanel craftingPanel;
    public SalvagePanel salvagePanel;
    public ReforgePanel reforgePanel;

    /// <summary>Camera that shows the camp.</summary>
    public Camera mainCamera;

    /// <summary>Camera that shows the smithy.</summary>
    public Camera secondaryCamera;

    public SceneObject idleTimeline, blacksimthGameobject;
    public Colour activeTabIconColor = Colour.Hex(0xd3d1c6), deactiveTabIconColor = Colour.Hex(0xa6884b);

    /// <summary>Icons of the tabs, in the order craft, reforge, salvage.</summary>
    public List<Image> tabImages = [];

    /// <param name="item">Item to start with as the base of the craft tab, or null. The other tabs ignore it.</param>
    public void Init(CraftingPanelOpenState craftingPanelOpenState, Item? item)
    {
        EventManager.CloseMainMenu();
        var tab = craftingPanelOpenState switch
        {
            CraftingPanelOpenState.Salvage => toggleSalvage,
            CraftingPanelOpenState.Reforge => toggleReforge,
            _ => toggleCraft,
        };
        tab.IsOn = true;
        EventManager.SetTopCurrencyPanelCurrencies(CurrencyType.Darizavare, CurrencyType.Gold, CurrencyType.Darizavare, CurrencyType.Medal);
        Object.SetActive(true);
        // Activating the menu empties the slots, so the base is set afterwards.
        if (tab == toggleCraft)
            craftingPanel.Init(item);
    }

    public void OnClose() => EventManager.OpenMainMenu();

    public void ToggleCraftingValueChanged(Toggle toggle) =>
        Switch(toggle, tabImages[0], () => craftingPanel.Init(null), craftingPanel.OnClose);

    public void ToggleReforgeValueChanged(Toggle toggle) => Switch(toggle, tabImages[1], reforgePanel.Init, reforgePanel.Close);

    public void ToggleSalvageValueChanged(Toggle toggle) => Switch(toggle, tabImages[2], salvagePanel.Init, salvagePanel.Close);

    /// <summary>
    /// Lets the craft tab answer queries before it is first opened: the salvage tab asks it what an item's forge levels cost.
    /// </summary>
    protected override void Created() => craftingPanel.AnswerQueries(true);

    protected override void Destroyed() => craftingPanel.AnswerQueries(false);

    protected override void Enabled()
    {
        closeButton.SetCloseAction(OnClose);
        ToggleCraftingValueChanged(toggleCraft);
        ToggleSalvageValueChanged(toggleSalvage);
        ToggleReforgeValueChanged(toggleReforge);
        ShowSmithy(true);
    }

    protected override void Disabled()
    {
        StopCraftTimeline();
        ShowSmithy(false);
    }

    void Switch(Toggle tab, Image sign, Action open, Action close)
    {
        (tab.IsOn ? open : close)();
        sign.Colour = tab.IsOn ? activeTabIconColor : deactiveTabIconColor;
    }

    void ShowSmithy(bool isShown)
    {
        EventManager.DeactivateCameraMouseControllsInMenu(isShown);
        mainCamera.OrNull()?.Object.SetActive(!isShown);
        foreach (var part in (ReadOnlySpan<SceneObject>)[secondaryCamera.Object, blacksimthGameobject, idleTimeline])
            part.OrNull()?.SetActive(isShown);
    }
}
