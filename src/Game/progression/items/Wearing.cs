namespace Game;

/// <summary>Who wears an item, and the one way in which screens put it on or take it off.</summary>
public static class Wearing
{
    /// <summary>None when nobody does.</summary>
    public static Character_Data? Wearer(this Item item) =>
        GlobalVariables.Instance.allCharacters.FindLast(hero => hero.SlotHolding(item) != EquipmentSlotType.NA);

    /// <summary>NA when the hero doesn't wear it.</summary>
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

    /// <summary>Where no slot was asked for, it is the one that the item is made for.</summary>
    public static void SetItemSlotTypeIfNotGiven(ref EquipmentSlotType slot, Item item)
    {
        if (slot == EquipmentSlotType.NA)
            slot = GameConstants.Instance.GetItemSlotTypeByItem(item);
    }

    /// <summary>Takes the item off whoever wears it first: it is never in two slots.</summary>
    public static void PutOn(this Character_Data hero, Item item, EquipmentSlotType slot)
    {
        item.Wearer()?.TakeOff(item);
        ChangeItem(hero, item, slot);
    }

    /// <summary>Out of the slot that really holds it: a dagger fits two.</summary>
    public static void TakeOff(this Character_Data hero, Item item) => ChangeItem(hero, null, hero.SlotHolding(item));

    /// <summary>Saves nothing: the hero screens do when they are left.</summary>
    public static void ChangeItem(Character_Data characterData, Item? item, EquipmentSlotType slotType)
    {
        MainSceneAudioManager.Instance?.PlayItemEquip(item is not null, slotType);
        characterData.Fill(slotType, item);
    }

    /// <summary>The same without a sound, for what the forge takes and gives.</summary>
    public static void Fill(this Character_Data hero, EquipmentSlotType slot, Item? item)
    {
        hero.equippedItems.EquipItem(slot, item);
        EventManager.CalculateCharacterStats(hero);
        EventManager.CharacterEquippedItemsChanged(hero, slot);
    }

    /// <summary>The numbers of the item have changed, and with them those of whoever wears it.</summary>
    public static void TellWearer(this Item item)
    {
        if (item.Wearer() is not { } wearer)
            return;
        EventManager.CalculateCharacterStats(wearer);
        EventManager.UpdateHeroRatingUi();
    }
}
