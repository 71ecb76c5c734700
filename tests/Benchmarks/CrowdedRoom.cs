using Engine.Tests;
using Tests;

namespace Benchmarks;

/// <summary>Measures how long the engine takes for a frame with 36 fighters in a room, and for one with 40 shards that fly apart.</summary>
sealed class CrowdedRoom : Benchmark
{
    const double Frame = 1 / 60.0;

    public override void Run()
    {
        Model.ReadAll(Shortcut.Content);
        using (World.Start(new() { Seed = 7 }))
        {
            var brawl = new Brawl();
            // After ten minutes of game time, all lists and buffers have grown to their final size.
            World.Advance(600, Frame);
            double taken = Measure.Each("A frame with 36 figures fighting", static () => World.Step(Frame), times: 20_000);
            Console.WriteLine($"  {Frame / taken:0} times faster than real time, with {brawl.Blows} blows and {brawl.Falls} falls");
        }
        using (World.Start(new() { Seed = 7 }))
        {
            new SceneObject("Floor") { Transform = { Position = At(0, -.5f, 0) } }.Add<BoxCollider>(floor => floor.Size = new(24, 1, 20));
            var shards = Enumerable.Range(0, 40).Select(i =>
            {
                var shard = new SceneObject("Shard") { Transform = { Position = At(i % 8 * .4f, .15f, i / 8 * .4f) } };
                shard.Add<BoxCollider>(box => box.Size = new(.25f));
                return shard.Add<Body>();
            }).ToArray();
            int frames = 0;
            double taken = Measure.Each("A frame with 40 shards that fly apart every five seconds", () =>
            {
                if (frames++ % 300 == 0)
                    Array.ForEach(shards, static shard => shard.AddExplosionForce(150, At(1.4f, 0, .8f), 4, lift: .5f));
                World.Step(Frame);
            });
            Console.WriteLine($"  {Frame / taken:0} times faster than real time");
        }
    }
}
