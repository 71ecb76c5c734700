namespace Game;

/// <summary>
/// Values that depend on an item's rarity and are used when the item is created. BaseStats, LeastElement and MostElement are factors;
/// ElementChance is in per cent.
/// </summary>
readonly record struct RarityRolls(
    float BaseStats, float ElementChance, float LeastElement, float MostElement, int LeastAffixes, int MostAffixes)
{
    public static RarityRolls Of(Rarity rarity) => rarity switch
    {
        Rarity.Rare => new(1.5f, 5, 1.02f, 1.04f, 0, 1),
        Rarity.Epic => new(2, 10, 1.04f, 1.08f, 1, 2),
        Rarity.Legendary => new(2.6f, 20, 1.08f, 1.15f, 2, 3),
        Rarity.Mythic => new(10, 25, 1.15f, 1.25f, 3, 3),
        _ => new(1, 0, 1, 1, 0, 0),
    };

    public static RarityRolls Of(Item item) => Of(item.Get<Rarity>("Rarity"));
}
