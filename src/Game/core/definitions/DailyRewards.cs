namespace Game;

/// <summary>A calendar of rewards for logging in.</summary>
public partial class DailyReward_List : DataAsset
{
    public int id;

    /// <summary>The rewards, one for each day.</summary>
    public List<DailyReward_RewardSO> dailyRewardSOs = [];

    public int Id => id;
    public List<DailyReward_RewardSO> DailyRewardSOs => dailyRewardSOs;
}

/// <summary>The reward of one day: a currency, an item, or a hero with a given class, rarity and look.</summary>
public partial class DailyReward_RewardSO : DataAsset
{
    /// <summary>The kind of reward. ItemRandom and HeroRandom are not supported.</summary>
    public DailyRewardType rewardType;
    public string itemName;

    /// <summary>A note for content authors. The game uses the item's own rarity.</summary>
    public Rarity itemRarity;
    public Rarity heroRarity;
    public CharacterClass heroClass;
    public int modularCharacterId;
    public CurrencyType currencyType;
    public int currencyAmount;

    public DailyRewardType RewardType => rewardType;
    public string ItemName => itemName;
    public Rarity ItemRarity => itemRarity;
    public Rarity HeroRarity => heroRarity;
    public CharacterClass HeroClass => heroClass;
    public int ModularCharacterId => modularCharacterId;
    public CurrencyType CurrencyType => currencyType;
    public int CurrencyAmount => currencyAmount;
}
