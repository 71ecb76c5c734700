/*
 * Passes requests for panels, popups and the loading screen to the components that carry them out,
 * and reports popups, rewards and videos back to whoever listens. A caller uses the static method,
 * which invokes the delegate field next to it; a component must have added its handler to that
 * field before. Where Required is used, a missing handler throws a MissingHandlerException, so
 * such a call is only valid while the receiving component is present. Calls with ?. are skipped
 * without a handler. The fields are static and keep their handlers across scenes until these are
 * removed.
 */
namespace Game;

// Events for the menus of the main scene and for popups.
public static partial class EventManager
{
    /// <summary>Adds a popup to the queue, with the data that it shows. The popup opens at the next suitable moment.</summary>
    public static void AddPopupToShowList(uint id, object? obj) => Required(OnAddPopupToShowList)(id, obj);
    /// <summary>
    /// The data is an untyped object, so the compiler can't check that it suits the popup with this
    /// id. A wrong type only shows when the receiver uses the data, which may be long after the
    /// call, since the popup waits in the queue.
    /// </summary>
    public static AddPopupToShowListAction? OnAddPopupToShowList;
    public delegate void AddPopupToShowListAction(uint id, object? obj);

    /// <summary>
    /// Throws if no loading screen listens, unlike the closing of the main menu, which is skipped
    /// in that case.
    /// </summary>
    public static void CloseLoadingPanel() => Required(OnCloseLoadingPanel)();
    public static CloseLoadingPanelAction? OnCloseLoadingPanel;
    public delegate void CloseLoadingPanelAction();

    /// <summary>
    /// May be called where no main menu exists: without a handler, nothing happens. Opening the
    /// menu, in contrast, requires a handler.
    /// </summary>
    public static void CloseMainMenu() => OnCloseMainMenu?.Invoke();
    public static CloseMainMenuAction? OnCloseMainMenu;
    public delegate void CloseMainMenuAction();

    /// <summary>Hides the top bar, or shows it again.</summary>
    public static void CloseTopCurrencyAndSettings(bool close) => Required(OnCloseTopCurrencyAndSettings)(close);
    /// <summary>
    /// The argument is true to hide the bar and false to show it again. Code that hides it must
    /// therefore make a second call with false.
    /// </summary>
    public static CloseTopCurrencyAndSettingsAction? OnCloseTopCurrencyAndSettings;
    public delegate void CloseTopCurrencyAndSettingsAction(bool close);

    /// <summary>Returns how many popups are waiting for one of these states, and whether a popup is open.</summary>
    public static (int count, bool isShowing) GetPopupCountWithStates(List<PopupType> states) =>
        OnGetPopupCountWithStates?.Invoke(states) ?? (0, false);
    /// <summary>
    /// Without a handler, the caller gets (0, false), the same answer as from an empty queue with
    /// no open popup. If several handlers were added, all would run but the caller would only see
    /// the result of the last, so this field should have a single handler.
    /// </summary>
    public static GetPopupCountWithStatesAction? OnGetPopupCountWithStates;
    public delegate (int count, bool isShowing) GetPopupCountWithStatesAction(List<PopupType> states);

    /// <summary>
    /// Doesn't say which hero was chosen, so handlers must read the current state themselves. That
    /// state must be up to date before the event is raised.
    /// </summary>
    public static void HeroDetailsPanelClosedAndCharacterChanged() => Required(OnHeroDetailsPanelClosedAndCharacterChanged)();
    public static HeroDetailsPanelClosedAndCharacterChangedAction? OnHeroDetailsPanelClosedAndCharacterChanged;
    public delegate void HeroDetailsPanelClosedAndCharacterChangedAction();

    /// <summary>
    /// Passes the wanted state and isn't a toggle. Nothing here counts the calls, so two callers
    /// that mute at the same time must agree on who passes false.
    /// </summary>
    public static void MuteAllSounds(bool mute) => Required(OnMuteAllSounds)(mute);
    public static MuteAllSoundsAction? OnMuteAllSounds;
    public delegate void MuteAllSoundsAction(bool mute);

