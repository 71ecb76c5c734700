namespace Game;

// Gives the player what he has paid for, once for each order. The content of an order and its record must change in the same frame, so that
// they are saved together.
partial class InAppManager
{
    public const string GrantedTransactionsKey = "iap_granted_transactions", WaitingBundlesKey = "iap_waiting_bundles";
    public const int MaxStoredTransactions = 100;

    /// <summary>
    /// Key of the list of purchases whose content is in this save, each as "product:order". Never shorten the list: a purchase that isn't
    /// on it could be granted twice.
    /// </summary>
    internal const string PurchasesKey = "iap_purchases";

    /// <summary>
    /// Key of the list of purchases that a restored cloud save lacked. Purchases stay on this list until they are granted again.
    /// </summary>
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

    /// <summary>
    /// Grants an order as soon as no cloud save can replace this game any more. Otherwise, the player could lose what he has paid for.
    /// </summary>
    IEnumerator<Wait> GrantAfter(CloudSavePanel cloud, StoreOrder order)
    {
        yield return Wait.Until(() => !cloud.MayReplaceThisGame);
        OnPurchasePending(order);
    }

    /// <summary>
    /// Confirms an order after the purchase was saved, because a confirmed order is never sent again. If saving fails, the order comes
    /// again at the next start.
    /// </summary>
    async Task ConfirmWhenSaved(StoreOrder order)
    {
        if (await Preferences.FlushLater())
            controller!.Confirm(order);
    }

    /// <summary>Gives the player one product. Unknown products are ignored.</summary>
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

    /// <summary>Returns the latest orders that were granted on this device, oldest first.</summary>
    public List<string> GetGrantedTransactions() => ReadList(GrantedTransactionsKey);

    public bool IsTransactionGranted(string? txId) => !string.IsNullOrEmpty(txId) && GetGrantedTransactions().Contains(txId);

    public void MarkTransactionGranted(string? txId)
    {
        if (string.IsNullOrEmpty(txId))
            return;
        WriteList(GrantedTransactionsKey, GetGrantedTransactions().Append(txId).TakeLast(MaxStoredTransactions));
        Preferences.FlushLater();
    }

    /// <summary>
    /// Moves a bundle from the list of waiting purchases to the list of purchases in this save. Must be called in the frame in which the
    /// content of the bundle is saved.
    /// </summary>
    internal static void BundleArrived(string id)
    {
        if (ReadList(WaitingBundlesKey).Find(purchase => ProductOf(purchase) == id) is not { } arrived)
            return;
        Remove(WaitingBundlesKey, arrived);
        Add(PurchasesKey, arrived);
    }

    /// <summary>
    /// Replaces this save by another one, and notes which purchases of this save the other one lacks. Must be called within
    /// <see cref="Preferences.Commit"/>, so that both changes are saved together.
    /// </summary>
    /// <param name="replaceSave">Writes the new save's values to the preference store.</param>
    internal static void KeepPurchases(Action replaceSave)
    {
        List<string> missing = [.. ReadList(MissingPurchasesKey), .. ReadList(PurchasesKey)];
        // Cloud saves of earlier versions lack this list. If it weren't deleted, the old game's list would stay.
        Preferences.Delete(PurchasesKey);
        replaceSave();
        ReadList(PurchasesKey).ForEach(purchase => missing.Remove(purchase));
        WriteList(MissingPurchasesKey, missing);
    }

    /// <summary>
    /// Grants the purchases that the restored cloud save lacked. If the game is killed before that, the next launch grants them.
    /// </summary>
    void GrantMissingPurchases()
    {
        foreach (string purchase in ReadList(MissingPurchasesKey))
        {
            Grant(purchase);
            Remove(MissingPurchasesKey, purchase);
        }
    }

    /// <summary>
    /// Grants a purchase and adds it to the list of purchases in this save. A bundle is on the list of waiting purchases until the player
    /// gets it.
    /// </summary>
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
    /// Returns whether this save has the content of an order. The content may have come with a cloud save from another device. In that
    /// case, the order isn't in the list of orders that were granted on this device.
    /// </summary>
    static bool IsInThisGame(string? txId) =>
        !string.IsNullOrEmpty(txId) && ReadList(PurchasesKey).Exists(purchase => purchase.EndsWith(":" + txId, StringComparison.Ordinal));

    /// <summary>
    /// Delivers the bundles that were paid for in an earlier launch. Does this only once per launch, because the first deliveries may still
    /// be waiting when another save is loaded.
    /// </summary>
    void ResumeBundles()
    {
        if (_areBundlesResumed)
            return;
        _areBundlesResumed = true;
        foreach (var bundle in ReadList(WaitingBundlesKey).Select(BundleOf).OfType<InAppStoreBundle_SO>())
            CallLater(0, () => _ = new BundleRewardGranter(bundle));
    }

    InAppStoreBundle_SO? BundleOf(string purchase) => inAppStoreBundles.Find(bundle => bundle.inAppId == ProductOf(purchase));

    /// <summary>
    /// Returns the product of a purchase. Purchases are written as "product:order", but earlier versions left out the order of waiting
    /// bundles.
    /// </summary>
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
