using System.Diagnostics;
using System.Runtime.InteropServices;
using Desktop;
using Game;
using Game.Tests;
using Tests;

namespace Benchmarks;

/// <summary>
/// Runs the real game with sound in a real window of 720 × 1280 pixels, as fast as possible. Measures every frame that it draws.
/// </summary>
sealed partial class Screening : IDisposable, ISoundDevice
{
    const double Sixtieth = 1 / 60.0;

    /// <param name="Time">Milliseconds from the beginning of the frame until it is completely drawn.</param>
    /// <param name="Own">
    /// Processor time of the game's thread in milliseconds. Other programs on the machine affect it far less than <paramref name="Time"/>.
    /// </param>
    /// <param name="Work">Processor time of all threads in milliseconds.</param>
    /// <param name="Garbage">Bytes that were allocated in the frame.</param>
    public readonly record struct Frame(double Time, double Own, double Work, long Garbage);

    /// <param name="Garbage">Bytes that a frame allocated on average.</param>
    /// <param name="Collections">Number of full garbage collections.</param>
    /// <param name="Drawn">
    /// Median of the bytes that a drawn frame allocated. Few frames are drawn, so the average would hardly show what drawing allocates.
    /// </param>
    public readonly record struct Fought(int Kills, double Garbage, int Collections, long Drawn);

    readonly IDisposable _world = World.Start(new() { Seed = 1 });
    readonly Window _window = new("Benchmark", (720, 1280));
    readonly VoiceMixer _mixer = new();
    readonly float[] _samples = new float[SoundClip.Rate / 30];
    readonly Action? _draw = World.Draw;

    /// <summary>Starts the game and waits until the camp is loaded. The party has a hero of every class.</summary>
    public Screening()
    {
        EarlyCompiler.Begin();
        Sound.Device = this;
        Pace = () => Show(.1);
        Delver = Delver.Arrive(() => Pace(), () =>
        {
            _window.OpenStage();
            _ = Sounds.Prepare();
        });
        Show(seconds: 3, each: .1);
    }

    public Delver Delver { get; }

    /// <summary>Runs a frame whenever <see cref="Delver"/> waits. Can be replaced, for example to draw fewer frames.</summary>
    public Action Pace { get; set; }

    public List<Frame> Frames { get; } = new(1 << 14);

    /// <summary>
    /// Runs, draws and measures one frame. Nothing is drawn between two calls,
    /// so a benchmark can also call <see cref="World.Step"/> as any test does.
    /// </summary>
    /// <param name="first">Called at the beginning of the frame, so that its time is measured, too.</param>
    public Frame Show(double seconds = Sixtieth, Action? first = null)
    {
        World.Draw = _draw;
        var (own, work) = (ThreadTime(), Environment.CpuUsage.TotalTime);
        long garbage = GC.GetAllocatedBytesForCurrentThread(), start = Stopwatch.GetTimestamp();
        first?.Invoke();
        Window.Step(seconds);
        World.FrameRate = 0;
        _window.Show();
        Frames.Add(new(Stopwatch.GetElapsedTime(start).TotalMilliseconds, ThreadTime() - own,
            (Environment.CpuUsage.TotalTime - work).TotalMilliseconds,
            GC.GetAllocatedBytesForCurrentThread() - garbage));
        World.Draw = null;
        _mixer.Mix(_samples);
        return Frames[^1];
    }

    public void Show(double seconds, double each)
    {
        for (double end = Clock.RealTime + seconds; Clock.RealTime < end;)
            Show(each);
    }

    /// <summary>
    /// Plays until the run is won or lost. Afterwards, <see cref="Frames"/> holds the drawn frames of this fight. The time of each frame
    /// includes the longest step before it that wasn't drawn.
    /// </summary>
    /// <param name="every">Only one step in this many is drawn. Drawing every step would take as long as a real run.</param>
    public Fought Fight(int every)
    {
        long steps = 0, garbage = 0;
        double undrawn = 0;
        Frames.Clear();
        Pace = () => garbage += ++steps % every == 0 ? Draw() : Step();
        int before = GC.CollectionCount(2), kills = Delver.Fight().Kills;
        int collections = GC.CollectionCount(2) - before;
        // The step that decides the run is one of the longest, and usually
        // isn't drawn. Drawing one more frame adds its time to the results.
        Draw();
        return new(kills, (double)garbage / steps, collections, Frames.Select(static frame => frame.Garbage).Order().ElementAt(Frames.Count / 2));

        long Draw()
        {
            var frame = Show();
            (Frames[^1], undrawn) = (frame with { Time = frame.Time + undrawn, Own = frame.Own + undrawn }, 0);
            return frame.Garbage;
        }

        long Step()
        {
            long made = GC.GetAllocatedBytesForCurrentThread(), start = Stopwatch.GetTimestamp();
            World.Step(Sixtieth);
            undrawn = Math.Max(undrawn, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            return GC.GetAllocatedBytesForCurrentThread() - made;
        }
    }

    /// <summary>Taps a pixel. The game handles the tap in the next frames.</summary>
    public static void Tap(Vector2 pixel)
    {
        Input.Feed(pixel, held: true);
        Input.Feed(pixel, held: false);
    }

    /// <summary>
    /// Gives the player what he would have at the end of the game: 2,000 items of every
    /// kind, 100 heroes, and all islands won, some of them invaded. Draws nothing.
    /// </summary>
    public static void Hoard()
    {
        ForgeTour.StockUp();
        var state = GlobalVariables.Instance;
        while (state.allCharacters.Count < 100)
            HeroTour.Hire((CharacterClass)(1 + state.allCharacters.Count % 3), (Rarity)(state.allCharacters.Count % 5));
        var kinds = MyTools.Instance.GetAllItemsFromAllItems();
        while (PlayerInventory.Items.Stacks.Count < 2000)
            new ItemCreator().CreateAndAddItemToInventory(Dice.Pick(kinds).id, Dice.Range(1, 60));
        Shortcut.KnowTheMap(Islands.All.Length - 1);
        Shortcut.Win(state.allDungeons);
        World.Advance(seconds: 60, frame: .25);
    }

    /// <summary>Loads the camp again, so that none of its screens has been opened yet.</summary>
    public void GoToCamp()
    {
        EventManager.OpenLoadingPanel("MainScene", null);
        World.Advance(seconds: .7, frame: .1);
        Show(seconds: 1.5, each: .25);
    }

    /// <summary>Prints the most memory that the process has used so far, including its libraries. Goal: at most 500 MB.</summary>
    public static void TellMemory() => Console.WriteLine($"memory: at most {Process.GetCurrentProcess().PeakWorkingSet64 / 1e6:0} MB");

    public void Hear(IReadOnlyList<Voice> voices) => _mixer.Follow(voices);

    public void Dispose()
    {
        _window.Dispose();
        _world.Dispose();
    }

    /// <summary>Returns the processor time of the current thread in milliseconds, or NaN if the system isn't Linux.</summary>
    public static unsafe double ThreadTime()
    {
        const int ThisThread = 3;
        long* time = stackalloc long[2];
        return OperatingSystem.IsLinux() && ReadClock(ThisThread, time) == 0 ? time[0] * 1e3 + time[1] / 1e6 : double.NaN;
    }

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static unsafe partial int ReadClock(int clock, long* time);
}
