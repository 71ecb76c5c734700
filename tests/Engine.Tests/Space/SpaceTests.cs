/*
 * Checks the engine's ray and shape queries, trigger events and rigid bodies in small scenes whose
 * distances can be worked out by hand. Each test builds its scene with Thing and Block in a world
 * of its own, because xUnit creates a new instance, and so a new _world, for each test case.
 * Queries see a change to the scene at once, while events and motion need World.Advance. Listener
 * records events as short strings, so that a test can compare their order, too.
 */
namespace Engine.Tests;

public sealed class SpaceTests : IDisposable
{
    readonly IDisposable _world = World.Start(new() { Seed = 1 });

    public void Dispose() => _world.Dispose();

    static SceneObject Thing(string name, Vector3 at, int layer = 0) => new(name) { Layer = layer, Transform = { Position = at } };

    static SceneObject Block(string name, Vector3 at, Vector3 size, int layer = 0, bool isTrigger = false)
    {
        var block = Thing(name, at, layer);
        block.Add<BoxCollider>(box => (box.Size, box.IsTrigger) = (size, isTrigger));
        return block;
    }

    /// <summary>
    /// Keeps the order of the results, so that a comparison also checks how they are sorted.
    /// </summary>
    static string Names(IEnumerable<Collider> found) => string.Join(" ", found.Select(collider => collider.Name));

    [Fact]
    public void RaysFindTheNearestOfTheirLayers()
    {
        // Seen looks straight down from y = 10. The floor's top is at -.5 + .5 = 0, the zone's at
        // 3 + .5 = 3.5 and the hero's at 1 + 1 = 2, which gives the distances 10, 6.5 and 8.
        Block("floor", At(0, -.5f, 0), At(20, 1, 20), layer: 9);
        Block("zone", At(0, 3, 0), At(4, 1, 4), layer: 6, isTrigger: true);
        var hero = Thing("hero", At(0, 0, 0), layer: 6);
        hero.Add<CapsuleCollider>(body => (body.Centre, body.Height, body.Radius) = (At(0, 1, 0), 2, .4f));

        // The direction has length 3, but the expected distances are in world units, so its length
        // must not scale them.
        string Seen(int layers, bool triggers = false) =>
            Space.Ray(At(0, 10, 0), At(0, -3, 0), out var hit, 100, layers, triggers)
                ? $"{hit.Collider.Name} {hit.Point.Y:0.0} {hit.Normal.Y:0} {hit.Distance:0.0}"
                : "nothing";

        Assert.Equal("hero 2.0 1 8.0", Seen(~0));
        Assert.Equal("zone 3.5 1 6.5", Seen(~0, triggers: true));
        Assert.Equal("floor 0.0 1 10.0", Seen(1 << 9));
        Assert.Equal("nothing", Seen(1 << 3));
        // The zone is near enough at 6.5, but a trigger only counts when it is asked for. The hero
        // at 8 is too far.
        Assert.False(Space.Ray(At(0, 10, 0), -Vector3.UnitY, out _, far: 7));
        // Rays notice at once that a collider has moved, grown or been switched off.
        hero.Transform.LocalScale = At(1, 2, 1);
        // The scale doubles both the centre's height and the capsule's: the top is at 2 + 2 = 4.
        Assert.Equal("hero 4.0 1 6.0", Seen(~0));
        hero.Transform.Position = At(5, 0, 0);
        Assert.Equal("floor 0.0 1 10.0", Seen(~0));
        Assert.True(Space.Ray(At(5, 10, 0), -Vector3.UnitY, out var moved) && moved.Collider.Name == "hero");
        hero.Get<CapsuleCollider>()!.IsEnabled = false;
        Assert.True(Space.Ray(At(5, 10, 0), -Vector3.UnitY, out var below) && below.Collider.Name == "floor");
    }

