namespace Game;

/// <summary>How much the player has of one currency.</summary>
public sealed class Currency(CurrencyType type)
{
    public double amount;
    public CurrencyType currencyType = type;

    public CurrencyType CurrencyType => currencyType;
}

/// <summary>An amount of one currency, as a reward.</summary>
public struct CurrencyDroppedAmount
{
    public CurrencyType currencyType;
    public double amount;
}
