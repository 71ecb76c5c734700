using Tests;

namespace Game.Tests;

/// <summary>What the game came back with after it was killed. The number counts forced saves.</summary>
readonly record struct Restart(int Number, bool IsWhole, int Acknowledged, string Errors);

/// <summary>This assembly as a second process: it launches the game and saves, restores or plays as fast as it can until it is killed.</summary>
static class SavingProcess
{
    const string FolderVariable = "GAME_SAVE_UNTIL_KILLED", WorkVariable = "GAME_WORK_UNTIL_KILLED";

    public static StartedProgram Start(string folder, string work, params (string name, string? value)[] variables) =>
        StartedProgram.Again(typeof(SavingProcess).Assembly,
            // Most of the time goes into starting: a hundred starts are worth some thrift.
            [("DOTNET_TieredPGO", "0"), (FolderVariable, folder), (WorkVariable, work), .. variables]);

    /// <summary>Kills it so long after its first save.</summary>
    public static Restart RunAndKill(string folder, string work, int milliseconds)
    {
        using var process = Start(folder, work);
        string[] found = (process.ReadLine() ?? throw new InvalidOperationException(process.Errors)).Split(' ');
        string acknowledged = process.ReadLine()!;
        Thread.Sleep(milliseconds);
        process.Kill();
        // Each line is written whole, so the last one is what the game was sure of.
        while (process.ReadLine() is { } line)
            acknowledged = line;
        return new(int.Parse(found[0]), bool.Parse(found[1]), int.Parse(acknowledged), process.Errors);
    }

    public static void SaveUntilKilled()
    {
        if (Environment.GetEnvironmentVariable(FolderVariable) is not { } folder)
            return;
        // The game's log goes there too.
        var report = Console.Out;
        Console.SetOut(TextWriter.Null);
        // Nobody looks, and reading them would take longer than all the rest.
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
        // Should nobody be left to kill it, it ends by itself.
        for (long end = Environment.TickCount64 + 20_000; Environment.TickCount64 < end;)
        {
            var saving = Save(number);
            // The game goes on while that is being written.
            Change(hero, number + 1);
            World.Step(1 / 60.0);
            saving.Wait();
            report.WriteLine(number++);
        }
    }

    /// <summary>The hero gets another sword and throws the last one away. The purse counts along.</summary>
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
