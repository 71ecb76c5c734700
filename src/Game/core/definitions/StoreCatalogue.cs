namespace Game;

/// <summary>A chest that the store sells.</summary>
public sealed class ChestForSale
{
    public Pack_Random_SO pack;

    /// <summary>
    /// Price of one chest in Diamonds, unless a remote value replaces it. If it is 0, the player watches a video instead.
    /// </summary>
    public double price;
}

public sealed class DiamondPack
{
    public string inAppId = "";

    /// <summary>The extra amount of Diamonds that the store advertises for this pack, in per cent.</summary>
    public int salePercentage;
}

/// <summary>An offer that is available for a limited time.</summary>
public sealed class OfferData
{
    /// <summary>The offer's id in saved games.</summary>
    public int id;
    public InAppStoreBundle_SO bundle;
}

/// <summary>The chests, packs of Diamonds and offers that the store sells.</summary>
public sealed partial class StoreCatalogue : DataAsset
{
    public List<ProductData> productDatas = [];
    public List<ChestForSale> chests = [];

    /// <summary>A free pack that the store only offers during its tutorial.</summary>
    public Pack_Character_Random_SO tutorialPack;
    public List<DiamondPack> diamondPacks = [];
    public List<OfferData> offerDatas = [];

    /// <summary>The possible texts for a reminder of the next daily gift.</summary>
    public List<DailyRewardMobileNotificationTexts> reminderTexts = [];

    public static StoreCatalogue Instance => Assets.All<StoreCatalogue>() is [var catalogue, ..] ? catalogue : new();
}
