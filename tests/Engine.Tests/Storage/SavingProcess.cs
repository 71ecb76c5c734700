using System.Text;
using Tests;

namespace Engine.Tests;

/// <summary>Runs this assembly as a second process, which saves as fast as it can until it is killed.</summary>
static class SavingProcess
{
    const string FolderVariable = "SAVE_UNTIL_KILLED";

    /// <summary>
    /// Starts the process, lets it save numbers for a while, and kills it. Returns the last number that the process has reported as saved.
    /// </summary>
    public static int RunAndKill(string folder, int milliseconds)
    {
        using var process = StartedProgram.Again(typeof(SavingProcess).Assembly, (FolderVariable, folder));
        int saved = int.Parse(process.ReadLine() ?? throw new InvalidOperationException(process.Errors));
        Thread.Sleep(milliseconds);
        process.Kill();
        while (process.ReadLine() is { } line)
            saved = int.TryParse(line, out int number) ? Math.Max(saved, number) : saved;
        return saved;
    }

    public static SafeFile Items(string folder) => new(Path.Combine(folder, "items"), content => content is [(byte)'[', .., (byte)']']);

    public static void SaveUntilKilled()
    {
        if (Environment.GetEnvironmentVariable(FolderVariable) is not { } folder)
            return;
        Preferences.Open(Path.Combine(folder, "preferences"));
        var items = Items(folder);
        for (int number = Preferences.GetInt("heroes") + 1; ; number++)
        {
            string text = $"[{new string('.', 100_000)}{number}]";
            Preferences.Set("heroes", number);
            Preferences.Set("items", () => text, text => items.Write(Encoding.ASCII.GetBytes(text)));
            Preferences.Flush();
            Console.WriteLine(number);
        }
    }
}
