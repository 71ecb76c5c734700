using System.Diagnostics;

namespace Benchmarks;

/// <summary>
/// Runs the benchmarks that the game has to pass, each in a new process, so
/// that no earlier benchmark has loaded or compiled anything. Needs a screen.
/// </summary>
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

    /// <summary>
    /// Runs a benchmark in a new process. Prints its results, but not the lines of the game's log. Throws an exception if it fails.
    /// </summary>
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
