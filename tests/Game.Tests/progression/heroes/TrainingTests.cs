/*
 * Checks the values and prices of a hero's three trainable stats. The theory works them out
 * directly from rarity and level, while the second test reaches its Epic row for level 37 through
 * one Upgrade from level 36, so both ways must agree.
 */
namespace Game.Tests;

public sealed class TrainingTests : IDisposable
{
    readonly Guild _guild = new();

    public void Dispose() => _guild.Dispose();

    [Theory]
    [InlineData(Rarity.Common, 1, 1, 3, 42)]
    [InlineData(Rarity.Common, 10, 10, 41, 94)]
    [InlineData(Rarity.Common, 100, 125, 1250, 2067)]
    [InlineData(Rarity.Common, 101, 127, 1271, 2101)]
    [InlineData(Rarity.Common, 500, 1638, 16377, 51024)]
    [InlineData(Rarity.Rare, 60, 70, 702, 1226)]
    [InlineData(Rarity.Epic, 37, 43, 430, 778)]
    [InlineData(Rarity.Legendary, 250, 1300, 12999, 23518)]
    [InlineData(Rarity.Mythic, 1, 1, 9, 121)]
    [InlineData(Rarity.Mythic, 100, 357, 3569, 5905)]
    [InlineData(Rarity.Mythic, 500, 4678, 46776, 114093)]
    public void ValuesAndPricesFollowTheCampaign(Rarity rarity, int level, double value, double health, double price)
    {
        var hero = new Character_Data
        {
            characterRarity = rarity,
            upgrades = [.. Enum.GetValues<UpgradeType>().Select(type => new Upgrade(level, type))],
        };
        foreach (var upgrade in hero.upgrades)
            EventManager.SetCharacterUpgradeValuesAtStart(upgrade, hero);
        // The middle stat has its own scale. In the rows from level 37 on it is about ten times
        // the others, such as 430 to 43, but at level 10 the pair is 41 and 10.
        Assert.Equal([value, health, value], hero.upgrades.Select(upgrade => upgrade.value));
        EventManager.SetUpgradePriceAtTheStart(hero.upgrades[1], hero);
        Assert.Equal(price, hero.upgrades[1].upgradePrice);
        // A quote must match the price set at the start and also be found in upgradePrice
        // afterwards.
        Assert.Equal(price, EventManager.GetCharacterUpgradePrice(hero.upgrades[0], hero));
        Assert.Equal(price, hero.upgrades[0].upgradePrice);
    }

    [Fact]
    public void AStepRaisesAllThreeStatsAndTheMultiplierOnlyCountsInQuotes()
    {
        var hero = _guild.Hero(rarity: Rarity.Epic);
        // Only the levels are set, so Upgrade has to work out the new values from level and
        // rarity.
        hero.upgrades.ForEach(upgrade => upgrade.upgradeLevel = 36);
        _guild.Smithy.Game.Remote("HeroUpgradePriceMultiplier", "2");
        EventManager.Upgrade(hero);
        Assert.Equal(
            [(37, 43.0, 778.0), (37, 430, 778), (37, 43, 778)],
            hero.upgrades.Select(upgrade => (upgrade.upgradeLevel, upgrade.value, upgrade.upgradePrice)));
        // The multiplier of 2 doubles the quote, while the stored prices above stay at 778.
        Assert.Equal(1556, EventManager.GetCharacterUpgradePrice(hero.upgrades[0], hero));
    }
}