    [Fact]
    public void SweepsAndOverlapsFillWhatTheCallerOwns()
    {
        // The walls come nearer as their number grows: wall0 stands at z = 10, wall4 at z = 2.
        for (int i = 0; i < 5; i++)
            Block($"wall{i}", At(0, 0, 10 - i * 2), At(1, 1, .2f));
        Block("aside", At(2.2f, 0, 4), At(1, 1, 1));

        var all = new List<RayHit>();
        Space.RayAll(default, Vector3.UnitZ, all, far: 9);
        Assert.Equal("wall4 wall3 wall2 wall1", Names(all.Select(hit => hit.Collider)));

        var buffer = new RayHit[3];
        // The sphere could touch all six blocks, but the result stops at the buffer's length. It
        // meets wall4 at once, wall3 after 1.9 and aside after about 2.45, so aside is among the
        // nearest three.
        Assert.Equal(3, Space.SphereCast(default, 2, Vector3.UnitZ, buffer, far: 20));
        Assert.Contains("aside", Names(buffer.Select(hit => hit.Collider)));

        var near = new List<Collider>();
        Space.Overlap(At(0, 0, 4), 1.8f, ~0, near);
        Assert.Equal("wall3 aside", Names(near.Where(collider => collider.Name != "wall4" && collider.Name != "wall2")));
        // The list isn't cleared in between: the new result replaces the old one. The side of
        // aside is 1.7 away, so it drops out.
        Space.Overlap(At(0, 0, 4), 1.6f, ~0, near);
        Assert.Equal("wall3", Names(near));
    }

    sealed class Listener : Component
    {
        public readonly List<string> Heard = [];

        protected override void TriggerEntered(Collider other) => Heard.Add($"+{other.Name}");
        protected override void TriggerLeft(Collider other) => Heard.Add($"-{other.Name}");
        protected override void Collided(Collision collision) => Heard.Add($"!{collision.Other.Name}");
    }

    [Fact]
    public void TriggersHearWhoEntersAndLeaves()
    {
        var door = Block("door", default, At(2, 2, 2), isTrigger: true).Add<Listener>();
        var hero = Thing("hero", At(5, 0, 0));
        var body = hero.Add<Body>(body => body.IsKinematic = true);
        var listener = hero.Add<Listener>();
        // The collider is on a child of the body, as in a figure. The hero's listener is on the body and still gets the events.
        var limb = new SceneObject("limb", hero.Transform);
        var collider = limb.Add<SphereCollider>();
        var friend = Block("friend", At(0, 0, 9), Vector3.One);
        // An ignored pair stays silent even when the friend is moved into the middle of the door.
        Space.Ignore(friend.Get<Collider>()!, door.Get<Collider>()!);
        friend.Transform.Position = default;

        // Runs the physics for a moment and returns only what the door has heard since the last
        // call. The hero's listener isn't cleared and collects everything for the check at the
        // end.
        string News()
        {
            World.Advance(.1);
            string news = string.Join(" ", door.Heard);
            door.Heard.Clear();
            return news;
        }

        Assert.Equal("", News());
        body.MovePosition(At(1, 0, 0));
        Assert.Equal("+limb", News());
        Assert.Equal("", News());
        hero.Transform.Position = At(3, 0, 0);
        Assert.Equal("-limb", News());
        hero.Transform.Position = default;
        Assert.Equal("+limb", News());
        collider.IsEnabled = false;
        Assert.Equal("-limb", News());
        collider.IsEnabled = true;
        Assert.Equal("+limb", News());
        EngineObject.Destroy(hero);
        Assert.Equal("-limb", News());
        // The last leaving is missing: the door hears of it, but the hero's listener was destroyed
        // with the hero.
        Assert.Equal("+door -door +door -door +door", string.Join(" ", listener.Heard));
    }

