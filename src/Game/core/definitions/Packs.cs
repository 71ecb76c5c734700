namespace Game;

public struct RarityDropChance
{
    public Rarity rarity;

    /// <summary>Per cent.</summary>
    public float dropChance;
}

/// <summary>A pack with surprises.</summary>
public partial class Pack_Random_SO : DataAsset
{
    /// <summary>How grandly it is opened.</summary>
    public PackType packType;

    /// <summary>Purchases are counted under it.</summary>
    public int packId;
    public string packNameKey;

    /// <summary>In a pack of several, the last one is at least this rare.</summary>
    public bool guaranteeRarity;
    public Rarity guaranteedRarity;

    /// <summary>The last one of every so many packs is at least this rare.</summary>
    public bool guaranteeHigherRarityAfterXBuys;
    public int buysRequiredForHigherRarity;
    public Rarity guaranteedRarityAfterXBuys;

    /// <summary>100 in all.</summary>
    public List<RarityDropChance> rarityDropChances = [];

    /// <summary>Items or heroes in one pack.</summary>
    public int dropAmount;

    /// <summary>The price is the remote value of this name.</summary>
    public bool getPriceFromRemoteConfig;
    public string remoteConfigName;

    public bool GetPriceFromRemoteConfig => getPriceFromRemoteConfig;
    public string RemoteConfigName => remoteConfigName;
}

/// <summary>A pack with heroes.</summary>
public class Pack_Character_Random_SO : Pack_Random_SO
{
    /// <summary>Names of items that come with each pack.</summary>
    public List<string> itemsToGiveWithCharacter = [];

    public bool guaranteeClass;
    public CharacterClass guaranteedCharacterClass;
}

/// <summary>A pack with items and money.</summary>
public partial class Pack_Item_Random_SO : Pack_Random_SO
{
    /// <summary>The dungeon that sets the gold once the first island is cleared at a higher world tier.</summary>
    const int LateDungeon = 70;

    public List<CurrencyDroppedAmount> currencyDropAmounts = [];

    /// <summary>Gold grows with the player's progress, by this factor.</summary>
    public bool changeGoldAmountDependingOnCurrentProgress;
    public float multiplier;

    /// <summary>Diamonds by luck: the first chance, in per cent, that reaches the draw gives the amount at the same place.</summary>
    public bool giveDiamondByChance;
    public List<float> diamondChance = [];
    public List<float> diamondAmount = [];

    public DropListData dropData = new();

    /// <summary>The gold of one pack at the player's progress.</summary>
    public double GetGoldAmount() => (int)DungeonData_SO.GetGoldReward(GetDifficultyOfProgress(), multiplier);

    static float GetDifficultyOfProgress()
    {
        int tier = EventManager.GetHighestClearedTierOfIsland(0);
        var dungeons = GlobalVariables.Instance.allDungeons;
        if (tier is 2 or 3)
        {
            var late = dungeons[Math.Min(LateDungeon, dungeons.Count - 1)];
            return late.InvasionModeData.CalculateDifficultyForTier(late, tier);
        }
        return dungeons.FindLast(dungeon => dungeon.isCompleted)?.GetRealDifficulty() ?? 1;
    }
}
