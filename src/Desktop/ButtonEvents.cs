using System.Collections.Concurrent;
using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>
/// Records every press and release of the left mouse button, with its position, as soon as the event arrives from the X server. Otherwise,
/// clicks could be lost or misplaced in a slow frame.
/// </summary>
sealed unsafe partial class ButtonEvents : IDisposable
{
    const int Press = 4, Release = 5, LeftButton = 1;

    /// <summary>Bits of an event's first byte that hold the kind of the event.</summary>
    const int KindBits = 0x7f;

    // Positions of values within an event from the X server, in bytes.
    const int ButtonAt = 1, XAt = 24, YAt = 26;

    /// <summary>Recorded presses and releases that <see cref="TryTake"/> hasn't returned yet. Any thread may add to this queue.</summary>
    static readonly ConcurrentQueue<(Vector2 place, bool isDown)> Recorded = [];
    static delegate* unmanaged<nint, nint, byte*, int> _readPress, _readRelease;

    readonly nint _display;

    ButtonEvents(nint display)
    {
        _display = display;
        _readPress = XESetWireToEvent(display, Press, &OnButtonEvent);
        _readRelease = XESetWireToEvent(display, Release, &OnButtonEvent);
    }

    /// <summary>Starts recording for the window that was just opened. Returns null if the window isn't shown by an X server.</summary>
    public static ButtonEvents? Overhear() => OperatingSystem.IsLinux() && glXGetCurrentDisplay() is not 0 and var display ? new(display) : null;

    /// <summary>Removes the oldest press or release from the queue and returns it. Returns false if the queue is empty.</summary>
    public bool TryTake(out (Vector2 place, bool isDown) change) => Recorded.TryDequeue(out change);

    /// <summary>Stops recording. Must be called before the window is closed.</summary>
    public void Dispose()
    {
        XESetWireToEvent(_display, Press, _readPress);
        XESetWireToEvent(_display, Release, _readRelease);
        Recorded.Clear();
    }

    [UnmanagedCallersOnly]
    static int OnButtonEvent(nint display, nint result, byte* sent)
    {
        bool isDown = (sent[0] & KindBits) == Press;
        if (sent[ButtonAt] == LeftButton)
            Recorded.Enqueue((new(*(short*)(sent + XAt), *(short*)(sent + YAt)), isDown));
        return (isDown ? _readPress : _readRelease)(display, result, sent);
    }

    [LibraryImport("libGL.so.1")]
    private static partial nint glXGetCurrentDisplay();

    /// <summary>Sets the function that reads events of one kind, and returns the previous function.</summary>
    [LibraryImport("libX11.so.6")]
    private static partial delegate* unmanaged<nint, nint, byte*, int> XESetWireToEvent(
        nint display, int kind, delegate* unmanaged<nint, nint, byte*, int> reader);
}
