using System.Collections.Concurrent;
using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>
/// Every press and release of the left button with its place, overheard on its way from the X server to the window library.
/// However long a frame takes, each click counts, and where it was made.
/// </summary>
sealed unsafe partial class ButtonEvents : IDisposable
{
    const int Press = 4, Release = 5, LeftButton = 1;

    // Bytes into an event as the server sends it. The first one is its kind, with a bit that says who sent it.
    const int KindBits = 0x7f, ButtonAt = 1, XAt = 24, YAt = 26;

    /// <summary>Filled by whichever thread reads from the server.</summary>
    static readonly ConcurrentQueue<(Vector2 place, bool isDown)> Heard = [];
    static delegate* unmanaged<nint, nint, byte*, int> _readPress, _readRelease;

    readonly nint _display;

    ButtonEvents(nint display)
    {
        _display = display;
        _readPress = XESetWireToEvent(display, Press, &Hear);
        _readRelease = XESetWireToEvent(display, Release, &Hear);
    }

    /// <summary>For the window that was just opened. None where no X server shows it.</summary>
    public static ButtonEvents? Overhear() => OperatingSystem.IsLinux() && glXGetCurrentDisplay() is not 0 and var display ? new(display) : null;

    /// <summary>The oldest first.</summary>
    public bool TryTake(out (Vector2 place, bool isDown) change) => Heard.TryDequeue(out change);

    /// <summary>Before the window is closed.</summary>
    public void Dispose()
    {
        XESetWireToEvent(_display, Press, _readPress);
        XESetWireToEvent(_display, Release, _readRelease);
        Heard.Clear();
    }

    [UnmanagedCallersOnly]
    static int Hear(nint display, nint result, byte* sent)
    {
        bool isDown = (sent[0] & KindBits) == Press;
        if (sent[ButtonAt] == LeftButton)
            Heard.Enqueue((new(*(short*)(sent + XAt), *(short*)(sent + YAt)), isDown));
        return (isDown ? _readPress : _readRelease)(display, result, sent);
    }

    [LibraryImport("libGL.so.1")]
    private static partial nint glXGetCurrentDisplay();

    /// <summary>Names who reads events of this kind from now on, and answers who did before.</summary>
    [LibraryImport("libX11.so.6")]
    private static partial delegate* unmanaged<nint, nint, byte*, int> XESetWireToEvent(
        nint display, int kind, delegate* unmanaged<nint, nint, byte*, int> reader);
}
