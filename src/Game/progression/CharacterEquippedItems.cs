namespace Game;

public sealed class ItemInSlot(EquipmentSlotType slotType)
{
    public EquipmentSlotType slotType = slotType;
    public Item? item;
}

/// <summary>What a hero wears. The items themselves stay in the inventory. Whoever changes a slot tells the others.</summary>
public sealed class CharacterEquippedItems
{
    public Character_Data characterData;
    public List<ItemInSlot> slotsAndItems = [];

    public List<ItemInSlot> SlotsAndItems => slotsAndItems;

    /// <summary>Gives the hero the empty slots of its class.</summary>
    public void Init(Character_Data characterData)
    {
        this.characterData = characterData;
        SetList();
    }

    /// <summary>Appends; once per hero.</summary>
    public void SetList()
    {
        var ofClass = GameConstants.Instance.characterEquipmentSlots.Find(slots => slots.characterClass == characterData.characterClass);
        foreach (var slotType in ofClass?.equipmentSlots ?? [])
            slotsAndItems.Add(new(slotType));
    }

    /// <summary>None empties the slot.</summary>
    public void EquipItem(EquipmentSlotType slotType, Item? item)
    {
        if (FindSlot(slotType) is { } slot)
            slot.item = item;
    }

    public Item? GetItemBySlot(EquipmentSlotType slotType)
    {
        var slot = FindSlot(slotType);
        return slot?.slotType == EquipmentSlotType.TwoHandedSecondHand ? GetItemBySlot(EquipmentSlotType.Weapon) : slot?.item;
    }

    ItemInSlot? FindSlot(EquipmentSlotType slotType)
    {
        foreach (var slot in slotsAndItems)
        {
            if (slot.slotType == slotType)
                return slot;
        }
        return null;
    }
}
