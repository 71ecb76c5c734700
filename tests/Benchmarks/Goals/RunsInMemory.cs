using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;
using Game;
using Tests;

namespace Benchmarks;

/// <summary>
/// Measures the memory after 1, 10, 30 and 100 runs of the same dungeon, and after a day in the camp. Goal: it never grows after the tenth
/// run. By then, all models are built. The loot is removed, because a growing inventory would need memory, too. Needs a screen.
/// </summary>
sealed class RunsInMemory : Benchmark
{
    /// <summary>Only one step in this many is drawn. That is enough for the window to create all its meshes and textures.</summary>
    const int Every = 400;

    public override void Run()
    {
        using var game = new Screening();
        int steps = 0;
        game.Pace = () =>
        {
            if (++steps % Every == 0)
                game.Show(1 / 30.0);
            else
                World.Step(1 / 30.0);
        };
        var dungeon = GlobalVariables.Instance.allDungeons[0];
        for (int run = 1; run <= 100; run++)
        {
            game.Delver.Play(dungeon);
            game.Show();
            if (run is 1 or 10 or 30 or 100)
                Report($"run {run}");
        }
        World.Advance(seconds: TimeSpan.FromDays(1).TotalSeconds, frame: 1);
        game.Show();
        Report("a day in the camp");
        Screening.TellMemory();
    }

    /// <summary>
    /// Removes all loot, then prints the memory in use and counts objects. This isn't part of
    /// the loop, because the loop's hidden variables would keep the last camp in memory.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    static void Report(string when)
    {
        foreach (var item in PlayerInventory.Items.Stacks.Select(static stack => stack.Item).Where(static item => item.Wearer() is null).ToList())
        {
            MyTools.Instance.RemoveItemFromInventory(item);
            EventManager.RemoveNotification(InGameNotificationType.NA, 0, item.Id);
        }
        EventManager.SaveGame(SaveType.SaveAll);
        World.Advance(seconds: 30, frame: .25);
        Console.WriteLine($"after {when}: process {Environment.WorkingSet / 1e6:0} MB, heap {GC.GetTotalMemory(forceFullCollection: true) / 1e6:0.0} MB, "
            + $"{Scenes.Everything().Count()} objects, "
            + $"{Handlers.All().Count} handlers, {TimerManager.Instance.timers.Count} timers, "
            + $"{Hidden("Engine.Routines", "All")} routines, {Hidden("Engine.Tweens", "Running")} tweens");
    }

    static int Hidden(string type, string list) =>
        ((ICollection)typeof(World).Assembly.GetType(type)!.GetField(list, BindingFlags.Static | BindingFlags.NonPublic)!.GetValue(null)!).Count;
}
