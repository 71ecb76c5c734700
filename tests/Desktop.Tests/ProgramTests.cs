/*
 * Starts the built program as a separate process and judges it by its exit code, its output, its
 * log and the files it leaves. Start prepares the environment and remembers the process, so that
 * Dispose can clean up. Tests either pass options that make the program act and end by itself, or
 * wait for the first frame and then close, signal or kill it. All launches within one test share a
 * folder for saves, which is how a second launch meets what the first has left.
 */
using Tests;

namespace Desktop.Tests;

/// <summary>Tests the real program, started as a player starts it.</summary>
public sealed class ProgramTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("program-").FullName;
    readonly List<StartedProgram> _started = [];

    /// <summary>
    /// The programs go first, since a running one could still use the folder that is deleted next.
    /// </summary>
    public void Dispose()
    {
        _started.ForEach(static program => program.Dispose());
        Directory.Delete(_folder, recursive: true);
    }

    /// <param name="before">Shell commands that run before the program, in the same shell.</param>
    /// <param name="fault">Where the program fails after a second: "frame", "thread" or "task" (<see cref="StartupHook"/>).</param>
    StartedProgram Start(
        string options, bool hasScreen = true, string? before = null, string program = "GloomkeepDelvers.dll", string? fault = null)
    {
        string arguments = $"\"{Path.Combine(AppContext.BaseDirectory, program)}\" {options}";
        // Keeps the saves of a test away from those of a real player and of other tests.
        List<(string, string?)> variables = [(Options.FolderVariable, Path.Combine(_folder, "saves"))];
        if (!hasScreen)
            variables.Add(("DISPLAY", null));
        // The .NET runtime loads the assembly named in DOTNET_STARTUP_HOOKS before the program's
        // own Main, so the fault is brought in without any change to the program.
        if (fault is not null)
            variables.AddRange([(StartupHook.Variable, fault), ("DOTNET_STARTUP_HOOKS", typeof(StartupHook).Assembly.Location)]);
        // The second "sh" fills $0, so that "$@" holds all the arguments. Through exec, the game
        // takes the place of the shell and keeps its process id, and the exit code is the game's
        // own.
        var started = before is null
            ? new StartedProgram("dotnet", arguments, [.. variables])
            : new("sh", $"""-c "{before}; exec dotnet \"$@\"" sh {arguments}""", [.. variables]);
        _started.Add(started);
        return started;
    }

    /// <summary>
    /// Reads the output up to the line about the first frame. If the output ends earlier, ReadLine
    /// gives null, the comparison with false fails and the loop stops instead of running forever.
    /// </summary>
    static void WaitForFirstFrame(StartedProgram game)
    {
        while (game.ReadLine()?.StartsWith("First frame") == false)
            continue;
    }

    string ReadLog(string name) => File.ReadAllText(Path.Combine(_folder, "saves", name));

    [WindowFact]
    public void ItPlaysByItselfAndSavesAPicture()
    {
        string picture = Path.Combine(_folder, "picture.png");
        var game = Start($"--size 360x640 --tap 10,10 --after 0.5 --picture \"{picture}\" --after 1");
        Assert.Equal("", game.Errors);
        Assert.Equal(0, game.Outcome);
        // These bytes of a PNG file hold its width and height.
        byte[] head = File.ReadAllBytes(picture)[16..24];
        // PNG stores both numbers in four bytes, the highest first: 360 is 0, 0, 1, 104 and 640 is
        // 0, 0, 2, 128.
        Assert.Equal([0, 0, 360 >> 8, 360 & 255, 0, 0, 640 >> 8, 640 & 255], head);
    }

    [WindowFact, Trait("Speed", "Slow")]
    public void TheFirstFightPlaysToItsEndAndLeadsToTheCamp()
    {
        // The last taps follow the guide to the training tab. Only the camp has one, and tapping something that isn't there is an error.
        string lessons = string.Concat(Enumerable.Range(8, 30).Select(static turn => $" --tap Guide --after {2 * turn}"));
        // The lessons above tap the guide at every even number from 16 to 74. The long gap until
        // 135 leaves the fight time to end.
        string camp = " --tap Guide --after 135 --tap Guide --after 139 --tap Guide --after 141 --tap Training --after 143";
        var game = Start("--size 270x480 --seed 1 --simulate consent.answer=accept" + lessons + camp);
        Assert.Equal("", game.Errors);
        Assert.Equal(0, game.Outcome);
    }

    [WindowTheory, Trait("Speed", "Slow")]
    [InlineData("processor", 1)]
    [InlineData("chip", 4)]
    public void AWholeRunIsPlayedByRealClicks(string drawing, int samples)
    {
        if (!OperatingSystem.IsLinux())
            return;
        // Here the test assembly itself is the program, and its first option selects the clicked
        // run.
        var game = Start($"{ClickedRun.Option} {drawing} 360x640 \"{_folder}\"", program: "Desktop.Tests.dll");
        // On a machine without a sound device, the program prints a line about that. No other error is allowed.
        Assert.DoesNotContain(game.Errors.Split('\n'), static line => line != "" && !line.Contains("sound device"));
        Assert.Equal(0, game.Outcome);
        // Lines that begin with a bracket are dropped first, because the expected lines must
        // follow each other without a gap.
        Assert.Contains($"""
            Map is seen.
            Fight is seen.
            Result is seen.
            Loot is seen.
            Camp is seen.
            Won: True. Samples of a pixel: {samples}.
            """, string.Join('\n', game.Output.Split('\n').Where(static line => !line.StartsWith('['))));
    }

    [WindowFact]
    public void TheFirstPictureFillsTheWindowAndClosingThatAtOnceEndsTheGame()
    {
        if (!OperatingSystem.IsLinux())
            return;
        var game = Start("");
        WaitForFirstFrame(game);
        using var window = new ShownWindow(game.Id);
        Assert.DoesNotContain(0, window.Corners);
        window.Close();
        Assert.EndsWith("The game is saved.\n", game.Output);
        Assert.Equal(0, game.Outcome);
        Assert.Contains("The player has ended the game.\n", ReadLog(LogFile.Name));
    }

    /// <summary>
    /// Each signal gets a fresh game on the same saves. The second round can therefore only start
    /// if the first game has given up its claim to be the only one.
    /// </summary>
    [WindowFact]
    public void EndingTheProcessSavesAndASecondGameIsRefusedUntilThen()
    {
        if (OperatingSystem.IsWindows())
            return;
        foreach (string signal in (string[])["TERM", "INT"])
        {
            var game = Start("");
            WaitForFirstFrame(game);

            // Runs while the first game is still alive, and must end by itself with a reason and
            // exit code 1.
            var second = Start("");
            Assert.Equal("Gloomkeep Delvers is running already.\n", second.Errors);
            Assert.Equal(1, second.Outcome);

            StartedProgram.Run("sh", $"-c \"kill -{signal} {game.Id}\"");
            Assert.EndsWith("The game is saved.\n", game.Output);
            Assert.DoesNotContain("[CloudSave]", game.Output);
            Assert.Equal(0, game.Outcome);
            Assert.Contains($"The system has ended the game (SIG{signal}).", ReadLog(LogFile.Name));
        }
    }

    /// <summary>
    /// The three faults differ in how much the game can still do. One in a frame ends it with an
    /// error after saving, one in a thread ends it without saving, and one in a task lets it go on
    /// until it is ended normally.
    /// </summary>
    [WindowTheory]
    [InlineData("frame", "This error ends the game: System.InvalidOperationException")]
    [InlineData("thread", "Nobody has handled this error")]
    [InlineData("task", "The player has ended the game.")]
    public void WhateverBringsItDownIsInTheLog(string fault, string end)
    {
        // Errors are also printed, here to a full disk. They must reach the log all the same.
        var game = Start("--size 360x640", before: OperatingSystem.IsWindows() ? null : "exec 2>/dev/full", fault: fault);
        // Only the fault in a task may leave exit code 0.
        Assert.Equal(fault == "task", game.Outcome == 0);
        Assert.Equal(fault != "thread", game.Output.EndsWith("The game is saved.\n"));
        string log = ReadLog(LogFile.Name);
        Assert.StartsWith("Gloomkeep Delvers ", log[9..]);
        // The message of the fault holds a name and a path, which must arrive in the log as ***
        // and ~.
        Assert.Contains("InvalidOperationException: *** can't open ~\n", log);
        Assert.Contains("at StartupHook.Fail()", log);
        Assert.Contains(end, log);
        Assert.EndsWith("The log ends here.\n", log);
    }

    [WindowFact]
    public void TheNextLaunchKeepsTheLogOfAGameThatWasKilled()
    {
        var killed = Start("");
        WaitForFirstFrame(killed);
        killed.Kill();
        Assert.NotEqual(0, killed.Outcome);
        Assert.Equal(0, Start("--size 360x640 --tap 10,10 --after 0.1").Outcome);
        // A killed process can't write its own ending, so this one must come from the launch after
        // it, which also moves on to a new log for itself.
        Assert.EndsWith("the game was killed, the machine went off, or the disk was full.\nThe log ends here.\n", ReadLog(LogFile.NameOfLast));
        Assert.Contains("The player has ended the game.\n", ReadLog(LogFile.Name));
    }

    /// <summary>
    /// The shell ignores XFSZ before it sets the limit, and the game inherits that through exec. A
    /// write beyond the limit then fails with an error that the game can handle, where the signal
    /// would otherwise kill it.
    /// </summary>
    [WindowFact]
    public void ItDoesNotSayThatTheGameIsSavedWhenTheDiskRefuses()
    {
        if (OperatingSystem.IsWindows())
            return;
        // Limits the size of files to a few hundred bytes, which has the same effect as a full disk.
        var game = Start("--size 360x640 --tap 10,10 --after 0.5", before: "trap '' XFSZ; ulimit -f 1; export DOTNET_EnableWriteXorExecute=0");
        Assert.EndsWith("The last changes could not be saved.\n", game.Errors);
        Assert.DoesNotContain("The game is saved.", game.Output);
        Assert.Equal(1, game.Outcome);
        // Log lines that didn't fit are left out. The log still has its proper end.
        Assert.EndsWith("The player has ended the game.\nThe log ends here.\n", ReadLog(LogFile.Name));
    }

    [WindowTheory]
    [InlineData("preferences")]
    [InlineData("InventorySaveData.dat")]
    public void ASavedFileThatStaysLockedEndsTheGameWithAReasonInTheWindow(string name)
    {
        string saves = Directory.CreateDirectory(Path.Combine(_folder, "saves")).FullName, file = Path.Combine(saves, name);
        File.WriteAllText(file, "whatever it holds");
        // FileShare.None refuses other programs the file, and the lock must last for the game's
        // whole run.
        using (File.Open(file, FileMode.Open, FileAccess.Read, FileShare.None))
        {
            var game = Start("--size 360x640 --tap Close --after 0.5");
            // If the window had no button "Close", the last line would be an error about that.
            Assert.StartsWith($"{file} can't be read: ", game.Errors.TrimEnd().Split('\n')[^1]);
            Assert.Equal(1, game.Outcome);
        }
        // The log is the only file that may be added. Both sides are sorted, because a directory
        // listing has no fixed order.
        Assert.Equal(new[] { LogFile.Name, name }.Order(), Directory.GetFileSystemEntries(saves).Select(Path.GetFileName).Order());
        // Comes after the using block, when the lock is gone. The player's data must be unchanged,
        // even though the game couldn't read it.
        Assert.Equal("whatever it holds", File.ReadAllText(file));
    }

    [WindowFact]
    public void ATapOnNothingIsTold()
    {
        var game = Start("--size 360x640 --tap Nowhere --after 0.2");
        Assert.StartsWith("Nothing that is called or reads \"Nowhere\" can be pressed", game.Errors);
        Assert.Equal(1, game.Outcome);
    }

    /// <summary>
    /// All cases run without a screen, so the options must be judged before one is needed.
    /// Otherwise the message about the missing screen would take the place of the expected words.
    /// </summary>
    [Theory]
    [InlineData("--help", 0, "--seed NUMBER")]
    [InlineData("--seed abc", 1, "--seed abc is a wrong value")]
    [InlineData("--size 99999x99999", 1, "--size 99999x99999 is a wrong value")]
    [InlineData("--picture no/such/folder.png --after 1", 1, "--picture no/such/folder.png can't be written")]
    [InlineData("--drawing fast", 1, "--drawing fast is a wrong value")]
    [InlineData("--tap 1,1", 1, "--tap needs an --after")]
    [InlineData("--speed 2", 1, "--speed is unknown")]
    public void TheCommandLineSaysWhatIsWrong(string options, int outcome, string words)
    {
        var game = Start(options, hasScreen: false);
        // Help that was asked for goes to the normal output, and complaints go to the error
        // stream.
        Assert.Contains(words, outcome == 0 ? game.Output : game.Errors);
        Assert.Equal(outcome, game.Outcome);
    }

    [Fact]
    public void WithoutAScreenItSaysSoInOneLine()
    {
        if (!OperatingSystem.IsLinux())
            return;
        var game = Start("", hasScreen: false);
        // Compares the whole error stream, so a stack trace or a second line would fail the test.
        Assert.Equal("There is no screen to draw on: start the game from a desktop session.\n", game.Errors);
        Assert.Equal(1, game.Outcome);
    }
}
