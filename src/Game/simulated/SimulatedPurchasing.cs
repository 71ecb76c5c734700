using System.Globalization;

namespace Game;

/// <summary>
/// Simulates a store with a currency that doesn't exist. Keeps orders that are paid but not confirmed, and products that are owned for
/// good.
/// </summary>
public sealed class SimulatedPurchasing() : StandIn<SimulatedPurchasing.Books>("purchases"), IPurchasing
{
    public sealed class Sale
    {
        public string id = "", productId = "";
    }

    public sealed class Books
    {
        public List<Sale> unconfirmed = [], owned = [];
    }

    const string Currency = "SIM";

    public SimulatedScreens screens;

    readonly Dictionary<string, StoreProduct> _products = [];
    bool _isConnected, _isAsking;

    public event Action<IReadOnlyList<StoreProduct>>? ProductsFetched;

    public event Action<IReadOnlyList<StoreOrder>>? PurchasesFetched;

    public event Action<StoreOrder>? PurchasePending;

    public event Action<PurchaseFailure>? PurchaseFailed;

    public event Action<StoreOrder, string?>? PurchaseConfirmed;

    public event Action<Entitlement>? EntitlementChecked;

    public Task Connect()
    {
        var ended = new TaskCompletionSource();
        Keep("connect");
        Answer("connect", () =>
        {
            _isConnected = true;
            ended.SetResult();
        }, failure => ended.SetException(new InvalidOperationException($"The store can't be reached: {failure}")));
        return ended.Task;
    }

    public void FetchProducts(IReadOnlyList<ProductData> catalogue) => Answer("products", () =>
    {
        foreach (var wanted in catalogue)
        {
            if (_isConnected && ServiceSettings.Instance.productPrices.TryGetValue(wanted.id, out float price))
                _products[wanted.id] = Product(wanted, price.ToString("0.00", CultureInfo.InvariantCulture));
        }
        ProductsFetched?.Invoke([.. _products.Values]);
    });

    public void FetchPurchases() => Answer("restore", () =>
    {
        foreach (var sale in Memory.unconfirmed.ToArray())
            Deliver(sale);
        PurchasesFetched?.Invoke(Memory.owned.ConvertAll(OrderOf));
    });

    public StoreProduct? GetProduct(string id) => _products.GetValueOrDefault(id);

    public void Purchase(string id)
    {
        Keep("purchase " + id);
        if (_isAsking)
            Fail(PurchaseFailure.ExistingPurchasePending);
        else if (GetProduct(id) is not { } product)
            Fail(PurchaseFailure.ProductUnavailable);
        else if (product.Type != ProductType.Consumable && Memory.owned.Concat(Memory.unconfirmed).Any(sale => sale.productId == id))
            Fail(PurchaseFailure.DuplicateTransaction, "You own this already.");
        else
            Ask(product);
    }

    public void Confirm(StoreOrder order)
    {
        Keep("confirm " + order.TransactionId);
        Answer("confirm", () =>
        {
            if (Memory.unconfirmed.Find(sale => sale.id == order.TransactionId) is { } sale)
            {
                Memory.unconfirmed.Remove(sale);
                if (GetProduct(sale.productId) is { Type: not ProductType.Consumable })
                    Memory.owned.Add(sale);
                Remember();
            }
            PurchaseConfirmed?.Invoke(order, null);
        }, failure => PurchaseConfirmed?.Invoke(order, failure));
    }

    public void CheckEntitlement(StoreProduct product) => Answer("entitlement", () =>
    {
        var pending = Memory.unconfirmed.Find(sale => sale.productId == product.Id);
        EntitlementChecked?.Invoke(
            Memory.owned.Exists(sale => sale.productId == product.Id) ? new(product, EntitlementStatus.FullyEntitled)
            : pending is not null ? new(product, EntitlementStatus.EntitledButNotFinished, OrderOf(pending))
            : new(product, EntitlementStatus.NotEntitled));
    });

    /// <summary>Removes null entries left by a damaged file. One at the front would keep all later orders from being delivered.</summary>
    protected override void Created()
    {
        Memory.unconfirmed.RemoveAll(static sale => sale is null);
        Memory.owned.RemoveAll(static sale => sale is null);
    }

    void Ask(StoreProduct product)
    {
        _isAsking = true;
        screens.Dialog("Purchase", (ui, close) =>
        {
            close += () => _isAsking = false;
            ui.Label("Simulated purchase. No money is charged.", Text.Sentence.Of(Theme.White));
            ui.Picture(StorePictures.Of(product.Id), 104, outline: 1.8f);
            ui.Localized(Text.Heading).Apply(LocalizationTable.Store, "Product_" + product.Id);
            ui.Label("", Text.Gold.Sized(26)).Text = Writing.Price(product);
            ui.Row(() =>
            {
                ui.Button("Cancel", close + (() => Fail(PurchaseFailure.UserCancelled)), height: 48);
                ui.Button("Buy", close + (() => Pay(product)), Theme.Confirm, height: 48);
            }, gap: 8);
        }, width: 320);
    }

    /// <summary>Records a successful payment immediately, even if the game gets the answer much later.</summary>
    void Pay(StoreProduct product)
    {
        var sale = new Sale { id = "SIM-" + Guid.NewGuid().ToString("N"), productId = product.Id };
        if (Told.ConductOf("purchases", "pay") is { Failure: null, IsSilent: false })
        {
            Memory.unconfirmed.Add(sale);
            Remember();
        }
        Answer("pay", () => Deliver(sale), _ => Fail(PurchaseFailure.PaymentDeclined, "The purchase failed."));
    }

    void Deliver(Sale sale)
    {
        // If the product isn't known in this launch, the order stays saved until a launch in which the product is known.
        if (GetProduct(sale.productId) is null)
            return;
        for (int times = Told.IsOn("purchases.twice", false) ? 2 : 1; times > 0; times--)
            PurchasePending?.Invoke(OrderOf(sale));
    }

    void Fail(PurchaseFailure reason, string? notice = null) => CallLater(0, () =>
    {
        if (notice is not null)
            screens.Notice("Purchase Failed", "Nothing was bought", notice);
        PurchaseFailed?.Invoke(reason);
    });

    StoreOrder OrderOf(Sale sale)
    {
        string payload = Json.General.Write(new Dictionary<string, string> { ["json"] = Json.General.Write(sale), ["signature"] = "simulated" });
        string receipt = Json.General.Write(new Dictionary<string, string> { ["TransactionID"] = sale.id, ["Payload"] = payload });
        return new([GetProduct(sale.productId)], receipt, sale.id);
    }

    static StoreProduct Product(ProductData wanted, string price) => new(wanted.id, decimal.Parse(price, CultureInfo.InvariantCulture), Currency)
    {
        Type = wanted.productType,
        LocalizedPriceString = $"{Currency} {price}",
    };
}
