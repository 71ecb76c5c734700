/*
 * Checks the life of particle systems and trails: when they emit, end, collide and fade. Make
 * builds an object with a Listener and a configured system, and the Listener stores the hits and
 * stop times that the engine reports to it. Tests then move time with World.Step for one frame or
 * World.Advance for a longer span, and compare counts or positions with values worked out from
 * rate, lifetime and speed.
 */
namespace Engine.Tests;

public class ParticleSystemTests
{
    sealed class Listener : Component
    {
        public readonly List<ParticleHit> Hits = [];
        public readonly List<double> Stops = [];

        protected override void ParticlesHit(ParticleHit hit) => Hits.Add(hit);

        protected override void ParticlesStopped() => Stops.Add(Clock.Time);
    }

    /// <summary>
    /// The listener is added before the system, so it is already in place when the system starts.
    /// </summary>
    static (ParticleSystem system, Listener listener) Make(Action<ParticleSystem> setUp)
    {
        var thing = new SceneObject("Effect");
        var listener = thing.Add<Listener>();
        return (thing.Add(setUp), listener);
    }

    [Fact]
    public void TheEndIsHeardOnceWhenTheLastParticleIsGone()
    {
        using var world = World.Start();
        var (system, listener) = Make(system =>
        {
            (system.Duration, system.Rate, system.Lifetime) = (1, 0, .5f);
            system.Bursts = [new(0, 10), new(.9f, 5)];
        });
        // The burst at time 0 is there as soon as the system is added, before any step.
        Assert.Equal(10, system.Count);
        World.Advance(1);
        // The first ten died at .5. The five from .9 live until .9 + .5 = 1.4, which is also when
        // the end must be reported, although the duration of 1 is over by then.
        Assert.Equal(5, system.Count);
        World.Advance(2);
        Assert.Equal(0, system.Count);
        Assert.Equal(1.4f, Assert.Single(listener.Stops), .02f);

        system.Play();
        World.Advance(3);
        Assert.Equal(2, listener.Stops.Count);
    }

    [Fact]
    public void WhoeverLooksEveryFrameSeesWhatASingleLookSees()
    {
        // Runs the same effect in a world of its own for about 3 seconds, as 30 frames of .1 or
        // 150 of .02. Reading Particles in between must not change the outcome.
        Particle[] Fly(double frame, bool looks)
        {
            using var world = World.Start();
            var (system, _) = Make(system =>
            {
                (system.Loops, system.Rate, system.Lifetime, system.StartSpeed) = (true, 40, (.3f, 1.2f), (1, 5));
                (system.Shape, system.Gravity, system.Drag, system.Turbulence) = (ParticleShape.Cone, 1, .8f, .4f);
                (system.MaxParticles, system.Bursts) = (25, [new(.25f, (3, 9), 3, .2f)]);
            });
            // The limit lies slightly below 3, because the rounding errors of the added frames
            // could otherwise let one extra frame through.
            for (double at = 0; at < 2.9999; at += frame)
            {
                World.Step(frame);
                if (looks)
                    _ = system.Particles;
            }
            return system.Particles.ToArray();
        }

        var once = Fly(.1, looks: false);
        var often = Fly(.02, looks: true);
        Assert.InRange(once.Length, 20, 25);
        // Equal seeds in equal order show that both runs hold the same particles, which makes the
        // comparison by index below meaningful.
        Assert.Equal(once.Select(one => one.Seed), often.Select(one => one.Seed));
        for (int i = 0; i < once.Length; i++)
        {
            Assert.True(Vector3.Distance(once[i].Position, often[i].Position) < .001f, $"{once[i].Position} is not {often[i].Position}");
            Assert.Equal(once[i].Remaining, often[i].Remaining, 4);
        }
    }

    [Fact]
    public void ParticlesCanBeSteeredAndRemovedOneByOne()
    {
        using var world = World.Start();
        var (system, listener) = Make(system => (system.Rate, system.Lifetime, system.Bursts) = (0, 60, [new(0, 20)]));
        var coins = new Particle[20];
        World.Step(.02);
        Assert.Equal(20, system.Read(coins));
        for (int frame = 0; frame < 10; frame++)
        {
            for (int i = 0; i < coins.Length; i++)
                coins[i].Position = new(i, frame, 0);
            // A negative remaining time removes a particle at the next step. Frame 0 ends coins 0
            // and 10 and leaves 18; frame 9 ends coins 9 and 19 and leaves none.
            coins[frame].Remaining = coins[frame + 10].Remaining = -1;
            // The array is not read again, so it still carries the coins removed earlier. Their
            // remaining time stays negative, and they must not come back.
            system.Write(coins);
            World.Step(.02);
            Assert.Equal(18 - 2 * frame, system.Count);
        }
        World.Advance(1.1);
        Assert.Single(listener.Stops);
        Assert.False(system.IsPlaying);
    }

