using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;
using Desktop.Drawing;
using Game;

namespace Desktop;

static class Program
{
    /// <summary>
    /// Largest number of seconds by which the game's clock catches up after loading. In a longer step, requests to services could time out.
    /// </summary>
    const double LongestCover = 3;

    /// <summary>
    /// Log file of this launch. Null if the game isn't started, as with --help, or if it uses a temporary folder for its saved games.
    /// </summary>
    static LogFile? _log;

    static int Main(string[] arguments)
    {
        Terminal.Join();
        int outcome = Start(arguments);
        _log?.End("The game didn't begin.");
        return outcome;
    }

    static int Start(string[] arguments)
    {
        try
        {
            var options = Options.Read(arguments);
            if (options.WantsHelp)
                return Help();
            if (!Directory.Exists(Content))
                return Fail($"The game's content is missing: there is no folder {Content}.");
            if (options.Check is { } part)
                return Check(part);
            if (Display.WhatIsMissing() is { } missing)
                return Fail(missing);
            Display.HasGraphicsChip = options.DrawsForChip ?? Display.HasGraphicsChip;
            Display.DrawsAll = options.Redraws;
            try
            {
                using var alone = options.DataFolder is { } folder ? LockFolder(folder) : null;
                if (alone is not null)
                    _log = new(options.DataFolder!);
                return Play(options);
            }
            catch (UnreadableFileException locked)
            {
                return ShowUnreadable(locked, options);
            }
        }
        catch (RefusedException wrong)
        {
            return Fail(wrong.Message);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return Fail($"The folder for saved games can't be used: {error.Message}");
        }
    }

    static string Content => Path.Combine(AppContext.BaseDirectory, "content");

    static string Language => CultureInfo.CurrentUICulture.TwoLetterISOLanguageName;

    static int Help()
    {
        Console.WriteLine($"{GameInfo.Title}. Without options it starts the game.\n{Options.Usage}");
        return 0;
    }

    static int Check(string part)
    {
        using var world = World.Start(new() { Seed = 1 });
        var problems = ContentCheck.Problems(Content);
        if (problems.Count == 0 && part == "texts")
            problems = TextCheck.Problems(FindSources());
        foreach (string problem in problems)
            Console.WriteLine(problem);
        Console.WriteLine(problems.Count == 0 ? $"Nothing is wrong with the {part}."
            : problems.Count == 1 ? "One problem." : $"{problems.Count} problems.");
        return problems.Count == 0 ? 0 : 1;
    }

