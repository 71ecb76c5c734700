/*
 * Connects the user interface, cameras and game logic around the island map through static
 * delegates, so that callers need no reference to the code that does the work. A call goes from
 * the static method to the field declared after it, and a handler's result comes back the same
 * way. No state is kept here apart from those fields, so requests such as SetInvasionTier and
 * notifications such as InvasionTierChanged are not linked: whoever handles the first has to raise
 * the second. Handlers must be assigned before their methods are used, as a null field is skipped
 * by ?. and otherwise goes to Required or NotifyAll. Most island methods share islandIndex as
 * their key, and for some of them -1 has a special meaning.
 */
namespace Game;

// Events for the camp's cameras, the island map, invasions, mines and the expedition.
public static partial class EventManager
{
    /// <summary>Moves the camera close to one of the heroes in the camp.</summary>
    public static void ActivateMainMenuCloseUpCamera(int number) => Required(OnActivateMainMenuCloseUpCamera)(number);
    /// <summary>
    /// The number is forwarded without a range check, so it has to be one that the handler knows.
    /// DeactivateMainMenuCloseUpCamera is the counterpart and needs no number.
    /// </summary>
    public static ActivateMainMenuCloseUpCameraAction? OnActivateMainMenuCloseUpCamera;
    public delegate void ActivateMainMenuCloseUpCameraAction(int number);

    /// <summary>
    /// Passes the Transform itself and not a copy of its position, so a handler can follow a target
    /// that moves.
    /// </summary>
    public static void ActivateMapIndicatorCamera(Transform target, MapVirtualCameraType mapVirtualCameraType) =>
        Required(OnActivateMapIndicatorCamera)(target, mapVirtualCameraType);
    public static ActivateMapIndicatorCameraAction? OnActivateMapIndicatorCamera;
    public delegate void ActivateMapIndicatorCameraAction(Transform target, MapVirtualCameraType mapVirtualCameraType);

    /// <summary>
    /// Here true switches something on. In the Disable and Deactivate methods that take a bool,
    /// true stands for switching off.
    /// </summary>
    public static void ActivateMapPanelCanvas(bool activate) => Required(OnActivateMapPanelCanvas)(activate);
    public static ActivateMapPanelCanvasAction? OnActivateMapPanelCanvas;
    public delegate void ActivateMapPanelCanvasAction(bool activate);

    public static void ActivateSecondCameraInMenu(bool activate) => Required(OnActivateSecondCameraInMenu)(activate);
    public static ActivateSecondCameraInMenuAction? OnActivateSecondCameraInMenu;
    public delegate void ActivateSecondCameraInMenuAction(bool activate);

    /// <summary>
    /// All three arguments are int, so a wrong order still compiles. Hero 7 in slot 0 of island 2
    /// is (7, 2, 0), with the hero first.
    /// </summary>
    public static void AssignCharacterToIslandMine(int characterId, int islandIndex, int slotIndex) =>
        Required(OnAssignCharacterToIslandMine)(characterId, islandIndex, slotIndex);
    public static AssignCharacterToIslandMineAction? OnAssignCharacterToIslandMine;
    public delegate void AssignCharacterToIslandMineAction(int characterId, int islandIndex, int slotIndex);

    /// <summary>
    /// Returns nothing, and does nothing without a handler. A caller that wants to show the claimed
    /// sum has to read GetDarizavareAmount beforehand.
    /// </summary>
    public static void ClaimDarizavare(int islandIndex) => OnClaimDarizavare?.Invoke(islandIndex);
    public static ClaimDarizavareAction? OnClaimDarizavare;
    public delegate void ClaimDarizavareAction(int islandIndex);

    public static void CloseMap() => Required(OnCloseMap)();
    public static CloseMapAction? OnCloseMap;
    public delegate void CloseMapAction();

    /// <summary>
    /// Carries neither the island nor the new amount, so listeners have to query
    /// GetDarizavareAmount again. IncreaseDarizavareAmount doesn't raise this by itself, as it only
    /// calls its own handler.
    /// </summary>
    public static void DarizavareAmountChanged() => OnDarizavareAmountChanged?.Invoke();
    public static DarizavareAmountChangedAction? OnDarizavareAmountChanged;
    public delegate void DarizavareAmountChangedAction();

