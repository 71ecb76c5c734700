namespace Game;

public enum ProductType { Consumable, NonConsumable, Subscription }

/// <summary>What the game tells the service of a product.</summary>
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

/// <summary>What was bought in one go.</summary>
public sealed record StoreOrder(IReadOnlyList<StoreProduct?> Products, string? Receipt, string? TransactionId = null);

public enum PurchaseFailure { UserCancelled, PaymentDeclined, ProductUnavailable, ExistingPurchasePending, DuplicateTransaction }

public enum EntitlementStatus { NotEntitled, EntitledUntilConsumed, EntitledButNotFinished, FullyEntitled }

/// <param name="PendingOrder">The order behind it, while that is not confirmed.</param>
public sealed record Entitlement(StoreProduct? Product, EntitlementStatus Status, StoreOrder? PendingOrder = null);

/// <summary>Sells products. An order that was paid is presented again and again until the game confirms it.</summary>
public interface IPurchasing
{
    event Action<IReadOnlyList<StoreProduct>>? ProductsFetched;

    /// <summary>Carries the confirmed orders.</summary>
    event Action<IReadOnlyList<StoreOrder>>? PurchasesFetched;

    event Action<StoreOrder>? PurchasePending;

    event Action<PurchaseFailure>? PurchaseFailed;

    /// <summary>With the reason, when the confirmation has failed.</summary>
    event Action<StoreOrder, string?>? PurchaseConfirmed;

    event Action<Entitlement>? EntitlementChecked;

    Task Connect();

    void FetchProducts(IReadOnlyList<ProductData> catalogue);

    void FetchPurchases();

    /// <summary>None before the products are fetched, and for an id that the service doesn't know.</summary>
    StoreProduct? GetProduct(string id);

    void Purchase(string id);

    void Confirm(StoreOrder order);

    void CheckEntitlement(StoreProduct product);
}
