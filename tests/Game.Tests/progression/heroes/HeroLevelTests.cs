namespace Game.Tests;

public sealed class HeroLevelTests : IDisposable
{
    readonly Guild _guild = new();

    public void Dispose() => _guild.Dispose();

    [Theory]
    [InlineData(99.9f, 50, 1, 99.9f, 100)]
    [InlineData(100, 50, 2, 0, 282)]
    [InlineData(500, 50, 3, 118, 519)]
    [InlineData(5000, 50, 7, 712, 1852)]
    [InlineData(5000, 5, 5, 0, 1118)]
    public void ExperienceRaisesAsManyLevelsAsItIsEnoughFor(float amount, int maxLevel, int level, float left, int required)
    {
        var hero = _guild.Hero();
        hero.levelData.maxLevel = maxLevel;
        _guild.Badges.Clear();
        int raised = 0;
        EventManager.OnHeroLeveledUp += _ => raised++;

        EventManager.AddXp(hero, amount);
        var reached = hero.levelData;
        Assert.Equal((level, left, required), (reached.currentLevel, reached.currentXpAmount, reached.requiredXpAmountToLevelUp));
        Assert.Equal((level - 1, level, level - 1), (raised, hero.skillPoints, _guild.Badges.Count));
    }

    [Fact]
    public void AtTheHighestLevelExperienceIsLost()
    {
        var hero = _guild.Hero();
        hero.levelData = new() { currentLevel = 50, maxLevel = 50, currentXpAmount = 3, requiredXpAmountToLevelUp = 10 };
        EventManager.AddXp(hero, 1e9f);
        Assert.Equal((50, 3f), (hero.levelData.currentLevel, hero.levelData.currentXpAmount));
    }

    [Fact]
    public void ALevelFromADamagedSaveDoesNotRiseForEver()
    {
        var hero = _guild.Hero();
        hero.levelData.currentLevel = int.MinValue;
        EventManager.SetRequiredXpForNextLevelAtStart(hero);
        EventManager.AddXp(hero, 250);
        Assert.Equal((int.MinValue + 2, 50f), (hero.levelData.currentLevel, hero.levelData.currentXpAmount));
    }
}
