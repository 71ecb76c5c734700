/*
 * Pins the arithmetic of MyTools to exact results: growth formulas, retirement pay, mapping
 * between ranges, seeded random numbers and chances that rise after failures. Most checks are
 * plain calls with numbers that can be followed by hand. Retirement pay also reads the game's
 * tables and an event, seeded draws depend on a generator registered under its seed, and the
 * rising chance keeps its count of failures in Preferences, so those tests set up that state
 * first.
 */
namespace Game.Tests;

public sealed class NumberTests : IDisposable
{
    readonly CoreGame _game = new();

    static MyTools Tools => MyTools.Instance;

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Addition gives 10 + 2.5 * 4 = 20. Percentage adds the percent as a plain fraction, 10 + 10 /
    /// 100 = 10.1, and not a share of the start.
    /// </summary>
    [Theory]
    [InlineData(CalculationFormula.Addition, 10, 2.5, 4, 20)]
    [InlineData(CalculationFormula.Percentage, 10, 2.5, 4, 10.1)]
    [InlineData(CalculationFormula.Multiplication, 10, 2.5, 4, 110)]
    [InlineData(CalculationFormula.Multiplicative_Multiplication, 10, 2.5, 2, 62.5)]
    [InlineData(CalculationFormula.Multiplicative_Percentage, 100, 10, 2, 121)]
    [InlineData(CalculationFormula.Exponential, 5, 1, 10, 5)]
    [InlineData(CalculationFormula.Exponential, 5, 1, 10, 14, true)]
    [InlineData(CalculationFormula.Exponential, 50, 1.1, 20, 305.795578)]
    [InlineData(CalculationFormula.Diminishing, 10, .5, 3, 17.5)]
    [InlineData(CalculationFormula.Diminishing, 10, .5, 0, 0)]
    [InlineData(CalculationFormula.Diminishing, 10, 1, 3, 30)]
    [InlineData(CalculationFormula.NA, 10, 1, 3, 0)]
    public void ValuesGrowByTheirFormula(CalculationFormula formula, double start, double increase, int level, double result, bool force = false) =>
        Assert.Equal(result, Tools.CalculateIncreaseUsingFormula(formula, start, increase, level, force), 6);

    [Theory]
    [InlineData(Rarity.Common, 1, 0, 30)]
    [InlineData(Rarity.Common, 1, 20, 36)]
    [InlineData(Rarity.Epic, 26, 0, 181)]
    [InlineData(Rarity.Epic, 26, 15, 208.15)]
    [InlineData(Rarity.Mythic, 100, 0, 960)]
    public void RetiringPaysMedals(Rarity rarity, int level, double bonus, double medals)
    {
        _game.Tables.rarityCharacterMaxLevels = [20, 30, 50, 75, 100];
        // The bonus is a percentage and is given for upgrade 13 alone. 181 medals with 15 percent
        // more are 208.15, so the result is not rounded.
        EventManager.OnGetRetireUpgradeValue += (id, _) => id == 13 ? bonus : 0;
        var hero = new Character_Data { characterRarity = rarity, levelData = new() { currentLevel = level } };
        Assert.Equal(medals, Tools.CalculateRetireCurrencyAmountToGive(hero), 9);
    }