    public static void OpenContextualCurrencyPanel(CurrencyType currencyType) => Required(OnOpenContextualCurrencyPanel)(currencyType);
    public static OpenContextualCurrencyPanelAction? OnOpenContextualCurrencyPanel;
    public delegate void OpenContextualCurrencyPanelAction(CurrencyType currencyType);

    /// <summary>
    /// The item may be null, so the panel must also be able to open without a chosen item.
    /// </summary>
    public static void OpenCraftingPanel(CraftingPanelOpenState craftingPanelOpenState, Item? item) =>
        Required(OnOpenCraftingPanel)(craftingPanelOpenState, item);
    public static OpenCraftingPanelAction? OnOpenCraftingPanel;
    public delegate void OpenCraftingPanelAction(CraftingPanelOpenState craftingPanelOpenState, Item? item);

    public static void OpenEquipmentPanel(Character_Data characterData, CharacterPanelOpenedFrom characterPanelOpenedFrom) =>
        Required(OnOpenEquipmentPanel)(characterData, characterPanelOpenedFrom);
    public static OpenEquipmentPanelAction? OnOpenEquipmentPanel;
    public delegate void OpenEquipmentPanelAction(Character_Data characterData, CharacterPanelOpenedFrom characterPanelOpenedFrom);

    /// <summary>
    /// The select panel may be null, so the handler must check it before it uses it. The hero is
    /// required.
    /// </summary>
    public static void OpenHeroDetailsPanel(
        HeroSelectPanel? heroSelectPanel, Character_Data characterData, int slotIndex, HeroDetailsPanelOpenPurpose heroDetailsPanelOpenPurpose) =>
        Required(OnOpenHeroDetailsPanel)(heroSelectPanel, characterData, slotIndex, heroDetailsPanelOpenPurpose);
    public static OpenHeroDetailsPanelAction? OnOpenHeroDetailsPanel;
    public delegate void OpenHeroDetailsPanelAction(
        HeroSelectPanel? heroSelectPanel, Character_Data characterData, int slotIndex, HeroDetailsPanelOpenPurpose heroDetailsPanelOpenPurpose);

    public static void OpenHeroPanel(Character_Data characterData) => Required(OnOpenHeroPanel)(characterData);
    public static OpenHeroPanelAction? OnOpenHeroPanel;
    public delegate void OpenHeroPanelAction(Character_Data characterData);

    /// <summary>
    /// The action is optional: a handler must test it for null before calling it.
    /// </summary>
    public static void OpenHeroSelectPanel(int index, HeroSelectPanelOpenPurpose heroSelectPanelOpenPurpose, Action? closeAction) =>
        Required(OnOpenHeroSelectPanel)(index, heroSelectPanelOpenPurpose, closeAction);
    public static OpenHeroSelectPanelAction? OnOpenHeroSelectPanel;
    public delegate void OpenHeroSelectPanelAction(int index, HeroSelectPanelOpenPurpose heroSelectPanelOpenPurpose, Action? closeAction);

    /// <summary>
    /// The list itself is required, but its entries may be null. A handler must check every entry
    /// before it reads a hero's data. Without a handler, the request is dropped silently.
    /// </summary>
    public static void OpenInspectPlayerPanel(
        List<CharacterSaveDataWithItems?> characterSaveDataWithItems, LeaderboardEntry _leaderboardEntry) =>
        OnOpenInspectPlayerPanel?.Invoke(characterSaveDataWithItems, _leaderboardEntry);
    public static OpenInspectPlayerPanelAction? OnOpenInspectPlayerPanel;
    public delegate void OpenInspectPlayerPanelAction(
        List<CharacterSaveDataWithItems?> characterSaveDataWithItems, LeaderboardEntry _leaderboardEntry);

