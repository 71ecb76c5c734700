namespace Game;

/// <summary>Shows a price in one or two currencies, can be pressed while the wallet holds it, and pays before it calls.</summary>
public partial class BuyButton : Component
{
    public CurrencyType currencyType, currencyType2;
    public Button? button;

    /// <summary>The first is free at 0 or less; the second is none then.</summary>
    public double price, price2;

    /// <summary>None: the first label below.</summary>
    public Label? priceText;

    /// <summary>Asks before it pays. With the second switch too, whoever is called asks and pays by himself.</summary>
    public bool useStoreConfirmationPanel, useCustomConfirmationPanel;
    public Action? onClick;

    /// <summary>Writes into that question what the price is for.</summary>
    public Action<CustomLocalizedText>? namesWares;
    public bool overrideInteractableFalse;

    /// <summary>Stands in the place of "Free".</summary>
    public string customStringOnZeroPrice = "";

    bool inited;

    bool IsAffordable => price <= Wallet(currencyType) && (price2 <= 0 || price2 <= Wallet(currencyType2));

    public void Init(double price, Action? onClick)
    {
        button = Get<Button>()!;
        priceText ??= GetInChildren<Label>(inactive: true);
        (this.onClick, this.price) = (onClick, price);
        if (!inited)
            button.Clicked.Add(OnClick);
        SetPriceText();
        SetInteractibility();
        inited = true;
    }

    public virtual void Init(double price, Action? onClick, CurrencyType currencyType)
    {
        this.currencyType = currencyType;
        Init(price, onClick);
    }

    public void Init(double price, double price2, Action? onClick)
    {
        this.price2 = price2;
        Init(price, onClick);
    }

    /// <summary>Words such as "Sold" in the place of the price.</summary>
    public void SetPriceTextFromOutside(LocalizationTable localizationTable, string key, bool caps) =>
        priceText!.Say(() =>
        {
            string words = StringTables.Resolve(localizationTable, key);
            return caps ? Localizer.ToUpper(words) : words;
        });

    public void OverrideInteractableFalse(bool setInteractableFalse)
    {
        overrideInteractableFalse = setInteractableFalse;
        SetInteractibility();
    }

    public virtual void SetInteractibility() => button?.Interactable = IsAffordable && !overrideInteractableFalse;

    public void CurrencyAmountChanged(CurrencyType type) => SetInteractibility();

    public void OnClick()
    {
        if (!useStoreConfirmationPanel)
            Purchase();
        else if (!useCustomConfirmationPanel)
            EventManager.OpenStoreConfirmationPanel(Purchase, price);
        else
            onClick?.Invoke();
    }

    public void Purchase()
    {
        if (!IsAffordable)
            return;
        // Whoever hears of the first payment may set new prices.
        var (second, action) = (price2, onClick);
        EventManager.DecreaseCurrency(currencyType, Math.Max(0, price));
        if (second > 0)
            EventManager.DecreaseCurrency(currencyType2, second);
        action?.Invoke();
        SetInteractibility();
    }

    public void SetPriceText()
    {
        // Whoever taps a gift twice doesn't mean to pay.
        button?.Meaning = price > 0 ? null : $"Free: {Object.Path}";
        if (price > 0)
            priceText!.Say(() => Amount(currencyType, price) + (price2 > 0 ? " +<nobr><space=0.03em>" + Amount(currencyType2, price2) : ""));
        else if (customStringOnZeroPrice != "")
            priceText!.Text = customStringOnZeroPrice;
        else
            priceText!.Say(static () => StringTables.Resolve(LocalizationTable.UI, "Free"));
    }

    protected override void Enabled()
    {
        SetInteractibility();
        EventManager.OnCurrencyAmountChanged += CurrencyAmountChanged;
    }

    protected override void Disabled() => EventManager.OnCurrencyAmountChanged -= CurrencyAmountChanged;

    /// <summary>Whoever has switched it off from outside has his own reason.</summary>
    LocalizedString? WhatIsLacking() => IsAffordable || overrideInteractableFalse ? null
        : new LocalizedString(LocalizationTable.UI, $"NotEnough{(price > Wallet(currencyType) ? currencyType : currencyType2)}");

    static double Wallet(CurrencyType currency) => EventManager.GetCurrency(currency).amount;

    static string Amount(CurrencyType currency, double amount) => $"<sprite index={Writing.SpriteOf(currency)}>{Writing.Short(amount)}";
}

/// <summary>The forge's form: while it can't be pressed, it may say why instead of naming the price.</summary>
public sealed partial class BuyButtonCraftPanel : BuyButton
{
    public bool useCustomTextOnNotEnoughCurrency;
    public Label? customTextForNotEnoughCurrency;

    /// <summary>They come and go with the price.</summary>
    public List<SceneObject> objectsToDisableIfNotEnoughCurrencyAndCustomTextForNotEnable = [];

    public override void SetInteractibility()
    {
        base.SetInteractibility();
        bool saysWhy = useCustomTextOnNotEnoughCurrency && button is { Interactable: false };
        priceText?.Object.SetActive(!saysWhy);
        customTextForNotEnoughCurrency?.Object.SetActive(saysWhy);
        foreach (var thing in objectsToDisableIfNotEnoughCurrencyAndCustomTextForNotEnable)
            thing.SetActive(!saysWhy);
    }

    public void SetCustomTextForNotEnoughCurrencyFromOutside(string key, LocalizationTable localizationTable) =>
        customTextForNotEnoughCurrency!.Get<CustomLocalizedText>()!.Apply(localizationTable, key);
}
