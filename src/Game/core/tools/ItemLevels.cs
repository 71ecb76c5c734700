namespace Game;

/// <summary>
/// An item's levels drive loops, and its strength multiplies all its stats. One wrong number in a saved file must not keep the game busy for
/// ever, or make a hero's health no number.
/// </summary>
public static class ItemLevels
{
    const int MostUpgrades = 10_000;
    const int MostForgeLevels = 500;

    /// <summary>Far above what any dungeon drops.</summary>
    const float MostStrength = 1000;

    /// <summary>Levels that no item can have are damaged, and fall back to those of a new item. Call this before anything counts them.</summary>
    public static void Mend(Item item)
    {
        Mend(item, "Upgrade", MostUpgrades);
        Mend(item, "ForgeLevelUpgradeLevel", MostForgeLevels);
        Mend(item, "StageMultiplier", MostStrength);
    }

    static void Mend<T>(Item item, string attribute, T most) where T : INumber<T>
    {
        var level = item.Get<T>(attribute)!;
        if (level >= T.Zero && level <= most)
            return;
        var fresh = item.Definition.Get<T>(attribute)!;
        CustomDebug.LogError($"{item}: \"{attribute}\" is {level}, which no item can reach; it is {fresh} again.");
        item.Set(attribute, fresh);
    }
}
