using System.Reflection;
using System.Runtime.InteropServices;
using System.Text;
using System.Text.RegularExpressions;
using Game;
using static System.FormattableString;

namespace Desktop;

/// <summary>
/// For somebody who wasn't there when it happened: the errors of this launch and what ended it, beside the saved game, and the same of the
/// launch before. It names nobody. Where the disk refuses, the game goes on without it.
/// </summary>
sealed partial class LogFile
{
    public const string Name = "log.txt", NameOfLast = "log-before.txt";

    /// <summary>Letters. A fault that changes with every frame fills the file once; how the game ended is told all the same.</summary>
    const int Most = 1_000_000, MostOfOne = 20_000;

    const string LastLine = "The log ends here.\n";

    static readonly string Home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);

    readonly Lock _door = new();
    readonly Dictionary<string, int> _heard = [];
    FileStream? _file;
    int _length;

    /// <param name="folder">Locked by this game, so no other one writes there.</param>
    public LogFile(string folder)
    {
        Secrets.Learn(Environment.UserName);
        Secrets.Learn(Environment.MachineName);
        try
        {
            Begin(Path.Combine(folder, Name), Path.Combine(folder, NameOfLast));
        }
        catch (Exception error)
        {
            Log.Warning($"{Name} can't be written: {error.Message}");
        }
        string? version = typeof(LogFile).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion;
        long memory = GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20;
        Add(Invariant($"{GameInfo.Title} {version}, {DateTime.UtcNow:yyyy-MM-dd}. Times are UTC."));
        Add($"{RuntimeInformation.OSDescription}, {RuntimeInformation.ProcessArchitecture}, {RuntimeInformation.FrameworkDescription}, "
            + $"{Environment.ProcessorCount} processors, {memory} MB");
        Log.Written += Hear;
        TaskScheduler.UnobservedTaskException += static (_, dropped) => Log.Error(dropped.Exception);
        // The system's own words go to the terminal.
        AppDomain.CurrentDomain.UnhandledException += (_, crash) =>
            End($"Nobody has handled this error, so it has ended the game: {crash.ExceptionObject}");
    }

    /// <summary>For what ends the game: it is told however full the log is, and however often it was heard before.</summary>
    public void Tell(string text)
    {
        lock (_door)
            Add(text);
    }

    /// <summary>The first call counts. Nothing follows it.</summary>
    public void End(string reason)
    {
        lock (_door)
        {
            Add(reason);
            Write(LastLine);
            _file?.Dispose();
            _file = null;
        }
    }

    void Begin(string path, string last)
    {
        SafeFile.MakeRoomFor(path);
        SafeFile.MakeRoomFor(last);
        if (File.Exists(path))
            File.Move(path, last, overwrite: true);
        _file = new(path, FileMode.Create, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete, bufferSize: 0);
        // A game that was killed couldn't say so itself, nor could one without any room.
        if (File.Exists(last) && !File.ReadAllText(last).EndsWith(LastLine, StringComparison.Ordinal))
            File.AppendAllText(last, "\nHere the log breaks off: the game was killed, the machine went off, or the disk was full.\n" + LastLine);
    }

    void Hear(LogLevel level, string text)
    {
        if (level != LogLevel.Error)
            return;
        lock (_door)
        {
            if (_length > Most)
                return;
            int times = _heard[text] = _heard.GetValueOrDefault(text) + 1;
            if (times == 1)
                Add(text);
            else if (Math.Log10(times) % 1 == 0)
                Add($"{times} times by now: {text.Split('\n')[0]}");
            if (_length > Most)
                Add("The log is full.");
        }
    }

    void Add(string text)
    {
        text = Secrets.Hide(WithoutHome(text));
        if (text.Length > MostOfOne)
            text = text[..MostOfOne] + " ...";
        Write(Invariant($"{DateTime.UtcNow:HH:mm:ss} {text}\n"));
    }

    void Write(string text)
    {
        _length += text.Length;
        try
        {
            // Half a line may stand there that a full disk has cut off.
            _file?.SetLength(_file.Position);
            _file?.Write(Encoding.UTF8.GetBytes(text));
        }
        catch (Exception)
        {
            // A full disk has many ways to say so. There may be room for the next line.
        }
    }

    static string WithoutHome(string text)
    {
        if (Home.Length > 3)
            text = text.Replace(Home, "~", StringComparison.OrdinalIgnoreCase);
        return HomeOfSomebody().Replace(text, "~");
    }

    /// <summary>
    /// As Linux, macOS and Windows call it, the latter also in its short form. A name of several words ends where the path goes on.
    /// </summary>
    [GeneratedRegex(@"([A-Z]:)?[/\\]+(home|Users)[/\\]+([^/\\\s'""]+( [^/\\\s'""]+){1,3}(?=[/\\])|[^/\\\s'""]+)", RegexOptions.IgnoreCase)]
    private static partial Regex HomeOfSomebody();
}