    [Theory]
    [InlineData(1 / 60.0)]
    [InlineData(1 / 10.0)]
    public void ShardsFlyApartFallAndSettle(double frame)
    {
        Block("floor", At(0, -.5f, 0), At(40, 1, 40));
        var shards = new List<Body>();
        for (int i = 0; i < 12; i++)
        {
            // Three columns, two rows and two layers, .3 apart with edges of .25, so that no shard
            // touches another at the start. Shard 7, for example, is at (.3, .45, 0).
            var shard = Block("shard", At(i % 3 * .3f, .15f + i / 6 * .3f, i / 3 % 2 * .3f), new(.25f));
            shard.Add<Listener>();
            shards.Add(shard.Add<Body>());
        }
        foreach (var shard in shards)
            shard.AddExplosionForce(150, At(.3f, 0, .15f), 2, lift: .5f);
        // No time has passed yet, so the explosion has to change the velocities at once.
        Assert.True(shards.Max(shard => shard.Velocity.Length()) is > 1.5f and < 3.01f);

        World.Advance(.3, frame);
        Assert.Contains(shards, shard => shard.Transform.Position.Y > .6f);
        World.Advance(6, frame);
        Assert.All(shards, shard => Assert.True(shard.IsSleeping));
        Assert.All(shards, shard => Assert.InRange(shard.Transform.Position.Y, .1f, .5f));
        Assert.Contains("!floor", shards[0].Get<Listener>()!.Heard);
        // The shards come to rest in the same places, however long the frames are. The second case compares its result with the first one.
        Assert.Equal(ShardsRestAt ??= shards[3].Transform.Position, shards[3].Transform.Position);
    }

    /// <summary>
    /// Static because each case has its own instance. The case that runs first fills it and
    /// compares the value with itself.
    /// </summary>
    static Vector3? ShardsRestAt;

    [Fact]
    public void APieceThatSleepsWakesWhenItIsHitOrLiftedOrNothingHoldsIt()
    {
        var floor = Block("floor", At(0, -.5f, 0), At(40, 1, 40));
        var shard = Block("shard", At(0, .2f, 0), new(.25f)).Add<Body>();
        World.Advance(3);
        Assert.True(shard.IsSleeping);
        shard.AddExplosionForce(100, At(-.5f, 0, 0), 2);
        Assert.False(shard.IsSleeping);
        World.Advance(3);
        Assert.True(shard.IsSleeping);
        Assert.True(shard.Transform.Position.X > .2f);
        shard.Transform.Position += Vector3.UnitY;
        World.Advance(3);
        Assert.True(shard.IsSleeping);
        Assert.Equal(.125f, shard.Transform.Position.Y, .03f);
        // Drawing the shard between two steps of the physics neither moves nor wakes it.
        var place = shard.Transform.Position;
        World.Draw = static () => { };
        World.Advance(1, 1 / 144.0);
        Assert.Equal((true, place), (shard.IsSleeping, shard.Transform.Position));

        // Nothing touches the shard itself here, so losing its support has to be enough to wake
        // it.
        floor.SetActive(false);
        World.Advance(1);
        Assert.True(shard.Transform.Position.Y < -1);
    }

    [Fact]
    public void AColliderBelongsToTheBodyThatItHangsOn()
    {
        var hero = Block("hero", default, Vector3.One).Add<Body>(body => body.IsKinematic = true);
        var listener = hero.Object.Add<Listener>();
        var sword = Block("sword", At(9, 0, 0), Vector3.One, isTrigger: true);
        World.Advance(.1);
        sword.Transform.SetParent(hero.Transform);
        // The sword now sits in the middle of the hero's box, but both colliders belong to one
        // body, so no event comes.
        sword.Transform.LocalPosition = default;
        World.Advance(.1);
        Assert.Empty(listener.Heard);
        Block("troll", default, Vector3.One);
        World.Advance(.1);
        Assert.Equal(["+troll"], listener.Heard);
        // Without its parent, the sword is a stranger in the same place, and the hero hears it
        // enter.
        sword.Transform.SetParent(null);
        World.Advance(.1);
        Assert.Equal(["+troll", "+sword"], listener.Heard);
    }
}
