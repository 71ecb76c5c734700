namespace Engine;

/// <summary>What the program or a test hands to the engine at the start.</summary>
public sealed class WorldSettings
{
    /// <summary>Where saved files lie. None: a new temporary folder.</summary>
    public string? DataFolder { get; init; }

    /// <summary>For what must outlast the data folder. None: beside it and named after it, or a temporary one when that is temporary.</summary>
    public string? OutsideFolder { get; init; }

    /// <summary>Seed of the unseeded draws. None: different every time.</summary>
    public int? Seed { get; init; }

    /// <summary>The device's clock at the start.</summary>
    public DateTime Utc { get; init; } = new(2026, 1, 5, 12, 0, 0, DateTimeKind.Utc);

    public TimeZoneInfo Zone { get; init; } = TimeZoneInfo.Utc;

    /// <summary>That the device speaks, in two letters.</summary>
    public string Language { get; init; } = "en";

    /// <summary>
    /// Nobody will ever look at this world, so what is only for the eye is left undone: scenery, heroes' looks, flying pieces, trails
    /// and rising numbers.
    /// Rules, luck and screens are the same. For machines that play for hours.
    /// </summary>
    public bool IsUnseen { get; init; }
}

/// <summary>
/// Everything that runs. One call steps it all; the window calls it with the machine's time, a test with its own.
/// There is one world per process. Starting it anew forgets the old one.
/// </summary>
public static class World
{
    static readonly CallList Frames = new(Callbacks.Frame, static component => component.RunFrame());
    static readonly CallList LateFrames = new(Callbacks.LateFrame, static component => component.RunLateFrame());
    static readonly CallList PhysicsSteps = new(Callbacks.PhysicsStep, static component => component.RunPhysicsStep());
    static readonly CallList Onlookers = new(Callbacks.BecameVisible, static component => component.LookWhetherVisible());
    static readonly List<Component> Unstarted = [];
    static readonly List<Func<TimeSpan, bool>> Writers = [];

    /// <summary>Milliseconds that a writer gets when the program ends.</summary>
    const long PatienceAtTheEnd = 10_000;

    static Exception? _failure;

    public static string DataFolder { get; private set; } = "";

    /// <inheritdoc cref="WorldSettings.Language"/>
    public static string Language { get; private set; } = "en";

    /// <summary>Whoever writes there makes the folder first.</summary>
    public static string OutsideFolder { get; private set; } = "";

    /// <summary>True once the game has asked the program to end.</summary>
    public static bool WantsToQuit { get; set; }

    /// <summary>The window is minimised or the machine slept, and every component knows.</summary>
    public static bool IsPaused { get; private set; }

    /// <summary>Frames per second that the game wishes for. The window keeps to it.</summary>
    public static int FrameRate { get; set; } = 60;

    /// <summary>Whether the screen stays on while nobody touches anything. Up to the window.</summary>
    public static bool KeepsScreenOn { get; set; }

    /// <summary>Draws the frame. Set by a program with a window; none in a test.</summary>
    public static Action? Draw { get; set; }

    /// <inheritdoc cref="WorldSettings.IsUnseen"/>
    public static bool IsUnseen { get; private set; }

    /// <summary>Starts a world that ends without saving when it is disposed of.</summary>
    public static IDisposable Start(WorldSettings? settings = null)
    {
        settings ??= new();
        var outer = SynchronizationContext.Current;
        Reset();
        IsUnseen = settings.IsUnseen;
        DataFolder = settings.DataFolder ?? Directory.CreateTempSubdirectory("gloomkeep-").FullName;
        Directory.CreateDirectory(DataFolder);
        // Within a temporary folder it goes when that goes.
        OutsideFolder = settings.OutsideFolder ?? (settings.DataFolder is null ? Path.Combine(DataFolder, "outside") : FolderBeside(DataFolder));
        Language = settings.Language;
        Clock.Reset(settings.Utc, settings.Zone);
        Dice.Reset(settings.Seed);
        Preferences.Open(Preferences.FileIn(DataFolder));
        return new Ending(settings.DataFolder is null ? DataFolder : null, outer is MainThread ? null : outer);
    }

    public static string FolderBeside(string dataFolder) => Path.TrimEndingDirectorySeparator(Path.GetFullPath(dataFolder)) + "-online";

    /// <summary>
    /// The game can't go on, because what is in memory is not the player's. Nothing of it reaches the disk any more, and the running frame ends
    /// with this exception.
    /// </summary>
    public static void Fail(Exception reason)
    {
        Preferences.LetGo();
        _failure = reason;
    }

    /// <summary>One frame. The order is part of the contract; see <see cref="Component"/>.</summary>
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
        // What a press has opened.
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
        Onlookers.Call();
        Graveyard.Bury();
        Layout.Run();
        Sound.Step();
        Draw?.Invoke();
        Space.ShowExact();
        Routines.Run(Wait.Kind.EndOfFrame);
        Graveyard.Bury();
    }

    /// <summary>Steps through this much time in frames of a sixtieth of a second, or of another length.</summary>
    public static void Advance(double seconds, double frame = 1 / 60.0)
    {
        for (long left = Clock.Ticks(seconds), length = (long)Math.Round(frame * 1e7); left > 0; left -= length)
            Step(Math.Min(left, length) / 1e7);
    }

    /// <summary>
    /// The window was minimised or the machine fell asleep, or is back. What components write to the preference store reaches the disk.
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

    /// <summary>As within a frame, so that what they save reaches the disk together.</summary>
    /// <param name="isLast">No frame may follow.</param>
    static void TellAll(Action<Component> news, bool isLast)
    {
        Preferences.BeginFrame();
        Scenes.FindAll<Component>().ForEach(news);
        if (isLast)
            Preferences.FlushLater();
        Preferences.EndFrame();
    }

    /// <summary>
    /// Work on other threads that must be done before the program ends, such as writing a file. To be said once for each writer.
    /// It is asked again and again whether it is done, and may wait for as long as it is given; what it posts to the main thread runs in between.
    /// </summary>
    public static void FinishBeforeQuitting(Func<TimeSpan, bool> finish) => Writers.Add(finish);

    /// <summary>
    /// Every component hears of it, then writers get their time, then the preference store reaches the disk.
    /// False when something did not, for example because the disk is full. The log says what.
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
            if (Environment.TickCount64 - start > PatienceAtTheEnd)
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
        Onlookers.Add(component);
    }

    internal static void Dismiss(Component component)
    {
        Frames.Remove(component);
        LateFrames.Remove(component);
        PhysicsSteps.Remove(component);
        Onlookers.Remove(component);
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
        Onlookers.Clear();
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
