using System.Reflection;
using System.Runtime.InteropServices;
using System.Text;
using System.Text.RegularExpressions;
using Game;
using static System.FormattableString;

namespace Desktop;

/// <summary>
/// Writes errors, and the reason why the game ended, to a file beside the saved game. The names of the player and of the machine are left
/// out. The file of the previous launch is kept, too.
/// </summary>
sealed partial class LogFile
{
    public const string Name = "log.txt", NameOfLast = "log-before.txt";

    /// <summary>
    /// Number of characters after which the log counts as full, so that errors can't fill the disk. The reason why the game ended is
    /// written even then.
    /// </summary>
    const int Most = 1_000_000;

    /// <summary>Largest number of characters in a single entry. Longer entries are cut off.</summary>
    const int MostPerEntry = 20_000;

    const string LastLine = "The log ends here.\n";

    static readonly string Home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);

    readonly Lock _lock = new();
    readonly Dictionary<string, int> _timesLogged = [];
    FileStream? _file;
    int _length;

    /// <summary>Begins a new log.</summary>
    /// <param name="folder">Folder for the file. The caller must have locked it, so that no other game writes there.</param>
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
        Log.Written += OnLogged;
        TaskScheduler.UnobservedTaskException += static (_, dropped) => Log.Error(dropped.Exception);
        // Only writes to the file, because .NET itself prints such errors to the terminal.
        AppDomain.CurrentDomain.UnhandledException += (_, crash) =>
            End($"Nobody has handled this error, so it has ended the game: {crash.ExceptionObject}");
    }

    /// <summary>Writes an error that ends the game, even if the log is full or already contains the error.</summary>
    public void Tell(string text)
    {
        lock (_lock)
            Add(text);
    }

    /// <summary>Writes why the game ended, and closes the file. After that, nothing more can be written.</summary>
    public void End(string reason)
    {
        lock (_lock)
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
        // Adds a note to the previous log if its last line is missing, for example because the game was killed.
        if (File.Exists(last) && !File.ReadAllText(last).EndsWith(LastLine, StringComparison.Ordinal))
            File.AppendAllText(last, "\nHere the log breaks off: the game was killed, the machine went off, or the disk was full.\n" + LastLine);
    }

    void OnLogged(LogLevel level, string text)
    {
        if (level != LogLevel.Error)
            return;
        lock (_lock)
        {
            if (_length > Most)
                return;
            int times = _timesLogged[text] = _timesLogged.GetValueOrDefault(text) + 1;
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
        if (text.Length > MostPerEntry)
            text = text[..MostPerEntry] + " ...";
        Write(Invariant($"{DateTime.UtcNow:HH:mm:ss} {text}\n"));
    }

    void Write(string text)
    {
        _length += text.Length;
        try
        {
            // Removes an incomplete line that a full disk may have caused.
            _file?.SetLength(_file.Position);
            _file?.Write(Encoding.UTF8.GetBytes(text));
        }
        catch (Exception)
        {
            // The error is ignored: a full disk causes different kinds of exceptions, and there may be room again for the next line.
        }
    }

    static string WithoutHome(string text)
    {
        if (Home.Length > 3)
            text = text.Replace(Home, "~", StringComparison.OrdinalIgnoreCase);
        return HomeFolder().Replace(text, "~");
    }

    /// <summary>
    /// Matches home folders on Linux, macOS and Windows. A user name may consist of up to four words if the path continues after it.
    /// </summary>
    [GeneratedRegex(@"([A-Z]:)?[/\\]+(home|Users)[/\\]+([^/\\\s'""]+( [^/\\\s'""]+){1,3}(?=[/\\])|[^/\\\s'""]+)", RegexOptions.IgnoreCase)]
    private static partial Regex HomeFolder();
}
