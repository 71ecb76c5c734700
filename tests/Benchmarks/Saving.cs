using System.Diagnostics;
using Game;
using Tests;

namespace Benchmarks;

/// <summary>What a save takes from the frame it is asked for in, and how long it needs until everything is on the disk.</summary>
sealed class Saving : Benchmark
{
    const int Items = 1000, Saves = 200;

    public override void Run()
    {
        using var world = World.Start(new() { Seed = 1 });
        Shortcut.Return();
        GameStart.Begin(Shortcut.Content);
        World.Advance(4);
        foreach (var definition in Enumerable.Repeat(MyTools.Instance.GetAllItemsFromAllItems(), Items).SelectMany(all => all).Take(Items))
            new ItemCreator().CreateAndAddItemToInventory(definition.id, 50);

        List<double> frames = [], disk = [];
        for (int i = 0; i < Saves; i++)
        {
            long start = Stopwatch.GetTimestamp();
            var saving = EventManager.SaveGameAsync(SaveType.SaveAll);
            frames.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            while (!saving.IsCompleted)
            {
                Thread.Sleep(1);
                World.Step(1 / 60.0);
            }
            disk.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        Print("in the frame", frames);
        Print("to the disk", disk);
    }

    static void Print(string what, List<double> times)
    {
        times.RemoveRange(0, Saves / 4);
        times.Sort();
        Console.WriteLine(
            $"{Items} items, {what}: {times[times.Count / 2]:0.0} ms; one in ten takes {times[times.Count * 9 / 10]:0.0}, the worst {times[^1]:0.0}");
    }
}