    /// <summary>
    /// The selected hero and the item's owner are separate arguments because they can differ, and
    /// either may be null. The item is required here; for a slot that may be empty, use
    /// OpenItemDetailsPanelFromSlot.
    /// </summary>
    public static void OpenItemDetailsPanel(
        Item item, Character_Data? selectedCharacter, Character_Data? itemOwnerCharacter, ItemDetailsPanelOpenState itemDetailsPanelOpenState) =>
        Required(OnOpenItemDetailsPanel)(item, selectedCharacter, itemOwnerCharacter, itemDetailsPanelOpenState);
    public static OpenItemDetailsPanelAction? OnOpenItemDetailsPanel;
    public delegate void OpenItemDetailsPanelAction(
        Item item, Character_Data? selectedCharacter, Character_Data? itemOwnerCharacter, ItemDetailsPanelOpenState itemDetailsPanelOpenState);

    public static void OpenItemDetailsPanelForCombine(Canvas? canvasToDisable, InventoryFilterClass inventoryFilterClass) =>
        Required(OnOpenItemDetailsPanelForCombine)(canvasToDisable, inventoryFilterClass);
    public static OpenItemDetailsPanelForCombineAction? OnOpenItemDetailsPanelForCombine;
    public delegate void OpenItemDetailsPanelForCombineAction(Canvas? canvasToDisable, InventoryFilterClass inventoryFilterClass);

    /// <summary>
    /// Unlike OpenItemDetailsPanel, accepts a null item. The slot type is passed as well, since it
    /// couldn't be found out from an item that is missing, and the selected hero is required.
    /// </summary>
    public static void OpenItemDetailsPanelFromSlot(
        Item? item, Character_Data selectedCharacter, EquipmentSlotType slotType, Character_Data? itemOwnerCharacter) =>
        Required(OnOpenItemDetailsPanelFromSlot)(item, selectedCharacter, slotType, itemOwnerCharacter);
    public static OpenItemDetailsPanelFromSlotAction? OnOpenItemDetailsPanelFromSlot;
    public delegate void OpenItemDetailsPanelFromSlotAction(
        Item? item, Character_Data selectedCharacter, EquipmentSlotType slotType, Character_Data? itemOwnerCharacter);

    /// <summary>
    /// Takes the same arguments as OpenItemSelectPanelList but raises a different event. The two
    /// delegate types aren't interchangeable, and a handler added to one field isn't called for the
    /// other. The canvas may be null.
    /// </summary>
    public static void OpenItemSelectPanel(EquipmentSlotType slotType, Character_Data characterData, Canvas? canvasToDisable) =>
        Required(OnOpenItemSelectPanel)(slotType, characterData, canvasToDisable);
    public static OpenItemSelectPanelAction? OnOpenItemSelectPanel;
    public delegate void OpenItemSelectPanelAction(EquipmentSlotType slotType, Character_Data characterData, Canvas? canvasToDisable);

    public static void OpenItemSelectPanelList(EquipmentSlotType slotType, Character_Data characterData, Canvas? canvasToDisable) =>
        Required(OnOpenItemSelectPanelList)(slotType, characterData, canvasToDisable);
    public static OpenItemSelectPanelListAction? OnOpenItemSelectPanelList;
    public delegate void OpenItemSelectPanelListAction(EquipmentSlotType slotType, Character_Data characterData, Canvas? canvasToDisable);

    /// <summary>Shows the loading screen and loads a scene. Also sets the current dungeon, which is null for the main scene.</summary>
    public static void OpenLoadingPanel(string sceneName, DungeonData_SO? dungeonData) =>
        Required(OnOpenLoadingPanel)(sceneName, dungeonData);
    /// <summary>
    /// The handler also sets the current dungeon, so loading a dungeon's scene with null here would
    /// leave the run without its data.
    /// </summary>
    public static OpenLoadingPanelAction? OnOpenLoadingPanel;
    public delegate void OpenLoadingPanelAction(string sceneName, DungeonData_SO? dungeonData);

