namespace Game;

/// <summary>An offer for real money: a hero with equipment and currencies, available for a limited time.</summary>
public partial class InAppStoreBundle_SO : DataAsset
{
    public string packNameKey;

    /// <summary>How long the bundle is on offer, in seconds.</summary>
    public int packTimeInSeconds;

    public CharacterClass characterClass;
    public Rarity characterRarity;
    public int characterVisualId;

    /// <summary>The items of the bundle, as ids of item definitions.</summary>
    public List<uint> itemsToGiveWithCharacter = [];

    /// <summary>Id of the product in the store. The timer of the offer has the same name.</summary>
    public string inAppId;
    public List<CurrencyDroppedAmount> currencyToGive = [];

    /// <summary>
    /// The hero and the items that the store showed when the player ordered the bundle, and the level of new equipment at that time. Null
    /// after a restart.
    /// </summary>
    internal (Character_Data Hero, List<Item> Items, double Level)? Ordered { get; set; }

    public string PackNameKey => packNameKey;
    public int PackTimeInSeconds => packTimeInSeconds;
    public CharacterClass CharacterClass => characterClass;
    public Rarity CharacterRarity => characterRarity;
    public int CharacterVisualId => characterVisualId;
    public List<uint> ItemsToGiveWithCharacter => itemsToGiveWithCharacter;
    public string InAppId => inAppId;
    public List<CurrencyDroppedAmount> CurrencyDroppedAmount => currencyToGive;
}
