namespace Engine.Tests;

public sealed class BrawlTests
{
    const double Frame = 1 / 60.0;

    public BrawlTests() => Models.Read();

    [Fact]
    public void TheSameSeedGivesTheSameFightWhetherItIsDrawnOrNot()
    {
        static (string state, int blows, int falls) Fight(int seed, bool isDrawn)
        {
            using var world = World.Start(new() { Seed = seed });
            if (isDrawn)
                World.Draw = static () => { };
            var brawl = new Brawl();
            World.Advance(60, Frame);
            return (brawl.State, brawl.Blows, brawl.Falls);
        }

        var first = Fight(1, isDrawn: false);
        Assert.True(first is { blows: > 500, falls: > 50 }, $"{first.blows} blows, {first.falls} falls");
        Assert.Equal(first, Fight(1, isDrawn: false));
        Assert.Equal(first, Fight(1, isDrawn: true));
        Assert.NotEqual(first, Fight(2, isDrawn: false));
    }

    /// <summary>Neither the length of the frames nor the speed of the game may change where walkers go.</summary>
    [Fact]
    public void WalkersMeetInTheSamePlacesAtEverySpeed()
    {
        static string Walk(double frame, float scale)
        {
            using var world = World.Start();
            Ground.Build(new GroundPlan().Floor(default, new(20, 20)).Hole(default, new(3, 3)));
            var walkers = Enumerable.Range(0, 24).Select(i =>
            {
                var place = OnCircle(i * MathF.Tau / 24, 8);
                var agent = new SceneObject("Walker") { Transform = { Position = place } }.Add<WalkAgent>();
                agent.SetDestination(-place);
                return agent;
            }).ToArray();
            Clock.Scale = scale;
            World.Advance(6 / scale, frame);
            return string.Join('\n', walkers.Select(walker => $"{walker.Transform.Position:R} {walker.Transform.Rotation.Y:R}"));
        }

        string usual = Walk(Frame, 1);
        Assert.Equal(usual, Walk(.004, 1));
        Assert.Equal(usual, Walk(.1, 1));
        Assert.Equal(usual, Walk(.05, 3));
    }

    [Fact]
    public void ACrowdFightsWithoutGarbage()
    {
        using var world = World.Start(new() { Seed = 3 });
        _ = new Brawl();
        // A buffer may still grow now and then, so only 5 of the 15 measurements must be free of garbage. Real garbage would appear in all.
        World.Advance(120, Frame);
        var garbage = Enumerable.Range(0, 15).Select(_ =>
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            World.Advance(5, Frame);
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }).Order().ToArray();
        Assert.True(garbage[4] == 0, $"Bytes in five seconds: {string.Join(" ", garbage)}");
    }
}
