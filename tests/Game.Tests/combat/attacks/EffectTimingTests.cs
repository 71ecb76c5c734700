/*
 * Checks when effects strike, sound, end, and reveal or break things, all on a simulated clock.
 * xUnit makes a new instance for each case, so each one begins with a fresh world and an empty
 * list of hits. A test builds its objects, moves the clock with World.Advance and then compares
 * what has happened. Hit stores the clock's absolute time, so a test that starts later than zero
 * must subtract its own start.
 */
namespace Game.Tests;

public sealed class EffectTimingTests : IDisposable
{
    readonly IDisposable _world = World.Start(new());
    readonly List<double> _hits = [];

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Strikes come one second apart. Without a delay they fall at 1, 2 and 3 within 3.5 seconds,
    /// an endTime of 1.5 leaves only the one at 1, and a delay of 2 moves them to 2, 3 and 4.
    /// </summary>
    [Theory]
    [InlineData(3.5f, 0, 0, 3, 1)]
    [InlineData(3.5f, 0, 1.5f, 1, 1)]
    [InlineData(4.5f, 2, 0, 3, 2)]
    public void ATimedEffectStrikesAsOftenAtAnyFrameRate(float time, float delay, float endTime, int hits, double first)
    {
        foreach (int rate in (int[])[30, 50, 60, 144])
        {
            _hits.Clear();
            double start = Clock.Time, ended = 0;
            var effect = new SceneObject("Effect");
            effect.Add<TimedSkill>().Init(time, 1, delay, endTime, 9, Hit, () => ended = Clock.Time - start);
            World.Advance(6, 1.0 / rate);
            Assert.Equal(hits, _hits.Count);
            // The first strike may be up to two frames late and the end one frame, which is about
            // .067 and .034 seconds at 30 frames per second. The lower bounds only allow for
            // rounding.
            Assert.InRange(_hits[0] - start, first - .001, first + 2.01 / rate);
            Assert.InRange(ended, time - .001, time + 1.01 / rate);
            Assert.True(effect.IsDestroyed);
        }
    }

    /// <summary>
    /// A strike waits for the next step of .02 seconds. A hitTime of .05 lies between two steps and
    /// becomes .06, while 0 and .1 fall on a step and stay as they are.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(.05f, .06)]
    [InlineData(.1f, .1)]
    public void AStrikeByTheClockComesWithAPhysicsStep(float hitTime, double at)
    {
        new SceneObject("Effect").Add<AttackHitTimerOnAttack>().Init(hitTime, Hit);
        World.Advance(1, .02);
        Assert.Equal(at, Assert.Single(_hits), 4);
    }

    [Fact]
    public void BirthsStrikeOnceAFrameAndTheirSoundsTakeTurns()
    {
        var effect = new SceneObject("Effect");
        // With a rate of 0, particles come only from the bursts: 4 at a time, at .2, 1.2, 2.2 and
        // 3.2 seconds. These 16 births must make 4 strikes, and with three audio sources the
        // fourth sound returns to source 0.
        var system = effect.Add<ParticleSystem>(static system =>
            (system.Rate, system.Duration, system.Lifetime, system.Bursts) = (0, 5, .5f, [new(.2f, 4, Times: 4, Every: 1)]));
        var births = effect.Add<ParticleEmissionHitListener>(listener => listener._particleSystem = system);
        var sounds = effect.Add<ParticleEmissionAudioPlayer>(player =>
            (player.particleEmissionHitListener, player.audioSources) =
                (births, [effect.Add<AudioSource>(), effect.Add<AudioSource>(), effect.Add<AudioSource>()]));
        World.Step(.02);
        List<int> played = [];
        births.AddListener(() => played.Add(sounds.lastPlayedAudioSourceId));
        World.Advance(5);
        Assert.Equal([0, 1, 2, 0], played);
    }

