using System.Diagnostics;

namespace Benchmarks;

/// <summary>Starts the program three times, and prints the seconds until its window shows the first frame. Needs a screen.</summary>
sealed class FirstFrame : Benchmark
{
    public override void Run()
    {
        for (int i = 0; i < 3; i++)
        {
            var start = new ProcessStartInfo("dotnet", $"\"{Path.Combine(AppContext.BaseDirectory, "GloomkeepDelvers.dll")}\" --tap 0,0 --after 0")
            {
                RedirectStandardOutput = true,
            };
            using var game = Process.Start(start)!;
            Console.WriteLine(game.StandardOutput.ReadLine());
            game.StandardOutput.ReadToEnd();
            game.WaitForExit();
        }
    }
}
