namespace Game;

/// <summary>Connects to the purchasing service and sells its products. Screens start a purchase with EventManager.Purchase.</summary>
public sealed partial class InAppManager : Component
{
    public List<ProductData> productDatas = [];
    public List<InAppStoreBundle_SO> inAppStoreBundles = [];

    /// <summary>The purchasing service. Null until it was found for the first time.</summary>
    public IPurchasing? controller;

    /// <summary>Whether the service is connected and its products were requested.</summary>
    public bool initialized;

    /// <summary>
    /// Called when the product <see cref="onPurchaseCompleteProductId"/> is bought. A new purchase replaces this callback.
    /// </summary>
    Action? onPurchaseCompleteAction;

    /// <summary>Id of the product whose purchase was started last. Reset to null when its callback is called.</summary>
    string? onPurchaseCompleteProductId;

    bool _isConnecting;

    /// <summary>
    /// Connects to the service, and delivers purchases that the player hasn't received yet. Called at the start, and after another save has
    /// replaced this one.
    /// </summary>
    public void Init()
    {
        ResumeBundles();
        CallLater(0, GrantMissingPurchases);
        if (initialized)
            controller!.FetchPurchases();
        else
            InitializeIAP().Detach();
    }

    public async Task InitializeIAP()
    {
        if (initialized || _isConnecting)
            return;
        if (controller is null && !TakeController())
            return;
        _isConnecting = true;
        try
        {
            await controller!.Connect();
            controller.FetchProducts(productDatas);
            initialized = true;
        }
        catch (Exception error)
        {
            // The next attempt is made when the store is opened.
            CustomDebug.LogWarning("[IAP] " + error.Message);
        }
        finally
        {
            _isConnecting = false;
        }
    }

    public void InAppStoreOpening(StoreOpenState storeOpenState) => InitializeIAP().Detach();

    public StoreProduct? GetProduct(string id) => controller?.GetProduct(id);

    public void Purchase(string productId, Action? onPurchaseCompleteAction)
    {
        if (!initialized)
            return;
        (this.onPurchaseCompleteAction, onPurchaseCompleteProductId) = (onPurchaseCompleteAction, productId);
        controller!.Purchase(productId);
    }

    public void InvokePurchaseCompleteAction(string productId)
    {
        if (onPurchaseCompleteAction is not { } action || onPurchaseCompleteProductId != productId)
            return;
        (onPurchaseCompleteAction, onPurchaseCompleteProductId) = (null, null);
        try
        {
            action();
        }
        catch (Exception error)
        {
            CustomDebug.LogWarning("[IAP] Purchase UI callback failed: " + error.Message);
        }
    }

    public void CheckEntitlementForAllProducts()
    {
        foreach (var data in productDatas)
        {
            if (GetProduct(data.id) is { Type: not ProductType.Consumable } product)
                controller!.CheckEntitlement(product);
        }
    }

    // ------------------------------------------------------------ answers of the service

    public void OnProductsFetched(IReadOnlyList<StoreProduct> products)
    {
        foreach (var product in products)
            CustomDebug.Log($"[IAP] Product fetched: def.id={product.Id} type={product.Type}");
        CustomDebug.Log("[IAP] Products fetched: " + products.Count);
        controller!.FetchPurchases();
    }

    public void OnPurchasesFetched(IReadOnlyList<StoreOrder> orders)
    {
        CustomDebug.Log("[IAP] Purchases fetched: checking entitlements...");
        var owned = orders.SelectMany(static order => order.Products).OfType<StoreProduct>().ToList();
        foreach (var product in owned)
            CustomDebug.Log($"[IAP] Confirmed order item: def.id={product.Id} type={product.Type}");
        if (orders.Count == 0)
            CustomDebug.Log("[IAP] No confirmed orders.");
        foreach (var product in owned)
        {
            if (product.Type == ProductType.Consumable)
                CustomDebug.Log("[IAP] Skipping consumable in restore: " + product.Id);
            else
                controller!.CheckEntitlement(product);
        }
    }

    public void OnPurchaseFailed(PurchaseFailure reason)
    {
        CustomDebug.LogWarning($"[IAP] Purchase failed: {reason}");
        if (reason == PurchaseFailure.DuplicateTransaction)
            controller!.FetchPurchases();
    }

    public void PurchaseCompleted(StoreOrder order, string? failure)
    {
        if (failure is null)
            CustomDebug.Log("[IAP] Purchase confirmed. TxId: " + order.TransactionId);
        else
            CustomDebug.LogWarning($"[IAP] Confirm failed: {failure}. TxId: {order.TransactionId}");
    }

    public void OnEntitlementChecked(Entitlement entitlement)
    {
        if (entitlement.Product is not { } product)
        {
            CustomDebug.LogWarning($"[IAP] Entitlement check returned null product, status={entitlement.Status}");
            return;
        }
        CustomDebug.Log($"[IAP] Entitlement: {product.Id} -> {entitlement.Status}");
        switch (product.Type, entitlement.Status)
        {
            case (ProductType.Consumable, EntitlementStatus.EntitledUntilConsumed or EntitlementStatus.EntitledButNotFinished)
                when entitlement.PendingOrder is { } order:
                CustomDebug.Log("[IAP] Promo consumable pending: " + product.Id);
                OnPurchasePending(order);
                break;
            case (not ProductType.Consumable, EntitlementStatus.EntitledButNotFinished or EntitlementStatus.FullyEntitled):
                CustomDebug.Log("[IAP] Restoring entitlement for " + product.Id);
                SetPurchasesOnGameStart(product.Id);
                break;
        }
    }

    protected override void Enabled() => Listen(true);

    protected override void Disabled() => Listen(false);

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnGetProduct, GetProduct, listens);
        EventManager.Listen(ref EventManager.OnPurchase, Purchase, listens);
        EventManager.Listen(ref EventManager.OnOpenInAppStorePanel, InAppStoreOpening, listens);
    }

    /// <summary>
    /// Finds the purchasing service and subscribes to its events. This must succeed only once, however many attempts the connection takes:
    /// with two subscriptions, every order would be handled twice.
    /// </summary>
    bool TakeController()
    {
        controller = Scenes.Find<IPurchasing>();
        if (controller is null)
        {
            CustomDebug.LogError("[IAP] StoreController() returned null.");
            return false;
        }
        controller.PurchasePending += OnPurchasePending;
        controller.ProductsFetched += OnProductsFetched;
        controller.PurchasesFetched += OnPurchasesFetched;
        controller.PurchaseFailed += OnPurchaseFailed;
        controller.PurchaseConfirmed += PurchaseCompleted;
        RegisterEntitlementCallback();
        return true;
    }

    void RegisterEntitlementCallback() => controller!.EntitlementChecked += OnEntitlementChecked;
}
