namespace Game;

/// <summary>A calendar of rewards for logging in.</summary>
public partial class DailyReward_List : DataAsset
{
    public int id;

    /// <summary>One for each day.</summary>
    public List<DailyReward_RewardSO> dailyRewardSOs = [];

    public int Id => id;
    public List<DailyReward_RewardSO> DailyRewardSOs => dailyRewardSOs;
}

/// <summary>The reward of one day: money, an item by name, or a hero of this class, rarity and look.</summary>
public partial class DailyReward_RewardSO : DataAsset
{
    /// <summary>Random items and heroes are never given.</summary>
    public DailyRewardType rewardType;
    public string itemName;

    /// <summary>For whoever writes rewards; the item's own rarity counts.</summary>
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
