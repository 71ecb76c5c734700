namespace Game;

public sealed class ItemInSlot(EquipmentSlotType slotType)
{
    public EquipmentSlotType slotType = slotType;
    public Item? item;
}

/// <summary>What a hero wears. The items themselves stay in the inventory. Whoever changes a slot tells the others.</summary>
public sealed class CharacterEquippedItems
{
    readonly List<ElementType> _weaponElements = [];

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

    /// <summary>None empties the slot. A slot that the hero doesn't have changes nothing.</summary>
    public void EquipItem(EquipmentSlotType slotType, Item? item)
    {
        if (FindSlot(slotType) is { } slot)
            slot.item = item;
    }

    /// <summary>The same gear with this item in the slot, to be asked what would change. The hero wears what he wore.</summary>
    internal CharacterEquippedItems With(Item? item, EquipmentSlotType slotType) => new()
    {
        slotsAndItems = slotsAndItems.ConvertAll(slot => new ItemInSlot(slot.slotType) { item = slot.slotType == slotType ? item : slot.item }),
    };

    /// <summary>Each into its own slot. A second weapon goes to the other hand.</summary>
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

    /// <summary>The second hand of a two-handed weapon shows the weapon.</summary>
    public Item? GetItemBySlot(EquipmentSlotType slotType)
    {
        var slot = FindSlot(slotType);
        return slot?.slotType == EquipmentSlotType.TwoHandedSecondHand ? GetItemBySlot(EquipmentSlotType.Weapon) : slot?.item;
    }

    // ------------------------------------------------------------ affixes, which a fight asks for all the time

    public bool DoesBonusStatExistsOnAnyItemOnCharacter(int bonusStatid)
    {
        foreach (var slot in slotsAndItems)
        {
            if (slot.item is { } item && MyTools.Instance.DoesItemBonusStatExistsOnItem(item, bonusStatid))
                return true;
        }
        return false;
    }

    /// <summary>What an affix gives over all worn items: its first amount (0) or its second one (1).</summary>
    /// <param name="dontGetDuplicate">Only the first item that carries it counts.</param>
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

    /// <summary>Each affix once, however many items carry it.</summary>
    public List<ItemStatBonusMythicSO> GetAllBonusStatsWithTimeAndHealthRequirement() =>
    [
        .. slotsAndItems
            .Where(slot => slot.item is not null)
            .SelectMany(slot => MyTools.Instance.GetItemBonusStatsContainHealthAndTimeRequirement(slot.item!))
            .Distinct(),
    ];

    /// <summary>The elements of both hands, as far as they hold weapons. The list is the hero's own: use it at once.</summary>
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

    // ------------------------------------------------------------ the best of the inventory

    /// <summary>Fills every slot with the best item that fits the hero and that nobody wears.</summary>
    public void AutoEquip()
    {
        foreach (var slot in slotsAndItems)
        {
            // Among equals the last one wins, even over the one that is worn.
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

    /// <summary>Lets pass what this hero can wear there.</summary>
    public InventoryFilterClass FilterFor(EquipmentSlotType slotType)
    {
        var filter = new InventoryFilterClass();
        filter.SetClassFilter(characterData.characterClass);
        filter.SetItemTypeFilter(GameConstants.Instance.TypeIn(slotType, characterData.characterClass));
        return filter;
    }

    /// <summary>It is empty, and the stash has something for it. The other end of a staff isn't empty.</summary>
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
