namespace Game;

/// <summary>
/// Chances, in per cent, that combining items gives the same rarity or the next one. Used for the display and for the roll.
/// </summary>
public readonly record struct CombineOdds(float Same, float Next)
{
    public static CombineOdds Of(Rarity rarity)
    {
        var row = GameConstants.Instance.combinePercentages.Find(row => row.baseItemRarity == rarity);
        float gain = row.nextItemPercentage / 100 * (float)RetireBonus.Get(RetireBonus.CombineChance);
        return new(row.baseItemPercentage - gain, row.nextItemPercentage + gain);
    }
}
