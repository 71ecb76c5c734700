using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>
/// Returns freed memory to the system. This is memory of native libraries, such as the graphics driver, which the garbage collector doesn't
/// manage.
/// </summary>
static partial class Allocator
{
    static readonly bool CanTrim =
        OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out nint library) && NativeLibrary.TryGetExport(library, "malloc_trim", out _);

    /// <summary>
    /// Returns freed memory to the system. Without this call, Linux may keep a freed block for as long as memory behind that block is in
    /// use. Does nothing on other systems.
    /// </summary>
    public static void GiveBack()
    {
        if (CanTrim)
            _ = Trim(0);
    }

    [LibraryImport("libc.so.6", EntryPoint = "malloc_trim")]
    private static partial int Trim(nuint spare);
}
