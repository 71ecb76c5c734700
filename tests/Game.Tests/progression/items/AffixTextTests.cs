/*
 * Checks how ItemBonusStats reads its affixes from text, either JSON or a compact form, and turns
 * a roll into an amount. SetFromJson fills the parallel lists statids and statValues, and
 * GetStatValue then looks up the amounts for an id in the smithy's tables. Errors logged while
 * reading are collected by the smithy and counted.
 */
namespace Game.Tests;

public sealed class AffixTextTests : IDisposable
{
    readonly Smithy _smithy = new();

    public void Dispose() => _smithy.Dispose();

    [Fact]
    public void ACompactTextGivesIdsRollsAndAmounts()
    {
        _smithy.Tables.itemStatBonusSO_Bases = [new ItemStatBonusSO { id = 2, minBonusAmount = 4, maxBonusAmount = 12 }];
        var stats = new ItemBonusStats();
        stats.SetFromJson("AQMCAAAAP6wCAACAPmcAAIA/");
        Assert.Equal([2, 300, 103], stats.statids);
        Assert.Equal([.5f, .25f, 1], stats.statValues);
        // The best possible roll depends on the rarity: 0.5 is perfect for a rare item but not for
        // a legendary one.
        Assert.Equal((true, false), (stats.IsPerfectStat(Rarity.Rare, 0), stats.IsPerfectStat(Rarity.Legendary, 0)));
        // The roll lies between the two amounts: 4 + 0.5 × (12 - 4) = 8. Id 300 is not in the
        // table and therefore gives 0.
        Assert.Equal(8, stats.GetStatValue(0, 0));
        Assert.Equal(0, stats.GetStatValue(1, 0));

        // A roll below 0 counts as 0, which leaves the minimum of 4.
        stats.statValues[0] = -3;
        Assert.Equal(4, stats.GetStatValue(0, 0));
    }

    /// <summary>The text may come from another player. Damaged text must cause neither exceptions nor invalid numbers.</summary>
    [Theory]
    [InlineData("""{"statids":[5,140],"statValues":[0.25,0.5]}""", "5:0.25 140:0.5", 0)]
    [InlineData("AQIFAACAPowBAAAAPw==", "5:0.25 140:0.5", 0)]
    [InlineData("BwIFAACAPowBAAAAPwAA", "5:0.25 140:0.5", 0)]
    [InlineData("AQIFAACAPowB", "5:0.25", 1)]
    [InlineData("AQA=", "", 0)]
    [InlineData("", "8:1", 0)]
    [InlineData("AQ==", "8:1", 1)]
    [InlineData(" {\"statids\":[]}", "8:1", 1)]
    [InlineData("AQMCAAAAP6wCAACAPmc=", "2:0.5 300:0.25", 1)]
    [InlineData("AQH/////////AAAAPw==", "", 1)]
    [InlineData("AQIFAADAfwYAAIB/", "5:0 6:0", 0)]
    [InlineData("""{"statids":[5,6],"statValues":[0.5]}""", "5:0.5", 0)]
    [InlineData("""{"statids":[5],"statValues":[0.5,0.25]}""", "5:0.5", 0)]
    [InlineData("""{"statids":[5,6],"statValues":[NaN,1e99]}""", "5:0 6:0", 0)]
    [InlineData("""{"statids":null,"statValues":null}""", "8:1", 0)]
    [InlineData("""{"statids":[99999999999]}""", "8:1", 1)]
    [InlineData("""{"statids":"many"}""", "8:1", 1)]
    [InlineData("""{"statids":[5],""", "8:1", 1)]
    [InlineData("no text!", "8:1", 1)]
    public void BothFormsAreReadAndDamageIsSurvived(string text, string affixes, int errors)
    {
        // The affix 8:1 shows whether the old content survived: unreadable JSON must leave it
        // alone, while a text cut short replaces it with the affixes that are complete.
        var stats = new ItemBonusStats { statids = [8], statValues = [1] };
        stats.SetFromJson(text);
        Assert.Equal(affixes, string.Join(' ', stats.statids.Zip(stats.statValues, (id, roll) => FormattableString.Invariant($"{id}:{roll}"))));
        // Zip stops at the shorter list and would hide a surplus id or roll, so the lengths are
        // compared separately.
        Assert.Equal(stats.statids.Count, stats.statValues.Count);
        Assert.Equal(errors, _smithy.Errors.Count);
    }
}
