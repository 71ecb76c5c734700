/*
 * Kills a saving process again and again and checks each restart. Ten players run in parallel,
 * each with a folder and a seeded random delay of their own, and problems are gathered in a shared
 * queue.
 */
using System.Collections.Concurrent;

namespace Game.Tests;

[Collection("Killed games")]
public sealed class KilledGameTests
{
    const int Players = 10, KillsEach = 10;

    [Fact]
    public void AKilledGameComesBackWithItsLastSaveHoweverOftenItHappens()
    {
        var problems = new ConcurrentQueue<string>();
        Parallel.For(0, Players, new() { MaxDegreeOfParallelism = Players }, player =>
        {
            string folder = Directory.CreateTempSubdirectory("killed-").FullName;
            var random = new Random(player);
            int sure = 1;
            for (int kill = 0; kill < KillsEach; kill++)
            {
                var restart = SavingProcess.RunAndKill(folder, random.Next(30));
                // The kill can fall between writing a save and acknowledging it, so sure + 1 is
                // right as well.
                if (!restart.IsWhole || restart.Number < sure || restart.Number > sure + 1 || restart.Errors != "")
                    problems.Enqueue($"Player {player}, kill {kill}: sure of {sure}, came back as {restart}");
                sure = restart.Acknowledged;
            }
            Directory.Delete(folder, recursive: true);
        });
        Assert.Empty(problems);
    }
}
