namespace Game;

// Events for the store, adverts, consent and notifications.
public static partial class EventManager
{
    /// <summary>Marks an item as new, so that the badge of its equipment slot counts it.</summary>
    public static void AddItemNotification(Item item) =>
        NotifyAll(Required(OnAddItemNotification), item, static (handler, item) => handler(item));
    public static AddItemNotificationAction? OnAddItemNotification;
    public delegate void AddItemNotificationAction(Item item);

    /// <summary>
    /// Adds the amount to a badge's counter for the item or hero with this id. If the id is 0, adds it to the badge's first counter.
    /// </summary>
    public static void AddNotification(InGameNotificationType notificationType, int amount, uint id) =>
        NotifyAll(Required(OnAddNotification), (notificationType, amount, id),
            static (handler, args) => handler(args.notificationType, args.amount, args.id));
    public static AddNotificationAction? OnAddNotification;
    public delegate void AddNotificationAction(InGameNotificationType notificationType, int amount, uint id);

    public static void CancelNotifications() => OnCancelNotifications?.Invoke();
    public static CancelNotificationsAction? OnCancelNotifications;
    public delegate void CancelNotificationsAction();

    /// <summary>Checks the internet connection and passes the result to the action.</summary>
    public static void CheckInternetConnection(Action<bool> action) => OnCheckInternetConnection?.Invoke(action);
    public static CheckInternetConnectionAction? OnCheckInternetConnection;
    public delegate void CheckInternetConnectionAction(Action<bool> action);

    public static void ConsentChanged(string consentId, bool consentGiven) => Required(OnConsentChanged)(consentId, consentGiven);
    public static ConsentChangedAction? OnConsentChanged;
    public delegate void ConsentChangedAction(string consentId, bool consentGiven);

    public static bool GetConsent(string consentId) => Required(OnGetConsent)(consentId);
    public static GetConsentStatusAction? OnGetConsent;
    public delegate bool GetConsentStatusAction(string consentId);

    /// <summary>Returns the remote value that replaces the dungeon's difficulty, or 0 if there is none.</summary>
    public static float GetDungeonDifficultyFromRemote(int id) => OnGetDungeonDifficultyFromRemote?.Invoke(id) ?? 0;
    public static GetDungeonDifficultyFromRemoteAction? OnGetDungeonDifficultyFromRemote;
    public delegate float GetDungeonDifficultyFromRemoteAction(int id);

    public static int GetNotificationAmount(InGameNotificationType notificationType) => Required(OnGetNotificationAmount)(notificationType);
    public static GetNotificationAmountAction? OnGetNotificationAmount;
    public delegate int GetNotificationAmountAction(InGameNotificationType notificationType);

    public static int GetNotificationAmountWithID(uint id, InGameNotificationType notificationType) =>
        Required(OnGetNotificationAmountWithID)(id, notificationType);
    public static GetNotificationAmountWithIDAction? OnGetNotificationAmountWithID;
    public delegate int GetNotificationAmountWithIDAction(uint id, InGameNotificationType notificationType);

    /// <summary>Returns the store's product with this id, including its price.</summary>
    public static StoreProduct? GetProduct(string id) => Required(OnGetProduct)(id);
    public static GetProductAction? OnGetProduct;
    public delegate StoreProduct? GetProductAction(string id);

    public static bool IsNotificationPermissionAsked() => OnIsNotificationPermissionAsked?.Invoke() ?? false;
    public static IsNotificationPermissionAskedAction? OnIsNotificationPermissionAsked;
    public delegate bool IsNotificationPermissionAskedAction();

    public static bool IsRewardedAdReady() => Required(OnIsRewardedAdReady)();
    public static IsRewardedAdReadyAction? OnIsRewardedAdReady;
    public delegate bool IsRewardedAdReadyAction();

    public static void ItemCrafted(Item item) => OnItemCrafted?.Invoke(item);
    public static ItemCraftedAction? OnItemCrafted;
    public delegate void ItemCraftedAction(Item item);

    public static void OpenInAppStorePanel(StoreOpenState storeOpenState) => OnOpenInAppStorePanel?.Invoke(storeOpenState);
    public static OpenInAppStorePanelAction? OnOpenInAppStorePanel;
    public delegate void OpenInAppStorePanelAction(StoreOpenState storeOpenState);

