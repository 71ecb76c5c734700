using System.Collections.Concurrent;

namespace Game.Tests;

[Collection("Killed games")]
public sealed class KilledGameTests
{
    // More at once would only slow down the tests beside this one.
    const int Players = 5, KillsEach = 20;

    readonly ConcurrentQueue<string> _problems = [];

    [Fact]
    public async Task AKilledGameComesBackWithItsLastSaveHoweverOftenItHappens()
    {
        // Threads of their own: the tests that run beside this one need the shared ones.
        await Task.WhenAll(Enumerable.Range(0, Players).Select(player => Task.Factory.StartNew(() => Play(player), TaskCreationOptions.LongRunning)));
        Assert.Empty(_problems);
    }

    void Play(int player)
    {
        string folder = Directory.CreateTempSubdirectory("killed-").FullName;
        var random = new Random(player);
        int sure = 1;
        for (int kill = 0; kill < KillsEach; kill++)
        {
            var restart = SavingProcess.RunAndKill(folder, random.Next(30));
            if (!restart.IsWhole || restart.Number < sure || restart.Number > sure + 1 || restart.Errors != "")
                _problems.Enqueue($"Player {player}, kill {kill}: sure of {sure}, came back as {restart}");
            sure = restart.Acknowledged;
        }
        Directory.Delete(folder, recursive: true);
    }
}
