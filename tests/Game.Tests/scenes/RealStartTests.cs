/*
 * Starts the real game into the camp, without errors and with exactly one non-null hero.
 */
namespace Game.Tests;

public sealed class RealStartTests
{
    [Fact]
    public void AReturningPlayerReachesTheCampWithHisHero()
    {
        using var game = RealGame.InCamp();
        Assert.Empty(game.Errors);
        Assert.Single(game.State.selectedCharacterGroup, hero => hero != null);
    }
}