    /// <summary>
    /// The flag is inverted: true takes the mouse control away and false gives it back.
    /// </summary>
    public static void DeactivateCameraMouseControllsInMenu(bool deactivate) => OnDeactivateCameraMouseControllsInMenu?.Invoke(deactivate);
    public static DeactivateCameraMouseControllsInMenuAction? OnDeactivateCameraMouseControllsInMenu;
    public delegate void DeactivateCameraMouseControllsInMenuAction(bool deactivate);

    /// <summary>
    /// Has its own field, so code that handles the start of the close-up must subscribe here as
    /// well to learn of its end.
    /// </summary>
    public static void DeactivateMainMenuCloseUpCamera() => Required(OnDeactivateMainMenuCloseUpCamera)();
    public static DeactivateMainMenuCloseUpCameraAction? OnDeactivateMainMenuCloseUpCamera;
    public delegate void DeactivateMainMenuCloseUpCameraAction();

    /// <summary>Ends the close-up of a place on the map.</summary>
    public static void DeactivateMapIndicatorCamera(Vector3 specificDisableLocation) =>
        Required(OnDeactivateMapIndicatorCamera)(specificDisableLocation);
    /// <summary>
    /// Vector3 is a struct and can't be null, so a caller without a particular place in mind still
    /// passes a real position.
    /// </summary>
    public static DeactivateMapIndicatorCameraAction? OnDeactivateMapIndicatorCamera;
    public delegate void DeactivateMapIndicatorCameraAction(Vector3 specificDisableLocation);

    /// <summary>
    /// One of four separate switches for the map: move, zoom, tile selection and zoom panel.
    /// Blocking all of them takes four calls with true, and releasing them four calls with false.
    /// Calls aren't counted here, so nesting two locks is up to the handler.
    /// </summary>
    public static void DisableMapCameraMove(bool disable) => OnDisableMapCameraMove?.Invoke(disable);
    public static DisableMapCameraMoveAction? OnDisableMapCameraMove;
    public delegate void DisableMapCameraMoveAction(bool disable);

    /// <summary>
    /// Concerns the camera's zoom, while DisableMapZoomPanel has a handler of its own. Calling one
    /// doesn't trigger the other.
    /// </summary>
    public static void DisableMapCameraZoom(bool disable) => OnDisableMapCameraZoom?.Invoke(disable);
    public static DisableMapCameraZoomAction? OnDisableMapCameraZoom;
    public delegate void DisableMapCameraZoomAction(bool disable);

    /// <summary>
    /// Without a handler the call is skipped silently, so a lock requested before the handler is
    /// assigned isn't applied later.
    /// </summary>
    public static void DisableMapTileSelect(bool disable) => OnDisableMapTileSelect?.Invoke(disable);
    public static DisableMapTileSelectAction? OnDisableMapTileSelect;
    public delegate void DisableMapTileSelectAction(bool disable);

    public static void DisableMapZoomPanel(bool disable) => OnDisableMapZoomPanel?.Invoke(disable);
    public static DisableMapZoomPanelAction? OnDisableMapZoomPanel;
    public delegate void DisableMapZoomPanelAction(bool disable);

    /// <summary>
    /// Goes through NotifyAll, while ExpeditionStarted and ExpeditionCompleted invoke their
    /// handlers directly.
    /// </summary>
    public static void ExpeditionClaimed() => NotifyAll(OnExpeditionClaimed, static handler => handler());
    public static ExpeditionClaimedAction? OnExpeditionClaimed;
    public delegate void ExpeditionClaimedAction();

    /// <summary>
    /// Being a direct call, it lets an exception from one handler through to the caller, and the
    /// handlers added after that one don't run.
    /// </summary>
    public static void ExpeditionCompleted() => OnExpeditionCompleted?.Invoke();
    public static ExpeditionCompletedAction? OnExpeditionCompleted;
    public delegate void ExpeditionCompletedAction();

    public static void ExpeditionStarted() => OnExpeditionStarted?.Invoke();
    public static ExpeditionStartedAction? OnExpeditionStarted;
    public delegate void ExpeditionStartedAction();

