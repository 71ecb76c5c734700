namespace Game;

public enum SideQuestRewardType { Currency, Chest, Item, Hero }

/// <summary>An extra task that begins on its own.</summary>
public class SideQuestSO : DataAsset
{
    public string questID;
    public string titleKey;
    public string explanationKey;

    /// <summary>The quest is played in <see cref="dungeonID"/> only.</summary>
    public bool requiresSpecificDungeon;
    public int dungeonID;

    // The reward, as the quest's card shows it.
    public SideQuestRewardType rewardType;
    public CurrencyType currencyType;
    public Pack_Random_SO? packRandomSO;
    public Rarity heroRarity;
    public CharacterClass heroClass;
    public int rewardAmount;

    public int targetProgress;
}
