/*
 * Checks what the player's taps do to enemies and what the statistics of a run record. The damage
 * of a tap is a plain function of the party's rating and is tested with numbers alone. The other
 * tests start a real dungeon under a truce, so that the hits and damage they count are their own,
 * and feed input or call the statistics directly.
 */
namespace Game.Tests;

public sealed class TapTests
{
    /// <summary>
    /// The rows fit one point for each 30 of rating, cut to a whole number and at least 1: 59 gives
    /// 1, 60 gives 2, and 1000 / 30 = 33.3 gives 33. An infinite rating falls back to 1.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(59, 1)]
    [InlineData(60, 2)]
    [InlineData(1000, 33)]
    [InlineData(double.PositiveInfinity, 1)]
    public void ATapGrowsWithTheParty(double rating, int damage) => Assert.Equal(damage, InGameTouchDamageController.DamageAt(rating));

    [Fact]
    public void AHeldMouseHitsEightTimesASecondAndThenNothingIsShown()
    {
        using var game = RealGame.InDungeon();
        game.Truce();
        var taps = Scenes.Find<InGameTouchDamageController>()!;
        // Huge health keeps the enemy alive, and without dodging or blocking each tap counts.
        var enemy = game.Enemies[0];
        (enemy.currentHealth, enemy.maxHealth, enemy.dodgeChance, enemy.blockChance) = (1e6, 1_000_000, 0, 0);
        int hits = 0;
        enemy.damageListener += () => hits++;
        var pixel = EncounterTests.LookAt(enemy.Object);

        // With the timer at zero the first hit lands at once. Hits then come every .125 seconds,
        // the 24th at 2.875, and the 25th would be due at 3.
        game.Until(() => taps.clickTimer == 0);
        Input.Feed(pixel, held: true);
        World.Advance(2.95);
        Assert.Equal(24, hits);
        Assert.Equal(24 * InGameTouchDamageController.DamageAt(game.State.GetPartyRating()), InGameStats.Instance!.TapDamage);

        var floor = pixel + new Vector2(0, 150);
        taps.poolObjects.ForEach(static effect => effect.SetActive(false));
        Input.Feed(floor, held: true);
        World.Step(.01);
        Assert.DoesNotContain(taps.poolObjects, static effect => effect.ActiveSelf);

        // During the next second, taps on the floor show effects again, but no more than there are in the pool.
        World.Advance(1, frame: .005);
        Assert.Equal((24, 21), (hits, taps.poolObjects.Count));

        // Unlike the mouse, a finger hits only once, however long it stays on the enemy.
        Input.Feed(floor, held: false);
        Input.FeedFinger(1, pixel, held: true);
        World.Advance(1);
        Assert.Equal(25, hits);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void TheClockOfARunStandsWhileTheGameDoesAndForGoodOnceItIsDecided()
    {
        using var game = RealGame.InDungeon();
        var stats = InGameStats.Instance!;
        var (hero, enemy) = (game.Heroes[0], game.Enemies[0]);
        game.Truce();
        World.Advance(1);
        // Only the first second counts: the next passes with the clock stopped and the last after
        // the victory.
        Clock.Scale = 0;
        World.Advance(1);
        Clock.Scale = 1;
        stats.DealDamage(hero.characterData!, 5);
        // This character isn't in the party, so his 7 damage must not appear in the dictionary.
        stats.DealDamage(new(), 7);
        stats.TakeDamage(hero.characterData!, 3);
        game.Win();
        World.Advance(1);
        Assert.Equal(1, stats.DungeonFinishTime, .07f);
        Assert.Equal((5, 3), (Assert.Single(stats.DamageDealtDict).Value, stats.DamageTakenDict[hero.characterData!]));
        Assert.Same(enemy.enemySO, stats.KilledEnemies[0]);
    }
}