    /// <summary>
    /// Returns how much Darizavare the island's mine yields per minute. Each world tier has one slot for a hero. Counts the slots up to
    /// this tier, except those of invaded tiers.
    /// </summary>
    public static double GetAmountOfDarizavareToGainPerMinute(int islandIndex, int tier) =>
        Required(OnGetAmountOfDarizavareToGainPerMinute)(islandIndex, tier);
    /// <summary>
    /// For tier 2, the slots of tiers 1 and 2 count, and if tier 1 is invaded, only that of tier 2.
    /// This rate is per minute but GetAmountToEarnFromMineForCharacter is per hour, so convert
    /// before comparing: 120 per hour are 2 per minute.
    /// </summary>
    public static GetAmountOfDarizavareToGainPerMinuteAction? OnGetAmountOfDarizavareToGainPerMinute;
    public delegate double GetAmountOfDarizavareToGainPerMinuteAction(int islandIndex, int tier);

    /// <summary>Returns how much Darizavare the hero in this slot mines per hour, without the bonus of community events.</summary>
    public static double GetAmountToEarnFromMineForCharacter(int islandIndex, int slotIndex) =>
        Required(OnGetAmountToEarnFromMineForCharacter)(islandIndex, slotIndex);
    /// <summary>
    /// Takes the island and slot but no hero id, so the handler has to look up who works there.
    /// </summary>
    public static GetAmountToEarnFromMineForCharacterAction? OnGetAmountToEarnFromMineForCharacter;
    public delegate double GetAmountToEarnFromMineForCharacterAction(int islandIndex, int slotIndex);

    /// <summary>Returns the index of the island in whose mine the hero works, or -1 if he works in none.</summary>
    public static int GetAssignedIslandMineIndexOfCharacter(int characterID) =>
        Required(OnGetAssignedIslandMineIndexOfCharacter)(characterID);
    /// <summary>
    /// Check for -1 before using the result. It fails as an array index, and GetDarizavareAmount
    /// would take it as a request for all islands and return the total.
    /// </summary>
    public static GetAssignedIslandMineIndexOfCharacterAction? OnGetAssignedIslandMineIndexOfCharacter;
    public delegate int GetAssignedIslandMineIndexOfCharacterAction(int characterID);

    /// <summary>
    /// Asks for the focused island, while MapCameraIslandFocusChanged reports a new one. The two
    /// have separate handlers, which have to agree on the index.
    /// </summary>
    public static int GetCurrentFocusedIslandIndex() => Required(OnGetCurrentFocusedIslandIndex)();
    public static GetCurrentFocusedIslandIndexAction? OnGetCurrentFocusedIslandIndex;
    public delegate int GetCurrentFocusedIslandIndexAction();

    /// <summary>
    /// Not interchangeable with GetHighestClearedTierOfIsland: each has its own handler, and the
    /// two may return different tiers for the same island.
    /// </summary>
    public static int GetCurrentHighestClearedTierOfIsland(int islandIndex) =>
        Required(OnGetCurrentHighestClearedTierOfIsland)(islandIndex);
    public static GetCurrentHighestClearedTierOfIslandAction? OnGetCurrentHighestClearedTierOfIsland;
    public delegate int GetCurrentHighestClearedTierOfIslandAction(int islandIndex);

    /// <summary>Returns the Darizavare that can be claimed from the island's mine. -1 stands for all islands together.</summary>
    public static double GetDarizavareAmount(int islandIndex) => Required(OnGetDarizavareAmount)(islandIndex);
    /// <summary>
    /// The caller must mean -1 when passing it, because the result is then a sum and can't be told
    /// from the amount of a single island.
    /// </summary>
    public static GetDarizavareAmountAction? OnGetDarizavareAmount;
    public delegate double GetDarizavareAmountAction(int islandIndex);

    /// <summary>
    /// The handler may find no place for the dungeon and return null. Check this before passing the
    /// result on as a camera target, which isn't nullable.
    /// </summary>
    public static Transform? GetDungeonPositionOnMap(DungeonData_SO dungeonSO) => Required(OnGetDungeonPositionOnMap)(dungeonSO);
    public static GetDungeonPositionOnMapAction? OnGetDungeonPositionOnMap;
    public delegate Transform? GetDungeonPositionOnMapAction(DungeonData_SO dungeonSO);

