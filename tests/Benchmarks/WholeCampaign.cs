using Game;
using Game.Tests;

namespace Benchmarks;

/// <summary>
/// Lets the simulated player play the whole campaign, from an empty data folder until he has won an island at world tier 3. Prints a table
/// by island, and whether the campaign is good to play. These options change it:
/// <code>
/// seed=2                  uses other random numbers
/// days=10                 stops after ten days
/// legacy=all              buys legacy upgrades of every kind
/// without=Mage            plays only two islands, and never with a Mage
/// runs=1                  lists every run
/// keep=FOLDER             keeps the saved game of every evening
/// resume=FOLDER from=12   continues such a saved game on day 12
/// leave=FOLDER days=20    leaves the last saved game for "./play --data"
/// </code>
/// With "leave", the campaign is dated so that it ends now. So the same seed gives other results tomorrow.
/// </summary>
sealed class WholeCampaign : Benchmark
{
    public override void Run()
    {
        string work = Directory.CreateTempSubdirectory("player-").FullName, folder = Path.Combine(work, "data");
        if (Option("resume") is { } saved)
            Copy(saved, folder);
        var without = Enum.Parse<CharacterClass>(Option("without") ?? "NA");
        bool leaves = Option("leave") is not null;
        int days = Option("days", leaves ? 10 : 150);
        var player = new Playthrough(folder, Option("seed", 1))
        {
            Without = without,
            WantsAllLegacies = Option("legacy") == "all",
            Visits = 3 * (Option("from", 1) - 1),
            FirstDay = leaves ? Playthrough.FirstDayToEnd(days, DateTime.UtcNow) : Playthrough.UsualFirstDay,
        };
        var chronicle = player.Chronicle;
        if (Option("runs", 0) > 0)
            chronicle.Decided = static run => Console.WriteLine(Chronicle.Describe(run));
        Chronicle.Stage goal = without == CharacterClass.NA ? new(3, 0) : new(1, 1);
        for (int told = 0; player.Day <= days && (leaves || !chronicle.Cleared.ContainsKey(goal)); told = chronicle.Faults.Count)
        {
            player.Visit();
            chronicle.Faults[told..].ForEach(Console.WriteLine);
            if (player.IsEvening && Option("keep") is { } shelf)
                Copy(folder, Path.Combine(shelf, $"day{player.Day - 1}"));
        }
        foreach (string line in chronicle.Table())
            Console.WriteLine(line);
        if (without != CharacterClass.NA)
        {
            var fought = chronicle.Runs.Where(run => run.Classes.Contains(without)).Select(static run => run.Dungeon);
            var others = chronicle.Runs.SelectMany(static run => run.Classes).Where(kind => kind != without).Distinct();
            Console.WriteLine($"Without a {without}: {(chronicle.Cleared.TryGetValue(goal, out int day) ? $"two islands on day {day}" : "NOT through")}"
                + $", by {string.Join(" and ", others)}; of {chronicle.Runs.Count} runs a {without} fought in dungeons [{string.Join(' ', fought)}]");
        }
        foreach (var (holds, what) in without == CharacterClass.NA && Option("resume") is null ? chronicle.Verdicts() : [])
            Console.WriteLine($"{(holds ? "yes" : "NO ")} {what}");
        if (Option("leave") is { } left)
            Copy(folder, left);
        Directory.Delete(work, recursive: true);
    }

    /// <summary>Copies a data folder, and also the folder beside it, in which the simulated services keep their data.</summary>
    static void Copy(string from, string to)
    {
        foreach (var (source, target) in new[] { (from, to), (World.FolderBeside(from), World.FolderBeside(to)) })
        {
            foreach (string file in Directory.Exists(source) ? Directory.GetFiles(source, "*", SearchOption.AllDirectories) : [])
            {
                string copy = Path.Combine(target, Path.GetRelativePath(source, file));
                Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
                File.Copy(file, copy, overwrite: true);
            }
        }
    }
}
