using static Game.EventManager;

namespace Game;

/// <summary>
/// Opens the screens of the camp when their events are raised. The hero details, the item details and the screen that reveals a pack can
/// hide other screens while they are open.
/// </summary>
public sealed class MainCanvas_OpenPanelsByEvent : Component
{
    public TabsPanel tabsPanel;
    public SkillsPanel skillsPanel;
    public MainMenuPanel mainMenuPanel;
    public HeroesPanel heroesPanel;
    public HeroSelectPanel heroSelectPanel;
    public HeroDetailsPanel heroDetailsPanel;
    public UpgradeHeroPanel upgradeHeroPanel;
    public EquipmentPanel equipmentPanel;
    public ItemSelectPanel itemSelectPanel, itemSelectPanelList;
    public ItemDetailsPanel itemDetailsPanel;
    public MapPanel mapPanel;
    public CraftingMenu craftingMenu;
    public RetireHeroPanel retireHeroPanel;
    public RetireUpgradesPanel retireUpgradesPanel;
    public InAppStorePanel inAppStorePanel;
    public StoreItemClaimPanel storeItemClaimPanel;
    public QuestMenuPanel questMenuPanel;
    public OfflineEarningsMenu offlineEarningsMenu;
    public SceneObject testPanel;
    public InspectPlayerPanel inspectPlayerPanel;

    // Three screens can hide others while they are open. In each line, the first list has the screens to hide, and the second those of them
    // that were open and had to be hidden.
    public List<SceneObject> uisToCloseForHeroDetailsPanel = [], uisClosedForHeroDetailsPanel = [];
    public List<SceneObject> uisToCloseForItemDetailsPanel = [], uisClosedForItemDetailsPanel = [];
    public List<SceneObject> uisToCloseForStoreItemClaimPanel = [], uisClosedForStoreItemClaimPanel = [];

    /// <summary>
    /// Shows the screens that the hero details have hidden. The list is kept until the details open again, so a second call shows the same
    /// screens.
    /// </summary>
    public void CloseHeroDetailsPanel() => Show(uisClosedForHeroDetailsPanel);

    public void ItemDetailsPanelClosed()
    {
        DeactivateCameraMouseControllsInMenu(false);
        Show(uisClosedForItemDetailsPanel);
        uisClosedForItemDetailsPanel.Clear();
    }

    public void CloseStoreItemClaimPanel()
    {
        Show(uisClosedForStoreItemClaimPanel);
        uisClosedForStoreItemClaimPanel.Clear();
    }

    protected override void Enabled() => Route(true);

    protected override void Disabled() => Route(false);

    void Route(bool listens)
    {
        Listen(ref OnOpenTabsPanel, OpenTabsPanel, listens);
        Listen(ref OnOpenSkillsPanel, OpenSkillsPanel, listens);
        Listen(ref OnOpenMainMenu, OpenMainMenuPanel, listens);
        Listen(ref OnOpenHeroPanel, OpenHeroesPanel, listens);
        Listen(ref OnOpenHeroSelectPanel, OpenHeroSelectPanel, listens);
        Listen(ref OnOpenHeroDetailsPanel, OpenHeroDetailsPanel, listens);
        Listen(ref OnOpenUpgradePanel, OpenUpgradePanel, listens);
        Listen(ref OnHeroDetailsPanelClosedAndCharacterChanged, CloseHeroDetailsPanel, listens);
        Listen(ref OnOpenEquipmentPanel, OpenEquipmentPanel, listens);
        Listen(ref OnOpenItemSelectPanel, OpenItemSelectPanel, listens);
        Listen(ref OnOpenItemDetailsPanelFromSlot, OpenItemDetailsPanelFromSlot, listens);
        Listen(ref OnOpenItemDetailsPanel, OpenItemDetailsPanel, listens);
        Listen(ref OnOpenStashPanel, OpenStashPanel, listens);
        Listen(ref OnOpenItemSelectPanelList, OpenItemSelectPanelList, listens);
        Listen(ref OnOpenMapPanel, OpenMapPanel, listens);
        Listen(ref OnOpenCraftingPanel, OpenCraftingPanel, listens);
        Listen(ref OnOpenRetireHeroPanel, OpenRetireHeroPanel, listens);
        Listen(ref OnOpenRetireUpgradesPanel, OpenRetireUpgradesPanel, listens);
        Listen(ref OnOpenInAppStorePanel, OpenInAppStorePanel, listens);
        Listen(ref OnOpenStoreItemClaimPanel, OpenStoreItemClaimPanel, listens);
        Listen(ref OnOpenQuestMenuPanel, OpenQuestPanel, listens);
        Listen(ref OnOpenOfflineEarningsMenu, OpenOfflineEarningsMenu, listens);
        Listen(ref OnOpenTestPanel, OpenTestPanel, listens);
        Listen(ref OnOpenInspectPlayerPanel, OpenInspectPlayerPanel, listens);
    }

