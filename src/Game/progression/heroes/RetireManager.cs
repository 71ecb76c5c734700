namespace Game;

/// <summary>
/// Keeps the lasting bonuses that the player buys with Medals. The caller of <see cref="IncreaseLevel"/> must take the price.
/// </summary>
public sealed partial class RetireManager : Component
{
    /// <summary>Chapter that counts as reached when all main quests are done.</summary>
    const int LastChapter = 999;

    /// <summary>The player's upgrades: one for each definition, in the same order.</summary>
    public List<RetireUpgrade> retireUpgrades = [];

    static List<RetireUpgrade_SO> RetireUpgradeSOs => GameConstants.Instance.retireUpgrades;

    protected override void Enabled() => Listen(true);

    protected override void Disabled() => Listen(false);

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnGetRetireUpgrade, GetRetireUpgrade, listens);
        EventManager.Listen(ref EventManager.OnGetRetireUpgrades, GetRetireUpgrades, listens);
        EventManager.Listen(ref EventManager.OnIsRetireUpgradeUnlocked, IsUnlocked, listens);
        EventManager.Listen(ref EventManager.OnIsRetireUpgradeUnlockable, IsUnlockable, listens);
        EventManager.Listen(ref EventManager.OnIsRetireUpgradeUpgradable, IsUpgradeable, listens);
        EventManager.Listen(ref EventManager.OnGetRetireUpgradeCost, CalculatePrice, listens);
        EventManager.Listen(ref EventManager.OnGetRetireUpgradeValue, CalculateValue, listens);
        EventManager.Listen(ref EventManager.OnGetRetireUpgradeSO, GetRetireUpgradeSO, listens);
        EventManager.Listen(ref EventManager.OnIncreaseRetireUpgradeLevel, IncreaseLevel, listens);
    }

    /// <summary>
    /// Sets the upgrades to their saved levels. Upgrades that aren't in the save get level 0. A saved level above the upgrade's highest
    /// level is lowered to it.
    /// </summary>
    public void Load(List<RetireUpgradeSaveData> retireUpgradeSaveDatas)
    {
        retireUpgrades.Clear();
        foreach (var definition in RetireUpgradeSOs)
            retireUpgrades.Add(new() { id = definition.ID });
        const string key = RetireUpgradeSaveDatas.Key;
        string text = Preferences.GetText(key);
        SavedText.TakeEach(key, text, retireUpgradeSaveDatas, saved =>
        {
            if (GetRetireUpgrade(saved.ID) is { } upgrade && saved.level >= 0)
                upgrade.level = Math.Min(saved.level, GetRetireUpgradeSO(saved.ID)!.maxLevel);
            else
                SavedText.Skip(key, text, $"level {saved.level} of the retire upgrade {saved.ID}");
        });
    }

    public RetireUpgrade? GetRetireUpgrade(int id)
    {
        foreach (var upgrade in retireUpgrades)
        {
            if (upgrade.id == id)
                return upgrade;
        }
        return null;
    }

    public List<RetireUpgrade> GetRetireUpgrades() => retireUpgrades;

    public RetireUpgrade_SO? GetRetireUpgradeSO(int id)
    {
        foreach (var definition in RetireUpgradeSOs)
        {
            if (definition.ID == id)
                return definition;
        }
        return null;
    }

    /// <summary>Returns whether the upgrade's level is above 0.</summary>
    public bool IsUnlocked(int id) => GetRetireUpgrade(id) is { level: not 0 };

    /// <summary>
    /// Returns whether the player has reached the required chapter, or has won enough dungeons at the required world tier or above.
    /// </summary>
    public bool IsUnlockable(int id)
    {
        if (GetRetireUpgrade(id) is null || GetRetireUpgradeSO(id) is not { } definition)
            return false;
        if (definition.unlockWithChapter)
            return definition.unlockChapter <= (EventManager.GetMainQuest()?.questSo.index ?? LastChapter);
        int won = GlobalVariables.Instance.allDungeons.Count(dungeon => dungeon.InvasionModeData.highestCompletedTier >= definition.unlockTier);
        return won >= definition.unlockTierDungeonCompletionCount;
    }

    /// <summary>Returns whether the upgrade has another level and the player has enough Medals for it.</summary>
    public bool IsUpgradeable(int id) =>
        HasNextLevel(id) && CalculatePrice(id, -1) <= EventManager.GetCurrency(CurrencyType.Medal).amount;

    /// <summary>Returns the price, in Medals, of the step from this level to the next. Level -1 stands for the current level.</summary>
    public double CalculatePrice(int id, int level)
    {
        if (GetRetireUpgradeSO(id) is not { } definition)
            return 0;
        double price = MyTools.Instance.CalculateIncreaseUsingFormula(definition.priceCalculationFormula,
            definition.basePrice, definition.priceIncrease, OrCurrent(id, level), definition.forceMinIncrease_Price);
        return Math.Round(price, MidpointRounding.AwayFromZero);
    }

    /// <summary>
    /// Returns the upgrade's bonus at this level, or 0 if there is no such upgrade. Level
    /// -1 stands for the current level. Fights call this very often, so it must stay fast.
    /// </summary>
    public double CalculateValue(int id, int level)
    {
        level = OrCurrent(id, level);
        if (level == 0 || GetRetireUpgradeSO(id) is not { } definition)
            return 0;
        return MyTools.Instance.CalculateIncreaseUsingFormula(definition.valueCalculationFormula,
            definition.baseValue, definition.valueIncrease, level, definition.forceMinIncrease_Value);
    }

    public void IncreaseLevel(int id)
    {
        if (HasNextLevel(id))
            GetRetireUpgrade(id)!.level++;
    }

    bool HasNextLevel(int id) => GetRetireUpgrade(id) is { } upgrade && upgrade.level < GetRetireUpgradeSO(id)?.maxLevel;

    int OrCurrent(int id, int level) => level == -1 ? GetRetireUpgrade(id)?.level ?? 0 : level;
}
