namespace Game;

/// <summary>
/// Trains heroes: each level raises damage, health and defence together. The caller must take the price and check the highest level.
/// </summary>
public sealed class UpgradeManager : Component
{
    const double StagesPerLevel = 145.0 / 499;
    const int LastLevel = 500;

    /// <summary>Highest level whose price follows the simple formula. Above it, prices rise faster.</summary>
    const int LastSimplePriceLevel = 100;

    protected override void Enabled() => Listen(true);

    protected override void Disabled() => Listen(false);

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnUpgrade, UpgradeEvent, listens);
        EventManager.Listen(ref EventManager.OnSetCharacterUpgradeValueAtStart, SetUpgradeAtStart, listens);
        EventManager.Listen(ref EventManager.OnSetUpgradePriceAtTheStart, SetUpgradePriceAtTheStart, listens);
        EventManager.Listen(ref EventManager.OnGetCharacterUpgradePrice, GetUpgradePrice, listens);
    }

    public void UpgradeEvent(Character_Data characterData)
    {
        foreach (var upgrade in characterData.upgrades)
        {
            upgrade.upgradeLevel++;
            SetUpgradeAtStart(upgrade, characterData);
            SetUpgradePriceAtTheStart(upgrade, characterData);
        }
        if (characterData.upgrades is [var first, ..])
            AnalyticsManager.Instance.CharacterUpgrade(first.upgradeLevel);
    }

    /// <summary>Calculates an upgrade's value from its level. The value itself isn't saved.</summary>
    public void SetUpgradeAtStart(Upgrade upgrade, Character_Data characterData)
    {
        int level = upgrade.upgradeLevel;
        upgrade.value = upgrade.upgradeType switch
        {
            UpgradeType.DamageIncrease => CalcValue(DamageBaseStat(characterData, level), level),
            UpgradeType.HealthIncrease => CalcValue(HealthBaseStat(characterData, level), level),
            UpgradeType.DefenseIncrease => CalcValue(DefenceBaseStat(characterData, level), level),
            _ => upgrade.value,
        };
    }

    /// <summary>Calculates an upgrade's price from its level, without the factor from the remote config.</summary>
    public void SetUpgradePriceAtTheStart(Upgrade upgrade, Character_Data characterData) =>
        upgrade.upgradePrice = CalcPrice(DamageBasePrice(characterData, upgrade.upgradeLevel), upgrade.upgradeLevel);

    /// <summary>
    /// Returns how much Gold the next training costs. A training raises all
    /// three upgrades at once, so the price is the same for each of them.
    /// </summary>
    public double GetUpgradePrice(Upgrade upgrade, Character_Data characterData) =>
        upgrade.upgradePrice = CalcPrice(DamageBasePrice(characterData, upgrade.upgradeLevel), upgrade.upgradeLevel)
            * RemoteConfigManager.GetRemoteValue("HeroUpgradePriceMultiplier", 1.0);

    public double GetNextLevelDamageIncreaseValue(Upgrade upgrade, Character_Data characterData) =>
        CalcValue(DamageBaseStat(characterData, upgrade.upgradeLevel + 1), upgrade.upgradeLevel + 1);

    public double GetNextLevelDefenceIncreaseValue(Upgrade upgrade, Character_Data characterData) =>
        CalcValue(DefenceBaseStat(characterData, upgrade.upgradeLevel + 1), upgrade.upgradeLevel + 1);

    public double GetNextLevelHealthIncreaseValue(Upgrade upgrade, Character_Data characterData) =>
        CalcValue(HealthBaseStat(characterData, upgrade.upgradeLevel + 1), upgrade.upgradeLevel + 1);

    // ------------------------------------------------------------ formulas: players know their results, so no digit may change

    /// <summary>Returns the value of an upgrade, which is at least as high as the level.</summary>
    public static double CalcValue(double baseStat, int level)
    {
        double progress = (level - 1) / (LastLevel - 1.0);
        double shape = (1 - .5 * progress) * (.18 + .82 * Math.Pow(progress, .9));
        return Math.Max(Math.Round(baseStat * .876 * Math.Pow(level, .91) * shape), level);
    }

    public static double DamageBaseStat(Character_Data characterData, int level) =>
        RarityFactor(characterData) * (MathF.Sqrt((float)Stage(level)) + 1);

    public static double DefenceBaseStat(Character_Data characterData, int level) => DamageBaseStat(characterData, level);

    public static double HealthBaseStat(Character_Data characterData, int level) =>
        RarityFactor(characterData) * (10 * MathF.Sqrt((float)Stage(level)) + 10);

    public static double CalcPrice(double basePrice, int level) => Math.Max(Math.Round(PriceGrowth(level) * basePrice), 1);

    public static double DamageBasePrice(Character_Data characterData, int level)
    {
        double plain = RarityFactor(characterData) * 1.37;
        if (level <= LastSimplePriceLevel)
            return plain;
        double lastPrice = 10 * (LastLevel + 1) * Math.Sqrt((Stage(LastLevel) + 1) * ((int)characterData.characterRarity + 1)) * .6 * 1.4;
        float progress = Math.Clamp((level - LastSimplePriceLevel) / (float)(LastLevel - LastSimplePriceLevel), 0, 1);
        return plain * (1 + (lastPrice / Math.Max(plain * PriceGrowth(LastLevel), 1) - 1) * Math.Pow(progress, 1.25));
    }

    static double PriceGrowth(int level) => Math.Pow(level, 1.585) + 30;

    /// <summary>Maps the training levels 1 to 500 evenly to values from 1 to 146.</summary>
    static double Stage(int level) => 1 + (level - 1) * StagesPerLevel;

    static double RarityFactor(Character_Data hero) => Math.Pow(1.3, (int)hero.characterRarity);
}
