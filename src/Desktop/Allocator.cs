using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>
/// Returns freed memory of native libraries, such as the graphics driver, to the system. The garbage collector doesn't manage this memory.
/// </summary>
static partial class Allocator
{
    static readonly bool CanTrim =
        OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out nint library) && NativeLibrary.TryGetExport(library, "malloc_trim", out _);

    /// <summary>
    /// Returns freed memory to the system. Only has an effect on Linux, where the C library may otherwise keep this memory.
    /// </summary>
    public static void GiveBack()
    {
        if (CanTrim)
            _ = Trim(0);
    }

    [LibraryImport("libc.so.6", EntryPoint = "malloc_trim")]
    private static partial int Trim(nuint spare);
}
