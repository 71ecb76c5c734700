namespace Game;

/// <summary>An item's levels drive loops. One wrong number in a saved file must not keep the game busy for ever.</summary>
public static class ItemLevels
{
    const int MostUpgrades = 10_000;
    const int MostForgeLevels = 500;

    /// <summary>Levels that no item can have are damaged, and fall back to those of a new item. Call this before anything counts them.</summary>
    public static void Mend(Item item)
    {
        Mend(item, "Upgrade", MostUpgrades);
        Mend(item, "ForgeLevelUpgradeLevel", MostForgeLevels);
    }

    static void Mend(Item item, string attribute, int most)
    {
        int level = item.Get<int>(attribute);
        if (level >= 0 && level <= most)
            return;
        int fresh = item.Definition.Get<int>(attribute);
        CustomDebug.LogError($"{item}: \"{attribute}\" is {level}, which no item can reach; it is {fresh} again.");
        item.Set(attribute, fresh);
    }
}
