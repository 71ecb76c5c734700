namespace Game;

/// <summary>The player's wallet. Everybody pays in, pays and asks through the hub.</summary>
public sealed class CurrencyManager : Component
{
    /// <summary>One record for each currency, all empty unless somebody has filled the list before.</summary>
    public List<Currency> currencies = [];

    public IReadOnlyList<Currency> Currencies => currencies;

    protected override void Created()
    {
        if (currencies.Count > 0)
            return;
        foreach (var type in Enum.GetValues<CurrencyType>())
            currencies.Add(new(type));
    }

    protected override void Enabled() => Listen(true);

    protected override void Disabled() => Listen(false);

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnIncreaseCurrency, IncreaseCurrency, listens);
        EventManager.Listen(ref EventManager.OnDecreaseCurrency, ReduceCurrency, listens);
        EventManager.Listen(ref EventManager.OnGetCurrency, GetCurrency, listens);
    }

    /// <summary>Loaded records take the place of the old ones: whoever holds one asks for it again. Currencies that the save lacks stay.</summary>
    public void SetCurrenciesFromSave(List<Currency> currencies)
    {
        for (int i = 0; i < this.currencies.Count; i++)
        {
            var type = this.currencies[i].currencyType;
            var currency = this.currencies[i] = currencies.Find(loaded => loaded.currencyType == type) ?? this.currencies[i];
            currency.amount = Math.Max(currency.amount, 0);
            EventManager.CurrencyAmountChanged(type);
        }
    }

    void IncreaseCurrency(CurrencyType type, double amount)
    {
        foreach (var currency in currencies)
        {
            if (currency.currencyType == type)
                currency.amount = Math.Max(currency.amount, 0) + amount;
        }
        EventManager.CurrencyAmountChanged(type);
    }

    /// <summary>Whoever sells something compares the price with the amount first: a purse is never emptier than empty.</summary>
    void ReduceCurrency(CurrencyType type, double amount)
    {
        foreach (var currency in currencies)
        {
            if (currency.currencyType == type)
                currency.amount = Math.Max(currency.amount - amount, 0);
        }
        EventManager.CurrencyAmountChanged(type);
    }

    /// <summary>The record itself, which goes on changing.</summary>
    Currency GetCurrency(CurrencyType type) => currencies.Find(currency => currency.currencyType == type)!;
}