    [Fact]
    public void ParticlesThatAreToldOfABuffGoOnForAsLongAsItLasts()
    {
        var effect = new SceneObject("Effect");
        // Left alone, a system is empty after 1 + .3 = 1.3 seconds. The told one must still have
        // particles at 3.8 and none at 4.5, since the buff ends at 4 and the last particles live
        // .3 seconds longer.
        var systems = Array.ConvertAll(["Told", "Other"], name => new SceneObject(name, effect.Transform)
            .Add<ParticleSystem>(static system => (system.Rate, system.Duration, system.Lifetime, system.Loops) = (20, 1, .3f, false)));
        effect.Add<ParticlesToIncreaseDuration>().particles = [systems[0]];
        effect.Add<BuffParticle>().Init(Hit, time: 4, destroyParticleOnTimeEnd: false);
        World.Advance(3.8);
        Assert.Equal([true, false], systems.Select(static system => system.Count > 0));
        World.Advance(.7);
        Assert.Equal(0, systems[0].Count);
    }

    [Fact]
    public void AParticleThatLandsIsToldToTheDebugLog()
    {
        new SceneObject("Floor") { Layer = Marks.FloorLayer, Transform = { Position = At(0, -2, 0) } }.Add<BoxCollider>();
        new SceneObject("Drop").Add<ParticleSystemCollisionListener>().Object.Add<ParticleSystem>(static system =>
        {
            (system.Rate, system.Lifetime, system.Gravity, system.StartSpeed, system.Loops) = (0, 3, 1, 0, false);
            (system.Bursts, system.CollidesWith) = ([new(0, 1)], 1 << Marks.FloorLayer);
        });
        List<string> log = [];
        void AddLine(LogLevel level, string text) => log.Add(text);
        Log.Written += AddLine;
        CustomDebug.shouldDebug = true;
        World.Advance(2);
        // The flag and the event are static and outlive this test, so both are put back before the
        // assertion, which may throw.
        CustomDebug.shouldDebug = false;
        Log.Written -= AddLine;
        Assert.Equal(["particle collision"], log);
    }

    [Fact]
    public void AHeroWhoWalksInRevealsThingsOneAfterTheOther()
    {
        SceneObject[] things = [new("First"), new("Second")];
        Array.ForEach(things, static thing => thing.SetActive(false));
        // The delays add up, and the entry without an object is skipped together with its 9
        // seconds. The things therefore appear .5 and .5 + 1 = 1.5 seconds after the hero, between
        // the checks at .45, .6, 1.45 and 1.6.
        Area().Add<ParticleTriggerWithCollider>().objectsWithDelay =
            [new() { obj = things[0], delay = .5f }, new() { delay = 9 }, new() { obj = things[1], delay = 1 }];
        // The enemy is there for 2 seconds, longer than both delays together. If it set off the
        // trigger, the first check would already find things shown.
        new SceneObject("Enemy") { Tag = Marks.EnemyTag }.Add<SphereCollider>();
        World.Advance(2);
        new SceneObject("Hero") { Tag = Marks.HeroTag }.Add<SphereCollider>();
        foreach (var (seconds, shown) in new[] { (.45, 0), (.15, 1), (.85, 1), (.15, 2) })
        {
            World.Advance(seconds);
            Assert.Equal(shown, things.Count(static thing => thing.ActiveSelf));
        }
    }

    [Fact]
    public void ABreakerFindsItsTimerLaterAndBreaksWhatIsInsideWithItsStrike()
    {
        var (inside, outside) = (Prop(1), Prop(9));
        var effect = Area();
        effect.Add<AoeDestructibleBreaker>(static breaker => breaker.autoBindTimingComponents = true);
        World.Advance(.1);
        // The strike is due .5 seconds after this call, and the checks come .4 and .6 seconds
        // after it. The area's radius of 2 reaches the prop at 1 but not the one at 9.
        effect.Add<AttackHitTimerOnAttack>().Init(.5f, Hit);
        World.Advance(.4);
        Assert.False(inside.isBroken);
        World.Advance(.2);
        Assert.Equal((true, false), (inside.isBroken, outside.isBroken));

        static DestructibleProp Prop(float x)
        {
            var prop = new SceneObject("Prop") { Transform = { Position = At(x, 0, 0) } };
            prop.Add<BoxCollider>();
            return prop.Add<DestructibleProp>(made =>
                (made.propWhole, made.propPieces) = (new("Whole", prop.Transform), new("Pieces", prop.Transform)));
        }
    }

    static SceneObject Area()
    {
        var area = new SceneObject("Area");
        area.Add<SphereCollider>(static reach => (reach.IsTrigger, reach.Radius) = (true, 2));
        return area;
    }

    void Hit() => _hits.Add(Clock.Time);
}
