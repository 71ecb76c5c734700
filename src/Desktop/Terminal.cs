using System.Runtime.InteropServices;
using Game;

namespace Desktop;

/// <summary>
/// Connects the game to the terminal from which it was started. Only needed on Windows, which doesn't connect programs with a window by
/// itself.
/// </summary>
static partial class Terminal
{
    const int Output = -11, Errors = -12, OfParent = -1, Disk = 1, Pipe = 3, HasOne = 5, ErrorSign = 0x10;

    static bool _isOutputVisible = true;

    /// <summary>Connects the game to the terminal. Must be called before anything is written.</summary>
    public static void Join()
    {
        if (!OperatingSystem.IsWindows())
            return;
        // Attaching to the console replaces outputs that were redirected to a file or a pipe, so those are restored afterwards.
        var redirected = ((int[])[Output, Errors]).Select(static end => (end, handle: GetStdHandle(end)))
            .Where(static it => GetFileType(it.handle) is Disk or Pipe).ToArray();
        _isOutputVisible = AttachConsole(OfParent) || Marshal.GetLastPInvokeError() == HasOne || redirected.Length > 0;
        foreach (var (end, handle) in redirected)
            SetStdHandle(end, handle);
    }

    /// <summary>
    /// Reports why the game doesn't start. If nothing shows the program's output, opens a message box on Windows: a player who clicked on
    /// the game would otherwise see nothing at all.
    /// </summary>
    public static void Refuse(string reason)
    {
        Log.Error(reason);
        if (!_isOutputVisible)
            _ = MessageBox(0, reason, GameInfo.Title, ErrorSign);
    }

    [LibraryImport("kernel32.dll")]
    private static partial nint GetStdHandle(int end);

    [LibraryImport("kernel32.dll")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool SetStdHandle(int end, nint handle);

    [LibraryImport("kernel32.dll")]
    private static partial int GetFileType(nint handle);

    [LibraryImport("kernel32.dll", SetLastError = true)]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool AttachConsole(int process);

    [LibraryImport("user32.dll", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint owner, string text, string title, uint kind);
}
