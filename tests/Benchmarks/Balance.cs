using System.Diagnostics;
using Game;
using Game.Tests;
using static System.FormattableString;

namespace Benchmarks;

/// <summary>
/// Fights in every dungeon of the campaign with the party that a player usually has there, and prints how often and how fast it wins.
/// Ultimates are used when they are ready, but nothing is tapped. "runs=3 every=6 from=2 to=40" shortens the benchmark.
/// </summary>
sealed class Balance : Benchmark
{
    public override void Run()
    {
        Console.WriteLine(" id  dungeon                 boss                   won   run  room   shortest  longest   boss  longest  enrages  enraged  lowest health");
        List<Referee> all = [];
        int dungeons = int.MaxValue;
        for (int id = Option("from", 0); id < dungeons && id <= Option("to", id); id += Option("every", 1))
        {
            List<Referee> runs = [];
            string name = "";
            for (int run = 0; run < Option("runs", 5); run++)
            {
                using var world = World.Start(new() { Seed = 1000 * run + id + 1, IsUnseen = true });
                Arena.StartGame();
                (dungeons, name) = (GlobalVariables.Instance.allDungeons.Count, GlobalVariables.Instance.allDungeons[id].Name);
                runs.Add(Judge(new Arena { Dungeon = id }.Enter().Watch(), id));
            }
            Console.WriteLine(Row(id, name, runs));
            all.AddRange(runs);
        }
        var rooms = all.SelectMany(static run => run.RoomSeconds).ToList();
        var bosses = all.FindAll(run => Won.Contains(run));
        Console.WriteLine(Invariant(
            $"{bosses.Count} of {all.Count} runs won; {rooms.Count(static time => time is >= 10 and <= 25)} of {rooms.Count} rooms in 10 to 25 s; ")
            + Invariant($"{bosses.Count(static run => run.BossSeconds is >= 30 and <= 90)} bosses in 30 to 90 s, {bosses.Count(static run => run.Boss.isEnraged)} enraged"));
    }

    /// <summary>
    /// The runs that were won. They are remembered here, because
    /// <see cref="Referee.IsWon"/> only works while the game of that run is loaded.
    /// </summary>
    readonly HashSet<Referee> Won = [];

    Referee Judge(Referee run, int id)
    {
        if (run.IsWon)
            Won.Add(run);
        if (!run.IsOver || run.Stuck.Count > 0 || run.LongestIdle.seconds > 5)
            Console.WriteLine(Invariant($"     dungeon {id}: {(run.IsOver ? "" : "undecided; ")}stuck: {string.Join(", ", run.Stuck)}; idle: {run.LongestIdle.who} for {run.LongestIdle.seconds:0} s"));
        return run;
    }

    string Row(int id, string name, List<Referee> runs)
    {
        var won = runs.FindAll(Won.Contains);
        var rooms = runs.SelectMany(static run => run.RoomSeconds).DefaultIfEmpty().Order().ToList();
        var bosses = won.Select(static run => run.BossSeconds).DefaultIfEmpty().ToList();
        var boss = runs[0].Boss.enemySO;
        return Invariant($"{id,3}  {name,-23} {boss.Name,-22} {won.Count}/{runs.Count} {runs.Average(static run => run.Seconds),5:0} {rooms[rooms.Count / 2],5:0} ")
            + Invariant($"{rooms[0],10:0} {rooms[^1],8:0} {bosses.Average(),6:0} {bosses.Max(),8:0} {boss.enrageTime,8:0} ")
            + Invariant($"{runs.Count(static run => run.Boss.isEnraged),8} {runs.Average(static run => run.LowestHealth),14:0%}");
    }
}

/// <summary>
/// Plays one fight without a window. The command line chooses dungeon, party and enemies as described on <see cref="Arena"/>.
/// </summary>
sealed class ArenaFight : Benchmark
{
    public override void Run()
    {
        var arena = new Arena().With(Environment.GetCommandLineArgs());
        using var world = World.Start(new() { Seed = arena.Seed, IsUnseen = !IsSeen });
        Arena.StartGame();
        var referee = arena.Enter();
        long start = Stopwatch.GetTimestamp();
        Console.WriteLine(referee.Watch());
        referee.Stuck.ForEach(static attack => Console.WriteLine("  stuck: " + attack));
        Console.WriteLine(Invariant($"  {referee.Seconds / Stopwatch.GetElapsedTime(start).TotalSeconds:0} times faster than real time"));
    }
}
