/*
 * Checks the price of item levels, the stats that follow from them and the repair of impossible
 * levels. EventManager derives Damage, Defence and Health from the Base values, the rarity, the
 * stage and the Upgrade level. One step can be previewed with GetItemStatValuesForNextLevelUpgrade
 * and made with UpgradeItemLevel, while RecalculateItemStats works out the whole item again, and
 * the results must agree.
 */
namespace Game.Tests;

public sealed class ItemUpgradeTests : IDisposable
{
    readonly Smithy _smithy = new();

    public void Dispose() => _smithy.Dispose();

    /// <summary>
    /// The rows fit stage × (10 + 0.4 × level²) × a factor of 1 for Common, 4 for Legendary and 25
    /// for Mythic. For the first row, this is 40 × 50 × 4 = 8000.
    /// </summary>
    [Theory]
    [InlineData(Rarity.Legendary, 40, 10, 8000)]
    [InlineData(Rarity.Mythic, 40, 0, 10000)]
    [InlineData(Rarity.Common, 3, 1, 31.2)]
    public void ThePriceGrowsWithTheSquareOfTheLevel(Rarity rarity, float stage, int level, double price)
    {
        var item = _smithy.Forge(rarity, stage, level);
        Assert.Equal(price, EventManager.GetUpgradeItemLevelPrice(item), 1e-9);
        _smithy.Game.Remote("ItemUpgradePriceMultiplier", "0.5");
        Assert.Equal(price / 2, EventManager.GetUpgradeItemLevelPrice(item), 1e-9);
    }

    /// <summary>
    /// Level 202 has paid for the steps from 200 and from 201: 10 + 0.4 × 200² = 16010 and 10 + 0.4
    /// × 201² = 16170.4. Reaching 200 itself adds nothing.
    /// </summary>
    [Theory]
    [InlineData(150, 0)]
    [InlineData(200, 0)]
    [InlineData(202, 16010 + 16170.4)]
    public void OnlyTheStepsFromLevel200OnCountAsSpentAboveIt(int level, double gold) =>
        Assert.Equal(gold, EventManager.CalculateGoldSpentUpgradingItemAbove200(_smithy.Forge(Rarity.Common, 1, level)), 1e-6);

    /// <summary>With each level, a mythic item gains a share of its stats. All other items gain a fixed amount.</summary>
    [Theory]
    [InlineData(Rarity.Rare, 50, 100.9f, 5, 140, 500)]
    [InlineData(Rarity.Common, .7f, 100.9f, 5, 104, 132)]
    [InlineData(Rarity.Mythic, 50, 50, 2, 51, 51)]
    [InlineData(Rarity.Mythic, 50, 1000, 2, 1013, 1013)]
    [InlineData(Rarity.Mythic, 50, 1000, 4, 1039, 1039)]
    [InlineData(Rarity.Mythic, 50, 1000, 201, 5273, 5273)]
    [InlineData(Rarity.Epic, 50, 7.9f, 1, 7, 7)]
    [InlineData(Rarity.Epic, 50, 7.9f, 0, 7, 7)]
    public void StatsFollowFromBaseAndLevel(Rarity rarity, float stage, float baseStat, int level, int damage, int health)
    {
        var item = _smithy.Forge(rarity, stage, level);
        item.Set("BaseDamage", baseStat);
        item.Set("BaseHealth", baseStat);
        // Level 1 is the base, so level 5 has four gains. For the rare item, 100.9 + 4 × 10 =
        // 140.9 is cut to 140. Level 0 gives the same as level 1 and takes nothing away.
        EventManager.RecalculateItemStats(item);
        // A stat without a base value must stay 0 and gain nothing from the level.
        Assert.Equal((damage, health, 0), (item.Get<int>("Damage"), item.Get<int>("Health"), item.Get<int>("Defence")));
    }

    [Theory]
    [InlineData(Rarity.Legendary)]
    [InlineData(Rarity.Mythic)]
    public void EachStepKeepsWhatItPromisedAndWhatALoadWorksOut(Rarity rarity)
    {
        // Legendary and Mythic cover both ways of growing, by a fixed amount and by a share. The
        // uneven stage and base values bring out differences in rounding.
        var item = _smithy.Forge(rarity, stage: 37.3f);
        item.Set("BaseDamage", 812.7f);
        item.Set("BaseDefence", 93.1f);
        EventManager.RecalculateItemStats(item);
        var told = new List<Item>();
        EventManager.OnItemUpgraded += told.Add;
        for (int level = 2; level <= 60; level++)
        {
            // Must be asked before the upgrade, since it looks one level ahead of the item's
            // current one.
            int promised = EventManager.GetItemStatValuesForNextLevelUpgrade(item, StatType.Damage);
            EventManager.UpgradeItemLevel(item);
            var now = (item.Get<int>("Damage"), item.Get<int>("Defence"), item.Get<int>("Health"));
            Assert.Equal((level, promised, 0), (item.Get<int>("Upgrade"), now.Item1, now.Item3));
            // Calculating from the base again must not move any stat, or the item would change
            // when it is loaded.
            EventManager.RecalculateItemStats(item);
            Assert.Equal(now, (item.Get<int>("Damage"), item.Get<int>("Defence"), item.Get<int>("Health")));
        }
        // The steps from level 1 to 60 are 59, and each one raises the event and reports to the
        // contracts once.
        Assert.Equal(Enumerable.Repeat(item, 59), told);
        Assert.Equal(Enumerable.Repeat((11, (double)rarity), 59), _smithy.Contracts);
        // A stat that upgrades do not raise gives 0.
        Assert.Equal(0, EventManager.GetItemStatValuesForNextLevelUpgrade(item, StatType.AttackSpeed));
    }

    [Theory]
    [InlineData("Upgrade", int.MaxValue, 1)]
    [InlineData("Upgrade", -3, 1)]
    [InlineData("Upgrade", 10_000, 10_000)]
    [InlineData("ForgeLevelUpgradeLevel", 501, 0)]
    public void ALevelThatNoItemCanHaveIsDamaged(string attribute, int level, int mended)
    {
        var item = _smithy.Forge(Rarity.Mythic);
        item.Set("BaseDamage", 5f);
        item.Set(attribute, level);
        // Impossible values are replaced by the lowest level, 1 for Upgrade and 0 for the forge
        // level. 10,000 is high but accepted.
        EventManager.RecalculateItemStats(item);
        Assert.Equal(mended, item.Get<int>(attribute));
        // A repair logs one error; a level that is kept logs none.
        Assert.Equal(level == mended ? 0 : 1, _smithy.Errors.Count);
    }
}
