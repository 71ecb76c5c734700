using System.Collections.Concurrent;

namespace Game.Tests;

[Collection("Killed games")]
public sealed class KilledGameTests
{
    // More at once would only slow down the tests beside this one.
    const int Players = 5, KillsEach = 20;

    [Fact, Trait("Speed", "Slow")]
    public Task AKilledGameComesBackWithItsLastSaveHoweverOftenItHappens() => KillAgainAndAgain(Players, KillsEach, "Save");

    /// <summary>
    /// Each time the game must come back whole, with the number that it was sure of or a newer one. While a save is being written the game is
    /// one number ahead already, and may save that by itself, as at its login.
    /// </summary>
    /// <param name="work">What the <see cref="SavingProcess"/> does until it is killed.</param>
    internal static async Task KillAgainAndAgain(int players, int killsEach, string work)
    {
        ConcurrentQueue<string> problems = [];
        // Threads of their own: the tests that run beside this one need the shared ones.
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
