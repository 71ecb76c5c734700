namespace Game.Tests;

public sealed class AnimatorControllerTests : IDisposable
{
    readonly Fight _fight = new();

    public void Dispose() => _fight.Dispose();

    [Fact]
    public void AMarkCountsOnceInAFrameAndAnEnemysOnceInAFifthOfASecond()
    {
        foreach (var (fighter, expected) in new (Character_InGame, int)[] { (_fight.Hero(), 15), (_fight.Enemy(At(0, 0, 30)), 2) })
        {
            var marks = fighter.animatorController;
            int hits = 0, casts = 0;
            (marks.hitListener, marks.castListener) = (() => hits++, () => casts++);
            for (int frame = 0; frame < 15; frame++)
            {
                marks.Hit();
                marks.Hit();
                marks.Cast();
                Fight.Advance(Fight.Frame);
            }
            Assert.Equal((expected, 1), (hits, casts));
        }
    }

    [Fact]
    public void SlowsAndRagesMultiplyTheLastSpeedThatAnAttackBrought()
    {
        var hero = _fight.Hero();
        var moves = hero.animatorController;
        moves.PlayAttackAnimation(2, 1, 1.3f);
        moves.PlayAttackAnimation(2, 2, 1);
        moves.IncreaseAttackSpeed(50);
        moves.Slow();
        moves.IncreaseMoveSpeed(20);
        Assert.Equal(.975f, moves.GetAttackSpeed(), 4);
        Assert.Equal(3, hero.Mover!.runSpeed, 4);
        moves.SlowEnd();
        moves.DecreaseMoveSpeed(20);
        Assert.Equal(1.95f, moves.GetAttackSpeed(), 4);
        Assert.Equal(5, hero.Mover.runSpeed, 4);
    }
}
