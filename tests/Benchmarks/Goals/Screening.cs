using System.Diagnostics;
using System.Runtime.InteropServices;
using Desktop;
using Game;
using Game.Tests;
using Tests;

namespace Benchmarks;

/// <summary>The real game in the real window at 720 × 1280, with its sound, as fast as it goes. Every frame that is shown is measured.</summary>
sealed partial class Screening : IDisposable, ISoundDevice
{
    const double Sixtieth = 1 / 60.0;

    /// <param name="Time">Milliseconds from its beginning to its last pixel.</param>
    /// <param name="Own">Milliseconds of work on the game's thread, and on all of them. A busy machine changes these far less.</param>
    /// <param name="Garbage">Bytes.</param>
    public readonly record struct Frame(double Time, double Own, double Work, long Garbage);

    /// <param name="Garbage">Bytes of the average frame.</param>
    /// <param name="Collections">Full ones.</param>
    /// <param name="Drawn">Bytes of the usual drawn frame. What drawing makes in every frame would hardly show in the average.</param>
    public readonly record struct Fought(int Kills, double Garbage, int Collections, long Drawn);

    readonly IDisposable _world = World.Start(new() { Seed = 1 });
    readonly Window _window = new("Benchmark", (720, 1280));
    readonly VoiceMixer _mixer = new();
    readonly float[] _samples = new float[SoundClip.Rate / 30];
    readonly Action? _draw = World.Draw;

    /// <summary>Starts the game, and waits in the camp with a party.</summary>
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

    /// <summary>How the delver lets time pass.</summary>
    public Action Pace { get; set; }

    public List<Frame> Frames { get; } = new(1 << 14);

    /// <summary>Between the frames that are shown nothing is drawn, so the world can be stepped as in any test.</summary>
    /// <param name="first">Done at the frame's beginning.</param>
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

    /// <summary>Until the run is decided. <see cref="Frames"/> are then its own, each with the longest undrawn step before it added.</summary>
    /// <param name="every">One frame in so many is drawn, or this would take as long as the run.</param>
    public Fought Fight(int every)
    {
        long steps = 0, garbage = 0;
        double undrawn = 0;
        Frames.Clear();
        Pace = () => garbage += ++steps % every == 0 ? Draw() : Step();
        int before = GC.CollectionCount(2), kills = Delver.Fight().Kills;
        int collections = GC.CollectionCount(2) - before;
        // The step that decides is among the longest, and is seldom one that is drawn.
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

    /// <summary>The next frames hear of it.</summary>
    public static void Tap(Vector2 pixel)
    {
        Input.Feed(pixel, held: true);
        Input.Feed(pixel, held: false);
    }

    /// <summary>A player at the end of the game: 2,000 items of every kind, 100 heroes, all islands won and some invaded. Nothing is drawn.</summary>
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

    /// <summary>A fresh camp, in which no screen has been opened.</summary>
    public void GoToCamp()
    {
        EventManager.OpenLoadingPanel("MainScene", null);
        World.Advance(seconds: .7, frame: .1);
        Show(seconds: 1.5, each: .25);
    }

    /// <summary>The most that the whole process has had in memory, with the code of its libraries. Goal: 500 MB.</summary>
    public static void TellMemory() => Console.WriteLine($"memory: at most {Process.GetCurrentProcess().PeakWorkingSet64 / 1e6:0} MB");

    public void Hear(IReadOnlyList<Voice> voices) => _mixer.Follow(voices);

    public void Dispose()
    {
        _window.Dispose();
        _world.Dispose();
    }

    /// <summary>Milliseconds. Only Linux is asked.</summary>
    public static unsafe double ThreadTime()
    {
        const int ThisThread = 3;
        long* time = stackalloc long[2];
        return OperatingSystem.IsLinux() && ReadClock(ThisThread, time) == 0 ? time[0] * 1e3 + time[1] / 1e6 : double.NaN;
    }

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static unsafe partial int ReadClock(int clock, long* time);
}
