using static Game.Tests.Fight;

namespace Game.Tests;

public sealed class WalkingTests
{
    [Fact]
    public void EveryHeroCrossesADoorAtASpotOfItsOwn()
    {
        using var game = RealGame.InDungeon([CharacterClass.Warrior, CharacterClass.Mage, CharacterClass.Rogue],
            static () => RealGame.SmallDungeon(TileKind.Room, TileKind.Room));
        game.Enemies.FindAll(static enemy => enemy is not Enemy_Boss).ForEach(static enemy => enemy.Die());
        var (heroes, doors) = (game.Heroes, DungeonPlan.Current!.Doors);
        HashSet<(PlayableCharacter_Base hero, Door door, Vector3 spot)> routes = [];
        game.Until(() =>
        {
            foreach (var hero in heroes.Where(static hero => hero is { isFollowingDoorRoute: true, isMoving: true }))
                routes.Add((hero, doors.MinBy(door => FlatDistance(door.Position, hero.passPoint)), hero.passPoint));
            return heroes.TrueForAll(static hero => hero.shouldAttack);
        });

        Assert.All(routes, static route => Assert.InRange(FlatDistance(route.door.Position, route.spot), 0, .61f));
        Assert.Distinct(routes.Select(static route => (route.hero, route.door)));
        Assert.Distinct(routes.Select(static route => route.spot));
        Assert.Contains(routes.CountBy(static route => route.door), static door => door.Value == 3);
        Assert.Empty(game.Errors);
    }

    /// <summary>The hero's own spot is then in front of the doorway, and the way from there through the other half is long.</summary>
    [Fact]
    public void AHeroGetsThroughADoorWhoseHalfIsBlocked()
    {
        using var game = RealGame.InDungeon([CharacterClass.Warrior], static () => RealGame.SmallDungeon(TileKind.Room, TileKind.Room));
        game.Enemies.FindAll(static enemy => enemy is not Enemy_Boss).ForEach(static enemy => enemy.Die());
        var hero = game.Heroes[0];
        HashSet<Door> blocked = [];
        game.Until(() =>
        {
            if (hero.isFollowingDoorRoute && DungeonPlan.Current!.Doors.MinBy(door => FlatDistance(door.Position, hero.passPoint)) is var door
                && blocked.Add(door))
            {
                var through = door.Forward * MathF.Sign(Vector3.Dot(door.Forward, door.Position - hero.Transform.Position));
                new SceneObject("Rubble") { Transform = { Position = hero.passPoint + through * .8f } }
                    .Add<WalkObstacle>(static rubble => rubble.Size = new(1.6f));
            }
            return hero.shouldAttack;
        });
        Assert.NotEmpty(blocked);
    }

    [Fact]
    public void AFighterPlansFiveTimesASecondAtMost()
    {
        using var fight = new Fight();
        var (first, second, hero) = (fight.Enemy(At(20, 0, 0)), fight.Enemy(At(-20, 0, 0)), fight.Hero());
        hero.MoveToPosition(first.Transform);
        Advance(.1);
        hero.MoveToPosition(second.Transform);
        Advance(.06);
        Assert.True(hero.agent.Velocity.X > 1 && hero.targetTransform == first.Transform);
    }

    [Fact]
    public void WhateverThePathSaysAFighterStopsShortOfItsTarget()
    {
        using var fight = new Fight();
        var (enemy, hero) = (fight.Enemy(At(3, 0, 0)), fight.Hero());
        (hero.Mover!.attackTarget, hero.Mover.contactDistance, hero.agent.StoppingDistance) = (enemy.Transform, 1.2f, 0);
        hero.agent.SetDestination(enemy.Transform.Position);
        Advance(2);
        Assert.Equal(1.2f, hero.DistanceTo(enemy.Transform), .01f);
    }

    [Fact]
    public void AWalkToAPointEndsWithItsTimeAndNeedsAWholePath()
    {
        using var fight = new Fight();
        var hero = fight.Hero();
        Assert.False(hero.MoveToPoint(At(60, 0, 0), false, 2) || hero.isMoving);
        Assert.True(hero.MoveToPoint(At(35, 0, 0), false, 2));
        Assert.Equal(2, fight.Until(() => !hero.isMoving), .07);
        Advance(1);
        Assert.InRange(hero.Transform.Position.X, 9, 10.5f);
        Assert.Equal(hero.stoppingDistance, hero.agent.StoppingDistance);
    }
}