    /// <summary>Returns when the island's current invasion began, or the default date if there is none.</summary>
    public static DateTime GetFirstInvadedTime(int islandIndex) => Required(OnGetFirstInvadedTime)(islandIndex);
    /// <summary>
    /// The default date lies in year 1. Subtracting it from the current time gives a span of some
    /// two thousand years, so check IsIslandInvaded or compare with default first.
    /// </summary>
    public static GetFirstInvadedTimeAction? OnGetFirstInvadedTime;
    public delegate DateTime GetFirstInvadedTimeAction(int islandIndex);

    public static int GetHighestClearedTierOfIsland(int islandIndex) => Required(OnGetHighestClearedTierOfIsland)(islandIndex);
    public static GetHighestClearedTierOfIslandAction? OnGetHighestClearedTierOfIsland;
    public delegate int GetHighestClearedTierOfIslandAction(int islandIndex);

    /// <summary>
    /// Takes no island, so there is one remaining time and not one for each island.
    /// </summary>
    public static TimeSpan GetInvasionRemaningTime() => Required(OnGetInvasionRemaningTime)();
    public static GetInvasionRemaningTimeAction? OnGetInvasionRemaningTime;
    public delegate TimeSpan GetInvasionRemaningTimeAction();

    /// <summary>Returns the current world tier, from 1 to 3.</summary>
    public static int GetInvasionTier() => OnGetInvasionTier?.Invoke() ?? 1;
    /// <summary>
    /// Without a handler the getter falls back to 1, the lowest tier. The default of int, 0, would
    /// lie outside the range from 1 to 3.
    /// </summary>
    public static GetInvasionTierAction? OnGetInvasionTier;
    public delegate int GetInvasionTierAction();

    /// <summary>
    /// Hands on the handler's array without copying it. Treat it as read-only and change
    /// assignments through AssignCharacterToIslandMine, so that the handler learns of them.
    /// </summary>
    public static int[] GetIslandMineAssignedCharacterIds(int islandIndex) => Required(OnGetIslandMineAssignedCharacterIds)(islandIndex);
    public static GetIslandMineAssignedCharacterIdsAction? OnGetIslandMineAssignedCharacterIds;
    public delegate int[] GetIslandMineAssignedCharacterIdsAction(int islandIndex);

    /// <summary>
    /// Has a handler of its own and isn't derived from GetFirstInvadedTime, so don't use one in
    /// place of the other.
    /// </summary>
    public static DateTime GetLastInvadedTime(int islandIndex) => Required(OnGetLastInvadedTime)(islandIndex);
    public static GetLastInvadedTimeAction? OnGetLastInvadedTime;
    public delegate DateTime GetLastInvadedTimeAction(int islandIndex);

    /// <summary>
    /// Counts only for one tier, so the number can fall when the tier changes. To get a share with
    /// GetNumberOfDungeonsInIsland, convert to a floating-point type first: 4 / 6 in int is 0.
    /// </summary>
    public static int GetNumberOfDungeonsCompletedInThisTierInIsland(int islandIndex) =>
        Required(OnGetNumberOfDungeonsCompletedInThisTierInIsland)(islandIndex);
    public static GetNumberOfDungeonsCompletedInThisTierInIslandAction? OnGetNumberOfDungeonsCompletedInThisTierInIsland;
    public delegate int GetNumberOfDungeonsCompletedInThisTierInIslandAction(int islandIndex);

    /// <summary>
    /// Takes neither an island nor a tier, so it can't be compared directly with the count for one
    /// island.
    /// </summary>
    public static int GetNumberOfDungeonsCompletedTotal() => Required(OnGetNumberOfDungeonsCompletedTotal)();
    public static GetNumberOfDungeonsCompletedTotalAction? OnGetNumberOfDungeonsCompletedTotal;
    public delegate int GetNumberOfDungeonsCompletedTotalAction();

    public static int GetNumberOfDungeonsInIsland(int islandIndex) => Required(OnGetNumberOfDungeonsInIsland)(islandIndex);
    public static GetNumberOfDungeonsInIslandAction? OnGetNumberOfDungeonsInIsland;
    public delegate int GetNumberOfDungeonsInIslandAction(int islandIndex);

