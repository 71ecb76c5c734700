namespace Engine;

/// <summary>Settings with which a program or a test starts the engine.</summary>
public sealed class WorldSettings
{
    /// <summary>Folder of the saved files. Null creates a temporary one.</summary>
    public string? DataFolder { get; init; }

    /// <summary>
    /// Folder for files that must stay when the data folder is deleted. If null, a folder beside the data folder is used, or one inside it
    /// if the data folder is temporary.
    /// </summary>
    public string? OutsideFolder { get; init; }

    /// <summary>Seed of the game's random numbers. Null uses a different one every time.</summary>
    public int? Seed { get; init; }

    /// <summary>Time of the device's clock at the start.</summary>
    public DateTime Utc { get; init; } = new(2026, 1, 5, 12, 0, 0, DateTimeKind.Utc);

    public TimeZoneInfo Zone { get; init; } = TimeZoneInfo.Utc;

    /// <summary>Two-letter code of the device's language.</summary>
    public string Language { get; init; } = "en";

    /// <summary>
    /// If true, the world is never drawn, and much of what is only for show is left out. This must not change the result of a fight.
    /// </summary>
    public bool IsUnseen { get; init; }
}

/// <summary>
/// Runs the whole game. Each call of <see cref="Step"/> is one frame, and says how many seconds have passed. There is one world per
/// process, and starting a new one resets the old one.
/// </summary>
public static class World
{
    static readonly CallList Frames = new(Callbacks.Frame, static component => component.RunFrame());
    static readonly CallList LateFrames = new(Callbacks.LateFrame, static component => component.RunLateFrame());
    static readonly CallList PhysicsSteps = new(Callbacks.PhysicsStep, static component => component.RunPhysicsStep());
    static readonly CallList VisibilityCalls = new(Callbacks.BecameVisible, static component => component.LookWhetherVisible());
    static readonly List<Component> Unstarted = [];
    static readonly List<Func<TimeSpan, bool>> Writers = [];

    /// <summary>Longest wait for each function in <see cref="Writers"/> when the program ends, in milliseconds.</summary>
    const long WriterTimeout = 10_000;

    static Exception? _failure;

    public static string DataFolder { get; private set; } = "";

    /// <inheritdoc cref="WorldSettings.Language"/>
    public static string Language { get; private set; } = "en";

    /// <summary>Folder for files that must stay when the data folder is deleted. It may not exist yet: create it before writing.</summary>
    public static string OutsideFolder { get; private set; } = "";

    /// <summary>Whether the program should end: the game or the system has asked for it, or the player has closed the window.</summary>
    public static bool WantsToQuit { get; set; }

    /// <summary>Whether the game is paused: while the window is minimised, and for a moment after the machine has slept.</summary>
    public static bool IsPaused { get; private set; }

    /// <summary>Most frames per second that the window should show.</summary>
    public static int FrameRate { get; set; } = 60;

    /// <summary>Whether the screen should stay on without any input. The window reads this.</summary>
    public static bool KeepsScreenOn { get; set; }

    /// <summary>Draws the frame. Null if nothing should be drawn.</summary>
    public static Action? Draw { get; set; }

    /// <inheritdoc cref="WorldSettings.IsUnseen"/>
    public static bool IsUnseen { get; private set; }

    /// <summary>Starts a new world. Disposing of the result ends the world without saving.</summary>
    public static IDisposable Start(WorldSettings? settings = null)
    {
        settings ??= new();
        var outer = SynchronizationContext.Current;
        Reset();
        IsUnseen = settings.IsUnseen;
        DataFolder = settings.DataFolder ?? Directory.CreateTempSubdirectory("gloomkeep-").FullName;
        Directory.CreateDirectory(DataFolder);
        // A temporary data folder contains the outside folder, so that both are deleted together.
        OutsideFolder = settings.OutsideFolder ?? (settings.DataFolder is null ? Path.Combine(DataFolder, "outside") : FolderBeside(DataFolder));
        Language = settings.Language;
        Clock.Reset(settings.Utc, settings.Zone);
        Dice.Reset(settings.Seed);
        Preferences.Open(Preferences.FileIn(DataFolder));
        return new Ending(settings.DataFolder is null ? DataFolder : null, outer is MainThread ? null : outer);
    }

    public static string FolderBeside(string dataFolder) => Path.TrimEndingDirectorySeparator(Path.GetFullPath(dataFolder)) + "-online";

    /// <summary>
    /// Ends the game without saving, for example if the player's data couldn't be read. From now on, no changes to the preference store are
    /// written, and <see cref="Step"/> throws this exception at the end of the frame.
    /// </summary>
    public static void Fail(Exception reason)
    {
        Preferences.LetGo();
        _failure = reason;
    }

    /// <summary>Runs one frame. Other code relies on the order of its steps, which is described on <see cref="Component"/>.</summary>
    public static void Step(double seconds)
    {
        Preferences.BeginFrame();
        try
        {
            RunFrame(seconds);
        }
        finally
        {
            Preferences.EndFrame();
        }
        if (_failure is not null)
            throw _failure;
    }