    /// <summary>
    /// Returns the folder with the game's source code, whose texts are checked as well. Null if the program's files aren't inside the
    /// repository.
    /// </summary>
    static string? FindSources()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (folder is not null && !File.Exists(Path.Combine(folder.FullName, "All.slnx")))
            folder = folder.Parent;
        return folder is null ? null : Path.Combine(folder.FullName, "src", "Game");
    }

    static int Fail(string reason)
    {
        Terminal.Refuse(reason);
        return 1;
    }

    /// <summary>
    /// Opens a window that says which file can't be read, because a player who started the game with a click sees no terminal.
    /// </summary>
    static int ShowUnreadable(UnreadableFileException fault, Options options)
    {
        Log.Error($"{fault.Message} The game can't go on without it, and has left it as it is.");
        _log?.End("The game has ended itself.");
        using var world = World.Start(new() { Language = Language });
        using var window = new Window(GameInfo.Title, options.Size)
        {
            Cover = new(GameStart.ReadCover(Content)),
            IsHurried = options.Rehearsal is not null,
        };
        window.Cover.ShowAsIcon(Splash.Emblem);
        GameStart.ShowUnreadable(Content, fault.File);
        if (options.Rehearsal is { } rehearsal)
            rehearsal.Run(window);
        else
            window.Run();
        return 1;
    }

    /// <summary>
    /// Locks a folder for saved games, until the result is disposed of. Two games in the same folder would overwrite each other's progress.
    /// </summary>
    static FileStream LockFolder(string folder)
    {
        Directory.CreateDirectory(folder);
        string file = Path.Combine(folder, "running");
        SafeFile.MakeRoomFor(file);
        try
        {
            // With OpenOrCreate, .NET makes sure that the locked file still exists. With Create, it could lock a file that a game has just
            // deleted at its end. Then a third game could start.
            return new(file, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None, 1, FileOptions.DeleteOnClose);
        }
        catch (IOException error) when (SafeFile.IsLocked(error))
        {
            throw new RefusedException($"{GameInfo.Title} is running already.");
        }
    }

    static int Play(Options options)
    {
        Log.PrintsDetails = options.WantsTools;
        using var world = World.Start(new()
        {
            DataFolder = options.DataFolder,
            OutsideFolder = options.OutsideFolder,
            Seed = options.Seed,
            Utc = DateTime.UtcNow,
            Zone = TimeZoneInfo.Local,
            Language = Language,
        });
        // Opening a window takes a while. Meanwhile, other threads render the splash screen and read the content.
        var content = new Task(static () => GameStart.ReadContent(Content));
        var cover = Task.Run(() => new CoverStudio(GameStart.ReadCover(Content), built: content.Start));
        using var window = new Window(GameInfo.Title, options.Size) { IsHurried = options.Rehearsal is not null };

        // The system may end the program as soon as the handler of its signal returns. So the handler waits until everything is saved, but
        // at most 15 seconds.
        var ended = new ManualResetEventSlim();
        string end = "The player has ended the game.";
        void End(PosixSignalContext signal)
        {
            signal.Cancel = true;
            end = $"The system has ended the game ({signal.Signal}).";
            World.WantsToQuit = true;
            ended.Wait(TimeSpan.FromSeconds(15));
        }
        using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
        using var closed = PosixSignalRegistration.Create(PosixSignal.SIGHUP, End);

        window.FirstFrame += () =>
            Log.Info($"First frame {(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds:0.00} s after the start.");
        int outcome = 0;
        try
        {
            GameStart.ShowCover();
            window.Cover = cover.GetAwaiter().GetResult();
            Window.Step(0);
            window.Show();
            var shown = Stopwatch.StartNew();
            window.Cover.ShowAsIcon(Splash.Emblem);
            content.GetAwaiter().GetResult();
            options.Told.ForEach(static line => Simulation.Tell(line.name, line.value));
            GameStart.Begin(options.WantsTools);
            if (options.Rehearsal is { } rehearsal)
            {
                window.OpenStage();
                rehearsal.Run(window);
            }
            else
            {
                Run(window, shown);
            }
        }
        catch (UnreadableFileException locked)
        {
            // Nothing is saved here: without the unreadable file, the data in memory isn't the player's real progress.
            ended.Set();
            if (World.WantsToQuit)
                return Fail(locked.Message);
            throw;
        }
        catch (ContentException wrong)
        {
            // Nothing is saved here, because wrong content is normally found before the game begins.
            ended.Set();
            return Fail(wrong.Message);
        }
        catch (Exception error)
        {
            string fault = error is RefusedException ? error.Message : error.ToString();
            Log.Print(LogLevel.Error, fault);
            _log?.Tell($"This error ends the game: {fault}");
            (outcome, end) = (1, "The game has ended itself.");
        }
        if (World.Quit())
        {
            Log.Info("The game is saved.");
        }
        else
        {
            Log.Error("The last changes could not be saved.");
            outcome = 1;
        }
        _log?.End(end);
        ended.Set();
        return outcome;
    }

    /// <summary>Loads the game and runs it until it ends.</summary>
    /// <param name="shown">Stopwatch that was started when the splash screen appeared.</param>
    static void Run(Window window, Stopwatch shown)
    {
        // Loads the game in a step of 0 seconds. The next step adds the time since the splash screen appeared, but at most LongestCover.
        Window.Step(0);
        window.Show();
        double seconds = Math.Min(shown.Elapsed.TotalSeconds, LongestCover);
        Clock.SetDevice(DateTime.UtcNow.AddSeconds(-seconds));
        Window.Step(seconds);
        window.Show();
        window.RunFrame();
        // If the player has closed the window while the game was loading, the world needn't be drawn any more.
        if (World.WantsToQuit)
            return;
        // The early compiler starts only now, because it would have slowed down loading.
        EarlyCompiler.Begin();
        window.OpenStage();
        using var speaker = new Speaker();
        Sound.Device = speaker;
        if (speaker.IsReady)
            Sounds.Prepare().Detach();
        window.Run();
    }
}