    [Fact]
    public void FallingParticlesReportWhereTheyLand()
    {
        using var world = World.Start();
        var floor = new SceneObject("Floor") { Layer = 9 };
        // The box is 1 high around y = -.5, so its upper face lies at y = 0, where the particle
        // should land.
        floor.Add<BoxCollider>(box => (box.Centre, box.Size) = (new(0, -.5f, 0), new(20, 1, 20)));
        var below = floor.Add<Listener>();
        var (system, listener) = Make(system =>
        {
            (system.Rate, system.Lifetime, system.Gravity, system.StartSpeed) = (0, 3, 1, 0);
            (system.Bursts, system.CollidesWith) = ([new(0, 1)], 1 << 9);
        });
        system.Transform.Position = new(1, 2, 3);
        // The system emitted its burst at the origin as soon as it was made. It is cleared and
        // played again so that the particle falls from the new position, and the stop reported in
        // between is forgotten.
        system.Stop(clear: true);
        World.Step(.02);
        listener.Stops.Clear();
        system.Play();
        World.Advance(2);
        // The particle lives for 3 seconds and lies on the floor when the 2 seconds are over, yet
        // resting there must not count as further hits.
        var hit = Assert.Single(listener.Hits);
        Assert.Same(floor, hit.Other);
        Assert.True(Vector3.Distance(new(1, 0, 3), hit.Point) < .01f);
        Assert.Same(system.Object, Assert.Single(below.Hits).Other);
        Assert.Equal(0, system.Particles[0].Position.Y, .02f);
    }

    [Fact]
    public void StopAndClearReachTheChildren()
    {
        using var world = World.Start();
        var (top, _) = Make(system => system.Loops = true);
        // The object between the two systems has none of its own, so calls on the top one must
        // pass through it to reach the grandchild.
        var child = new SceneObject("Group", new SceneObject("Empty", top.Transform).Transform).Add<ParticleSystem>(system => system.Loops = true);
        World.Advance(1.5);
        Assert.True(child.Count > 5);
        top.Stop();
        Assert.False(child.IsEmitting);
        Assert.True(child.IsPlaying && child.Count > 5);
        top.Clear();
        Assert.Equal(0, child.Count);
        top.Play();
        World.Advance(.5);
        Assert.True(child.Count > 0);
    }

    [Fact]
    public void ACrowdOfUnseenSystemsCostsNoMemory()
    {
        using var world = World.Start();
        for (int i = 0; i < 300; i++)
            Make(system => (system.Loops, system.Rate, system.Lifetime) = (true, 100, 2));
        // Lets the systems run first, so that memory taken at the start is not counted.
        World.Advance(1);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 300; i++)
        {
            // Clock and particles are stepped directly, which keeps allocations by the rest of
            // World.Step out of the measurement. Nobody reads the particles during these 5
            // seconds.
            Clock.Advance(1 / 60.0);
            ParticleSystems.Step();
        }
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void ATrailFollowsItsObjectAndFades()
    {
        using var world = World.Start();
        var arrow = new SceneObject("Arrow");
        var trail = arrow.Add<TrailRenderer>(trail => trail.Lifetime = .25f);
        for (int i = 1; i <= 200; i++)
        {
            arrow.Transform.Position = new(i * .1f, 0, 0);
            World.Step(.02);
        }
        var points = trail.Points;
        Assert.Equal(20, points[^1].Position.X, 3);
        // The arrow flies .1 per .02 seconds, or 5 units a second. In a lifetime of .25 that makes
        // 1.25 units, and the tolerance covers the one step more or less at the tail.
        Assert.Equal(20 - 1.3f, points[0].Position.X, .15f);
        trail.IsEmitting = false;
        World.Advance(.3);
        Assert.Equal(0, trail.Points.Length);
    }

    /// <summary>A blow lasts only a few frames, especially on a slow machine. Its trail must still be round.</summary>
    [Theory]
    [InlineData(60)]
    [InlineData(15)]
    public void ABladeCutsARoundArcAtEveryFrameRate(int rate)
    {
        using var world = World.Start();
        var hand = new SceneObject("Hand");
        var tip = new SceneObject("Tip", hand.Transform);
        tip.Transform.LocalPosition = Vector3.UnitX;
        var trail = tip.Add<TrailRenderer>(trail => (trail.Blade, trail.Lifetime) = (-Vector3.UnitX / 2, .4f));
        // The hand turns 720 degrees a second: 12 degrees a frame at rate 60, but 48 at rate 15,
        // which gives just four poses. The whole blow takes about .27 seconds, less than the
        // trail's lifetime of .4, so its start has not faded yet.
        for (int turn = 0; turn <= 180; turn += 720 / rate)
        {
            hand.Transform.Rotation = Euler(0, turn, 0);
            World.Step(1.0 / rate);
        }
        var points = trail.Points;
        Assert.InRange(points.Length, 20, 60);
        for (int i = 0; i < points.Length; i++)
        {
            Assert.Equal(1, points[i].Position.Length(), 3);
            // The blade reaches half a unit inwards from the tip, so its other edge must lie at
            // half the radius, in the same direction from the centre.
            Assert.Equal(0, Vector3.Distance(points[i].Position / 2, points[i].Position + points[i].Across), 3);
            // Poses 48 degrees apart are about .8 apart in a straight line, so at rate 15 this
            // holds only if points are added between the frames, and the radius check shows that
            // they lie on the arc.
            Assert.True(i == 0 || Vector3.Distance(points[i - 1].Position, points[i].Position) < .25f);
        }
    }
}
