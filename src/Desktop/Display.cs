using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>Checks the machine's screen and graphics chip without opening a window, and keeps the screen switched on.</summary>
static partial class Display
{
    const uint Continuous = 0x80000000, ScreenNeeded = 2;

    static nint _x11;
    static double _remindAt;

    /// <summary>
    /// Returns why no window can be opened, or null if no reason was found. Without this check, Raylib would crash the whole program if
    /// there is no screen.
    /// </summary>
    public static string? WhatIsMissing()
    {
        if (!OperatingSystem.IsLinux() || _x11 != 0)
            return null;
        try
        {
            _x11 = XOpenDisplay(0);
        }
        catch (DllNotFoundException)
        {
            return "The game needs the library libX11 to open a window; ./play installs it.";
        }
        return _x11 != 0 ? null : "There is no screen to draw on: start the game from a desktop session.";
    }

    /// <summary>
    /// Whether a graphics chip is expected to do the drawing. If false, some things are drawn in a way that is faster on the processor.
    /// </summary>
    public static bool HasGraphicsChip { get; set; } = !OperatingSystem.IsLinux() || Directory.Exists("/dev/dri") || File.Exists("/dev/nvidiactl");

    /// <summary>
    /// If true, several optimisations that skip or reorder drawing are off. If this corrects a wrong picture, one of them has caused it.
    /// </summary>
    public static bool DrawsAll { get; set; }

    /// <summary>Prevents the system from switching off the screen. Meant to be called in every frame.</summary>
    public static void StayOn()
    {
        if (Clock.RealTime < _remindAt)
            return;
        _remindAt = Clock.RealTime + 20;
        if (_x11 != 0)
        {
            _ = XResetScreenSaver(_x11);
            _ = XFlush(_x11);
        }
        else if (OperatingSystem.IsWindows())
        {
            _ = SetThreadExecutionState(Continuous | ScreenNeeded);
        }
    }

    [LibraryImport("libX11.so.6")]
    private static partial nint XOpenDisplay(nint name);

    [LibraryImport("libX11.so.6")]
    private static partial int XResetScreenSaver(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XFlush(nint display);

    [LibraryImport("kernel32.dll")]
    private static partial uint SetThreadExecutionState(uint state);
}
