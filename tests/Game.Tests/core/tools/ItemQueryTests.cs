/*
 * Checks how MyTools filters owned items, rates their power, finds their affixes and picks a
 * notification badge for a slot. xUnit creates the class anew for each test case, so each one
 * starts with its own ItemShop, fills it through Own and asks MyTools.Instance. Items, characters
 * and the affix table live in the shop's game, which MyTools reads, so a test has to fill them
 * before it asks. Dispose then closes the shop, and the next case starts from a new one.
 */
namespace Game.Tests;

public sealed class ItemQueryTests : IDisposable
{
    readonly ItemShop _shop = new();

    /// <summary>
    /// Looked up at each use instead of being kept in a static field, so a test does not hold on to
    /// an instance from an earlier game.
    /// </summary>
    static MyTools Tools => MyTools.Instance;

    public void Dispose() => _shop.Dispose();

    [Fact]
    public void AFilterKeepsWhatItAsksFor()
    {
        var sword = _shop.Own("Sword", CharacterClass.Warrior, Rarity.Rare, affixes: "{\"statids\":[2],\"statValues\":[0.5]}");
        var staff = _shop.Own("Staff", CharacterClass.Mage, Rarity.Legendary);
        var cape = _shop.Own("Cape", CharacterClass.NA, Rarity.Mythic);
        // The potion is owned too, yet it appears in none of the results below, not even in those
        // without a filter.
        _shop.Own("Potion", CharacterClass.NA, Rarity.Common);
        // An item counts as equipped when it sits in a slot of some character in allCharacters, so
        // the cape needs this wearer.
        _shop.Game.State.allCharacters.Add(new() { equippedItems = { slotsAndItems = [new(EquipmentSlotType.Misc) { item = cape }] } });

        Assert.Equal([sword, staff, cape], Tools.GetItemsFromInventoryWithFilter());
        Assert.Equal([sword, staff, cape], Kept(_ => { }));
        // The cape has the class NA and therefore passes a filter for warriors, while the mage's
        // staff does not.
        Assert.Equal([sword, cape], Kept(filter => filter.SetClassFilter(CharacterClass.Warrior)));
        Assert.Equal([staff], Kept(filter => filter.SetRarityFilter(Rarity.Legendary)));
        // An empty rarity list means no restriction.
        Assert.Equal([sword, staff, cape], Kept(filter => filter.SetRarityFilter([])));
        Assert.Equal([sword, staff], Kept(filter => filter.SetItemTypeFilter([ItemType.Weapon])));
        Assert.Equal([sword, staff], Kept(filter => filter.SetShowEquippedItems(false)));
        Assert.Equal([sword, staff, cape], Kept(filter => filter.SetShowEquippedItems(true)));
        Assert.Equal([sword], Kept(filter => filter.SetShowItemsWithoutAffixes(false)));

        var classes = new List<CharacterClass> { CharacterClass.Mage };
        // The filter keeps the caller's list itself, so clearing it afterwards still has an
        // effect. With a copy, the staff would be found. An empty class list also lets nothing
        // through, unlike an empty rarity list.
        Assert.Empty(Kept(filter =>
        {
            filter.SetClassFilter(classes);
            classes.Clear();
        }));

        var everything = new InventoryFilterClass();
        // The search over all items returns definitions, which nobody wears, so hiding equipped
        // items does not remove the cape here.
        everything.SetShowEquippedItems(false);
        everything.SetItemTypeFilter(ItemType.Misc);
        Assert.Equal([cape.Definition], Tools.GetItemsFromAllItemsWithFilter(everything));
        // The answer is Legendary because of the staff, although the worn cape is Mythic.
        Assert.Equal(Rarity.Legendary, Tools.GetHighestRarityAvailableInInventory());

        // Each call gets a new filter, so choices do not add up from one check to the next.
        static List<Item> Kept(Action<InventoryFilterClass> choose)
        {
            var filter = new InventoryFilterClass();
            choose(filter);
            return Tools.GetItemsFromInventoryWithFilter(filter);
        }
    }

    /// <summary>
    /// In the first row the power is 13 above the damage, so 52 health and 10 defence count for a
    /// fraction of their size. In the second, 4 and 2 are too little to give a whole point. The
    /// last row shows that the power may be negative.
    /// </summary>
    [Theory]
    [InlineData(100, 52, 10, 113)]
    [InlineData(0, 4, 2, 0)]
    [InlineData(0, -7, 0, -1)]
    public void PowerIsWhole(int damage, int health, int defence, double power)
    {
        var item = _shop.Own("Sword", CharacterClass.Warrior, Rarity.Rare);
        item.Set("Damage", damage);
        item.Set("Health", health);
        item.Set("Defence", defence);
        Assert.Equal(power, Tools.CalculateItemPower(item));
    }

