using Tests;

namespace Game.Tests;

/// <summary>
/// Result of launching a killed game again, and of killing it once more. Number is the
/// save that this launch has found. Acknowledged is the last save that it has reported.
/// </summary>
readonly record struct Restart(int Number, bool IsWhole, int Acknowledged, string Errors);

/// <summary>
/// Starts this assembly as a second process, which launches the game and
/// then saves, restores or plays as fast as it can, until it is killed.
/// </summary>
static class SavingProcess
{
    const string FolderVariable = "GAME_SAVE_UNTIL_KILLED", WorkVariable = "GAME_WORK_UNTIL_KILLED";

    public static StartedProgram Start(string folder, string work, params (string name, string? value)[] variables) =>
        StartedProgram.Again(typeof(SavingProcess).Assembly,
            // Without profiling, a process starts faster. Some tests start a hundred of them.
            [("DOTNET_TieredPGO", "0"), (FolderVariable, folder), (WorkVariable, work), .. variables]);

    /// <summary>Starts the process, and kills it this many milliseconds after its first save.</summary>
    public static Restart RunAndKill(string folder, string work, int milliseconds)
    {
        using var process = Start(folder, work);
        string[] found = (process.ReadLine() ?? throw new InvalidOperationException(process.Errors)).Split(' ');
        string acknowledged = process.ReadLine()!;
        Thread.Sleep(milliseconds);
        process.Kill();
        // Lines are never written in part, so the last one names a save that was finished.
        while (process.ReadLine() is { } line)
            acknowledged = line;
        return new(int.Parse(found[0]), bool.Parse(found[1]), int.Parse(acknowledged), process.Errors);
    }

    public static void SaveUntilKilled()
    {
        if (Environment.GetEnvironmentVariable(FolderVariable) is not { } folder)
            return;
        // The game writes its log to the console, too. Only the report may go there.
        var report = Console.Out;
        Console.SetOut(TextWriter.Null);
        // This game is never seen, and loading its pictures would take longer than everything else.
        Launch.HasPictures = true;
        string? work = Environment.GetEnvironmentVariable(WorkVariable);
        if (work == nameof(KilledRestoreTests.RestoreUntilKilled))
            KilledRestoreTests.RestoreUntilKilled(folder, report);
        else if (work == nameof(KilledPlayTests.PlayUntilKilled))
            KilledPlayTests.PlayUntilKilled(folder, report);
        else
            KeepSaving(new Launch(folder), report);
    }

    static void KeepSaving(Launch game, TextWriter report)
    {
        var hero = game.State.allCharacters[0];
        int number = hero.levelData.currentLevel;
        report.WriteLine($"{number} {IsWhole(hero, number)}");
        Change(hero, ++number);
        // If the test has ended without killing this process, it ends by itself after 20 seconds.
        for (long end = Environment.TickCount64 + 20_000; Environment.TickCount64 < end;)
        {
            var saving = Save(number);
            // The game goes on while the save is being written.
            Change(hero, number + 1);
            World.Step(1 / 60.0);
            saving.Wait();
            report.WriteLine(number++);
        }
    }

    /// <summary>Replaces the hero's sword by a new one. The sword's level, the hero's level and the gold are set to this number.</summary>
    public static void Change(Character_Data hero, int number)
    {
        if (hero.equippedItems.GetItemBySlot(EquipmentSlotType.Weapon) is { } old)
            PlayerInventory.Items.Remove(old);
        Launch.Dress(hero).Set("Level", number);
        hero.levelData.currentLevel = number;
        EventManager.GetCurrency(CurrencyType.Gold).amount = number;
        while (PlayerInventory.Items.Count < 300)
            PlayerInventory.Items.Add(new Item(Assets.Get<ItemDefinition>("Epic Sword")));
    }

    static Task Save(int number)
    {
        if (number % 3 < 2)
            return EventManager.SaveGameAsync(number % 3 == 0 ? SaveType.SaveAll : SaveType.SaveInventory);
        EventManager.SaveGame(SaveType.SaveCurrencies);
        EventManager.SaveGame(SaveType.SaveCharacters);
        return EventManager.SaveGameAsync(SaveType.SavePlayerPrefs);
    }

    public static bool IsWhole(Character_Data hero, int number) =>
        number == 1
        || (hero.equippedItems.GetItemBySlot(EquipmentSlotType.Weapon)?.Get<int>("Level") == number
            && EventManager.GetCurrency(CurrencyType.Gold).amount == number
            && PlayerInventory.Items.Count == 300);
}
