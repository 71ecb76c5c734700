namespace Game;

/// <summary>Decides which items a list shows. A new filter shows all items.</summary>
public class InventoryFilterClass
{
    // The methods below don't copy the lists that they get. If the caller changes such a list later, the filter changes, too.
    public List<Rarity> rarity = [];
    public List<CharacterClass> characterClass = [];
    public List<ItemType> itemType = [];

    /// <summary>Whether items that a hero wears are shown. Ignored unless <see cref="useEquippedItemsFilter"/> is true.</summary>
    public bool showEquippedItems;

    /// <summary>Whether items without affixes are shown. Ignored unless <see cref="useBonusStatAffixFilter"/> is true.</summary>
    public bool showItemsWithoutAffixes;

    public bool useRarityFilter;
    public bool useClassFilter;
    public bool useTypeFilter;
    public bool useEquippedItemsFilter;
    public bool useBonusStatAffixFilter;

    public List<Rarity> Rarity => rarity;
    public List<CharacterClass> CharacterClass => characterClass;
    public List<ItemType> ItemType => itemType;
    public bool ShowEquippedItems => showEquippedItems;
    public bool ShowItemsWithoutAffixes => showItemsWithoutAffixes;
    public bool UseRarityFilter => useRarityFilter;
    public bool UseClassFilter => useClassFilter;
    public bool UseTypeFilter => useTypeFilter;
    public bool UseEquippedItemsFilter => useEquippedItemsFilter;
    public bool UseBonusStatAffixFilter => useBonusStatAffixFilter;

    /// <summary>Shows only items of these rarities. An empty list turns this filter off.</summary>
    public void SetRarityFilter(List<Rarity> rarity) => (this.rarity, useRarityFilter) = (rarity, rarity.Count > 0);

    public void SetRarityFilter(Rarity rarity) => SetRarityFilter([rarity]);

    /// <summary>Shows only items for these classes, and items for all classes. An empty list turns this filter off.</summary>
    public void SetClassFilter(List<CharacterClass> characterClass) =>
        (this.characterClass, useClassFilter) = (characterClass, characterClass.Count > 0);

    public void SetClassFilter(CharacterClass characterClass) => SetClassFilter([characterClass]);

    /// <summary>Shows only items of these types. An empty list turns this filter off.</summary>
    public void SetItemTypeFilter(List<ItemType> itemType) => (this.itemType, useTypeFilter) = (itemType, itemType.Count > 0);

    public void SetItemTypeFilter(ItemType itemType) => SetItemTypeFilter([itemType]);

    /// <summary>If false, items that any hero wears are hidden.</summary>
    public void SetShowEquippedItems(bool showEquippedItems) => (this.showEquippedItems, useEquippedItemsFilter) = (showEquippedItems, true);

    public void SetShowItemsWithoutAffixes(bool showItemsWithoutAffixes) =>
        (this.showItemsWithoutAffixes, useBonusStatAffixFilter) = (showItemsWithoutAffixes, true);
}
