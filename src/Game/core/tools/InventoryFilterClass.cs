namespace Game;

/// <summary>Which items a list shows. A fresh one lets everything pass.</summary>
public class InventoryFilterClass
{
    // A list that was handed in stays its owner's: it can still change.
    public List<Rarity> rarity = [];
    public List<CharacterClass> characterClass = [];
    public List<ItemType> itemType = [];

    // Only count once their criterion is in use.
    public bool showEquippedItems;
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

    /// <summary>An empty list lets every rarity pass again.</summary>
    public void SetRarityFilter(List<Rarity> rarity) => (this.rarity, useRarityFilter) = (rarity, rarity.Count > 0);

    public void SetRarityFilter(Rarity rarity) => SetRarityFilter([rarity]);

    /// <summary>Items for every class pass all the same. An empty list lets every class pass again.</summary>
    public void SetClassFilter(List<CharacterClass> characterClass) =>
        (this.characterClass, useClassFilter) = (characterClass, characterClass.Count > 0);

    public void SetClassFilter(CharacterClass characterClass) => SetClassFilter([characterClass]);

    /// <summary>An empty list lets every type pass again.</summary>
    public void SetItemTypeFilter(List<ItemType> itemType) => (this.itemType, useTypeFilter) = (itemType, itemType.Count > 0);

    public void SetItemTypeFilter(ItemType itemType) => SetItemTypeFilter([itemType]);

    /// <summary>False hides whatever any hero wears.</summary>
    public void SetShowEquippedItems(bool showEquippedItems) => (this.showEquippedItems, useEquippedItemsFilter) = (showEquippedItems, true);

    public void SetShowItemsWithoutAffixes(bool showItemsWithoutAffixes) =>
        (this.showItemsWithoutAffixes, useBonusStatAffixFilter) = (showItemsWithoutAffixes, true);
}
