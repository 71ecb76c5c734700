/*
 * Connects code that changes heroes or items with the screens that show them, so that neither
 * needs a reference to the other. A screen adds its handler to a static field, and a caller raises
 * the event through the method beside it. The fields outlive a scene, so a handler must be removed
 * when its screen goes away. Events that go through Required throw if nobody listens; those raised
 * with ?. or handed directly to NotifyAll may have no listener.
 */
namespace Game;

// Events of the screens for heroes and items.
public static partial class EventManager
{
    /// <summary>Raised when a hero is selected in the camp. Null means that no hero is selected any more.</summary>
    public static void CharacterFocusedInMainMenu(Character_Data? character) => OnCharacterFocusedInMainMenu?.Invoke(character);
    public static CharacterFocusedInMainMenuAction? OnCharacterFocusedInMainMenu;
    public delegate void CharacterFocusedInMainMenuAction(Character_Data? character);

    /// <summary>
    /// The hero may be null, so handlers must work without one. Needs a listening screen, because
    /// Required throws a MissingHandlerException otherwise.
    /// </summary>
    public static void ClickedOnItemInItemViewList(Item item, Character_Data? characterData, EquipmentSlotType slotType, bool isSelected) =>
        Required(OnClickedOnItemInItemViewList)(item, characterData, slotType, isSelected);
    public static ClickedOnItemInItemViewListAction? OnClickedOnItemInItemViewList;
    public delegate void ClickedOnItemInItemViewListAction(
        Item item, Character_Data? characterData, EquipmentSlotType slotType, bool isSelected);

    /// <summary>
    /// Does nothing if no tabs panel listens, so callers needn't check whether one exists.
    /// </summary>
    public static void CloseTabsPanel() => OnCloseTabsPanel?.Invoke();
    public static CloseTabsPanelAction? OnCloseTabsPanel;
    public delegate void CloseTabsPanelAction();

    public static void EquippedItemChangedFromEquippedItemPanel_ItemSelectionWithDetailsPanel() =>
        Required(OnEquippedItemChangedFromEquippedItemPanel_ItemSelectionWithDetailsPanel)();
    public static EquippedItemChangedFromEquippedItemPanel_ItemSelectionWithDetailsPanelAction?
        OnEquippedItemChangedFromEquippedItemPanel_ItemSelectionWithDetailsPanel;
    public delegate void EquippedItemChangedFromEquippedItemPanel_ItemSelectionWithDetailsPanelAction();

    /// <summary>
    /// The static lambda can't capture variables, so both values travel to it as one tuple.
    /// </summary>
    public static void ItemSalvageLockChanged(Item item, bool isLocked) =>
        NotifyAll(OnItemSalvageLockChanged, (item, isLocked), static (handler, args) => handler(args.item, args.isLocked));
    public static ItemSalvageLockChangedAction? OnItemSalvageLockChanged;
    public delegate void ItemSalvageLockChangedAction(Item item, bool isLocked);

    public static void ItemUpgraded(Item item) => OnItemUpgraded?.Invoke(item);
    public static ItemUpgradedAction? OnItemUpgraded;
    public delegate void ItemUpgradedAction(Item item);

    public static void OpenCharacterUpgradePanel(Character_Data character) => Required(OnOpenCharacterUpgradePanel)(character);
    public static OpenCharacterUpgradePanelAction? OnOpenCharacterUpgradePanel;
    public delegate void OpenCharacterUpgradePanelAction(Character_Data character);

    /// <summary>
    /// Passes no hero, so handlers must look up the ratings that they display.
    /// </summary>
    public static void UpdateHeroRatingUi() => NotifyAll(OnUpdateHeroRatingUi, static handler => handler());
    public static UpdateHeroRatingUiAction? OnUpdateHeroRatingUi;
    public delegate void UpdateHeroRatingUiAction();
}