    static void RunFrame(double seconds)
    {
        Clock.Advance(seconds);
        MainThread.BeginFrame();
        Scenes.Change();
        Input.BeginFrame();
        StartNewcomers();
        Pointer.Step();
        // Starts the components that were created while the input was handled.
        StartNewcomers();
        while (Clock.NextStep())
        {
            PhysicsSteps.Call();
            Crowd.Step();
            Space.Step();
            Routines.Run(Wait.Kind.Physics);
            StartNewcomers();
        }
        Frames.Call();
        Routines.Run(Wait.Kind.Frame);
        MainThread.Run();
        Animators.Step();
        Space.ShowBetweenSteps();
        Animators.Follow();
        Tweens.Step();
        ParticleSystems.Step();
        StartNewcomers();
        LateFrames.Call();
        CameraDirector.Step();
        VisibilityCalls.Call();
        Graveyard.Bury();
        Layout.Run();
        Sound.Step();
        Draw?.Invoke();
        Space.ShowExact();
        Routines.Run(Wait.Kind.EndOfFrame);
        Graveyard.Bury();
    }

    /// <summary>Lets this many seconds pass, in frames of <c>frame</c> seconds. The last frame may be shorter.</summary>
    public static void Advance(double seconds, double frame = 1 / 60.0)
    {
        for (long left = Clock.Ticks(seconds), length = (long)Math.Round(frame * 1e7); left > 0; left -= length)
            Step(Math.Min(left, length) / 1e7);
    }

    /// <summary>
    /// Pauses the game, for example while the window is minimised, or resumes it. Notifies the components of all active objects. Pausing
    /// also writes the preference store to the disk.
    /// </summary>
    public static void Pause(bool paused)
    {
        if (IsPaused == paused)
            return;
        IsPaused = paused;
        TellAll(component => component.RunPaused(paused), isLast: paused);
        if (paused)
            Preferences.Flush();
    }

    /// <summary>
    /// Notifies the components of all active objects. The preference store treats this like a frame, so that everything that the components
    /// save reaches the disk together.
    /// </summary>
    /// <param name="isLast">
    /// If true, the preference store is written afterwards even if no component requests it, because the program may end before the next
    /// frame.
    /// </param>
    static void TellAll(Action<Component> news, bool isLast)
    {
        Preferences.BeginFrame();
        Scenes.FindAll<Component>().ForEach(news);
        if (isLast)
            Preferences.FlushLater();
        Preferences.EndFrame();
    }

    /// <summary>
    /// Registers a function that waits for work on another thread, such as writing a file. When the program ends, the function is called
    /// until it returns true, for at most ten seconds. Each call may wait for as long as its argument says. Between two calls, tasks of the
    /// main thread continue.
    /// </summary>
    public static void FinishBeforeQuitting(Func<TimeSpan, bool> finish) => Writers.Add(finish);

    /// <summary>
    /// Notifies the components of all active objects, waits for the functions of <see cref="FinishBeforeQuitting"/>, then writes the
    /// preference store to the disk. Returns false if anything couldn't be written, for example because the disk is full.
    /// </summary>
    public static bool Quit()
    {
        bool isSaved = true;
        TellAll(static component => component.RunQuitting(), isLast: true);
        foreach (var finish in Writers)
        {
            try
            {
                if (Finishes(finish))
                    continue;
                Log.Error("A file was still being written when the program had to end.");
            }
            catch (Exception error)
            {
                Log.Error(error);
            }
            isSaved = false;
        }
        return Preferences.Flush() && isSaved;
    }

    static bool Finishes(Func<TimeSpan, bool> finish)
    {
        long start = Environment.TickCount64;
        while (!finish(TimeSpan.FromMilliseconds(20)))
        {
            if (Environment.TickCount64 - start > WriterTimeout)
                return false;
            MainThread.BeginFrame();
            MainThread.Run();
        }
        return true;
    }

    internal static void Enlist(Component component, bool isNew)
    {
        if (isNew && (component.Wanted & Callbacks.Started) != 0)
            Unstarted.Add(component);
        Frames.Add(component);
        LateFrames.Add(component);
        PhysicsSteps.Add(component);
        VisibilityCalls.Add(component);
    }

    internal static void Dismiss(Component component)
    {
        Frames.Remove(component);
        LateFrames.Remove(component);
        PhysicsSteps.Remove(component);
        VisibilityCalls.Remove(component);
        Clock.LetGo(component);
    }

    static void StartNewcomers()
    {
        for (int i = 0; i < Unstarted.Count; i++)
            Unstarted[i].RunStarted();
        Unstarted.Clear();
    }

    static void Reset()
    {
        Scenes.Reset();
        Construction.Reset();
        Graveyard.Reset();
        Routines.Reset();
        Frames.Clear();
        LateFrames.Clear();
        PhysicsSteps.Clear();
        VisibilityCalls.Clear();
        Unstarted.Clear();
        Writers.Clear();
        MainThread.Reset();
        Input.Reset();
        Space.Reset();
        Crowd.Reset();
        Animators.Reset();
        Tweens.Reset();
        ParticleSystems.Reset();
        CameraDirector.Reset();
        Layout.Reset();
        Sound.Reset();
        PlayerInventory.Clear();
        (WantsToQuit, IsPaused, KeepsScreenOn, FrameRate) = (false, false, false, 60);
        Quality.Level = Quality.Usual;
        LightingData.Clear();
        Draw = null;
        IsUnseen = false;
        _failure = null;
    }

    sealed class Ending(string? temporaryFolder, SynchronizationContext? outer) : IDisposable
    {
        public void Dispose()
        {
            Reset();
            Preferences.Close();
            SynchronizationContext.SetSynchronizationContext(outer);
            if (temporaryFolder is not null && Directory.Exists(temporaryFolder))
                Directory.Delete(temporaryFolder, recursive: true);
        }
    }
}
