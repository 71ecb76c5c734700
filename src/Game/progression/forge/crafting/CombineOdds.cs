namespace Game;

/// <summary>Chances when items are combined, in per cent.</summary>
/// <param name="Same">Chance that the new item has the same rarity as the old ones.</param>
/// <param name="Next">Chance that the new item is one rarity higher.</param>
public readonly record struct CombineOdds(float Same, float Next)
{
    public static CombineOdds Of(Rarity rarity)
    {
        var row = GameConstants.Instance.combinePercentages.Find(row => row.baseItemRarity == rarity);
        float gain = row.nextItemPercentage / 100 * (float)RetireBonus.Get(RetireBonus.CombineChance);
        return new(row.baseItemPercentage - gain, row.nextItemPercentage + gain);
    }
}
