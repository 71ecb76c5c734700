namespace Game;

/// <summary>How likely a combine keeps the rarity, and how likely it gives the next one, in per cent. Shown and rolled alike.</summary>
public readonly record struct CombineOdds(float Same, float Next)
{
    public static CombineOdds Of(Rarity rarity)
    {
        var row = GameConstants.Instance.combinePercentages.Find(row => row.baseItemRarity == rarity);
        float gain = row.nextItemPercentage / 100 * (float)RetireBonus.Get(RetireBonus.CombineChance);
        return new(row.baseItemPercentage - gain, row.nextItemPercentage + gain);
    }
}
