using System.Diagnostics;

namespace Benchmarks;

/// <summary>All that the game promises about its speed, each in a process of its own, where nothing has been done before. Needs a screen.</summary>
sealed class Goals : Benchmark
{
    public override void Run()
    {
        foreach (string name in (string[])[nameof(Frames), nameof(FirstSights), nameof(RunInWindow), nameof(LateFights), nameof(WholeRuns),
            nameof(RunsInMemory), nameof(Launch)])
        {
            Console.WriteLine($"== {name}");
            RunApart(name);
        }
    }

    /// <summary>Passes on its figures, but not the game's log.</summary>
    public static void RunApart(params string[] arguments)
    {
        var start = new ProcessStartInfo("dotnet", [typeof(Goals).Assembly.Location, .. arguments]) { RedirectStandardOutput = true };
        using var apart = Process.Start(start)!;
        while (apart.StandardOutput.ReadLine() is { } line)
        {
            if (!line.StartsWith('['))
                Console.WriteLine(line);
        }
        apart.WaitForExit();
        if (apart.ExitCode != 0)
            throw new InvalidOperationException($"{arguments[0]} has failed.");
    }
}
