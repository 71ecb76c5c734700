using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>The memory that the driver and the compiler ask the system for. The collector knows nothing of it.</summary>
static partial class Allocator
{
    static readonly bool CanTrim =
        OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out nint library) && NativeLibrary.TryGetExport(library, "malloc_trim", out _);

    /// <summary>Linux keeps what has been freed for as long as anything lies behind it. This returns those holes to the system.</summary>
    public static void GiveBack()
    {
        if (CanTrim)
            _ = Trim(0);
    }

    [LibraryImport("libc.so.6", EntryPoint = "malloc_trim")]
    private static partial int Trim(nuint spare);
}
