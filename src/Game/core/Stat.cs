namespace Game;

/// <summary>The value of one of a hero's stats.</summary>
public sealed class Stat(StatType type, double value)
{
    public StatType statType = type;
    public double value = value;

    public StatType StatEnum => statType;
    public double Value { get => value; set => this.value = value; }
}

/// <summary>One kind of training of a hero, with its level, price and value.</summary>
public sealed class Upgrade(int upgradeLevel, UpgradeType upgradeType)
{
    public UpgradeType upgradeType = upgradeType;
    public CurrencyType currencyType = CurrencyType.Gold;
    public int upgradeLevel = upgradeLevel;
    public double upgradePrice = 10;
    public double value;

    public UpgradeType UpgradeType => upgradeType;
    public CurrencyType CurrencyType => currencyType;
    public int UpgradeLevel { get => upgradeLevel; set => upgradeLevel = value; }
    public double UpgradePrice { get => upgradePrice; set => upgradePrice = value; }
    public double Value { get => value; set => this.value = value; }
}
