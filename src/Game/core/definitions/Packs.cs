namespace Game;

public struct RarityDropChance
{
    public Rarity rarity;

    /// <summary>Chance of the rarity, in per cent.</summary>
    public float dropChance;
}

/// <summary>A pack with random contents.</summary>
public partial class Pack_Random_SO : DataAsset
{
    /// <summary>Type of the pack. It sets how the store shows the pack and which cut-scene opens it.</summary>
    public PackType packType;

    /// <summary>The id under which the game counts how often the pack was opened.</summary>
    public int packId;
    public string packNameKey;

    /// <summary>
    /// Whether the last item or hero of a pack has at least the rarity <see cref="guaranteedRarity"/>. Ignored if a pack has only one.
    /// </summary>
    public bool guaranteeRarity;
    public Rarity guaranteedRarity;

    /// <summary>
    /// Whether every n-th pack that the player opens guarantees a higher rarity. n is <see cref="buysRequiredForHigherRarity"/>.
    /// </summary>
    public bool guaranteeHigherRarityAfterXBuys;
    public int buysRequiredForHigherRarity;
    public Rarity guaranteedRarityAfterXBuys;

    /// <summary>The chances of the rarities, which must add up to 100 per cent.</summary>
    public List<RarityDropChance> rarityDropChances = [];

    /// <summary>Number of items or heroes in one pack.</summary>
    public int dropAmount;

    /// <summary>Whether the remote value called <see cref="remoteConfigName"/> replaces the price, if the value is above 0.</summary>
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
    /// <summary>
    /// Index of a dungeon in the campaign. Its difficulty sets the gold of a pack once the player has cleared the first island at tier 2 or
    /// 3.
    /// </summary>
    const int LateDungeon = 70;

    public List<CurrencyDroppedAmount> currencyDropAmounts = [];

    /// <summary>
    /// If true, the gold depends on the player's progress and on <see cref="multiplier"/>. Otherwise, it is a fixed amount.
    /// </summary>
    public bool changeGoldAmountDependingOnCurrentProgress;
    public float multiplier;

    /// <summary>Whether the number of Diamonds is random.</summary>
    public bool giveDiamondByChance;

    /// <summary>
    /// Thresholds for a random number from 0 to 100. The first threshold that is at least as high selects the entry of
    /// <see cref="diamondAmount"/>. If all are lower, the pack gives no Diamonds.
    /// </summary>
    public List<float> diamondChance = [];
    public List<float> diamondAmount = [];

    public DropListData dropData = new();

    /// <summary>Returns the gold in one pack if it depends on the player's progress.</summary>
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
