/*
 * Tests the rings and shadows on the ground below characters: who has one, when it is given back,
 * whose is taken if none is free, and how its mesh follows the floor. The pool keeps free
 * projectors in queues by size, and those in use in activeAssignments by character. Tests move a
 * character or the camera, let time pass, and then ask the pool or look at the mesh. The two
 * dungeon tests call StandStill first, so that fighters change place only when the test warps
 * them.
 */
namespace Game.Tests;

public sealed class ProjectorTests
{
    static DecalProjectorPoolManager Pool => DecalProjectorPoolManager.Instance!;

    /// <summary>Stops all fighters, and shows the first hero from close by.</summary>
    static void StandStill(RealGame game)
    {
        game.Truce();
        Camera.Main!.IsEnabled = false;
        // The eye is √(10² + 6²) ≈ 11.7 away from the hero, so he is within the limit of 15.
        Pool.SetMaxDistance(15);
        var eye = new SceneObject("Eye") { Tag = "MainCamera", Transform = { Position = game.Heroes[0].Transform.Position + At(0, 10, 6) } };
        eye.Add<Camera>().Transform.LookAt(game.Heroes[0].Transform.Position);
        World.Advance(.5);
    }

    [Fact]
    public void ThePoolIsSplitBySize()
    {
        using var world = World.Start();
        var pool = Projectors.BuildPool();
        // The first three counts are the priority queues, the last three the regular ones.
        Assert.Equal([6, 2, 2, 24, 10, 6], pool.priorityPoolBySize.Concat(pool.regularPoolBySize).Select(queue => queue.Count));
    }