    public static void OpenMainMenu() => Required(OnOpenMainMenu)();
    public static OpenMainMenuAction? OnOpenMainMenu;
    public delegate void OpenMainMenuAction();

    /// <summary>
    /// Both arguments are integers, so the compiler doesn't notice if they are swapped: the
    /// dungeon's id comes first, then the type.
    /// </summary>
    public static void OpenMapPanel(int dungeonId, int type) => Required(OnOpenMapPanel)(dungeonId, type);
    public static OpenMapPanelAction? OnOpenMapPanel;
    public delegate void OpenMapPanelAction(int dungeonId, int type);

    /// <summary>Asks the server for the time, and shows a panel meanwhile. The action is only called if the server answers.</summary>
    public static void OpenNetworkStatusPanelForTimeFetch(Action<DateTime> completeAction) =>
        Required(OnOpenNetworkStatusPanelForTimeFetch)(completeAction);
    /// <summary>
    /// The time arrives through the action and not as a return value, because the answer comes
    /// later. Code after the call can't rely on the time, and work that must happen even without an
    /// answer doesn't belong in the action.
    /// </summary>
    public static OpenNetworkStatusPanelForTimeFetchAction? OnOpenNetworkStatusPanelForTimeFetch;
    public delegate void OpenNetworkStatusPanelForTimeFetchAction(Action<DateTime> completeAction);

    public static void OpenOfflineEarningsMenu() => Required(OnOpenOfflineEarningsMenu)();
    public static OpenOfflineEarningsMenuAction? OnOpenOfflineEarningsMenu;
    public delegate void OpenOfflineEarningsMenuAction();

    public static void OpenQuestMenuPanel() => Required(OnOpenQuestMenuPanel)();
    public static OpenQuestMenuPanelAction? OnOpenQuestMenuPanel;
    public delegate void OpenQuestMenuPanelAction();

    public static void OpenRetireHeroPanel(Character_Data characterData) => Required(OnOpenRetireHeroPanel)(characterData);
    public static OpenRetireHeroPanelAction? OnOpenRetireHeroPanel;
    public delegate void OpenRetireHeroPanelAction(Character_Data characterData);

    public static void OpenRetireUpgradesPanel() => Required(OnOpenRetireUpgradesPanel)();
    public static OpenRetireUpgradesPanelAction? OnOpenRetireUpgradesPanel;
    public delegate void OpenRetireUpgradesPanelAction();

    public static void OpenSkillsPanel(Character_Data character, CharacterPanelOpenedFrom characterPanelOpenedFrom) =>
        Required(OnOpenSkillsPanel)(character, characterPanelOpenedFrom);
    public static OpenSkillsPanelAction? OnOpenSkillsPanel;
    public delegate void OpenSkillsPanelAction(Character_Data character, CharacterPanelOpenedFrom characterPanelOpenedFrom);

    /// <summary>
    /// The hero is required, but the canvas may be null, which the handler must check.
    /// </summary>
    public static void OpenStashPanel(Character_Data characterData, Canvas? canvasToDisable) =>
        Required(OnOpenStashPanel)(characterData, canvasToDisable);
    public static OpenStashPanelAction? OnOpenStashPanel;
    public delegate void OpenStashPanelAction(Character_Data characterData, Canvas? canvasToDisable);

    /// <summary>
    /// Skipped without a handler, like CloseTabsPanel, so the pair can be used where no tabs panel
    /// exists.
    /// </summary>
    public static void OpenTabsPanel(Character_Data character) => OnOpenTabsPanel?.Invoke(character);
    public static OpenTabsPanelAction? OnOpenTabsPanel;
    public delegate void OpenTabsPanelAction(Character_Data character);