    /// <summary>Asks the player whether he wants to spend Diamonds, and calls the action if he agrees.</summary>
    public static void OpenStoreConfirmationPanel(Action action, double price) => Required(OnOpenStoreConfirmationPanel)(action, price);
    public static OpenStoreConfirmationPanelAction? OnOpenStoreConfirmationPanel;
    public delegate void OpenStoreConfirmationPanelAction(Action action, double price);

    /// <summary>Shows heroes and items that the player gets, and calls the action when he claims them.</summary>
    public static void OpenStoreItemClaimPanel(
        Pack_Random_SO? pack, PackCharacterResult? result_character, PackItemResult? result_item, Action? claimAction) =>
        NotifyAll(Required(OnOpenStoreItemClaimPanel), (pack, result_character, result_item, claimAction),
            static (handler, args) => handler(args.pack, args.result_character, args.result_item, args.claimAction));
    public static OpenStoreItemClaimPanelAction? OnOpenStoreItemClaimPanel;
    public delegate void OpenStoreItemClaimPanelAction(
        Pack_Random_SO? pack, PackCharacterResult? result_character, PackItemResult? result_item, Action? claimAction);

    /// <summary>
    /// Records that the player was asked about notifications, so that he isn't asked again. The answer itself isn't saved.
    /// </summary>
    public static void PermissionGranted(bool granted) => OnPermissionGranted?.Invoke(granted);
    public static PermissionGrantedAction? OnPermissionGranted;
    public delegate void PermissionGrantedAction(bool granted);

    /// <summary>Starts the purchase of a product for real money. The callback is only called if the purchase succeeds.</summary>
    public static void Purchase(string id, Action onPurchaseComplete) => Required(OnPurchase)(id, onPurchaseComplete);
    public static PurchaseAction? OnPurchase;
    public delegate void PurchaseAction(string id, Action onPurchaseComplete);

    /// <summary>
    /// Lowers all counters of this type. If an id is given, lowers only the counter with this id, whatever its type. An amount of 0 removes
    /// the counters.
    /// </summary>
    public static void RemoveNotification(InGameNotificationType notificationType, int amount, uint id) =>
        OnRemoveNotification?.Invoke(notificationType, amount, id);
    public static RemoveNotificationAction? OnRemoveNotification;
    public delegate void RemoveNotificationAction(InGameNotificationType notificationType, int amount, uint id);

    /// <summary>Requests permission to show notifications, unless the player was asked before.</summary>
    public static void RequestPermission() => OnRequestPermission?.Invoke();
    public static RequestPermissionAction? OnRequestPermission;
    public delegate void RequestPermissionAction();

    public static void ScheduleNotification(
        int notificationID, double customTimeInMinutes, string? customHeaderText, string? customBodyText) =>
        OnScheduleNotification?.Invoke(notificationID, customTimeInMinutes, customHeaderText, customBodyText);
    public static ScheduleNotificationAction? OnScheduleNotification;
    public delegate void ScheduleNotificationAction(
        int notificationID, double customTimeInMinutes, string? customHeaderText, string? customBodyText);

    public static void ShowInterstitialAd() => Required(OnShowInterstitialAd)();
    public static ShowInterstitialAdAction? OnShowInterstitialAd;
    public delegate void ShowInterstitialAdAction();

    /// <summary>
    /// Shows a video if one is loaded, and calls the action if the player watches it to the end. If the player has paid for a game without
    /// adverts, calls the action at once instead.
    /// </summary>
    public static void ShowRewardedAd(Action onRewardedCompleted, string watchedName) =>
        Required(OnShowRewardedAd)(onRewardedCompleted, watchedName);
    public static ShowRewardedAdAction? OnShowRewardedAd;
    public delegate void ShowRewardedAdAction(Action onRewardedCompleted, string watchedName);

    /// <summary>Raised when the player has finished a tutorial.</summary>
    public static void TutorialCompleted(int id) => NotifyAll(OnTutorialCompleted, id, static (handler, id) => handler(id));
    public static TutorialCompletedAction? OnTutorialCompleted;
    public delegate void TutorialCompletedAction(int id);
}