    /// <summary>
    /// Limited to one island and to a tier that the handler determines, as none is passed.
    /// GetNumberOfInvadedDungeonsTotal takes no island.
    /// </summary>
    public static int GetNumberOfInvadedDungeonsInTierOnIsland(int islandIndex) =>
        Required(OnGetNumberOfInvadedDungeonsInTierOnIsland)(islandIndex);
    public static GetNumberOfInvadedDungeonsInTierOnIslandAction? OnGetNumberOfInvadedDungeonsInTierOnIsland;
    public delegate int GetNumberOfInvadedDungeonsInTierOnIslandAction(int islandIndex);

    public static int GetNumberOfInvadedDungeonsTotal() => Required(OnGetNumberOfInvadedDungeonsTotal)();
    public static GetNumberOfInvadedDungeonsTotalAction? OnGetNumberOfInvadedDungeonsTotal;
    public delegate int GetNumberOfInvadedDungeonsTotalAction();

    /// <summary>
    /// Not nullable, unlike the result of GetDungeonPositionOnMap, so a handler has to return an
    /// existing object.
    /// </summary>
    public static Transform GetOfflineEarningsMapObjTransform() => Required(OnGetOfflineEarningsMapObjTransform)();
    public static GetOfflineEarningsMapObjTransformAction? OnGetOfflineEarningsMapObjTransform;
    public delegate Transform GetOfflineEarningsMapObjTransformAction();

    /// <summary>Adds the positions of the next dungeons to the tile's list nextDungeonPositions.</summary>
    public static void GetPositionsOfDungeonsOnMap(MapTile mapTile) => Required(OnGetPositionsOfDungeonsOnMap)(mapTile);
    /// <summary>
    /// The result arrives in the tile and not as a return value. As positions are added, calling
    /// this twice for two dungeons leaves four entries, unless the list is emptied in between.
    /// </summary>
    public static GetPositionsOfDungeonsOnMapAction? OnGetPositionsOfDungeonsOnMap;
    public delegate void GetPositionsOfDungeonsOnMapAction(MapTile mapTile);

    /// <summary>
    /// Doesn't tell which island, slot or hero changed. Listeners have to read the assignments
    /// again, for example with GetIslandMineAssignedCharacterIds.
    /// </summary>
    public static void HeroInIslandMineChanged() => NotifyAll(OnHeroInIslandMineChanged, static handler => handler());
    public static HeroInIslandMineChangedAction? OnHeroInIslandMineChanged;
    public delegate void HeroInIslandMineChangedAction();

    /// <summary>
    /// Kept apart from HeroInIslandMineChanged, so a view that shows both kinds of work has to
    /// subscribe to both.
    /// </summary>
    public static void HeroInOfflineEarningsChanged() => NotifyAll(OnHeroInOfflineEarningsChanged, static handler => handler());
    public static HeroInOfflineEarningsChangedAction? OnHeroInOfflineEarningsChanged;
    public delegate void HeroInOfflineEarningsChangedAction();

    /// <summary>
    /// Passes the whole hero, so listeners can read the data without looking it up by id.
    /// </summary>
    public static void HeroLeveledUp(Character_Data characterData) => OnHeroLeveledUp?.Invoke(characterData);
    public static HeroLeveledUpAction? OnHeroLeveledUp;
    public delegate void HeroLeveledUpAction(Character_Data characterData);

    public static void IncreaseDarizavareAmount(int islandIndex, double amount) =>
        Required(OnIncreaseDarizavareAmount)(islandIndex, amount);
    public static IncreaseDarizavareAmountAction? OnIncreaseDarizavareAmount;
    public delegate void IncreaseDarizavareAmountAction(int islandIndex, double amount);

    /// <summary>Tries to start an invasion immediately. -1 stands for a random island.</summary>
    public static void InvadeRandomDungeon(int islandIndex, bool forceInvade) => OnInvadeRandomDungeon?.Invoke(islandIndex, forceInvade);
    /// <summary>
    /// An attempt may fail, and the method returns nothing. To learn the outcome, listen to
    /// OnInvasionStarted or ask IsIslandInvaded afterwards.
    /// </summary>
    public static InvadeRandomDungeonAction? OnInvadeRandomDungeon;
    public delegate void InvadeRandomDungeonAction(int islandIndex, bool forceInvade);

    /// <summary>
    /// Passes the field on without Required, so an invasion can be announced even if nobody
    /// listens.
    /// </summary>
    public static void InvasionStarted(DungeonData_SO dungeonSO) =>
        NotifyAll(OnInvasionStarted, dungeonSO, static (handler, dungeonSO) => handler(dungeonSO));
    public static InvasionStartedAction? OnInvasionStarted;
    public delegate void InvasionStartedAction(DungeonData_SO dungeonSO);

