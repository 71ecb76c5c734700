namespace Game.Tests;

public sealed class AffixTests : IDisposable
{
    readonly CoreGame _game = new();

    public AffixTests()
    {
        _game.Tables.itemCategoryNamesByEnums =
        [
            new() { itemType = ItemType.Weapon, itemCategoryName = "Weapon" },
            new() { itemType = ItemType.Helm, itemCategoryName = "Helm" },
            new() { itemType = ItemType.Weapon, itemCategoryName = "Sword" },
        ];
        _game.Tables.equipmentSlotTypeItemTypeByCharacterClasses =
        [
            Slot(EquipmentSlotType.Weapon, CharacterClass.Warrior),
            Slot(EquipmentSlotType.OffhandWeapon, CharacterClass.Warrior, CharacterClass.Rogue),
        ];
        _game.Tables.itemMaxLevels = [new() { rarity = Rarity.Rare, maxLevel = 20 }, new() { rarity = Rarity.Legendary, maxLevel = 40 }];
    }

    public void Dispose() => _game.Dispose();

    static EquipmentSlotTypeItemTypeByCharacterClass Slot(EquipmentSlotType slot, params CharacterClass[] classes) =>
        new() { itemType = ItemType.Weapon, slotType = slot, characterClassess = [.. classes] };

    static Item Sword(CharacterClass characterClass = CharacterClass.Warrior, Rarity rarity = Rarity.Rare) => new(
        new ItemDefinition { Name = "Sword of Tests", id = 77, category = new() { Name = "Sword", parents = [new() { Name = "Weapon" }] } }
            .With("CharacterClass", characterClass)
            .With("Rarity", rarity)
            .With("ForgeLevelUpgradeLevel", 2)
            .With("ItemBonusStats", "")
            .With("ElementType", ElementType.Fire));

    [Theory]
    [InlineData(0, 5, 0, false, "")]
    [InlineData(1, 2, .25f, false, "1.3")]
    [InlineData(1, 2, .25f, true, "1")]
    [InlineData(.1f, .3f, .25f, false, "0.15")]
    [InlineData(.1f, .3f, .5f, false, "0.2")]
    [InlineData(1, 40, .995f, false, "40")]
    [InlineData(-1, -1, .5f, false, "-1")]
    [InlineData(-.4f, -.4f, .5f, true, "")]
    public void AmountsAreShownAsShortAsTheyCan(float least, float most, float roll, bool asWhole, string text)
    {
        _game.Tables.itemStatBonusSO_Bases =
            [new ItemStatBonusSO { id = 5, bonusExplanation = "+XX%", minBonusAmount = least, maxBonusAmount = most, isBonusAmountInt = asWhole }];
        var stats = new ItemBonusStats { statids = [5], statValues = [roll] };
        Assert.Equal($"+{text}%", _game.Tables.itemStatBonusSO_Bases[0].GetExplanationText(stats, 0));
        Assert.Equal("+-1%", _game.Tables.itemStatBonusSO_Bases[0].GetExplanationText(stats, 1));
    }

    [Fact]
    public void AMythicAffixMayHaveASecondAmountAndGoldHasItsOwnForm()
    {
        var mythic = new ItemStatBonusMythicSO
        {
            id = 100,
            bonusExplanation = "XX for YY s",
            maxBonusAmount = 8,
            haveSecondBonus = true,
            minBonusAmount2 = 2,
            maxBonusAmount2 = 3,
        };
        var gold = new ItemStatBonusSO_GoldPercentageBonus { id = 23, bonusExplanation = "XX% gold", maxBonusAmount = 1 };
        _game.Tables.itemStatBonusSO_Bases = [mythic, gold];
        var stats = new ItemBonusStats { statids = [100, 23], statValues = [.5f, .5f] };
        Assert.Equal("4 for 2.5 s", mythic.GetExplanationText(stats, 0));
        Assert.Equal(["XX=4", "YY=2.5"], mythic.GetLocalizedExplanationReplacers(stats, 0).Select(one => $"{one.key}={one.value}"));
        Assert.Equal(".5% gold", gold.GetExplanationText(stats, 1));
    }

    [Fact]
    public void OnlyFittingAffixesAreRolled()
    {
        var fitting = new ItemStatBonusSO { id = 9, itemTypes = [ItemType.Weapon], elementTypeRequired = ElementType.Fire };
        _game.Tables.itemStatBonusSO_Bases =
        [
            new ItemStatBonusSO { id = 1 },
            new ItemStatBonusSO { id = 2, itemTypes = [ItemType.Helm] },
            new ItemStatBonusSO { id = 3, characterClass = CharacterClass.Mage },
            new ItemStatBonusSO { id = 4, elementTypeRequired = ElementType.Cold },
            new ItemStatBonusMythicSO { id = 100, onlyApplyToSpecificItems = true, onlyOnSpecificItemIds = [5] },
        ];
        Assert.Null(_game.Tables.GetRandomItemBonusStat(Sword()));
        Assert.Null(_game.Tables.GetRandomItemBonusStatMythic(Sword()));

        var own = new ItemStatBonusMythicSO { id = 102, onlyApplyToSpecificItems = true, onlyOnSpecificItemIds = [77] };
        _game.Tables.itemStatBonusSO_Bases.AddRange([fitting, new ItemStatBonusMythicSO { id = 101 }, own]);
        for (int i = 0; i < 20; i++)
        {
            Assert.Same(fitting, _game.Tables.GetRandomItemBonusStat(Sword()));
            Assert.Same(own, _game.Tables.GetRandomItemBonusStatMythic(Sword()));
        }
    }

    [Fact]
    public void AnItemsSlotAndHighestLevelComeFromTheTables()
    {
        Assert.Equal(EquipmentSlotType.Weapon, _game.Tables.GetItemSlotTypeByItem(Sword()));
        Assert.Equal(EquipmentSlotType.OffhandWeapon, _game.Tables.GetItemSlotTypeByItem(Sword(CharacterClass.Rogue).Definition));
        Assert.Equal(EquipmentSlotType.NA, _game.Tables.GetItemSlotTypeByItem(Sword(CharacterClass.Mage)));
        Assert.Equal(20, _game.Tables.GetItemMaxEnhanceLevel(Sword()));
        Assert.Equal(50, _game.Tables.GetItemMaxEnhanceLevel(Sword(rarity: Rarity.Legendary)));
    }

    [Fact]
    public void AnItemsAffixesAreParsedOnceForEachText()
    {
        var sword = Sword();
        Assert.Empty(ItemBonusStats.Of(sword).statids);
        sword.Set("ItemBonusStats", new ItemBonusStats { statids = [5], statValues = [.5f] }.ToJson());
        var stats = ItemBonusStats.Of(sword);
        Assert.Same(stats, ItemBonusStats.Of(sword));
        Assert.Equal([5], stats.statids);
        Assert.True(stats.IsPerfectStat(Rarity.Rare, 0));
        Assert.False(stats.IsPerfectStat(Rarity.Common, 0));
    }
}
