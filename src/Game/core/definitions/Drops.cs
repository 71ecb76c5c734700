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

/// <summary>How likely loot is, all in per cent.</summary>
public class DropPercentage_SO : DataAsset
{
    /// <summary>For whoever writes the table; no rule reads it.</summary>
    public float generalDropPercentage;

    /// <summary>The rarity of an item that drops. An empty list: nothing ever does.</summary>
    public List<RarityAndPercentage> dropRateDict = [];

    /// <summary>Whether an item drops at all, by its source.</summary>
    public List<ItemDropFromAndDropPercentage> itemDropFromAndDropPercentages = [];

    public List<RarityAndPercentage> DropRateDict => dropRateDict;
    public List<ItemDropFromAndDropPercentage> ItemDropFromAndDropPercentages => itemDropFromAndDropPercentages;
}

/// <summary>The tables of invaded dungeons at each world tier, easy ones first.</summary>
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

/// <summary>Items that may drop.</summary>
public partial class ItemDropList_SO : DataAsset
{
    // For whoever writes the lists; no rule reads them.
    public bool mainDropList;
    public List<ItemDropList_SO> excludeItemsFrom = [];

    public List<ItemDefinition> items = [];

    public List<ItemDefinition> Items => items;
}
