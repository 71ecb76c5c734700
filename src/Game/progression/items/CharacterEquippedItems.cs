namespace Game;

public sealed class ItemInSlot(EquipmentSlotType slotType)
{
    public EquipmentSlotType slotType = slotType;
    public Item? item;
}

/// <summary>
/// The items that a hero wears. The items themselves stay in the inventory. Code that
/// changes a slot must also raise <see cref="EventManager.CharacterEquippedItemsChanged"/>.
/// </summary>
public sealed class CharacterEquippedItems
{
    readonly List<ElementType> _weaponElements = [];

    public Character_Data characterData;
    public List<ItemInSlot> slotsAndItems = [];

    public List<ItemInSlot> SlotsAndItems => slotsAndItems;

    /// <summary>Creates the empty slots of the hero's class.</summary>
    public void Init(Character_Data characterData)
    {
        this.characterData = characterData;
        SetList();
    }

    /// <summary>Adds the empty slots of the hero's class. Must be called only once, because it doesn't remove existing slots.</summary>
    public void SetList()
    {
        var ofClass = GameConstants.Instance.characterEquipmentSlots.Find(slots => slots.characterClass == characterData.characterClass);
        foreach (var slotType in ofClass?.equipmentSlots ?? [])
            slotsAndItems.Add(new(slotType));
    }

    /// <summary>Puts an item into a slot; null empties it. Does nothing if the hero lacks the slot.</summary>
    public void EquipItem(EquipmentSlotType slotType, Item? item)
    {
        if (FindSlot(slotType) is { } slot)
            slot.item = item;
    }

    /// <summary>
    /// Returns a copy of the equipment with this item in the slot. Used to calculate how the item would change the hero's stats.
    /// </summary>
    internal CharacterEquippedItems With(Item? item, EquipmentSlotType slotType) => new()
    {
        slotsAndItems = slotsAndItems.ConvertAll(slot => new ItemInSlot(slot.slotType) { item = slot.slotType == slotType ? item : slot.item }),
    };

    /// <summary>Puts each item into the slot that it is made for. A second weapon goes into the other hand.</summary>
    public void EquipAll(IEnumerable<Item> items)
    {
        bool hasWeapon = false;
        foreach (var item in items)
        {
            var slot = GameConstants.Instance.GetItemSlotTypeByItem(item);
            bool isWeapon = slot == EquipmentSlotType.Weapon;
            EquipItem(isWeapon && hasWeapon ? EquipmentSlotType.OffhandWeapon : slot, item);
            hasWeapon |= isWeapon;
        }
    }

    /// <summary>Returns the item in a slot. For the second hand of a two-handed weapon, this is the weapon.</summary>
    public Item? GetItemBySlot(EquipmentSlotType slotType)
    {
        var slot = FindSlot(slotType);
        return slot?.slotType == EquipmentSlotType.TwoHandedSecondHand ? GetItemBySlot(EquipmentSlotType.Weapon) : slot?.item;
    }

    // ------------------------------------------------------------ affixes: called very often in fights

    public bool DoesBonusStatExistsOnAnyItemOnCharacter(int bonusStatid)
    {
        foreach (var slot in slotsAndItems)
        {
            if (slot.item is { } item && MyTools.Instance.DoesItemBonusStatExistsOnItem(item, bonusStatid))
                return true;
        }
        return false;
    }

    /// <summary>Returns the sum of an affix's amounts over all worn items.</summary>
    /// <param name="index">0 for the affix's first amount, 1 for its second, which only mythic affixes have.</param>
    /// <param name="dontGetDuplicate">Whether only the first item with this affix counts.</param>
    public float GetBonusStatValue(int id, int index, bool dontGetDuplicate)
    {
        float sum = 0;
        foreach (var slot in slotsAndItems)
        {
            if (slot.item is not { } item || !MyTools.Instance.DoesItemBonusStatExistsOnItem(item, id))
                continue;
            sum += MyTools.Instance.GetItemBonusStatValueFromItem(item, id, index);
            if (dontGetDuplicate)
                break;
        }
        return sum;
    }

    /// <summary>
    /// Returns the worn mythic affixes that depend on both time and health. Each affix is listed once, even if several items have it.
    /// </summary>
    public List<ItemStatBonusMythicSO> GetAllBonusStatsWithTimeAndHealthRequirement() =>
    [
        .. slotsAndItems
            .Where(slot => slot.item is not null)
            .SelectMany(slot => MyTools.Instance.GetItemBonusStatsContainHealthAndTimeRequirement(slot.item!))
            .Distinct(),
    ];

    /// <summary>Returns the elements of the weapons in both hands. The next call reuses the list, so don't keep it.</summary>
    public List<ElementType> GetWeaponElementType()
    {
        _weaponElements.Clear();
        AddElementOf(GetItemBySlot(EquipmentSlotType.Weapon));
        AddElementOf(GetItemBySlot(EquipmentSlotType.OffhandWeapon));
        return _weaponElements;
    }

    void AddElementOf(Item? item)
    {
        if (item?.HasAttribute("ElementType") == true)
            _weaponElements.Add(item.Get<ElementType>("ElementType"));
    }

    // ------------------------------------------------------------ choosing items from the inventory

    /// <summary>
    /// Fills every slot with the best item that fits the hero and that no hero wears, unless the hero already wears a better one.
    /// </summary>
    public void AutoEquip()
    {
        foreach (var slot in slotsAndItems)
        {
            // If several items have the highest score, the last one is chosen, even if the worn item has the same score.
            Item? best = null;
            float bestScore = slot.item is { } worn ? Score(worn) : 0;
            foreach (var item in FindFreeItemsFor(slot.slotType))
            {
                if (Score(item) >= bestScore)
                    (best, bestScore) = (item, Score(item));
            }
            if (best is null || best == slot.item)
                continue;
            EquipItem(slot.slotType, best);
            EventManager.CharacterEquippedItemsChanged(characterData, slot.slotType);
        }
    }

    /// <summary>Returns a filter for the items that this hero can wear in the slot.</summary>
    public InventoryFilterClass FilterFor(EquipmentSlotType slotType)
    {
        var filter = new InventoryFilterClass();
        filter.SetClassFilter(characterData.characterClass);
        filter.SetItemTypeFilter(GameConstants.Instance.TypeIn(slotType, characterData.characterClass));
        return filter;
    }

    /// <summary>
    /// Returns whether the slot is empty and the inventory has an item for it that no hero wears. The second hand of a two-handed weapon
    /// doesn't count as empty.
    /// </summary>
    public bool IsWaiting(EquipmentSlotType slotType) =>
        FindSlot(slotType) is { item: null, slotType: not EquipmentSlotType.TwoHandedSecondHand } && FindFreeItemsFor(slotType).Count > 0;

    List<Item> FindFreeItemsFor(EquipmentSlotType slotType)
    {
        var filter = FilterFor(slotType);
        filter.SetShowEquippedItems(false);
        return MyTools.Instance.GetItemsFromInventoryWithFilter(filter);
    }

    static float Score(Item item) => item.Get<float>("StageMultiplier") + (int)item.Get<Rarity>("Rarity");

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