    // ------------------------------------------------------------ heroes

    void OpenTabsPanel(Character_Data character) => tabsPanel.Init(character);

    void OpenSkillsPanel(Character_Data character, CharacterPanelOpenedFrom openedFrom) => skillsPanel.Init(character, openedFrom);

    void OpenHeroesPanel(Character_Data character) => heroesPanel.Init(character);

    void OpenHeroSelectPanel(int index, HeroSelectPanelOpenPurpose purpose, Action? closeAction) =>
        heroSelectPanel.Init(index, purpose, closeAction);

    void OpenHeroDetailsPanel(HeroSelectPanel? roster, Character_Data character, int slotIndex, HeroDetailsPanelOpenPurpose purpose)
    {
        uisClosedForHeroDetailsPanel.Clear();
        Hide(uisToCloseForHeroDetailsPanel, uisClosedForHeroDetailsPanel);
        heroDetailsPanel.Init(roster, character, slotIndex, purpose);
    }

    void OpenUpgradePanel(Character_Data character, CharacterPanelOpenedFrom openedFrom) => upgradeHeroPanel.Init(character, openedFrom);

    void OpenRetireHeroPanel(Character_Data character) => retireHeroPanel.Init(character);

    void OpenRetireUpgradesPanel() => retireUpgradesPanel.Init();

    // ------------------------------------------------------------ items

    void OpenEquipmentPanel(Character_Data character, CharacterPanelOpenedFrom openedFrom) => equipmentPanel.Init(character, openedFrom);

    void OpenItemSelectPanel(EquipmentSlotType slot, Character_Data character, Canvas? behind) =>
        itemSelectPanel.Init(slot, character, behind);

    void OpenItemSelectPanelList(EquipmentSlotType slot, Character_Data character, Canvas? behind) =>
        itemSelectPanelList.Init(slot, character, behind);

    void OpenStashPanel(Character_Data character, Canvas? behind) => itemSelectPanel.Init(character, behind);

    void OpenItemDetailsPanelFromSlot(Item? item, Character_Data selected, EquipmentSlotType slot, Character_Data? owner)
    {
        Hide(uisToCloseForItemDetailsPanel, uisClosedForItemDetailsPanel);
        itemDetailsPanel.Init(item!, selected, slot, owner, ItemDetailsPanelOpenState.Normal);
    }

    void OpenItemDetailsPanel(Item item, Character_Data? selected, Character_Data? owner, ItemDetailsPanelOpenState state) =>
        itemDetailsPanel.Init(item, selected, owner, state);

    void OpenCraftingPanel(CraftingPanelOpenState state, Item? item) => craftingMenu.Init(state, item);

    // ------------------------------------------------------------ other screens

    void OpenMainMenuPanel()
    {
        upgradeHeroPanel.Object.SetActive(false);
        tabsPanel.Object.SetActive(false);
        heroDetailsPanel.Object.SetActive(false);
        heroDetailsPanel.OnClose();
        mainMenuPanel.Init();
    }

    void OpenMapPanel(int dungeonId, int type) => mapPanel.Init(dungeonId, type);

    void OpenOfflineEarningsMenu() => offlineEarningsMenu.Init();

    void OpenQuestPanel() => questMenuPanel.Init();

    void OpenInAppStorePanel(StoreOpenState state) => inAppStorePanel.Init(state);

    void OpenStoreItemClaimPanel(Pack_Random_SO? pack, PackCharacterResult? heroes, PackItemResult? items, Action? claimAction)
    {
        Hide(uisToCloseForStoreItemClaimPanel, uisClosedForStoreItemClaimPanel);
        storeItemClaimPanel.Init(pack, heroes, items, claimAction);
        inAppStorePanel.Object.SetActive(false);
    }

    void OpenInspectPlayerPanel(List<CharacterSaveDataWithItems?> party, LeaderboardEntry entry) => inspectPlayerPanel.Init(party, entry);

    void OpenTestPanel() => testPanel.SetActive(true);

    static void Hide(List<SceneObject> screens, List<SceneObject> hidden)
    {
        foreach (var screen in screens.Where(static screen => screen.ActiveSelf))
        {
            hidden.Add(screen);
            screen.SetActive(false);
        }
    }

    static void Show(List<SceneObject> hidden)
    {
        // Uses a copy, because a screen that is shown again may open another one, which changes the list.
        foreach (var screen in hidden.ToArray())
            screen.SetActive(true);
    }
}
