using System.Runtime.InteropServices;
using Tests;

namespace Desktop.Tests;

/// <summary>The window of another program, as the X server shows it.</summary>
sealed unsafe partial class ShownWindow : IDisposable
{
    // Numbers of the X protocol.
    const int ClientMessage = 33, LongFormat = 32, WholePixels = 2;

    const int Rgb = 0xffffff;

    readonly nint _display = XOpenDisplay(0), _window;

    public ShownWindow(int process)
    {
        using var search = new StartedProgram("xdotool", $"search --onlyvisible --pid {process}");
        _window = nint.Parse(search.Output);
    }

    /// <summary>Colours of the corners; 0 where nothing has been drawn.</summary>
    public int[] Corners
    {
        get
        {
            int width, height;
            long unused;
            _ = XGetGeometry(_display, _window, &unused, &unused, &unused, &width, &height, &unused, &unused);
            return [Colour(0, 0), Colour(width - 1, 0), Colour(0, height - 1), Colour(width - 1, height - 1)];
        }
    }

    /// <summary>What the button in a title bar does. The tests' screen has no window manager, and so no title bars.</summary>
    public void Close()
    {
        // The event of 24 words: its kind, three that the server fills in, window, message, format and data.
        nint* message = stackalloc nint[24];
        (message[0], message[4], message[5], message[6], message[7]) =
            (ClientMessage, _window, XInternAtom(_display, "WM_PROTOCOLS", 0), LongFormat, XInternAtom(_display, "WM_DELETE_WINDOW", 0));
        _ = XSendEvent(_display, _window, 0, 0, message);
        _ = XFlush(_display);
    }

    public void Dispose() => _ = XCloseDisplay(_display);

    int Colour(int x, int y)
    {
        // The third word of an image points to its pixels.
        int** image = XGetImage(_display, _window, x, y, 1, 1, -1, WholePixels);
        return *image[2] & Rgb;
    }

    [LibraryImport("libX11.so.6")]
    private static partial nint XOpenDisplay(nint name);

    [LibraryImport("libX11.so.6")]
    private static partial int XCloseDisplay(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XFlush(nint display);

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XInternAtom(nint display, string name, int onlyIfKnown);

    [LibraryImport("libX11.so.6")]
    private static partial int XSendEvent(nint display, nint window, int propagates, nint mask, nint* message);

    [LibraryImport("libX11.so.6")]
    private static partial int XGetGeometry(
        nint display, nint window, long* root, long* x, long* y, int* width, int* height, long* border, long* depth);

    [LibraryImport("libX11.so.6")]
    private static partial int** XGetImage(nint display, nint window, int x, int y, int width, int height, nint planes, int format);
}
