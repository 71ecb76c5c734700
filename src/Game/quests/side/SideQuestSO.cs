namespace Game;

public enum SideQuestRewardType { Currency, Chest, Item, Hero }

/// <summary>An extra task beside the main quests.</summary>
public class SideQuestSO : DataAsset
{
    public string questID;
    public string titleKey;
    public string explanationKey;

    /// <summary>
    /// Whether the quest takes place in the dungeon <see cref="dungeonID"/>. If so, the quest's card has a button that leads there.
    /// </summary>
    public bool requiresSpecificDungeon;
    public int dungeonID;

    // The next fields describe the reward.
    public SideQuestRewardType rewardType;
    public CurrencyType currencyType;
    public Pack_Random_SO? packRandomSO;
    public Rarity heroRarity;
    public CharacterClass heroClass;
    public int rewardAmount;

    public int targetProgress;
}
