using System.Diagnostics;
using Game;
using Tests;

namespace Benchmarks;

/// <summary>
/// Measures a save with 2,000 items and 100 heroes: how long it holds up the frame,
/// and how long it takes until everything is on the disk. Goal: no frame over 100 ms.
/// </summary>
sealed class Saving : Benchmark
{
    const int Saves = 200;

    public override void Run()
    {
        using var world = World.Start(new() { Seed = 1 });
        Shortcut.Return();
        GameStart.Begin(Shortcut.Content);
        World.Advance(4);
        Screening.Hoard();
        var item = PlayerInventory.Items.Stacks[0].Item;
        Measure("somebody saves a word of his own", static () => Preferences.Set("Somebody else's", Clock.Frame));
        Measure("an item has changed", () => item.Set("Upgrade", item.Get<int>("Upgrade")));
    }

    static void Measure(string what, Action change)
    {
        List<double> frames = [], garbage = [], disk = [];
        for (int i = 0; i < Saves; i++)
        {
            change();
            long start = Stopwatch.GetTimestamp(), made = GC.GetAllocatedBytesForCurrentThread();
            var saving = Preferences.FlushLater();
            frames.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            garbage.Add((GC.GetAllocatedBytesForCurrentThread() - made) / 1e3);
            while (!saving.IsCompleted)
            {
                Thread.Sleep(1);
                World.Step(1 / 60.0);
            }
            disk.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        Print($"{what}: ms in the frame", frames);
        Print($"{what}: KB of garbage in the frame", garbage);
        Print($"{what}: ms until it is on the disk", disk);
    }

    static void Print(string what, List<double> values)
    {
        values.RemoveRange(0, Saves / 4);
        values.Sort();
        Console.WriteLine($"{what}: {values[values.Count / 2]:0.0}; one in ten {values[values.Count * 9 / 10]:0.0}, the most {values[^1]:0.0}");
    }
}