    /// <summary>
    /// Announces a tier and doesn't set it. Unlike InvasionStarted, it passes its field through
    /// Required before NotifyAll.
    /// </summary>
    public static void InvasionTierChanged(int tier) =>
        NotifyAll(Required(OnInvasionTierChanged), tier, static (handler, tier) => handler(tier));
    public static InvasionTierChangedAction? OnInvasionTierChanged;
    public delegate void InvasionTierChangedAction(int tier);

    /// <summary>
    /// Gives only yes or no. Use GetAssignedIslandMineIndexOfCharacter if the island matters, where
    /// -1 corresponds to false here.
    /// </summary>
    public static bool IsCharacterAssignedToIslandMine(int characterId) => Required(OnIsCharacterAssignedToIslandMine)(characterId);
    public static IsCharacterAssignedToIslandMineAction? OnIsCharacterAssignedToIslandMine;
    public delegate bool IsCharacterAssignedToIslandMineAction(int characterId);

    /// <summary>Whether the island has been completed. Only then can it be invaded.</summary>
    public static bool IsIslandInInvasionMode(int islandIndex) => Required(OnIsIslandInInvasionMode)(islandIndex);
    /// <summary>
    /// The weakest of three conditions, followed by IsIslandInvaded and IsIslandInvadedInTier. A
    /// completed island whose active invasion has been won at the current tier gives true, true and
    /// false.
    /// </summary>
    public static IsIslandInInvasionModeAction? OnIsIslandInInvasionMode;
    public delegate bool IsIslandInInvasionModeAction(int islandIndex);

    /// <summary>Whether the island has an active invasion.</summary>
    public static bool IsIslandInvaded(int islandIndex) => Required(OnIsIslandInvaded)(islandIndex);
    public static IsIslandInvadedAction? OnIsIslandInvaded;
    public delegate bool IsIslandInvadedAction(int islandIndex);

    /// <summary>Whether the island has an invaded dungeon that the player still has to win at the current world tier.</summary>
    public static bool IsIslandInvadedInTier(int islandIndex) => Required(OnIsIslandInvadedInTier)(islandIndex);
    /// <summary>
    /// Depends on the current world tier, so an answer kept from before a tier change may be out of
    /// date.
    /// </summary>
    public static IsIslandInvadedInTierAction? OnIsIslandInvadedInTier;
    public delegate bool IsIslandInvadedInTierAction(int islandIndex);

    public static bool IsTierUnlocked(int tier) => Required(OnIsTierUnlocked)(tier);
    public static IsTierUnlockedAction? OnIsTierUnlocked;
    public delegate bool IsTierUnlockedAction(int tier);

    /// <summary>
    /// Forwards each call, even if the index is the same as before. Leaving out repeated values is
    /// up to the caller or the handler.
    /// </summary>
    public static void MapCameraIslandFocusChanged(int islandIndex) => Required(OnMapCameraIslandFocusChanged)(islandIndex);
    public static MapCameraIslandFocusChangedAction? OnMapCameraIslandFocusChanged;
    public delegate void MapCameraIslandFocusChangedAction(int islandIndex);

    /// <summary>
    /// Reports that the dungeon panel has closed. It doesn't close the map, which is what CloseMap
    /// asks for.
    /// </summary>
    public static void MapDungeonSelectUiClosed() => Required(OnMapDungeonSelectUiClosed)();
    public static MapDungeonSelectUiClosedAction? OnMapDungeonSelectUiClosed;
    public delegate void MapDungeonSelectUiClosedAction();

    public static void MapUiViewStateChanged(MapUiViewState mapUiViewState) => Required(OnMapUiViewStateChanged)(mapUiViewState);
    public static MapUiViewStateChangedAction? OnMapUiViewStateChanged;
    public delegate void MapUiViewStateChangedAction(MapUiViewState mapUiViewState);

    /// <summary>
    /// True moves the camera to the right, and false is the only way offered here to undo it.
    /// </summary>
    public static void MoveCharacterCloseUpCameraToRight(bool activate) => Required(OnMoveCharacterCloseUpCameraToRight)(activate);
    public static MoveCharacterCloseUpCameraToRightAction? OnMoveCharacterCloseUpCameraToRight;
    public delegate void MoveCharacterCloseUpCameraToRightAction(bool activate);

