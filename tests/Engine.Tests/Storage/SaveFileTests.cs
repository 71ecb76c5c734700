/*
 * Tests that saved data survives kills, damage, locks and full disks, and that the writer in the
 * background neither holds up nor misleads its callers. Preferences keeps values in memory and
 * writes them on a flush. SafeFile writes a .new file first and keeps the version before the
 * current one as .1. Preferences is static, so the tests that use it open it on a file in their
 * own folder, and Dispose closes it. A test that needs a copy to fall back on has to save twice.
 */
using System.Security.Cryptography;
using System.Text;

namespace Engine.Tests;

public sealed class SaveFileTests : IDisposable
{
    /// <summary>
    /// Serves both as the patience of a reader that is meant to give up and as the time after which
    /// another must still be waiting.
    /// </summary>
    static readonly TimeSpan Moment = TimeSpan.FromSeconds(.3);

    readonly string _folder = Directory.CreateTempSubdirectory("saves-").FullName;
    readonly TextWriter _terminal = Console.Error;

    string PreferencesFile => Path.Combine(_folder, "preferences");

    /// <summary>
    /// Puts back the error output that a test may have redirected, and closes the preferences
    /// before their folder is deleted.
    /// </summary>
    public void Dispose()
    {
        Console.SetError(_terminal);
        Preferences.Close();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void AKilledProcessLosesNothingItWasSureOf()
    {
        string[] folders = [.. Enumerable.Range(0, 5).Select(number => Directory.CreateDirectory(Path.Combine(_folder, $"{number}")).FullName)];
        int[] saved = new int[folders.Length];
        // The later rounds go on from what the killed processes have left, so opening after a kill
        // is tested, too.
        for (int round = 0; round < 3; round++)
        {
            Parallel.For(0, folders.Length, i => saved[i] = SavingProcess.RunAndKill(folders[i], Random.Shared.Next(60)));
            for (int i = 0; i < folders.Length; i++)
            {
                Preferences.Open(Path.Combine(folders[i], "preferences"));
                int heroes = Preferences.GetInt("heroes");
                // The items lie among the preferences until their own writer has stored them.
                // After that, they are only in their own file.
                string items = Preferences.Has("items")
                    ? Preferences.GetText("items")
                    : Encoding.ASCII.GetString(SavingProcess.Items(folders[i]).Read().Content!);
                // The process reports a number after its flush. If it is killed between the two,
                // the file is one ahead of the report, but it must never be behind.
                Assert.InRange(heroes, saved[i], saved[i] + 1);
                // Both values are set before the same flush, so they have to agree. Without
                // brackets and dots, "[...7]" leaves 7.
                Assert.Equal(heroes, int.Parse(items.Trim('[', ']', '.')));
            }
        }
        Assert.Empty(Directory.GetFiles(_folder, "*.corrupt*", SearchOption.AllDirectories));
    }

    [Theory]
    [InlineData("emptied")]
    [InlineData("cut short")]
    [InlineData("one byte changed")]
    [InlineData("gone")]
    public void ADamagedFileIsKeptAsideAndTheCopyBeforeItLoads(string damage)
    {
        Save("first");
        Save("second");
        byte[] whole = File.ReadAllBytes(PreferencesFile);
        // The last case swaps the fifth byte from the end for an x and keeps the length, so only
        // the content can give the damage away. The case "gone" passes through here, too, and is
        // deleted below.
        byte[] damaged = damage switch
        {
            "emptied" => [],
            "cut short" => whole[..^5],
            _ => [.. whole[..^5], (byte)'x', .. whole[^4..]],
        };
        File.WriteAllBytes(PreferencesFile, damaged);
        if (damage == "gone")
            File.Delete(PreferencesFile);

        Preferences.Open(PreferencesFile);
        Assert.Equal("first", Preferences.GetText("state"));
        Save("third");
        Preferences.Open(PreferencesFile);
        Assert.Equal("third", Preferences.GetText("state"));
        if (damage != "gone")
            Assert.Equal(damaged, File.ReadAllBytes(PreferencesFile + ".corrupt"));
    }

    /// <summary>
    /// Each text is stored under its true SHA-256 hash, so only a check of the JSON itself can
    /// refuse it. 4000000000, for example, is above the largest int, 2147483647.
    /// </summary>
    [Theory]
    [InlineData("""{"state":true}""")]
    [InlineData("""{"state":99999999999999999999999}""")]
    [InlineData("""{"state":4000000000}""")]
    [InlineData("""{"state":{"a":1}}""")]
    [InlineData("""{"state":"cut""")]
    [InlineData("[]")]
    public void ARightChecksumDoesNotMakeNonsenseWhole(string json)
    {
        Save("first");
        Save("second");
        File.WriteAllText(PreferencesFile, $"{Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(json)))}\n{json}");
        Preferences.Open(PreferencesFile);
        Assert.Equal("first", Preferences.GetText("state"));
        Assert.True(File.Exists(PreferencesFile + ".corrupt"));
    }

    [Fact]
    public async Task ALockedFileIsWaitedForAndNotTakenForDamaged()
    {
        var file = OldAndNew();
        using (var locked = File.Open(file.Path, FileMode.Open, FileAccess.Read, FileShare.None))
        {
            // When the patience runs out, a locked file is an error that names the path. The older
            // copy isn't returned silently.
            Assert.Contains(file.Path, Assert.Throws<UnreadableFileException>(() => file.Read(patience: Moment)).Message);
            // This check only accepts content that begins with an o, so the copy can answer while
            // the file itself is locked.
            Assert.Equal("old", Content(file.Read(static content => content is [(byte)'o', ..])));
            var reading = Task.Run(() => file.Read(patience: SafeFile.Patience));
            await Task.Delay(Moment);
            Assert.False(reading.IsCompleted);
            locked.Close();
            Assert.Equal("new", Content(await reading));
        }
        Assert.Empty(Directory.GetFiles(_folder, "*.corrupt*"));
    }

    [Fact]
    public void WhatTheDiskCannotReadIsDamagedOnceThatLastsAndThereIsACopy()
    {
        if (!OperatingSystem.IsLinux())
            return;
        var file = OldAndNew();
        File.Delete(file.Path);
        // Reading the beginning of this file fails, as with a bad sector on a disk.
        File.CreateSymbolicLink(file.Path, "/proc/self/mem");
        Assert.Throws<UnreadableFileException>(() => file.Read());
        Assert.Equal("old", Content(file.Read(static content => content is [(byte)'o', ..])));
        // The failure only counts as damage once it has lasted for the whole patience. Then the
        // copy is returned and the file is set aside.
        var reading = file.Read(patience: Moment);
        Assert.Equal(("old", true), (Content(reading), reading.WasDamaged));

        // Sets up the same unreadable file without a copy. With nothing to fall back on, it has to
        // stay where it is.
        File.Move(file.Path + ".corrupt", file.Path);
        File.Delete(file.Path + ".1");
        Assert.Throws<UnreadableFileException>(() => file.Read(patience: Moment));
        Assert.True(File.Exists(file.Path), "the whole disk may be away");
    }

    [Fact]
    public void AHugeFileIsDamagedAndNotRead()
    {
        Save("first");
        Save("second");
        // 3 GiB is more bytes than an int can count. The L keeps the shift from overflowing into a
        // negative length.
        using (var huge = File.OpenWrite(PreferencesFile))
            huge.SetLength(3L << 30);
        Preferences.Open(PreferencesFile);
        Assert.Equal("first", Preferences.GetText("state"));
        Assert.True(File.Exists(PreferencesFile + ".corrupt"));
    }

    [Fact]
    public void AFileThatDoesNotReadBackReplacesNothing()
    {
        if (OperatingSystem.IsWindows())
            return;
        // The check accepts anything, even an empty file, so Write can only notice the loss by
        // comparing what it reads back.
        var file = new SafeFile(Path.Combine(_folder, "items"), _ => true);
        file.Write("old"u8);
        // This device accepts all data but stores nothing.
        File.CreateSymbolicLink(file.Path + ".new", "/dev/null");
        Assert.False(file.Write("new"u8));
        Assert.Equal("old"u8, file.Read().Content!);
    }

    [Fact]
    public void WithoutAnyGoodCopyTheReaderLearnsOfTheDamage()
    {
        var file = new SafeFile(Path.Combine(_folder, "items"), content => content[0] == '[');
        // A file that doesn't exist isn't damaged, but one that fails the check is.
        Assert.Equal(new(null, WasDamaged: false), file.Read());
        File.WriteAllText(file.Path, "?1");
        Assert.Equal(new(null, WasDamaged: true), file.Read());
        File.WriteAllText(file.Path, "?2");
        file.Read();
        // Each damaged file gets a name of its own, so the second doesn't overwrite the first.
        Assert.Equal(["?1", "?2"], Directory.GetFiles(_folder).Order().Select(File.ReadAllText));
    }

    [Fact]
    public void AFullDiskLeavesTheOldSaveAndSaysSo()
    {
        if (!File.Exists("/dev/full"))
            return;
        Save("old");
        File.CreateSymbolicLink(PreferencesFile + ".new", "/dev/full");
        Preferences.Set("state", "new");
        List<string> errors = [];
        void AddError(LogLevel level, string text) => errors.Add($"{level}: {text}");
        Log.Written += AddError;
        // Printing errors fails, too: a desktop often writes them into a file on the same disk.
        Console.SetError(new StreamWriter("/dev/full") { AutoFlush = true });
        Assert.False(Preferences.Flush());
        Log.Written -= AddError;
        Assert.StartsWith("Error: Save Failed: ", Assert.Single(errors));

        Assert.Equal("new", Preferences.GetText("state"));
        // The test hasn't removed the link to the full device, so this only succeeds if the saving
        // code gets rid of it.
        Assert.True(Preferences.Flush(), "room again: what was not saved is saved now");
        // With the newest file gone, the copy has to hold the old save: the failed flush must not
        // have pushed it out.
        File.Delete(PreferencesFile);
        Preferences.Open(PreferencesFile);
        Assert.Equal("old", Preferences.GetText("state"));
    }

    [Fact]
    public void NobodyWaitsForTheWriterAndTheNewestTextReachesItsFile()
    {
        List<string> file = [];
        using var disk = new SemaphoreSlim(0);
        // The writer waits for a permit, so the test decides when the disk is done.
        void Save(string items) => Preferences.Set("items", () => items, text =>
        {
            disk.Wait();
            file.Add(text);
            return true;
        });
        Preferences.Open(PreferencesFile);
        Save("first");
        var writing = Preferences.FlushLater();
        Save("second");
        Preferences.FlushLater();
        Save("third");
        Preferences.FlushLater();
        Assert.False(writing.IsCompleted);
        Assert.Equal("third", Preferences.GetText("items"));

        // Three permits are enough for all three texts, so a needless write shows up in the count
        // below instead of blocking the flush.
        disk.Release(3);
        Assert.True(Preferences.Flush());
        Assert.Equal("third", file[^1]);
        Assert.False(Preferences.Has("items"), "it lies in its file");
        Assert.True(file.Count < 3, "a text that is out of date isn't written");
    }

    /// <summary>
    /// A value can be a function whose text is only computed while the file is written. By then, the code that has set the value can no
    /// longer handle an error.
    /// </summary>
    [Fact]
    public void ATextThatCannotBeMadeCostsOnlyItsOwnChange()
    {
        List<string> file = [];
        static string Fail() => throw new TimeoutException("stumbled");
        bool Keep(string text)
        {
            file.Add(text);
            return true;
        }
        Save("old");
        Preferences.Set("items", static () => "old", Keep);
        Assert.True(Preferences.Flush());
        for (int time = 0; time < 3; time++)
            Preferences.Set("state", Fail);
        Preferences.Set("items", Fail, Keep);
        Preferences.Set("gold", 7);
        // The flush succeeds although the new texts of state and items can't be made. Both keep
        // what they had, and gold is saved.
        Assert.True(Preferences.Flush());
        Assert.Equal(["old"], file);
        Preferences.Open(PreferencesFile);
        // The items are empty because their text went to their own writer and not into this file.
        Assert.Equal(("old", "", 7), (Preferences.GetText("state"), Preferences.GetText("items"), Preferences.GetInt("gold")));
    }

    /// <summary>
    /// Before each flush, the event Gathering lets other code set the values that it only has in memory. This works within a frame and
    /// between two frames, even if nothing else was set.
    /// </summary>
    [Fact]
    public async Task WhatIsOnlyInMemoryComesAlongWithEveryFlush()
    {
        Preferences.Open(PreferencesFile);
        int owned = 0;
        Preferences.Gathering += () =>
        {
            Preferences.Set("owned", owned);
            // Code that saves something usually requests a flush, too. That is allowed here.
            Preferences.FlushLater();
        };
        // A handler that fails must not make the flush fail.
        Preferences.Gathering += static () => throw new TimeoutException("stumbled");
        owned = 1;
        Assert.True(await Preferences.FlushLater());
        Assert.Equal(1, Saved());

        Preferences.BeginFrame();
        var flush = Preferences.FlushLater();
        // Changed after the request but before the end of the frame, so the values have to be
        // gathered at the end.
        owned = 2;
        Preferences.EndFrame();
        Assert.True(await flush);
        Assert.Equal(2, Saved());

        int Saved() => File.ReadAllText(PreferencesFile).Contains($"\"owned\": {owned}") ? owned : -1;
    }

    /// <summary>
    /// A flush that is requested within a frame only starts at the end of the frame. The task Writing must not wait for it, or a frame that
    /// waits for this task would never end.
    /// </summary>
    [Fact]
    public async Task AFrameThatHasAskedForAFlushCanWaitForTheWriter()
    {
        Preferences.Open(PreferencesFile);
        Preferences.Set("state", "before");
        _ = Preferences.FlushLater();
        Preferences.BeginFrame();
        Preferences.Set("state", "within");
        var flush = Preferences.FlushLater();
        try
        {
            // The time limit turns a deadlock into a failed test. The finally block ends the frame
            // even then, because Preferences is shared by the tests.
            await Preferences.Writing.WaitAsync(TimeSpan.FromSeconds(20));
            Assert.Contains("before", File.ReadAllText(PreferencesFile));
        }
        finally
        {
            Preferences.EndFrame();
        }
        Assert.True(await flush);
        Assert.Contains("within", File.ReadAllText(PreferencesFile));
    }

    /// <summary>A test that waits for the writer may only continue when the game has been told that it is saved.</summary>
    [Fact]
    public async Task TheWriterIsDoneWhenAllCallersHaveBeenNotified()
    {
        static async Task Save() => await Preferences.FlushLater();
        static bool IsDone() => SpinWait.SpinUntil(static () => Preferences.Writing.IsCompleted, TimeSpan.FromSeconds(5));
        Preferences.Open(PreferencesFile);
        Preferences.Set("state", "new");
        var (own, busy) = (SynchronizationContext.Current, new SlowContext());
        SynchronizationContext.SetSynchronizationContext(busy);
        // Within the frame the flush can't start, so both callers are already waiting when it
        // completes.
        Preferences.BeginFrame();
        _ = Save();
        // Meant to run on the thread that completes the flush. If the writer waited for this
        // caller to return, IsDone would time out and return false.
        var waiting = Preferences.FlushLater().ContinueWith(static _ => IsDone(), TaskContinuationOptions.ExecuteSynchronously);
        Preferences.EndFrame();
        // The busy context never runs a continuation, so an await of the test itself would hang in
        // it.
        SynchronizationContext.SetSynchronizationContext(own);
        Assert.True(IsDone());
        Assert.True(busy.IsNotified);
        Assert.True(await waiting, "a caller may wait for the writer, too");
    }

    [Fact]
    public void ValuesComeBackAsTheyWere()
    {
        Preferences.Open(PreferencesFile);
        Preferences.Set("text", "2026-01-05T01:02:03Z \"Ä\"\n\0 😀");
        Preferences.Set("number", int.MinValue);
        Preferences.Set("whole", 2f);
        Preferences.Set("tenth", .1f);
        Preferences.Set("none", float.NaN);
        Preferences.Set("gone", 1);
        Preferences.Delete("gone");
        // The first pass reads from memory, the second from the file.
        for (int time = 0; time < 2; time++)
        {
            Assert.Equal("2026-01-05T01:02:03Z \"Ä\"\n\0 😀", Preferences.GetText("text"));
            Assert.Equal(int.MinValue, Preferences.GetInt("number"));
            // NaN equals itself here because tuples compare their members with Equals.
            Assert.Equal((2f, .1f, float.NaN), (Preferences.GetFloat("whole"), Preferences.GetFloat("tenth"), Preferences.GetFloat("none")));
            Assert.Equal((false, "", 0, 7),
                (Preferences.Has("gone"), Preferences.GetText("gone"), Preferences.GetInt("text"), Preferences.GetInt("gone", 7)));
            Preferences.Flush();
            Preferences.Open(PreferencesFile);
        }
    }

    /// <summary>Needs a moment to accept a continuation, and never runs it.</summary>
    sealed class SlowContext : SynchronizationContext
    {
        public volatile bool IsNotified;

        public override void Post(SendOrPostCallback call, object? state)
        {
            Thread.Sleep(100);
            IsNotified = true;
        }
    }

    static string Content(FileReading reading) => Encoding.ASCII.GetString(reading.Content!);

    /// <summary>
    /// Leaves "new" in the file and "old" in the copy.
    /// </summary>
    SafeFile OldAndNew()
    {
        var file = new SafeFile(Path.Combine(_folder, "items"), static _ => true);
        Assert.True(file.Write("old"u8) && file.Write("new"u8));
        return file;
    }

    /// <summary>
    /// Opens the file anew, so that each call starts from what is on the disk and makes one more
    /// version of it.
    /// </summary>
    void Save(string state)
    {
        Preferences.Open(PreferencesFile);
        Preferences.Set("state", state);
        Assert.True(Preferences.Flush());
    }
}
