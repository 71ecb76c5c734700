namespace Game;

/// <summary>
/// Repairs damaged levels and strengths of items. The game loops over levels and multiplies an item's stats by its strength, so one wrong
/// number in a save could freeze the game or turn a hero's health into NaN.
/// </summary>
public static class ItemLevels
{
    const int MostUpgrades = 10_000;
    const int MostForgeLevels = 500;

    /// <summary>The highest strength that is accepted. Dropped items stay far below it.</summary>
    const float MostStrength = 1000;

    /// <summary>
    /// Checks the item's levels and strength. Replaces impossible values by those of a new item. Must run before other code uses these
    /// values.
    /// </summary>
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
