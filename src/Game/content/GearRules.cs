namespace Game;

/// <summary>Rules about types of items: which classes can wear them, and in which slots.</summary>
static class GearRules
{
    public static readonly CharacterClass[] Classes = [CharacterClass.Warrior, CharacterClass.Mage, CharacterClass.Rogue];

    /// <summary>
    /// All combinations of an item type and a class that can wear it. Shields are for warriors only; capes are for all classes (NA).
    /// </summary>
    public static IEnumerable<(ItemType type, CharacterClass characterClass)> Wearables =>
    [
        .. from type in new[] { ItemType.Helm, ItemType.Gloves, ItemType.Chest, ItemType.Boots, ItemType.Weapon }
           from characterClass in Classes
           select (type, characterClass),
        (ItemType.Shield, CharacterClass.Warrior),
        (ItemType.Misc, CharacterClass.NA),
    ];

    /// <summary>Returns the slot of the hand that doesn't hold the main weapon.</summary>
    public static EquipmentSlotType OtherHandOf(CharacterClass characterClass) => characterClass switch
    {
        CharacterClass.Warrior => EquipmentSlotType.Shield,
        CharacterClass.Mage => EquipmentSlotType.TwoHandedSecondHand,
        CharacterClass.Rogue => EquipmentSlotType.OffhandWeapon,
        _ => EquipmentSlotType.NA,
    };

    /// <summary>Returns whether an item has this type and rarity and can be worn by the class. For shields, the class is ignored.</summary>
    public static bool Fits(ItemDefinition item, ItemType type, CharacterClass characterClass, Rarity rarity) =>
        TypeOf(item) == type && item.Get<Rarity>("Rarity") == rarity
        && (type == ItemType.Shield || item.Get<CharacterClass>("CharacterClass") is var own && (own == CharacterClass.NA || own == characterClass));

    public static ItemType TypeOf(ItemDefinition item) =>
        Tables.itemCategoryNamesByEnums.Find(row => row.itemCategoryName == item.category.Name).itemType;

    /// <summary>Returns the type of item that heroes of this class wear in the slot.</summary>
    public static ItemType TypeIn(EquipmentSlotType slot, CharacterClass characterClass) => Tables.TypeIn(slot, characterClass);

    /// <summary>
    /// The tables of the current content. While content is checked, <see cref="GameConstants.Instance"/> may still return earlier tables.
    /// </summary>
    static GameConstants Tables => Assets.Get<GameConstants>(GameConstants.AssetName);
}

partial class Gear
{
    /// <summary>Ids of the items that the code refers to: the gear of new heroes and of the heroes in the first fight.</summary>
    static IEnumerable<uint> FixedIds =>
        Character_Initer.StartingItems.Values.SelectMany(ids => ids).Concat(GameManager.FirstParty.SelectMany(member => member.items));

    protected override void Check()
    {
        var rules = new Rules(this);
        var tables = Assets.Get<GameConstants>(GameConstants.AssetName);
        var equipable = Assets.Get<ItemCategory>("Equipable");
        foreach (var item in _made)
        {
            rules.Must(equipable.Contains(item.category),
                    $"{item.Name}: its category {item.category.Name} needs Equipable among its parents, in items/categories.json.")
                .Must(tables.GetItemSlotTypeByItem(item) != EquipmentSlotType.NA,
                    $"{item.Name}: nobody has a slot for it; add {item.category.Name} to itemCategoryNamesByEnums, or a slot for its class.")
                .Must(item.Get<float>("BaseDamage") + item.Get<float>("BaseDefence") + item.Get<float>("BaseHealth") > 0,
                    $"{item.Name}: it has no damage, defence or health; add its type to \"types\".")
                .Must(item.Get<Template>("InGamePrefab") is not null || item.Get<ModularArmor>("ModularArmor") is not null,
                    $"{item.Name}: there is no model or armour for its look; choose another.")
                .Must(item.id > LeaderboardMetadataCompressor.LastItemId,
                    $"{item.Name}: it needs an id above {LeaderboardMetadataCompressor.LastItemId}, because the ranking uses the lower ones.")
                .Unlike(item, ItemDatabase.Definitions, Numbers);
        }
        foreach (uint id in FixedIds)
            rules.Must(ItemDatabase.Find(id) is not null, $"there is no item {id} (0x{id:X8}), which heroes of new players wear; give one this id.");
        rules.End();
    }

    static object Numbers(ItemDefinition item) => (item.category, item.Get<Rarity>("Rarity"), item.Get<CharacterClass>("CharacterClass"),
        item.Get<float>("BaseDamage"), item.Get<float>("BaseDefence"), item.Get<float>("BaseHealth"));
}
