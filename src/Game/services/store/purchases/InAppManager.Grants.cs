namespace Game;

// Every order is granted once. Grant, ledger and the lists of purchases change within one frame, so they reach the disk together.
partial class InAppManager
{
    public const string GrantedTransactionsKey = "iap_granted_transactions", WaitingBundlesKey = "iap_waiting_bundles";
    public const int MaxStoredTransactions = 100;

    /// <summary>
    /// Purchases whose wares are in this game, each as "product:order". The list travels with the save, so a restore finds out which of them
    /// the copy lacks. It has no limit: a purchase that left the list would be granted twice.
    /// </summary>
    internal const string PurchasesKey = "iap_purchases";

    /// <summary>Purchases that a restored copy lacked, until they are granted again.</summary>
    internal const string MissingPurchasesKey = "iap_missing_purchases";

    public const string NoAds = "no_ads";

    public static readonly IReadOnlyDictionary<string, int> Diamonds = new Dictionary<string, int>
    {
        ["gem_base"] = 300,
        ["gem_1"] = 300,
        ["gem_2"] = 600,
        ["gem_3"] = 1500,
        ["gem_4"] = 3000,
        ["gem_5"] = 7200,
        ["gem_6"] = 22500,
    };

    bool _areBundlesResumed;

    public void OnPurchasePending(StoreOrder order)
    {
        if (Scenes.Find<CloudSavePanel>() is { MayReplaceThisGame: true } cloud)
        {
            StartRoutine(GrantAfter(cloud, order));
            return;
        }
        string? txId = order.TransactionId;
        CustomDebug.Log("[IAP] Purchase pending. TxId: " + txId);
        if (IsTransactionGranted(txId) || IsInThisGame(txId))
        {
            CustomDebug.Log("[IAP] Already granted, confirming only. TxId: " + txId);
        }
        else
        {
            foreach (var product in order.Products.OfType<StoreProduct>())
            {
                Grant($"{product.Id}:{txId}");
                CustomDebug.Log("[IAP] Granted " + product.Id);
                InvokePurchaseCompleteAction(product.Id);
            }
            MarkTransactionGranted(txId);
            AnalyticsManager.Instance.InAppPurchased(order);
            Outside.Service<IAttribution>().InAppPurchase(order);
        }
        ConfirmWhenSaved(order).Detach();
    }

    /// <summary>What was paid for belongs to the game that the player goes on with. This one may be about to be replaced.</summary>
    IEnumerator<Wait> GrantAfter(CloudSavePanel cloud, StoreOrder order)
    {
        yield return Wait.Until(() => !cloud.MayReplaceThisGame);
        OnPurchasePending(order);
    }

    /// <summary>A confirmed order never comes again, so its wares are on the disk by then. One that the disk refuses comes again at the next start.</summary>
    async Task ConfirmWhenSaved(StoreOrder order)
    {
        if (await Preferences.FlushLater())
            controller!.Confirm(order);
    }

    /// <summary>Grants one product. An unknown one grants nothing.</summary>
    public void SetPurchasesOnGameStart(string id)
    {
        if (Diamonds.TryGetValue(id, out int amount))
        {
            EventManager.IncreaseCurrency(CurrencyType.Diamonds, amount);
            EventManager.SaveGame(SaveType.SaveCurrencies);
            AnalyticsManager.Instance.ResourceFlow(CurrencyType.Diamonds, amount, "Store", "Gems");
        }
        else if (id == NoAds && !GlobalVariables.Instance.isNoAdsBought)
        {
            GlobalVariables.Instance.isNoAdsBought = true;
            EventManager.SaveGame(SaveType.SaveAll);
        }
        else if (BundleOf(id) is { } bundle)
        {
            _ = new BundleRewardGranter(bundle);
        }
    }

    /// <summary>Oldest first.</summary>
    public List<string> GetGrantedTransactions() => ReadList(GrantedTransactionsKey);

