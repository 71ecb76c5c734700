/*
 * Checks the log file by writing through Log as the game does and reading the text back. Each test
 * has its own temporary folder. Log.Error is called statically, so a LogFile must be created
 * before the errors that it should receive. The tests cover the limit on size, the hiding of
 * personal data, and a folder that doesn't exist.
 */
namespace Desktop.Tests;

public sealed class LogFileTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("log-").FullName;
    /// <summary>
    /// Field initialisers run before the constructor's body, so this still holds the real error
    /// stream, which Dispose puts back.
    /// </summary>
    readonly TextWriter _terminal = Console.Error;

    public LogFileTests() => Console.SetError(TextWriter.Null);

    public void Dispose()
    {
        Console.SetError(_terminal);
        Directory.Delete(_folder, recursive: true);
    }

    string Read(string name = LogFile.Name) => File.ReadAllText(Path.Combine(_folder, name));

    [Fact]
    public void AFaultInEveryFrameFillsNoDiskAndTheEndIsStillTold()
    {
        var log = new LogFile(_folder);
        for (int i = 0; i < 5000; i++)
            Log.Error("Always the same\nat Here()");
        // Of 5000 equal errors, only numbers 1, 10, 100 and 1000 leave a line. The first nine
        // characters of a line precede the message and are cut off.
        Assert.Equal(["Always the same", "10 times by now: Always the same", "100 times by now: Always the same", "1000 times by now: Always the same"],
            Read().Split('\n').Where(static line => line.Contains("Always")).Select(static line => line[9..]));
        // These make over 2.5 million characters, far more than the limit checked below, and no
        // two are equal, so counting repetitions can't shorten them.
        for (int i = 0; i < 500; i++)
            Log.Error($"Never the same: {i} {new string('.', 5000)}");
        log.Tell("This was too much.");
        log.End("It was enough.");
        Log.Error("Too late");
        Assert.InRange(Read().Length, 1_000_000, 1_100_000);
        // The text ends with a line break, so the last element is empty and the one before it is
        // the closing line. The range ^4..^2 takes the two lines before those.
        Assert.Equal(["This was too much.", "It was enough."], Read().Split('\n')[^4..^2].Select(static line => line[9..]));
        Assert.EndsWith("\nThe log ends here.\n", Read());
    }

    [Fact]
    public void NoNameAndNoSecretIsInIt()
    {
        Secrets.Learn("Ann Marie");
        Secrets.Learn("4f9-code");
        var log = new LogFile(_folder);
        Log.Error($"""
            Ann Marie (a.m+x@mail.example.org) with 4f9-code on {Environment.MachineName}: {Environment.UserName}.
            in C:\Users\ANNMAR~1\AppData\x and /home/somebody/x, not Ann Maries
            or annmarie, ann.marie%40example.org, C:\\Users\\Some Body\\x and /home/somebody is away
            """);
        log.End("");
        Assert.Contains("""
            *** (***) with *** on ***: ***.
            in ~\AppData\x and ~/x, not Ann Maries
            or ***, ***, ~\\x and ~ is away
            """, Read());
    }

    [Fact]
    public void WhereNoFileCanBeTheGameGoesOnWithoutIt()
    {
        var log = new LogFile(Path.Combine(_folder, "nowhere"));
        Log.Error("Something");
        log.End("");
        // The missing folder must not be created either.
        Assert.Empty(Directory.GetFileSystemEntries(_folder));
    }
}
