namespace Game;

/// <summary>Keeps the player's money.</summary>
public sealed class CurrencyManager : Component
{
    /// <summary>One record for each currency, even if the player has none of it.</summary>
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

    /// <summary>
    /// Replaces the records by the loaded ones, so references to the old records
    /// become invalid. Currencies that aren't in the save stay as they are.
    /// </summary>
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

    /// <summary>Takes money from the player. The caller must check first that there is enough, because the amount stops at 0.</summary>
    void ReduceCurrency(CurrencyType type, double amount)
    {
        foreach (var currency in currencies)
        {
            if (currency.currencyType == type)
                currency.amount = Math.Max(currency.amount - amount, 0);
        }
        EventManager.CurrencyAmountChanged(type);
    }

    /// <summary>Returns the record itself, not a copy.</summary>
    Currency GetCurrency(CurrencyType type) => currencies.Find(currency => currency.currencyType == type)!;
}
