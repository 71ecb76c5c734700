namespace Game;

/// <summary>Tells a service what players do. Nothing waits for it; while no service is connected, the debug log is all that hears of it.</summary>
public class AnalyticsManager
{
    public static AnalyticsManager Instance { get; } = new();

    public void CharacterLevelUp(int level) => Design($"Character:Level:{level}");

    public void CharacterUpgrade(int level) => Design($"Character:Upgrade:{level}");

    public void ItemUpgrade(int level) => Design($"Item:Upgrade:{level}");

    public void SkillUpgraded(int id, int level) => Design($"Skill:Assign:{id}:{level}");

    public void CharacterEquip(Character_Data cData) => Design($"Character:Equip:{cData.characterClass}:{cData.characterRarity}");

    public void ItemEquip(Rarity rarity) => Design($"Item:Equip:{rarity}");

    public void SkillAssigned(int id) => Design($"Skill:Assign:{id}");

    public void NumberOfItemsInInventory(int dungeonId, int itemCount) => Design($"Inventory:ItemCount:Dungeon {dungeonId}");

    public void ClickOnEnemy() => Design("InGame:Click:Enemy");

    public void ClickOnVase() => Design("InGame:Click:Vase");

    public void ClickOnChest() => Design("InGame:Click:Chest");

    public void DungeonStart(DungeonData_SO dungeonSO) => Design($"Start:Dungeon {dungeonSO.id}");

    public void DungeonFinished(DungeonData_SO dungeonSO, bool isCompleted) => Design($"{(isCompleted ? "Complete" : "Fail")}:Dungeon {dungeonSO.id}");

    /// <summary>The player has gained money.</summary>
    public void ResourceFlow(CurrencyType currency, double amount, string source, string source2) =>
        Resource("Source", currency, amount, source, source2);

    /// <summary>The player has spent money.</summary>
    public void ResourceSink(CurrencyType currency, double amount, string source, string source2) =>
        Resource("Sink", currency, amount, source, source2);

    static void Design(string name) => CustomDebug.Log("[Analytics] " + name);

    static void Resource(string flow, CurrencyType currency, double amount, string itemType, string itemId)
    {
        if (amount != 0)
            CustomDebug.Log($"[Analytics] {flow}:{currency}:{itemType}:{itemId} {amount}");
    }
}
