using System.Diagnostics;
using System.Runtime.InteropServices;
using Desktop;
using Game;
using Game.Tests;
using Raylib_cs;
using Tests;

namespace Benchmarks;

/// <summary>
/// Starts the real program with a saved game of 2,000 items and 100 heroes. Measures the seconds until
/// the camp can be used, the memory, and the processor time while the window is minimised. Goals: at most
/// 1.5 s more than the fixed waits, 500 MB, and 2 % of one processor. Needs an X server.
/// </summary>
sealed partial class Launch : Benchmark
{
    /// <summary>
    /// Seconds that every launch waits on purpose: for the splash screen, while it still covers the finished camp, and while it fades out.
    /// </summary>
    const double FixedWaits = 2.3 + 2 + .5;

    public override void Run()
    {
        if (Environment.GetCommandLineArgs() is [.., "--data", var saved])
        {
            Play(saved);
            return;
        }
        string folder = Directory.CreateTempSubdirectory("launch-").FullName, data = Path.Combine(folder, "data");
        using (World.Start(new() { Seed = 1, DataFolder = data, Utc = DateTime.UtcNow.AddMinutes(-5) }))
        {
            HeroTour.SkipDailyGifts();
            Delver.Arrive(static () => World.Step(.1));
            World.Advance(seconds: 4, frame: .1);
            Screening.Hoard();
            World.Quit();
        }
        Goals.RunApart(nameof(Launch), "--data", data);
        Directory.Delete(folder, recursive: true);
    }

    static void Play(string folder)
    {
        EventManager.OnMainSceneLoaded += static () => _ = Watch();
        typeof(Window).Assembly.EntryPoint!.Invoke(null, [(string[])["--size", "720x1280", "--data", folder]]);
    }

    static async Task Watch()
    {
        var self = Process.GetCurrentProcess();
        Console.WriteLine($"the camp is built {(DateTime.Now - self.StartTime).TotalSeconds:0.00} s after the start");
        var splash = Scenes.Find<SplashScreen>()!.splashScreen;
        while (splash.ActiveSelf)
            await Task.Yield();
        double seconds = (DateTime.Now - self.StartTime).TotalSeconds;
        Console.WriteLine($"with {PlayerInventory.Items.Stacks.Count} items and {GlobalVariables.Instance.allCharacters.Count} heroes the camp "
            + $"{(Hand.Reach("Heroes") is null ? "is still covered" : "answers")} "
            + $"after {seconds:0.00} s, {seconds - FixedWaits:0.00} more than the fixed waits");
        await MainThread.Delay(5);
        Screening.TellMemory();
        Minimise();
        // This needs a thread of its own, because the game's clock stands still while the window is minimised.
        new Thread(MeasureMinimised).Start();
    }

    static void MeasureMinimised()
    {
        var (settling, span) = (TimeSpan.FromSeconds(3), TimeSpan.FromSeconds(6));
        Thread.Sleep(settling);
        var before = Environment.CpuUsage.TotalTime;
        Thread.Sleep(span);
        Console.WriteLine(
            $"{(World.IsPaused ? "minimised" : "not minimised")}: {(Environment.CpuUsage.TotalTime - before) / span * 100:0.0} % of one processor");
        World.WantsToQuit = true;
    }

    /// <summary>
    /// Minimises the window. On a virtual screen, no window manager marks the window as minimised, so this method does that, too.
    /// </summary>
    static unsafe void Minimise()
    {
        const int Iconic = 3, Bits = 32;
        Raylib.MinimizeWindow();
        nint display = glXGetCurrentDisplay(), state = XInternAtom(display, "WM_STATE", 0), window = 0;
        int unused;
        _ = XGetInputFocus(display, &window, &unused);
        nint* value = stackalloc nint[] { Iconic, 0 };
        _ = XChangeProperty(display, window, state, state, Bits, 0, value, 2);
    }

    [LibraryImport("libGL.so.1")]
    private static partial nint glXGetCurrentDisplay();

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XInternAtom(nint display, string name, int onlyIfKnown);

    [LibraryImport("libX11.so.6")]
    private static unsafe partial int XGetInputFocus(nint display, nint* window, int* afterwards);

    [LibraryImport("libX11.so.6")]
    private static unsafe partial int XChangeProperty(
        nint display, nint window, nint property, nint type, int bits, int mode, nint* values, int count);
}
