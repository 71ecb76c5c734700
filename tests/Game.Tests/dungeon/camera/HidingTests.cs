namespace Game.Tests;

public sealed class HidingTests
{
    static HideableObject Wall(Vector3 place, HideableObject? partOf = null)
    {
        var wall = new SceneObject("Wall", partOf?.Transform) { Transform = { Position = place } };
        return wall.Add<HideableObject>(made => (made.renderers, made.collider) = ([wall.Add<MeshRenderer>()], wall.Add<BoxCollider>()));
    }

    [Fact]
    public void WhatStandsBeforeAHeroLeavesOnlyItsShadowWithAllItBelongsTo()
    {
        using var game = new CoreGame();
        var hero = new SceneObject("Hero") { Transform = { Position = At(0, 0, 20) } }.Transform;
        new SceneObject("Eye").Add<ObjectHidingCamera>().targets.Add(hero);
        var house = Wall(At(9, 0, 10));
        // The house has a porch, which hides the hero, and a chimney, which doesn't. The last wall begins just in front of the hero's feet.
        HideableObject[] walls = [house, Wall(At(1.5f, 0, 10), house), Wall(At(12, 0, 10), house), Wall(At(0, 0, 20.4f))];
        EventManager.DungeonGenerationFinished();
        bool[] Hidden() => [.. walls.Select(static wall => wall.renderers[0].Shadows == ShadowMode.ShadowsOnly)];

        World.Advance(.25);
        Assert.Equal([true, true, true, false], Hidden());
        Clock.Scale = 0;
        hero.Position = At(-20, 0, 10);
        World.Advance(.12);
        Assert.Equal([false, false, false, false], Hidden());
    }

    /// <summary>If a lamp's halo reached through the top of a wall, it would be cut off in a straight line there.</summary>
    [Fact]
    public void AHaloEndsAtTheWallInFrontOfItsFlameAndStandsAboveTheOneBesideIt()
    {
        const float TopOfWalls = 2.5f;
        using var game = RealGame.InDungeon(dungeon: static () => GlobalVariables.Instance.allDungeons[40]);
        var (level, lean) = (CameraInGame.ToCamera with { Y = 0 }, CameraInGame.ToCamera.Y);
        var lamps = Scenes.FindAll<Lamp>().Where(static lamp => lamp.HaloSize > 0).ToLookup(lamp =>
            lamp.Transform.Position.Y + lamp.HaloNearer * lean - lamp.HaloSize / 2 * level.Length() >= TopOfWalls);
        Assert.NotEmpty(lamps[true]);
        Assert.All(lamps[false], lamp =>
        {
            Assert.InRange(lamp.HaloNearer, 0, lamp.HaloSize / 2);
            Assert.False(Space.Ray(lamp.Transform.Position - At(0, lamp.HaloSize / 4, 0), Vector3.Normalize(level), out _,
                lamp.HaloSize / 2 * lean + lamp.HaloNearer - .01f, 1 << Marks.WallLayer));
        });
    }
}
