namespace Game;

/// <summary>Base class for the cards of products that the purchasing service sells.</summary>
public abstract class StoreInApp_Base : Component
{
    public string inAppId = "";
    public Label priceText;
    public Button button;

    bool _hasPrice;

    /// <summary>Whether the button is enabled. False until the price is known.</summary>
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

    /// <summary>Asks for the price until it is known, because the service may answer only after the store was opened.</summary>
    protected override void Frame()
    {
        if (!_hasPrice)
            AskForPrice();
        button.Interactable = CanBePressed;
    }

    /// <summary>Adds the button that shows the price. Until the price is known, the button says "Unavailable".</summary>
    private protected Button PriceButton(Ui ui, Action click, float height) =>
        button = ui.Button("", click, Theme.Confirm, height: height, more: () =>
            priceText = ui.Label("Unavailable", Text.Value.Sized(height * .46f)).Named("Price"))
            .SaysWhy("The price hasn't loaded yet", () => !_hasPrice).Named("Purchase");

    void AskForPrice()
    {
        if (EventManager.GetProduct(inAppId) is not { } product)
            return;
        _hasPrice = true;
        SetTexts(product);
    }
}
