/*
 * Checks how ItemMigrationFixer recognises saved item stats that cannot come from the item's
 * definition, and how it restores them. Thing builds an item from a definition with known base
 * stats, and a test then overwrites one stat on the item, as a damaged save would. IsCorrupted
 * compares the two, and the repair writes a plausible value back. The constructor prepares the
 * affix table and the recalculation event before any item is judged.
 */
namespace Game.Tests;

public sealed class ItemRepairTests : IDisposable
{
    readonly CoreGame _game = new();
    readonly ItemMigrationFixer _fixer = new();

    public ItemRepairTests()
    {
        _game.Tables.itemStatBonusSO_Bases = [new ItemStatBonusSO { id = 2, maxBonusAmount = 20 }];
        // The handler does nothing, so a recalculation raised through this event changes no stat
        // here.
        EventManager.OnRecalculateItemStats += _ => { };
    }

    public void Dispose() => _game.Dispose();

    static Item Thing(Rarity rarity, ElementType element, float stage, float damage, float defence) => new(
        new ItemDefinition { Name = "Thing", id = 1, category = new() }
            .With("Rarity", rarity)
            .With("ElementType", element)
            .With("StageMultiplier", stage)
            .With("BaseDamage", damage)
            .With("BaseDefence", defence)
            .With("BaseHealth", 0f)
            .With("ItemBonusStats", ""));

    /// <summary>
    /// The Epic rows fit an expected value of 30 with a tenth either way, so 33 passes and 33.5
    /// does not. The Common rows fit an expected value of 5, where a tenth would be tiny and a
    /// margin of 2 applies: 7 passes, 2.9 does not.
    /// </summary>
    [Theory]
    [InlineData(Rarity.Epic, 1.5f, 10, 33, false)]
    [InlineData(Rarity.Epic, 1.5f, 10, 33.5f, true)]
    [InlineData(Rarity.Common, 1, 5, 7, false)]
    [InlineData(Rarity.Common, 1, 5, 2.9f, true)]
    public void AStatMayBeATenthOff(Rarity rarity, float stage, float template, float stored, bool isSuspicious)
    {
        var item = Thing(rarity, ElementType.NA, stage, 0, template);
        item.Set("BaseDefence", stored);
        Assert.Equal(isSuspicious, _fixer.IsCorrupted(item, out var report, false));
        // IsValid says that the item could be judged, not that its stats are right. The verdict is
        // in the return value and in Reason.
        Assert.Equal((true, isSuspicious), (report.IsValid, report.Reason != "OK"));
        // The repair also returns true for an item that had nothing wrong.
        Assert.True(_fixer.RepairCorruptedItemFromAuthoritativeData(item, false));
        Assert.False(_fixer.IsCorrupted(item, out _, false));
    }

    /// <summary>
    /// An element increases a weapon's damage. By how much is worked out from the saved damage.
    /// If that gives an impossible value, the average increase is used, or none for mythic items.
    /// </summary>
    [Theory]
    [InlineData(Rarity.Legendary, 26 * 1.1f, false, 26 * 1.1f)]
    [InlineData(Rarity.Legendary, 26 * 1.3f, true, 26 * 1.115f)]
    [InlineData(Rarity.Mythic, 100, false, 100)]
    [InlineData(Rarity.Mythic, 300, true, 100)]
    public void AWeaponsElementCounts(Rarity rarity, float stored, bool isSuspicious, float repaired)
    {
        var item = Thing(rarity, ElementType.Fire, 1, 10, 0);
        item.Set("BaseDamage", stored);
        Assert.Equal(isSuspicious, _fixer.IsCorrupted(item, out _, false));
        _fixer.RepairCorruptedItemFromAuthoritativeData(item, false);
        Assert.Equal(repaired, item.Get<float>("BaseDamage"), .001f);
    }

    [Fact]
    public void WithoutItsRollsAnItemCannotBeJudged()
    {
        var bare = new Item(new ItemDefinition { Name = "Bare", category = new() }.With("BaseDefence", 5f));
        // False also means "could not be judged", so a caller has to look at IsValid before
        // relying on it.
        Assert.False(_fixer.IsCorrupted(bare, out var report, false));
        Assert.Equal((false, "Bare", "Missing StageMultiplier or Rarity"), (report.IsValid, report.ItemName, report.Reason));
        Assert.False(_fixer.RepairCorruptedItemFromAuthoritativeData(bare, false));
        Assert.False(_fixer.IsCorrupted(null, out report, false));
        Assert.Equal(("Unknown", "Null item/definition"), (report.ItemName, report.Reason));
    }
}
