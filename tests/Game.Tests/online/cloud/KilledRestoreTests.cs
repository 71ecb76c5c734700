namespace Game.Tests;

[Collection("Killed games")]
public sealed class KilledRestoreTests
{
    const int Players = 4, KillsEach = 10;

    /// <summary>Stands for the number of a game in the blob that all are made from.</summary>
    const int Placeholder = 424242;

    [Fact, Trait("Speed", "Slow")]
    public Task KilledInARestoreTheGameIsTheWholeOldOrTheWholeNewOne() =>
        KilledGameTests.KillAgainAndAgain(Players, KillsEach, nameof(RestoreUntilKilled));

    /// <summary>The second process: each game is replaced by the one with the next number.</summary>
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
        // A new account is given its name.
        World.Advance(seconds: .2);
        for (long end = Environment.TickCount64 + 20_000; Environment.TickCount64 < end;)
        {
            Cloud.Hold(Cloud.Pack(template.Replace($"{Placeholder}", $"{number + 1}")), secondsPlayed: 0);
            // The old game's last save is still on its way to the disk.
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