    /// <summary>
    /// Handlers are added to OnOpenTestPanel, whose name lacks the ending of this method. Throws if
    /// there is none.
    /// </summary>
    public static void OpenTestPanelMethod() => Required(OnOpenTestPanel)();
    public static OpenTestPanelAction? OnOpenTestPanel;
    public delegate void OpenTestPanelAction();

    public static void OpenUpgradePanel(Character_Data characterData, CharacterPanelOpenedFrom characterPanelOpenedFrom) =>
        Required(OnOpenUpgradePanel)(characterData, characterPanelOpenedFrom);
    public static OpenUpgradePanelAction? OnOpenUpgradePanel;
    public delegate void OpenUpgradePanelAction(Character_Data characterData, CharacterPanelOpenedFrom characterPanelOpenedFrom);

    /// <summary>
    /// The handlers run one after another, and an exception in one keeps the later ones from
    /// running.
    /// </summary>
    public static void PopupClosed() => Required(OnPopupClosed)();
    public static PopupClosedAction? OnPopupClosed;
    public delegate void PopupClosedAction();

    /// <summary>Raised when the icons of a reward start to fly to the currency's counter.</summary>
    public static void RewardParticleCreated(SceneObject obj, CurrencyType currencyType) =>
        Required(OnRewardParticleCreated)(obj, currencyType);
    public static RewardParticleCreatedAction? OnRewardParticleCreated;
    public delegate void RewardParticleCreatedAction(SceneObject obj, CurrencyType currencyType);

    /// <summary>
    /// Reports a change and stores nothing. A component that adds its handler later doesn't get the
    /// last value, so it must find out the initial state in another way.
    /// </summary>
    public static void RewardedVideoAvailabilityChanged(bool isAvailable) => OnRewardedVideoAvailabilityChanged?.Invoke(isAvailable);
    public static RewardedVideoAvailabilityChangedAction? OnRewardedVideoAvailabilityChanged;
    public delegate void RewardedVideoAvailabilityChangedAction(bool isAvailable);

    /// <summary>
    /// Sets the order of the currencies in the top bar, unless an amount there is counting up. A currency that is passed twice is only
    /// shown once.
    /// </summary>
    public static void SetTopCurrencyPanelCurrencies(
        CurrencyType currency_Left, CurrencyType currency_Right, CurrencyType currency_Top, CurrencyType currency_Bottom) =>
        OnSetTopCurrencyPanelCurrencies?.Invoke(currency_Left, currency_Right, currency_Top, currency_Bottom);
    /// <summary>
    /// The four arguments have the same type, so a wrong order compiles: it is left, right, top,
    /// bottom. Without a handler the call has no effect, whereas CloseTopCurrencyAndSettings
    /// throws.
    /// </summary>
    public static SetTopCurrencyPanelCurrenciesAction? OnSetTopCurrencyPanelCurrencies;
    public delegate void SetTopCurrencyPanelCurrenciesAction(
        CurrencyType currency_Left, CurrencyType currency_Right, CurrencyType currency_Top, CurrencyType currency_Bottom);

    /// <summary>Shows a popup now, or adds it to the queue if this isn't a suitable moment.</summary>
    public static void ShowPopup(uint id, object? obj) => Required(OnShowPopup)(id, obj);
    /// <summary>
    /// Takes the same untyped data as AddPopupToShowList. Because the popup may be queued, callers
    /// can't assume that it is visible when the call returns.
    /// </summary>
    public static ShowPopupAction? OnShowPopup;
    public delegate void ShowPopupAction(uint id, object? obj);

    /// <summary>Updates the badges.</summary>
    public static void UpdateNotificationUIs() => NotifyAll(OnUpdateNotificationUIs, static handler => handler());
    /// <summary>
    /// Handlers get no arguments, so each badge must work out its own state. Whatever the badges
    /// count has to be changed before the event is raised, or they show the old state.
    /// </summary>
    public static UpdateNotificationUIsAction? OnUpdateNotificationUIs;
    public delegate void UpdateNotificationUIsAction();
}