    public bool IsTransactionGranted(string? txId) => !string.IsNullOrEmpty(txId) && GetGrantedTransactions().Contains(txId);

    public void MarkTransactionGranted(string? txId)
    {
        if (string.IsNullOrEmpty(txId))
            return;
        WriteList(GrantedTransactionsKey, GetGrantedTransactions().Append(txId).TakeLast(MaxStoredTransactions));
        Preferences.FlushLater();
    }

    /// <summary>Moves a bundle from the waiting ones to those of this game. Must be called in the frame in which its wares are saved.</summary>
    internal static void BundleArrived(string id)
    {
        if (ReadList(WaitingBundlesKey).Find(purchase => ProductOf(purchase) == id) is not { } arrived)
            return;
        Remove(WaitingBundlesKey, arrived);
        Add(PurchasesKey, arrived);
    }

    /// <summary>Notes which purchases of this game the new save lacks. Called within a commit, so both reach the disk with one flush.</summary>
    /// <param name="replaceSave">Puts the new save's values into the preference store.</param>
    internal static void KeepPurchases(Action replaceSave)
    {
        List<string> missing = [.. ReadList(MissingPurchasesKey), .. ReadList(PurchasesKey)];
        // Copies of earlier versions have no list, and would leave this one in place.
        Preferences.Delete(PurchasesKey);
        replaceSave();
        ReadList(PurchasesKey).ForEach(purchase => missing.Remove(purchase));
        WriteList(MissingPurchasesKey, missing);
    }

    /// <summary>Grants the purchases that the restored copy lacked. If the game is killed before, the next launch does it.</summary>
    void GrantMissingPurchases()
    {
        foreach (string purchase in ReadList(MissingPurchasesKey))
        {
            Grant(purchase);
            Remove(MissingPurchasesKey, purchase);
        }
    }

    /// <summary>Grants a purchase and adds it to this game's list. A bundle is on the waiting list until it arrives.</summary>
    void Grant(string purchase)
    {
        bool isBundle = BundleOf(purchase) is not null;
        if (isBundle)
            Add(WaitingBundlesKey, purchase);
        SetPurchasesOnGameStart(ProductOf(purchase));
        if (!isBundle)
            Add(PurchasesKey, purchase);
    }

    /// <summary>
    /// Whether this game has the wares of the order. They may have come with a restored copy from another device; then the orders granted here
    /// don't include it.
    /// </summary>
    static bool IsInThisGame(string? txId) =>
        !string.IsNullOrEmpty(txId) && ReadList(PurchasesKey).Exists(purchase => purchase.EndsWith(":" + txId, StringComparison.Ordinal));

    /// <summary>Those that were paid in an earlier launch. After a reload their granters are still waiting.</summary>
    void ResumeBundles()
    {
        if (_areBundlesResumed)
            return;
        _areBundlesResumed = true;
        foreach (var bundle in ReadList(WaitingBundlesKey).Select(BundleOf).OfType<InAppStoreBundle_SO>())
            CallLater(0, () => _ = new BundleRewardGranter(bundle));
    }

    InAppStoreBundle_SO? BundleOf(string purchase) => inAppStoreBundles.Find(bundle => bundle.inAppId == ProductOf(purchase));

    /// <summary>Of "product:order", or of the product alone: earlier versions kept waiting bundles without their order.</summary>
    static string ProductOf(string purchase) => purchase.Split(':')[0];

    static void Add(string key, string purchase) => WriteList(key, [.. ReadList(key), purchase]);

    static void Remove(string key, string purchase)
    {
        var purchases = ReadList(key);
        purchases.Remove(purchase);
        WriteList(key, purchases);
    }

    static List<string> ReadList(string key) => [.. Preferences.GetText(key).Split('|', StringSplitOptions.RemoveEmptyEntries)];

    static void WriteList(string key, IEnumerable<string> ids) => Preferences.Set(key, string.Join('|', ids));
}