    [Fact]
    public void ValuesMoveBetweenRanges()
    {
        // With whole numbers 5 / 10 is cut to 0 before it is scaled. The float overload gives the
        // expected 50.
        Assert.Equal(0, Tools.Normalize(5, 0, 10, 0, 100));
        Assert.Equal(50, Tools.Normalize(5f, 0, 10, 0, 100));
        // Halves go to the even multiple: 7.5 is 1.5 steps and becomes 2, but 12.5 is 2.5 steps
        // and also becomes 2. A step of 0 leaves the value alone.
        Assert.Equal((10, 10, 3), (Tools.Snap(7.5f, 5), Tools.Snap(12.5f, 5), Tools.Snap(3, 0)));
        Assert.Equal(5, Tools.MapAndSnapToInt(.5f, 0, 1, 0, 10, 0));
        // Map holds values inside the target range. An input range without width, 4 to 4, gives
        // the middle, 15.
        Assert.Equal((20, 10, 15), (Tools.Map(7, 0, 1, 10, 20), Tools.Map(-7, 0, 1, 10, 20), Tools.Map(3, 4, 4, 10, 20)));
        Assert.Equal(2.5f, Tools.Map(7.5f, 10, 0, 0, 10));
        Assert.Equal(80, Tools.MapUnclamped(7, 0, 1, 10, 20));
        // The curve is applied to the position within the range, so .5 becomes .25 and the result
        // is 12.5.
        Assert.Equal(12.5f, Tools.MapAndSnap(.5f, 0, 1, 10, 20, 0, null, x => x * x));
        // The digits after the point are frames: 1.12 is one second and 12 of 30 frames, so 1.4
        // seconds.
        Assert.Equal(1.4f, Tools.TimecodeToSeconds(1.12f, 30), 5);
    }

    [Fact]
    public void ASeedAlwaysGivesTheSameDraws()
    {
        // With true each call starts afresh from the seed, so both give the first draw. With false
        // a call continues the generator registered under that seed, which must have been created
        // before.
        Assert.Equal((6, 6), (Tools.Random(0, 100, 12345, true), Tools.Random(0, 100, 12345, true)));
        Tools.CreateRandomWithSeed(12345);
        Assert.Equal([6, 7, 77, 51, 79, 82], Enumerable.Range(0, 6).Select(_ => Tools.Random(0, 100, 12345, false)));
        Tools.CreateRandomWithSeed(12345);
        Assert.Equal([.8760193f, .8768383f, 1.0459436f], Enumerable.Range(0, 3).Select(_ => Tools.Random(.86f, 1.1f, 12345, false)));
        Tools.RemoveRandomWithSeed(12345);
        Assert.Throws<KeyNotFoundException>(() => Tools.Random(0, 100, 12345, false));

        Assert.Equal((440920331, -2128831035), (Tools.SeedFromString("abc"), Tools.SeedFromString("")));
        var small = new Pcg32(42);
        Assert.Equal((1085446021u, 176895750u, 789123591u), (small.NextUInt(), small.NextUInt(), small.NextUInt()));
    }

    [Theory]
    [InlineData(42, new[] { 4, 2, 3, 0, 1 })]
    [InlineData(1, new[] { 4, 1, 2, 0, 3 })]
    public void ASeedShufflesTheSameWay(int seed, int[] shuffled)
    {
        int[] list = [0, 1, 2, 3, 4];
        // The list is shuffled in place.
        Tools.ShuffleListWithSeed(list, seed);
        Assert.Equal(shuffled, list);
    }

    [Fact]
    public void AChanceGrowsWithEveryFailure()
    {
        Preferences.Set("Mimic", 3);
        // Both limits are equal, so the roll is fixed. After three failures the chance is .5 * (3
        // + 1) = 2, and a roll of exactly 2 still wins. A win resets the count, a failure raises
        // it.
        Assert.True(Tools.ControlledRandom(2, 2, "Mimic", .5f, true));
        Assert.Equal(0, Preferences.GetInt("Mimic"));
        Preferences.Set("Mimic", 3);
        Assert.False(Tools.ControlledRandom(2.01f, 2.01f, "Mimic", .5f, true));
        Assert.Equal(4, Preferences.GetInt("Mimic"));

        _game.Tables.controlledRandomValues = [new() { randomName = "ItemAffixPerfectChance", successPercentage = 1, increaseValue = .25f }];
        Preferences.Set("ItemAffixPerfectChance", 4);
        Assert.False(Tools.ControlledRandom(2.01f, 2.01f, "ItemAffixPerfectChance", 0, false));
        // With false, the chance comes from the table. Four failures give 1 + 4 * .25 = 2, so 2.01
        // fails. That makes five failures and a chance of 2.25.
        Assert.True(Tools.ControlledRandom(2.25f, 2.25f, "ItemAffixPerfectChance", 0, false));
    }
}
