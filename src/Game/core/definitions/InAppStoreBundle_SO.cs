namespace Game;

/// <summary>A hero with equipment and money, for real money and for a limited time.</summary>
public partial class InAppStoreBundle_SO : DataAsset
{
    public string packNameKey;

    /// <summary>How long it is on offer.</summary>
    public int packTimeInSeconds;

    public CharacterClass characterClass;
    public Rarity characterRarity;
    public int characterVisualId;

    /// <summary>Ids of item definitions.</summary>
    public List<uint> itemsToGiveWithCharacter = [];

    /// <summary>The store's id. Also names the timer of the offer.</summary>
    public string inAppId;
    public List<CurrencyDroppedAmount> currencyToGive = [];

    public string PackNameKey => packNameKey;
    public int PackTimeInSeconds => packTimeInSeconds;
    public CharacterClass CharacterClass => characterClass;
    public Rarity CharacterRarity => characterRarity;
    public int CharacterVisualId => characterVisualId;
    public List<uint> ItemsToGiveWithCharacter => itemsToGiveWithCharacter;
    public string InAppId => inAppId;
    public List<CurrencyDroppedAmount> CurrencyDroppedAmount => currencyToGive;
}
