namespace Game;

/// <summary>
/// Trains heroes for gold: each step raises damage, health and defence at once. Price and highest level are up to the caller.
/// Levels 1 to 500 follow the campaign's growth from its first to its last dungeon.
/// </summary>
public sealed class UpgradeManager : Component
{
    const double StagesPerLevel = 145.0 / 499;
    const int LastLevel = 500;

    /// <summary>From here on, prices bend towards those of the last level.</summary>
    const int LastPlainPrice = 100;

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

    /// <summary>Only the level is saved; the value follows from it.</summary>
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

    /// <summary>So does the price, before remote tuning.</summary>
    public void SetUpgradePriceAtTheStart(Upgrade upgrade, Character_Data characterData) =>
        upgrade.upgradePrice = CalcPrice(DamageBasePrice(characterData, upgrade.upgradeLevel), upgrade.upgradeLevel);

    /// <summary>Gold for the next step. All three records quote the same.</summary>
    public double GetUpgradePrice(Upgrade upgrade, Character_Data characterData) =>
        upgrade.upgradePrice = CalcPrice(DamageBasePrice(characterData, upgrade.upgradeLevel), upgrade.upgradeLevel)
            * RemoteConfigManager.GetRemoteValue("HeroUpgradePriceMultiplier", 1.0);

    public double GetNextLevelDamageIncreaseValue(Upgrade upgrade, Character_Data characterData) =>
        CalcValue(DamageBaseStat(characterData, upgrade.upgradeLevel + 1), upgrade.upgradeLevel + 1);

    public double GetNextLevelDefenceIncreaseValue(Upgrade upgrade, Character_Data characterData) =>
        CalcValue(DefenceBaseStat(characterData, upgrade.upgradeLevel + 1), upgrade.upgradeLevel + 1);

    public double GetNextLevelHealthIncreaseValue(Upgrade upgrade, Character_Data characterData) =>
        CalcValue(HealthBaseStat(characterData, upgrade.upgradeLevel + 1), upgrade.upgradeLevel + 1);

    // ------------------------------------------------------------ the curves; players know their numbers, so every digit counts

    /// <summary>Never below the level itself.</summary>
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
        if (level <= LastPlainPrice)
            return plain;
        double lastPrice = 10 * (LastLevel + 1) * Math.Sqrt((Stage(LastLevel) + 1) * ((int)characterData.characterRarity + 1)) * .6 * 1.4;
        float progress = Math.Clamp((level - LastPlainPrice) / (float)(LastLevel - LastPlainPrice), 0, 1);
        return plain * (1 + (lastPrice / Math.Max(plain * PriceGrowth(LastLevel), 1) - 1) * Math.Pow(progress, 1.25));
    }

    static double PriceGrowth(int level) => Math.Pow(level, 1.585) + 30;

    /// <summary>Place in the campaign that a level of training belongs to.</summary>
    static double Stage(int level) => 1 + (level - 1) * StagesPerLevel;

    static double RarityFactor(Character_Data hero) => Math.Pow(1.3, (int)hero.characterRarity);
}
