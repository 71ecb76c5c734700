namespace Game;

public enum ProductType { Consumable, NonConsumable, Subscription }

/// <summary>A product as the game describes it to the service.</summary>
public sealed class ProductData
{
    public string id = "";
    public ProductType productType;
}

/// <summary>A product with the price that the service asks for it.</summary>
public sealed record StoreProduct(string Id, decimal LocalizedPrice, string IsoCurrencyCode)
{
    public ProductType Type { get; init; }

    /// <summary>Price and currency as the service writes them.</summary>
    public string LocalizedPriceString { get; init; } = "";
}

/// <summary>Products that were bought together.</summary>
public sealed record StoreOrder(IReadOnlyList<StoreProduct?> Products, string? Receipt, string? TransactionId = null);

public enum PurchaseFailure { UserCancelled, PaymentDeclined, ProductUnavailable, ExistingPurchasePending, DuplicateTransaction }

public enum EntitlementStatus { NotEntitled, EntitledUntilConsumed, EntitledButNotFinished, FullyEntitled }

/// <param name="PendingOrder">The order for the product, as long as it isn't confirmed.</param>
public sealed record Entitlement(StoreProduct? Product, EntitlementStatus Status, StoreOrder? PendingOrder = null);

/// <summary>Sells products. Paid orders must be confirmed. Otherwise, <see cref="FetchPurchases"/> reports them again.</summary>
public interface IPurchasing
{
    event Action<IReadOnlyList<StoreProduct>>? ProductsFetched;

    /// <summary>Raised after <see cref="FetchPurchases"/>, with confirmed orders. Orders of consumables may be missing.</summary>
    event Action<IReadOnlyList<StoreOrder>>? PurchasesFetched;

    event Action<StoreOrder>? PurchasePending;

    event Action<PurchaseFailure>? PurchaseFailed;

    /// <summary>
    /// Raised when the service has answered a call of <see cref="Confirm"/>. The text is the reason for a failure, or null.
    /// </summary>
    event Action<StoreOrder, string?>? PurchaseConfirmed;

    event Action<Entitlement>? EntitlementChecked;

    Task Connect();

    void FetchProducts(IReadOnlyList<ProductData> catalogue);

    void FetchPurchases();

    /// <summary>Returns the product, or null if it is unknown or the products aren't fetched yet.</summary>
    StoreProduct? GetProduct(string id);

    void Purchase(string id);

    void Confirm(StoreOrder order);

    void CheckEntitlement(StoreProduct product);
}
