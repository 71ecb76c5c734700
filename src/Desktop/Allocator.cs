using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>
/// Returns freed memory of the graphics driver and the compiler to the system. The garbage collector doesn't manage this memory.
/// </summary>
static partial class Allocator
{
    static readonly bool CanTrim =
        OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out nint library) && NativeLibrary.TryGetExport(library, "malloc_trim", out _);

    /// <summary>
    /// Returns all freed memory to the system. Without this call, Linux keeps a freed block as long as any memory behind that block is in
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
