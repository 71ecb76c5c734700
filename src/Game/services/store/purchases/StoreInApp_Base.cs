namespace Game;

/// <summary>The card of something that the purchasing service sells.</summary>
public abstract class StoreInApp_Base : Component
{
    public string inAppId = "";
    public Label priceText;
    public Button button;

    bool _hasPrice;

    /// <summary>Without a price a tap could buy nothing.</summary>
    protected virtual bool CanBePressed => _hasPrice;

    public string GetInAppID() => inAppId;

    public virtual void Init()
    {
        _hasPrice = false;
        AskForPrice();
        button.Interactable = CanBePressed;
    }

    public void SetTexts(StoreProduct product) => priceText.Say(() => Writing.Price(product));

    public virtual void OnClickBuy() => EventManager.Purchase(inAppId, OnPurchaseComplete);

    public abstract void OnPurchaseComplete();

    /// <summary>The service may answer while the store is open.</summary>
    protected override void Frame()
    {
        if (!_hasPrice)
            AskForPrice();
        button.Interactable = CanBePressed;
    }

    /// <summary>Says that there is no price, until there is one.</summary>
    private protected Button PriceButton(Ui ui, Action click, float height) =>
        button = ui.Button("", click, Theme.Confirm, height: height, more: () =>
            priceText = ui.Label("Unavailable", Text.Value.Sized(height * .46f)).Named("Price"))
            .SaysWhy("The store has named no price yet", () => !_hasPrice).Named("Purchase");

    void AskForPrice()
    {
        if (EventManager.GetProduct(inAppId) is not { } product)
            return;
        _hasPrice = true;
        SetTexts(product);
    }
}