    [Fact]
    public void RingsAreUnderTheLivingWhoAreInView()
    {
        using var game = RealGame.InDungeon(dungeon: static () => RealGame.SmallDungeon(TileKind.Room, TileKind.Room));
        StandStill(game);
        var (hero, enemy, boss) = (game.Heroes[0], game.Enemies[0], game.Enemies.Find(enemy => enemy is Enemy_Boss)!);
        // A place beside the boss is out of the camera's reach. The enemy is sent there later to
        // lose his ring.
        var home = boss.Transform.Position + At(2, 0, 0);
        Assert.True(Pool.HasProjector(boss), "even far from the camera");

        enemy.Get<WalkAgent>()!.Warp(hero.Transform.Position + At(2, 0, 0));
        World.Advance(.5);
        // The type argument is needed because hero and enemy have only a base class in common.
        Assert.All<Character_InGame>([hero, enemy], fighter =>
        {
            var ring = Pool.activeAssignments[fighter].projectorObject.Get<DecalRenderer>()!;
            Assert.InRange(Vector3.Distance(ring.Bounds.Middle, fighter.Transform.Position + At(0, .05f, 0)), 0, .3f);
            Assert.Equal(.05f, ring.Bounds.Middle.Y, .001f);
            var colour = ring.SharedMaterial!.GetColour("_Color");
            // Green must outweigh red for the hero, and must not for the enemy.
            Assert.Equal(fighter == hero, colour.G > colour.R);
        });

        enemy.Get<WalkAgent>()!.Warp(home);
        // The ring outlasts the view for a while: it is still there after .4 seconds, and gone
        // after .6.
        World.Advance(.4);
        Assert.True(Pool.HasProjector(enemy), "it may come back");
        World.Advance(.2);
        Assert.False(Pool.HasProjector(enemy));
        // Resurrecting takes the ring at once. It must be back as soon as isDead is false.
        hero.Resurrect();
        Assert.False(Pool.HasProjector(hero));
        game.Until(() => !hero.isDead);
        Assert.True(Pool.HasProjector(hero));
        hero.Die();
        Assert.False(Pool.HasProjector(hero));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void AHeroAtTheFireHasAShadowThatLiesAboveTheGround()
    {
        using var game = RealGame.InCamp();
        // Also proves that there is exactly one such projector in the camp.
        var hero = Assert.Single(Scenes.FindAll<SimpleDecalProjector>());
        var shadow = Assert.Single(hero.GetAllInChildren<DecalRenderer>());
        Assert.Equal((int)ParticleLook.Glow, shadow.SharedMaterial!.GetFloat("_Look"));
        Assert.Equal(.05f, shadow.Bounds.Low.Y, .001f);
    }

    [Fact]
    public void RingsComeFollowAndGoWithoutGarbage()
    {
        using var world = World.Start();
        new SceneObject("Camera") { Tag = "MainCamera", Transform = { Position = At(0, 1, -5) } }.Add<Camera>();
        new SceneObject("Floor") { Layer = Marks.FloorLayer }.Add<BoxCollider>(box => box.Size = At(200, .1f, 200));
        var pool = Projectors.BuildPool();
        var body = new SceneObject("Enemy");
        // The body stays inactive, so here the enemy is little more than the key under which the
        // pool keeps the ring.
        body.SetActive(false);
        var enemy = body.Add<Enemy_Normal>();
        // Each small ring creates its mesh when it is used for the first time. So all rings are used once before the garbage is measured.
        for (int ring = 0; ring < 25; ring++)
            Walk();
        // This counter covers only the current thread, so work of other tests on their threads
        // doesn't disturb it.
        long before = GC.GetAllocatedBytesForCurrentThread();
        int framesWithRing = Walk();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        // Bounds on both sides: the ring must appear, and must be gone before the 240 frames are
        // over. Otherwise the next walk wouldn't fetch a new one.
        Assert.InRange(framesWithRing, 100, 200);

        // Moves the enemy away from the camera until he is out of view. Returns the number of frames in which he had a ring.
        int Walk()
        {
            int frames = 0;
            for (int step = 0; step < 240; step++)
            {
                // A third of a unit per frame takes him from 0 to about 79.7 in four seconds.
                body.Transform.Position = At(0, 0, step / 3f);
                // Asked for in every frame, even while he has a ring, so a repeated request must
                // be free of garbage too.
                pool.RequestProjector(enemy, body.Transform, body.Transform, isPriority: false, ProjectorSize.Small);
                World.Step(1 / 60.0);
                frames += pool.HasProjector(enemy) ? 1 : 0;
            }
            return frames;
        }
    }

    [Fact]
    public void AHeroTakesTheRingOfTheFurthestEnemyWhenNoneIsFree()
    {
        using var game = RealGame.InDungeon();
        StandStill(game);
        var (hero, near, far) = (game.Heroes[0], game.Enemies[0], game.Enemies[1]);
        // The near enemy is 1 away from the hero and the far one 2, so the far one must lose his
        // ring.
        near.Get<WalkAgent>()!.Warp(hero.Transform.Position + At(0, 0, 1));
        far.Get<WalkAgent>()!.Warp(hero.Transform.Position + At(0, 0, -2));
        // The other enemies must not ask for rings, or one of them could be the furthest.
        foreach (var other in game.Enemies[2..])
            other.Get<EntityProjectorComponent>()!.IsEnabled = false;
        World.Advance(1);
        var taken = Pool.activeAssignments[far];
        Pool.ReleaseProjector(hero, immediate: true);
        // Cleared only after the hero's ring is released, so that this ring can't serve as a free
        // one.
        foreach (var queue in Pool.priorityPoolBySize.Concat(Pool.regularPoolBySize))
            queue.Clear();

        // This request is answered at once, without a step of the world: the hero gets the very
        // object that the far enemy had.
        hero.Get<EntityProjectorComponent>()!.RequestProjector();
        Assert.Same(taken, Pool.activeAssignments[hero]);
        Assert.Equal((true, false), (Pool.HasProjector(near), Pool.HasProjector(far)));
        World.Advance(.5);
        Assert.True(Pool.HasProjector(far), "the pool grows for him");
    }

    /// <summary>
    /// The corners form a square grid, with two triangles, or six indices, for each cell. 64
    /// corners are 8 × 8 and have 7 × 7 × 6 = 294 indices; 16 give 3 × 3 × 6 = 54, and 4 give 6. A
    /// distance of 25 still belongs to the middle grid.
    /// </summary>
    [Theory]
    [InlineData(10, 64, 294)]
    [InlineData(25, 16, 54)]
    [InlineData(26, 4, 6)]
    public void TheGridIsCoarserFromAfarAndLiesOnTheFloor(float distance, int rays, int indices)
    {
        using var world = World.Start();
        new SceneObject("Camera") { Tag = "MainCamera", Transform = { Position = At(0, distance, 0) } }.Add<Camera>();
        // The box reaches from x = .05 to 1.95, and its top is at .5. Corners over it must lie
        // .003 higher, at .503. Nothing is below the others, which stay at .001.
        new SceneObject("Step").Add<BoxCollider>(box => (box.Centre, box.Size) = (At(1, 0, 0), At(1.9f, 1, 4)));
        var decal = new SceneObject("Ring").Add<DecalRenderer>();
        decal.Object.Add<GroundConformingProjector>();
        World.Advance(.2);
        var mesh = decal.SharedMesh!;
        Assert.Equal((rays, indices), (mesh.Corners.Length, mesh.Order.Length));
        Assert.All(mesh.Corners.ToArray(), corner => Assert.Equal(corner.X > 0 ? .503f : .001f, corner.Y, 1e-4f));
    }
}