    [Fact]
    public void AffixesAreFoundOnItemsAndHeroes()
    {
        _shop.Game.Tables.itemStatBonusSO_Bases =
        [
            new ItemStatBonusSO { id = 2, minBonusAmount = 4, maxBonusAmount = 12 },
            new ItemStatBonusMythicSO { id = 101, isTimed = true },
            new ItemStatBonusMythicSO { id = 102, isTimed = true, hasHealthRequirement = true },
        ];
        // The sword has affix 2 twice, with rolls 0 and 0.5. Between 4 and 12 these give 4 and 8,
        // and the query adds them up to 12. An affix that is missing gives -1.
        var twice = _shop.Own("Sword", CharacterClass.Warrior, Rarity.Rare, "{\"statids\":[2,102,2],\"statValues\":[0,0,0.5]}");
        var also = _shop.Own("Staff", CharacterClass.Mage, Rarity.Rare, "{\"statids\":[2,101,102],\"statValues\":[1,0,0]}");
        Assert.Equal((12, -1), (Tools.GetItemBonusStatValueFromItem(twice, 2, 0), Tools.GetItemBonusStatValueFromItem(twice, 3, 0)));
        Assert.True(Tools.DoesItemBonusStatContainsHealthAndTimeRequirement(twice));
        // The staff has 102 as well, but also 101, which is timed and has no health requirement.
        // The yes-or-no question is then answered with false, while the list below still finds
        // 102.
        Assert.False(Tools.DoesItemBonusStatContainsHealthAndTimeRequirement(also));
        Assert.Equal(102, Assert.Single(Tools.GetItemBonusStatsContainHealthAndTimeRequirement(also)).id);

        var hero = new Character_Data
        {
            equippedItems =
            {
                slotsAndItems = [new(EquipmentSlotType.Helm), new(EquipmentSlotType.Weapon) { item = twice },
                    new(EquipmentSlotType.Misc) { item = also }],
            },
        };
        Assert.Equal((12, true, twice), Tools.DoesBonusStatExistOnAnyItemOnCharacter(hero, 2));
        Assert.Equal((0, false, null), Tools.DoesBonusStatExistOnAnyItemOnCharacter(hero, 3));
        Assert.Equal((0, false, null), Tools.DoesBonusStatExistOnAnyItemOnCharacter(null, 2));

        // An affix with a negative amount still counts as found.
        ((ItemStatBonusSO)_shop.Game.Tables.itemStatBonusSO_Bases[0]).minBonusAmount = -3;
        // With both limits at -3 each roll gives -3, whatever its value. The reported amount stays
        // 0, so a caller must read the flag to know whether the affix exists.
        _shop.Game.Tables.itemStatBonusSO_Bases[0].maxBonusAmount = -3;
        Assert.Equal((0, true, twice), Tools.DoesBonusStatExistOnAnyItemOnCharacter(hero, 2));
    }

    /// <summary>
    /// The offhand depends on the class: a weapon for rogues, a shield for warriors and no badge
    /// for mages. The Misc slot gives the cape badge to a mage, but nothing when the class is NA.
    /// </summary>
    [Theory]
    [InlineData(CharacterClass.Warrior, EquipmentSlotType.Helm, InGameNotificationType.Warrior_Helm)]
    [InlineData(CharacterClass.Mage, EquipmentSlotType.Shield, InGameNotificationType.NA)]
    [InlineData(CharacterClass.Mage, EquipmentSlotType.TwoHandedSecondHand, InGameNotificationType.NA)]
    [InlineData(CharacterClass.Rogue, EquipmentSlotType.OffhandWeapon, InGameNotificationType.Rogue_Weapon)]
    [InlineData(CharacterClass.Rogue, EquipmentSlotType.Offhand, InGameNotificationType.Rogue_Weapon)]
    [InlineData(CharacterClass.Warrior, EquipmentSlotType.Offhand, InGameNotificationType.Warrior_Shield)]
    [InlineData(CharacterClass.Mage, EquipmentSlotType.Offhand, InGameNotificationType.NA)]
    [InlineData(CharacterClass.Mage, EquipmentSlotType.Misc, InGameNotificationType.Cape)]
    [InlineData(CharacterClass.Mage, EquipmentSlotType.NA, InGameNotificationType.NA)]
    [InlineData(CharacterClass.NA, EquipmentSlotType.Misc, InGameNotificationType.NA)]
    public void EachSlotHasItsBadge(CharacterClass characterClass, EquipmentSlotType slot, InGameNotificationType badge) =>
        Assert.Equal(badge, Tools.GetInGameNotificationTypeFromClassAndSlotType(characterClass, slot));
}
