namespace Game;

/// <summary>Finds out who wears an item, and equips and unequips items.</summary>
public static class Wearing
{
    /// <summary>Returns the hero who wears the item, or null.</summary>
    public static Character_Data? Wearer(this Item item) =>
        GlobalVariables.Instance.allCharacters.FindLast(hero => hero.SlotHolding(item) != EquipmentSlotType.NA);

    /// <summary>Returns the slot in which the hero wears the item, or NA if he doesn't wear it.</summary>
    public static EquipmentSlotType SlotHolding(this Character_Data hero, Item item)
    {
        foreach (var slot in hero.equippedItems.slotsAndItems)
        {
            if (slot.item?.Id == item.Id)
                return slot.slotType;
        }
        return EquipmentSlotType.NA;
    }

    public static bool Fits(this Item item, Character_Data hero) =>
        item.Get<CharacterClass>("CharacterClass") is var wanted && (wanted == CharacterClass.NA || wanted == hero.characterClass);

    /// <summary>If the slot is NA, replaces it by the slot that the item is made for.</summary>
    public static void SetItemSlotTypeIfNotGiven(ref EquipmentSlotType slot, Item item)
    {
        if (slot == EquipmentSlotType.NA)
            slot = GameConstants.Instance.GetItemSlotTypeByItem(item);
    }

    /// <summary>Equips an item. If it is already worn, it is unequipped first, so that it is never in two slots.</summary>
    public static void PutOn(this Character_Data hero, Item item, EquipmentSlotType slot)
    {
        item.Wearer()?.TakeOff(item);
        ChangeItem(hero, item, slot);
    }

    /// <summary>Unequips an item. Finds its slot by itself, because a dagger can be in either hand.</summary>
    public static void TakeOff(this Character_Data hero, Item item) => ChangeItem(hero, null, hero.SlotHolding(item));

    /// <summary>Puts an item into a slot and plays the sound; null empties the slot. Doesn't save.</summary>
    public static void ChangeItem(Character_Data characterData, Item? item, EquipmentSlotType slotType)
    {
        MainSceneAudioManager.Instance?.PlayItemEquip(item is not null, slotType);
        characterData.Fill(slotType, item);
    }

    /// <summary>Puts an item into a slot without a sound; null empties the slot.</summary>
    public static void Fill(this Character_Data hero, EquipmentSlotType slot, Item? item)
    {
        hero.equippedItems.EquipItem(slot, item);
        EventManager.CalculateCharacterStats(hero);
        EventManager.CharacterEquippedItemsChanged(hero, slot);
    }

    /// <summary>Calculates the stats of the item's wearer again. Must be called after the item's stats have changed.</summary>
    public static void TellWearer(this Item item)
    {
        if (item.Wearer() is not { } wearer)
            return;
        EventManager.CalculateCharacterStats(wearer);
        EventManager.UpdateHeroRatingUi();
    }
}
