namespace Game;

// These fields are the saved format: never rename or reorder them.

public sealed class RarityStats
{
    public double Common, Rare, Epic, Legendary, Mythic;

    public RarityStats Copy() => (RarityStats)MemberwiseClone();

    public void Count(Rarity rarity) => _ = rarity switch
    {
        Rarity.Common => ++Common,
        Rarity.Rare => ++Rare,
        Rarity.Epic => ++Epic,
        Rarity.Legendary => ++Legendary,
        _ => ++Mythic,
    };
}

/// <summary>The player's lifetime totals.</summary>
public sealed class GlobalStatsData
{
    public double TotalMonstersKilled, TotalBossesKilled, TotalContractsCompleted, TotalGoldCollected, TotalDungeonsEntered, TotalTimesDied;
    public double totalChestsOpened;
    public RarityStats ItemsCollected = new(), HeroesCollected = new(), ItemsCrafted = new();

    public GlobalStatsData Copy()
    {
        var copy = (GlobalStatsData)MemberwiseClone();
        (copy.ItemsCollected, copy.HeroesCollected, copy.ItemsCrafted) = (ItemsCollected.Copy(), HeroesCollected.Copy(), ItemsCrafted.Copy());
        return copy;
    }
}
