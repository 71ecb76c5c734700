namespace Game;

/// <summary>A main quest, which the player completes by winning a dungeon.</summary>
public partial class MainQuest_SO : DataAsset
{
    /// <summary>Number of gold drops that the gold reward of a quest is worth.</summary>
    const int DropsOfGold = 50;

    public string questName;
    public string questExplanation;

    /// <summary>Id of the dungeon to win. The gold reward depends on its difficulty.</summary>
    public int dungeonId;

    /// <summary>The quest's id in saved games and in the keys of its texts.</summary>
    public int questId;

    // The reward. It can consist of diamonds, gold, items and a new hero.
    public bool reward_Gem;
    public double gemAmount;
    public bool reward_Gold;
    public bool rewardItems;
    public List<string> itemNames = [];
    public bool rewardCharacter;
    public Rarity rarity;
    public CharacterClass characterClass;

    /// <summary>The quest's number among the main quests, starting at 1. Set when the game starts.</summary>
    [NonSerialized] public int index;

    public int DungeonId => dungeonId;
    public int QuestId => questId;
    public bool Reward_Gem => reward_Gem;
    public double GemAmount => gemAmount;
    public bool Reward_Gold => reward_Gold;
    public bool RewardItems => rewardItems;
    public List<string> ItemNames => itemNames;
    public bool RewardCharacter => rewardCharacter;
    public Rarity Rarity => rarity;
    public CharacterClass CharacterClass => characterClass;
    public int Index { get => index; set => index = value; }

    public double GoldAmount => CalculateGoldAmountToReward();

    /// <summary>Returns the gold reward, which depends on the current difficulty of the quest's dungeon.</summary>
    public double CalculateGoldAmountToReward()
    {
        var dungeon = GlobalVariables.Instance.allDungeons.Find(dungeon => dungeon.id == dungeonId)
            ?? throw new ContentException($"{Name}: the campaign has no dungeon {dungeonId}; choose another dungeonId.");
        return DungeonData_SO.GetGoldReward(dungeon.DungeonDifficulty, DropsOfGold);
    }

    public string GetQuestNameKey() => $"Quest_{questId}_Name";

    public string GetQuestExplanationKey() => $"Quest_{questId}_Explanation";
}
