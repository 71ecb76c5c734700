using System.Collections.Concurrent;

namespace Game.Tests;

[Collection("Killed games")]
public sealed class KilledGameTests
{
    // Number of games that run at the same time, and how often each is killed. More games would only slow down other tests.
    const int Players = 5, KillsEach = 20;

    [Fact, Trait("Speed", "Slow")]
    public Task AKilledGameComesBackWithItsLastSaveHoweverOftenItHappens() => KillAgainAndAgain(Players, KillsEach, "Save");

    /// <summary>
    /// Kills several games again and again. After each start, a game must be complete, and its number must not be
    /// lower than the last one that it has reported as saved. It may be up to two higher: while a save is being
    /// written, the game already has the next number, and may save that by itself, for example when it signs in.
    /// </summary>
    /// <param name="work">What the <see cref="SavingProcess"/> does until it is killed.</param>
    internal static async Task KillAgainAndAgain(int players, int killsEach, string work)
    {
        ConcurrentQueue<string> problems = [];
        // These threads don't come from the thread pool, which other tests need at the same time.
        await Task.WhenAll(Enumerable.Range(0, players).Select(player => Task.Factory.StartNew(() => Play(player), TaskCreationOptions.LongRunning)));
        Assert.True(problems.IsEmpty, string.Join('\n', problems));

        void Play(int player)
        {
            using var folder = new SaveFolder();
            var random = new Random(player);
            int sure = 1;
            for (int kill = 0; kill < killsEach; kill++)
            {
                var restart = SavingProcess.RunAndKill(folder, work, random.Next(30));
                if (!restart.IsWhole || restart.Number < sure || restart.Number > sure + 2 || restart.Errors != "")
                    problems.Enqueue($"Player {player}, kill {kill}: sure of {sure}, came back as {restart}");
                sure = restart.Acknowledged;
            }
        }
    }
}
