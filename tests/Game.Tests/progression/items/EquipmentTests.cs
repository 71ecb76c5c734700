/*
 * Checks what a hero wears: which slots take an item, how elements and affixes of worn items are
 * gathered, and how AutoEquip chooses. The constructor describes a mage in the tables, adds the
 * hero to the game's characters and then initialises the equipment, which the tests reach through
 * Worn. Own puts items into the inventory for AutoEquip to find, while Wear puts an item with
 * given affixes straight into a slot.
 */
namespace Game.Tests;

public sealed class EquipmentTests : IDisposable
{
    readonly Smithy _smithy = new();
    readonly Character_Data _hero = new() { characterClass = CharacterClass.Mage };

    public EquipmentTests()
    {
        // The mage has no Shield and no OffhandWeapon slot; the tests below rely on both being
        // absent.
        _smithy.Tables.characterEquipmentSlots =
        [
            new()
            {
                characterClass = CharacterClass.Mage,
                equipmentSlots = [EquipmentSlotType.Weapon, EquipmentSlotType.TwoHandedSecondHand, EquipmentSlotType.Misc],
            },
        ];
        _smithy.Tables.equipmentSlotTypeItemTypeByCharacterClasses =
        [
            new() { slotType = EquipmentSlotType.Weapon, itemType = ItemType.Weapon, characterClassess = [CharacterClass.Mage] },
            new() { slotType = EquipmentSlotType.Misc, itemType = ItemType.Misc, characterClassess = [CharacterClass.Mage] },
        ];
        _smithy.Game.State.allCharacters.Add(_hero);
        // Comes after the tables are filled, since the slots depend on the entry for the hero's
        // class.
        _hero.equippedItems.Init(_hero);
    }

    public void Dispose() => _smithy.Dispose();

    CharacterEquippedItems Worn => _hero.equippedItems;

    [Fact]
    public void TheSecondHandShowsTheStaff()
    {
        var staff = _smithy.Forge();
        staff.Set("ElementType", ElementType.Fire);
        Worn.EquipItem(EquipmentSlotType.Weapon, staff);
        // The mage lacks this slot, so the call must have no effect and cause no exception.
        Worn.EquipItem(EquipmentSlotType.Shield, staff);
        Assert.Same(staff, Worn.GetItemBySlot(EquipmentSlotType.TwoHandedSecondHand));
        Assert.Null(Worn.GetItemBySlot(EquipmentSlotType.Shield));
        // The staff is visible in two slots, but its element must be listed once.
        Assert.Equal([ElementType.Fire], Worn.GetWeaponElementType());

        // Taking off the weapon must clear the second hand too, as it merely mirrors the staff.
        Worn.EquipItem(EquipmentSlotType.Weapon, null);
        Assert.Null(Worn.GetItemBySlot(EquipmentSlotType.TwoHandedSecondHand));
        Assert.Empty(Worn.GetWeaponElementType());
    }

    [Fact]
    public void ASecondWeaponBringsItsElement()
    {
        // The slot is added by hand because a mage has none. The main weapon slot stays empty and
        // must not contribute an element.
        Worn.slotsAndItems.Add(new(EquipmentSlotType.OffhandWeapon) { item = _smithy.Forge() });
        Worn.GetItemBySlot(EquipmentSlotType.OffhandWeapon)!.Set("ElementType", ElementType.Cold);
        Assert.Equal([ElementType.Cold], Worn.GetWeaponElementType());
    }

    [Fact]
    public void AffixesAddUpOverAllThatIsWorn()
    {
        var timed = new ItemStatBonusMythicSO { id = 100, isTimed = true, hasHealthRequirement = true };
        _smithy.Tables.itemStatBonusSO_Bases = [new ItemStatBonusSO { id = 7, maxBonusAmount = 10 }, timed];
        // The two items list their affixes in opposite order, so amounts must be found by id and
        // not by position.
        Wear(EquipmentSlotType.Weapon, """{"statids":[7,100],"statValues":[0.4,1]}""");
        Wear(EquipmentSlotType.Misc, """{"statids":[100,7],"statValues":[1,0.6]}""");
        // The weapon gives 0.4 × 10 = 4 and the other item 0.6 × 10 = 6. With true as last
        // argument, just the weapon's 4 is returned. Nobody wears id 8, which gives 0.
        Assert.Equal((10f, 4f, 0f), (Worn.GetBonusStatValue(7, 0, false), Worn.GetBonusStatValue(7, 0, true), Worn.GetBonusStatValue(8, 0, false)));
        Assert.Equal((true, false),
            (Worn.DoesBonusStatExistsOnAnyItemOnCharacter(100), Worn.DoesBonusStatExistsOnAnyItemOnCharacter(8)));
        // Both items carry the timed affix, yet it is listed once.
        Assert.Equal([timed], Worn.GetAllBonusStatsWithTimeAndHealthRequirement());
    }

    [Fact]
    public void TheBestFreeItemIsPutOnAndTheLastOfEqualsWins()
    {
        var changes = new List<EquipmentSlotType>();
        // Attached before anything is put on, so the single entry expected at the end covers
        // EquipItem and AutoEquip together.
        EventManager.OnCharacterEquippedItemsChanged += (_, slot) => changes.Add(slot);
        // The stage falls by one as the rarity rises by a step: 12.5 Common, 11.5 Rare and 10.5
        // Epic count as equals. Of these, "second" was added last and wins. "weaker" comes later
        // still, but 12.4 is not enough.
        Worn.EquipItem(EquipmentSlotType.Weapon, Own("worn", 11.5f, Rarity.Rare));
        Own("first", 10.5f, Rarity.Epic);
        var second = Own("second", 12.5f, Rarity.Common);
        Own("weaker", 12.4f, Rarity.Common);
        Own("sword of a warrior", 90, Rarity.Mythic, CharacterClass.Warrior);

        // This hero must be among allCharacters for his weapon to count as taken. Otherwise its
        // stage of 80 would win.
        var other = new Character_Data { characterClass = CharacterClass.Mage };
        other.equippedItems.Init(other);
        other.equippedItems.EquipItem(EquipmentSlotType.Weapon, Own("taken", 80, Rarity.Mythic));
        _smithy.Game.State.allCharacters.Add(other);

        Worn.AutoEquip();
        Assert.Same(second, Worn.GetItemBySlot(EquipmentSlotType.Weapon));
        // No item for this slot is owned, so it stays empty and reports no change.
        Assert.Null(Worn.GetItemBySlot(EquipmentSlotType.Misc));
        Assert.Equal([EquipmentSlotType.Weapon], changes);
    }

    /// <summary>
    /// The class belongs to the item's definition, whereas the stage is set on the item itself.
    /// </summary>
    Item Own(string name, float stage, Rarity rarity, CharacterClass characterClass = CharacterClass.Mage)
    {
        var item = new Item(_smithy.Define(name, rarity, characterClass: characterClass));
        item.Set("StageMultiplier", stage);
        PlayerInventory.Items.Add(item);
        return item;
    }

    void Wear(EquipmentSlotType slot, string affixes)
    {
        var item = _smithy.Forge();
        item.Set("ItemBonusStats", affixes);
        Worn.EquipItem(slot, item);
    }
}
