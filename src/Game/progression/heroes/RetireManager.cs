namespace Game;

/// <summary>The lasting bonuses that Medals buy. Everybody asks for their values by id; whoever sells a level takes the price.</summary>
public sealed partial class RetireManager : Component
{
    /// <summary>The main quests are all done.</summary>
    const int LastChapter = 999;

    /// <summary>One for each definition, in their order.</summary>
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

    /// <summary>Upgrades that the save lacks stand at level 0. One beyond the last, as from when steps were smaller, is the last.</summary>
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

    /// <summary>Bought at least once.</summary>
    public bool IsUnlocked(int id) => GetRetireUpgrade(id) is { level: not 0 };

    /// <summary>The player has come far enough for it.</summary>
    public bool IsUnlockable(int id)
    {
        if (GetRetireUpgrade(id) is null || GetRetireUpgradeSO(id) is not { } definition)
            return false;
        if (definition.unlockWithChapter)
            return definition.unlockChapter <= (EventManager.GetMainQuest()?.questSo.index ?? LastChapter);
        int won = GlobalVariables.Instance.allDungeons.Count(dungeon => dungeon.InvasionModeData.highestCompletedTier >= definition.unlockTier);
        return won >= definition.unlockTierDungeonCompletionCount;
    }

    /// <summary>There is another level, and the player has the Medals for it.</summary>
    public bool IsUpgradeable(int id) =>
        HasNextLevel(id) && CalculatePrice(id, -1) <= EventManager.GetCurrency(CurrencyType.Medal).amount;

    /// <summary>Medals for the step from this level to the next; -1 stands for the current one.</summary>
    public double CalculatePrice(int id, int level)
    {
        if (GetRetireUpgradeSO(id) is not { } definition)
            return 0;
        double price = MyTools.Instance.CalculateIncreaseUsingFormula(definition.priceCalculationFormula,
            definition.basePrice, definition.priceIncrease, OrCurrent(id, level), definition.forceMinIncrease_Price);
        return Math.Round(price, MidpointRounding.AwayFromZero);
    }

    /// <summary>Fights ask for it all the time. An upgrade that the game lacks gives nothing.</summary>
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
