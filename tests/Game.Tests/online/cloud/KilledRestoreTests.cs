namespace Game.Tests;

[Collection("Killed games")]
public sealed class KilledRestoreTests
{
    const int Players = 4, KillsEach = 10;

    /// <summary>Marks the places in the template of the cloud save where each game gets its own number.</summary>
    const int Placeholder = 424242;

    [Fact, Trait("Speed", "Slow")]
    public Task KilledInARestoreTheGameIsTheWholeOldOrTheWholeNewOne() =>
        KilledGameTests.KillAgainAndAgain(Players, KillsEach, nameof(RestoreUntilKilled));

    /// <summary>
    /// Runs in the second process. Restores one game after the other from
    /// the cloud save, each with the next higher number, until it is killed.
    /// </summary>
    internal static void RestoreUntilKilled(string folder, TextWriter report)
    {
        string path = Path.Combine(folder, "template");
        if (!File.Exists(path))
            File.WriteAllText(path, MakeTemplate());
        string template = File.ReadAllText(path);
        var game = new Launch(folder);
        var hero = game.State.allCharacters[0];
        int number = hero.levelData.currentLevel;
        bool isWhole = SavingProcess.IsWhole(hero, number) && (number == 1
            || (GlobalStatsTracker.Instance!.Stats.TotalTimesDied == number && Preferences.GetText("username") == $"{number}"
                && EventManager.GetCurrentTicketCount(TicketType.OfflineEarnings) == number));
        report.WriteLine($"{number} {isWhole}");
        // Waits until the new account has got its name.
        World.Advance(seconds: .2);
        for (long end = Environment.TickCount64 + 20_000; Environment.TickCount64 < end;)
        {
            Cloud.Hold(Cloud.Pack(template.Replace($"{Placeholder}", $"{number + 1}")), secondsPlayed: 0);
            // This save is still being written when the next game is restored.
            EventManager.SaveGame(SaveType.SaveAll);
            Assert.Equal(Status.Success, Cloud.Restore());
            report.WriteLine(++number);
        }
    }

    static string MakeTemplate()
    {
        using var game = new Launch();
        SavingProcess.Change(game.State.allCharacters[0], Placeholder);
        GlobalStatsTracker.Instance!.Stats.TotalTimesDied = Placeholder;
        Launch.Manager<TicketManager>().ticketDatas[0].currentTicketCount = Placeholder;
        Preferences.Set("username", $"{Placeholder}");
        World.Quit();
        return Json.General.Write(Cloud.Members());
    }
}
