namespace Game;

/// <summary>A chest on a shelf.</summary>
public sealed class ChestForSale
{
    public Pack_Random_SO pack;

    /// <summary>Diamonds for one. 0: it costs a video.</summary>
    public double price;
}

public sealed class DiamondPack
{
    public string inAppId = "";

    /// <summary>How much more it gives for its price than the smallest pack, in per cent.</summary>
    public int salePercentage;
}

/// <summary>A link in the chain of timed offers.</summary>
public sealed class OfferData
{
    /// <summary>Stands in saved games.</summary>
    public int id;
    public InAppStoreBundle_SO bundle;
}

/// <summary>What the store has on its shelves, in the order in which it shows them.</summary>
public sealed partial class StoreCatalogue : DataAsset
{
    public List<ProductData> productDatas = [];
    public List<ChestForSale> chests = [];

    /// <summary>Costs nothing, and is only there during its lesson.</summary>
    public Pack_Character_Random_SO tutorialPack;
    public List<DiamondPack> diamondPacks = [];
    public List<OfferData> offerDatas = [];

    /// <summary>What a reminder of the next daily gift may say.</summary>
    public List<DailyRewardMobileNotificationTexts> reminderTexts = [];

    public static StoreCatalogue Instance => Assets.All<StoreCatalogue>() is [var catalogue, ..] ? catalogue : new();
}
