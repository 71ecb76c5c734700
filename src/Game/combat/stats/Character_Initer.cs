namespace Game;

/// <summary>Completes a new or loaded hero: gives new heroes their items, and calculates what isn't saved.</summary>
public sealed class Character_Initer : Component
{
    /// <summary>Ids of the items that new heroes wear: weapon, chest and boots.</summary>
    internal static readonly Dictionary<CharacterClass, uint[]> StartingItems = new()
    {
        [CharacterClass.Warrior] = [0x5A010001, 0x5A010002, 0x5A010003],
        [CharacterClass.Mage] = [0x5A020001, 0x5A020002, 0x5A020003],
        [CharacterClass.Rogue] = [0x5A030001, 0x5A030002, 0x5A030003],
    };

    static readonly EquipmentSlotType[] StartingSlots = [EquipmentSlotType.Weapon, EquipmentSlotType.Chest, EquipmentSlotType.Boots];

    protected override void Enabled() => Listen(true);

    protected override void Disabled() => Listen(false);

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnInitCharacterAfterGameStarted, InitCharacterAfterGameStarted, listens);
        EventManager.Listen(ref EventManager.OnInitCharacterForPurchase, InitCharacterForSale, listens);
        EventManager.Listen(ref EventManager.OnInitCharacterForInspection, InitCharacterForInspection, listens);
    }

    /// <summary>Completes a hero of the player at the start of the game.</summary>
    public void InitCharacter(Character_Data character_SO, bool isFirstRun)
    {
        if (isFirstRun)
            SetStartingItems(character_SO, true);
        ActivatePassives(character_SO);
        Complete(character_SO);
    }

    /// <summary>Completes a hero of the scripted first fight. His items aren't added to the inventory.</summary>
    public void InitCharacterForFirstScene(Character_Data character_SO, List<uint>? itemsToWear) =>
        InitOutsideTheInventory(character_SO, itemsToWear, addAffix: false);

    /// <summary>
    /// Completes a hero whom the player gets during the game, and adds the hero's items to the inventory. If <c>itemsToWear</c> is null,
    /// the hero keeps what he wears, or gets starting items if he wears nothing.
    /// </summary>
    public void InitCharacterAfterGameStarted(Character_Data character_SO, List<uint>? itemsToWear)
    {
        var worn = character_SO.equippedItems.slotsAndItems.FindAll(slot => slot.item is not null);
        if (itemsToWear is not null)
            SetSpecificItems(character_SO, itemsToWear, addItemsToInventory: true, addAffix: true);
        else if (worn.Count > 0)
            worn.ForEach(slot => PlayerInventory.Items.Add(slot.item!));
        else
            SetStartingItems(character_SO, true);
        Complete(character_SO);
    }

    /// <summary>
    /// Completes a hero who doesn't belong to the player yet, such as one in the store. His items aren't added to the inventory.
    /// </summary>
    public void InitCharacterForSale(Character_Data character_SO, List<uint>? itemsToWear) =>
        InitOutsideTheInventory(character_SO, itemsToWear, addAffix: true);

    /// <summary>Completes a hero of another player.</summary>
    public void InitCharacterForInspection(Character_Data character_SO) => Complete(character_SO);

    public void SetStartingItems(Character_Data character_SO, bool shouldAddItemsToInventory)
    {
        if (!StartingItems.TryGetValue(character_SO.characterClass, out uint[]? items))
            return;
        for (int i = 0; i < items.Length; i++)
        {
            if (Make(items[i], shouldAddItemsToInventory, addAffix: true) is { } item)
                character_SO.equippedItems.EquipItem(StartingSlots[i], item);
        }
    }

    public void SetSpecificItems(Character_Data character_Data, List<uint> itemsToWear, bool addItemsToInventory, bool addAffix) =>
        character_Data.equippedItems.EquipAll(itemsToWear.Select(id => Make(id, addItemsToInventory, addAffix)).OfType<Item>());

    public void InitializeStats(Character_Data character_SO)
    {
        character_SO.stats.Clear();
        foreach (var type in Enum.GetValues<StatType>())
            character_SO.stats.Add(new(type, 1));
    }

    public void InitializeUpgrades(Character_Data character_SO)
    {
        foreach (var upgrade in character_SO.upgrades)
            EventManager.SetCharacterUpgradeValuesAtStart(upgrade, character_SO);
    }

    public void SetMaxLevel(Character_Data character_SO) =>
        character_SO.levelData.maxLevel = GameConstants.Instance.rarityCharacterMaxLevels[(int)character_SO.characterRarity];

    /// <summary>Activates the passive skills that a hero has learned, for himself alone. Their activation isn't saved.</summary>
    static void ActivatePassives(Character_Data hero)
    {
        foreach (var skill in hero.skillDatas)
        {
            if (skill is { skillType: SkillType.Passive, skillLevel: > 0 })
                EventManager.SetPassiveBonuses(hero, skill, [hero]);
        }
    }

    void InitOutsideTheInventory(Character_Data hero, List<uint>? itemsToWear, bool addAffix)
    {
        if (itemsToWear is null)
            SetStartingItems(hero, false);
        else
            SetSpecificItems(hero, itemsToWear, addItemsToInventory: false, addAffix);
        Complete(hero);
    }

    /// <summary>Calculates values that aren't saved. The order matters, because the stats depend on the training values.</summary>
    void Complete(Character_Data hero)
    {
        InitializeStats(hero);
        InitializeUpgrades(hero);
        SetMaxLevel(hero);
        EventManager.CalculateCharacterStats(hero);
        EventManager.SetRequiredXpForNextLevelAtStart(hero);
    }

    static Item? Make(uint kind, bool addToInventory, bool addAffix)
    {
        if (addToInventory)
            return new ItemCreator().CreateAndAddItemToInventory(kind, 0);
        var item = new ItemCreator().CreateItem(kind, 0, addAffix);
        if (item is null)
            CustomDebug.LogError($"There is no item of the kind {kind}, so a hero goes without it.");
        return item;
    }
}
