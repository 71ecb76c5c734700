namespace Game;

/// <summary>
/// Ids of the things that contracts count. <see cref="EventManager.ContractRequirementIncreased"/> reports progress under these ids.
/// </summary>
public static class ContractKind
{
    public const int KilledEnemy = 1, NamedDungeon = 2, NamedDungeonInTime = 3, AnyDungeon = 4, NamedBoss = 5, OpenedChest = 6, StoreChest = 7;
    public const int UsedUltimate = 8, NewItem = 9, NewHero = 10, EnhancedItem = 11, CombinedItem = 12, Bonus = 13;
}
