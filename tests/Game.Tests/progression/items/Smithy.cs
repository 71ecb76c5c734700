/*
 * Sets up a game in which tests define items, forge them and read what this sets off. Creating the
 * object starts the shop's game first, then hooks the contract event and fills the tables. Forge
 * builds on Define, which adds one new kind for every call. Dispose must run at the end to release
 * the error log and the shop.
 */
using Tests;

namespace Game.Tests;

/// <summary>Creates items with chosen stats, and records the errors and the progress of contracts that this causes.</summary>
sealed class Smithy : IDisposable
{
    readonly ItemShop _shop = new();
    readonly ErrorLog _errors = new();
    uint _lastId = 1000;

    public Smithy()
    {
        EventManager.OnContractRequirementIncreased += (id, amount, _) => Contracts.Add((id, amount));
        Tables.controlledRandomValues = [new() { randomName = "ItemAffixPerfectChance", increaseValue = .5f, successPercentage = 1 }];
        new SceneObject("Upgrades").Add<ItemUpgradeManager>();
    }

    public CoreGame Game => _shop.Game;

    public GameConstants Tables => Game.Tables;

    public List<(int Id, double Amount)> Contracts { get; } = [];

    public List<string> Errors => _errors;

    public ItemDefinition Define(
        string name, Rarity rarity = Rarity.Common, string category = "Sword", CharacterClass characterClass = CharacterClass.Warrior,
        float damage = 0, float defence = 0, float health = 0, string affixes = "") =>
        Kinds.Add(name, ++_lastId, category, rarity, characterClass, damage, defence, health, affixes);

    /// <summary>Creates an item with a definition of its own. Its stats aren't calculated yet.</summary>
    public Item Forge(
        Rarity rarity = Rarity.Common, float stage = 1, int upgrade = 1, float damage = 0, float defence = 0, float health = 0)
    {
        // The name is built before Define raises the number, so the first forged item is called
        // "Item 1000" but its definition has the id 1001.
        var item = new Item(Define($"Item {_lastId}", rarity, damage: damage, defence: defence, health: health));
        item.Set("StageMultiplier", stage);
        item.Set("Upgrade", upgrade);
        return item;
    }

    public void Dispose()
    {
        _errors.Dispose();
        _shop.Dispose();
    }
}
