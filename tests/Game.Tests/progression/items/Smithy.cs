using Tests;

namespace Game.Tests;

/// <summary>Makes kinds of items to measure, and listens to what their makers say.</summary>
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

    /// <summary>An item of a kind of its own, as strong as wanted. Nobody has worked out its stats yet.</summary>
    public Item Forge(
        Rarity rarity = Rarity.Common, float stage = 1, int upgrade = 1, float damage = 0, float defence = 0, float health = 0)
    {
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