    public static void OpenIslandInfoPanel(int islandIndex) => Required(OnOpenIslandInfoPanel)(islandIndex);
    public static OpenIslandInfoPanelAction? OnOpenIslandInfoPanel;
    public delegate void OpenIslandInfoPanelAction(int islandIndex);

    /// <summary>
    /// Opens the map and shows this dungeon. If the id is -1 or the expedition is about to be unlocked, the map chooses a dungeon instead.
    /// </summary>
    public static void OpenMap(int dungeonId, int type) => Required(OnOpenMap)(dungeonId, type);
    /// <summary>
    /// A valid id doesn't guarantee that this dungeon is shown, because an expedition about to be
    /// unlocked takes precedence. The type is forwarded unchanged.
    /// </summary>
    public static OpenMapAction? OnOpenMap;
    public delegate void OpenMapAction(int dungeonId, int type);

    /// <summary>Shows the panel that describes a dungeon and has the button to enter it.</summary>
    public static void OpenMapDungeonSelectUi(DungeonData_SO dungeonData) => Required(OnOpenMapDungeonSelectUi)(dungeonData);
    /// <summary>
    /// Only shows the choice. Entering the dungeon is a separate step, done with StartDungeon.
    /// </summary>
    public static OpenMapDungeonSelectUiAction? OnOpenMapDungeonSelectUi;
    public delegate void OpenMapDungeonSelectUiAction(DungeonData_SO dungeonData);

    /// <summary>Moves the map's camera to this position, smoothly or at once.</summary>
    public static void PanMapCameraToPosition(Vector3 position, bool lerp) => Required(OnPanMapCameraToPosition)(position, lerp);
    /// <summary>
    /// With lerp set to true the camera glides there, so it may not have arrived when the call
    /// returns.
    /// </summary>
    public static PanMapCameraToPositionAction? OnPanMapCameraToPosition;
    public delegate void PanMapCameraToPositionAction(Vector3 position, bool lerp);

    /// <summary>
    /// Saves the caller from looking up the dungeon's position. The two flags stand side by side
    /// and are both bool, so named arguments help to avoid swapping closeUp and lerp.
    /// </summary>
    public static void PanMapCameraToPositionFromDungeonSO(DungeonData_SO dungeonSO, bool closeUp, bool lerp) =>
        Required(OnPanMapCameraToPositionFromDungeonSO)(dungeonSO, closeUp, lerp);
    public static PanMapCameraToPositionFromDungeonSOAction? OnPanMapCameraToPositionFromDungeonSO;
    public delegate void PanMapCameraToPositionFromDungeonSOAction(DungeonData_SO dungeonSO, bool closeUp, bool lerp);

    /// <summary>
    /// Forwards the tier without checking it against the range from 1 to 3. IsTierUnlocked isn't
    /// consulted here either, so the caller or the handler has to do that.
    /// </summary>
    public static void SetInvasionTier(int tier) => Required(OnSetInvasionTier)(tier);
    public static SetInvasionTierAction? OnSetInvasionTier;
    public delegate void SetInvasionTierAction(int tier);

    /// <summary>
    /// Only asks whether the island is due to be unlocked. The answer comes from the handler, and
    /// nothing is unlocked by this method itself.
    /// </summary>
    public static bool ShouldUnlockOfflineEarningsIsland() => Required(OnShouldUnlockOfflineEarningsIsland)();
    public static ShouldUnlockOfflineEarningsIslandAction? OnShouldUnlockOfflineEarningsIsland;
    public delegate bool ShouldUnlockOfflineEarningsIslandAction();

    /// <summary>Enters a dungeon with the current party.</summary>
    public static void StartDungeon(DungeonData_SO dungeonData) =>
        NotifyAll(Required(OnStartDungeon), dungeonData, static (handler, dungeonData) => handler(dungeonData));
    /// <summary>
    /// The party isn't passed, so it must be complete before the call. Handlers that need it have
    /// to fetch it themselves.
    /// </summary>
    public static StartDungeonAction? OnStartDungeon;
    public delegate void StartDungeonAction(DungeonData_SO dungeonData);
}
