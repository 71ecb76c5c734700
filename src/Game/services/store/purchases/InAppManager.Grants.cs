namespace Game;

// Every order is granted once. Grant, ledger and the list of waiting bundles change within one frame, so they reach the disk together.
partial class InAppManager
{
    public const string GrantedTransactionsKey = "iap_granted_transactions", WaitingBundlesKey = "iap_waiting_bundles";
    public const int MaxStoredTransactions = 100;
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
        if (IsTransactionGranted(txId))
        {
            CustomDebug.Log("[IAP] Already granted, confirming only. TxId: " + txId);
        }
        else
        {
            foreach (var product in order.Products.OfType<StoreProduct>())
            {
                SetPurchasesOnGameStart(product.Id);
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
            WriteList(WaitingBundlesKey, [.. ReadList(WaitingBundlesKey), id]);
            _ = new BundleRewardGranter(bundle);
        }
    }

    /// <summary>Oldest first.</summary>
    public List<string> GetGrantedTransactions() => ReadList(GrantedTransactionsKey);

    public bool IsTransactionGranted(string? txId) => !string.IsNullOrEmpty(txId) && GetGrantedTransactions().Contains(txId);

    public void MarkTransactionGranted(string? txId)
    {
        if (!string.IsNullOrEmpty(txId))
            WriteList(GrantedTransactionsKey, GetGrantedTransactions().Append(txId).TakeLast(MaxStoredTransactions));
    }

    /// <summary>To be said in the frame in which its grant is saved.</summary>
    internal static void StrikeWaitingBundle(string id)
    {
        var waiting = ReadList(WaitingBundlesKey);
        waiting.Remove(id);
        WriteList(WaitingBundlesKey, waiting);
    }

    /// <summary>Those that were paid in an earlier launch. After a reload their granters are still waiting.</summary>
    void ResumeBundles()
    {
        if (_areBundlesResumed)
            return;
        _areBundlesResumed = true;
        foreach (var bundle in ReadList(WaitingBundlesKey).Select(BundleOf).OfType<InAppStoreBundle_SO>())
            CallLater(0, () => _ = new BundleRewardGranter(bundle));
    }

    InAppStoreBundle_SO? BundleOf(string id) => inAppStoreBundles.Find(bundle => bundle.inAppId == id);

    static List<string> ReadList(string key) => [.. Preferences.GetText(key).Split('|', StringSplitOptions.RemoveEmptyEntries)];

    static void WriteList(string key, IEnumerable<string> ids)
    {
        Preferences.Set(key, string.Join('|', ids));
        Preferences.FlushLater();
    }
}
