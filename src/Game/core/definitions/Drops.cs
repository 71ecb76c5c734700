namespace Game;

public struct RarityAndPercentage
{
    public Rarity rarity;
    public float dropPercentage;
}

public struct ItemDropFromAndDropPercentage
{
    public DropFrom itemDropFrom;
    public float dropPercentage;
}

/// <summary>Chances that items drop, in per cent. Gold has other chances.</summary>
public class DropPercentage_SO : DataAsset
{
    /// <summary>A note for content authors. The game doesn't use it.</summary>
    public float generalDropPercentage;

    /// <summary>The chance of each rarity for an item that drops. If the list is empty, no items drop.</summary>
    public List<RarityAndPercentage> dropRateDict = [];

    /// <summary>The chance that an item drops, for each source of loot.</summary>
    public List<ItemDropFromAndDropPercentage> itemDropFromAndDropPercentages = [];

    public List<RarityAndPercentage> DropRateDict => dropRateDict;
    public List<ItemDropFromAndDropPercentage> ItemDropFromAndDropPercentages => itemDropFromAndDropPercentages;
}

/// <summary>The drop tables of invaded dungeons at each world tier, from the easiest dungeons to the hardest.</summary>
public class DropPercentageList_SO : DataAsset
{
    public List<DropPercentage_SO> invasionModeTier1 = [];
    public List<DropPercentage_SO> invasionModeTier2 = [];
    public List<DropPercentage_SO> invasionModeTier3 = [];

    public List<DropPercentage_SO> InvasionModeTier1 => invasionModeTier1;
    public List<DropPercentage_SO> InvasionModeTier2 => invasionModeTier2;
    public List<DropPercentage_SO> InvasionModeTier3 => invasionModeTier3;

    public List<DropPercentage_SO>? GetListByTier(int tier) => tier switch
    {
        1 => invasionModeTier1,
        2 => invasionModeTier2,
        3 => invasionModeTier3,
        _ => null,
    };
}

/// <summary>A list of items that can drop.</summary>
public partial class ItemDropList_SO : DataAsset
{
    // Notes for content authors. The game doesn't use them.
    public bool mainDropList;
    public List<ItemDropList_SO> excludeItemsFrom = [];

    public List<ItemDefinition> items = [];

    public List<ItemDefinition> Items => items;
}
