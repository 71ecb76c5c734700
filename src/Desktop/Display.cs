using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>The screen that the machine offers, asked without opening a window.</summary>
static partial class Display
{
    const uint Continuous = 0x80000000, ScreenNeeded = 2;

    static nint _x11;
    static double _remindAt;

    /// <summary>
    /// Says in one line why no window can open, or nothing.
    /// Without this question the window library would end the whole program with a crash.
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

    /// <summary>Whether a graphics chip draws. Without one the processor does, and needs an easier way to smooth edges.</summary>
    public static bool HasGraphicsChip { get; set; } = !OperatingSystem.IsLinux() || Directory.Exists("/dev/dri") || File.Exists("/dev/nvidiactl");

    /// <summary>
    /// Takes no short cut: draws everything in every frame and in the order in which it lies, even what hasn't changed or can't be seen. If a wrong
    /// picture is right then, the fault lies where this is asked; otherwise the screen itself is wrong.
    /// </summary>
    public static bool DrawsAll { get; set; }

    /// <summary>Keeps the screen from going dark while somebody only watches. To be called in every frame.</summary>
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
