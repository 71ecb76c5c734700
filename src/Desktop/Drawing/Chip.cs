using System.Runtime.InteropServices;
using Raylib_cs;

namespace Desktop.Drawing;

/// <summary>What the graphics chip is told by number.</summary>
static partial class Chip
{
    public const int Float = 0x1406, Byte = 0x1401, SignedByte = 0x1400;

    const int MinFilter = 0x2801, MagFilter = 0x2800, Linear = 0x2601, LinearMipLinear = 0x2703, Renderer = 0x1F01;

    static bool? _keepsPicture;

    static bool IsProcessor => !Display.HasGraphicsChip && OperatingSystem.IsLinux();

    /// <summary>Whether a frame begins with the picture of the last one. Only this driver is known to leave it there.</summary>
    public static bool KeepsPicture => IsProcessor && (_keepsPicture ??= Marshal.PtrToStringUTF8(Tell(Renderer)) is { } name
        && name.StartsWith("llvmpipe", StringComparison.Ordinal));

    /// <summary>Where a shader finds one value of a corner. Bytes arrive as shares of one, unless told otherwise.</summary>
    /// <param name="place">The number that the shader names.</param>
    /// <param name="count">How many numbers the value has.</param>
    /// <param name="type">One of the types above.</param>
    /// <param name="corner">Size of a whole corner in bytes.</param>
    /// <param name="offset">Bytes from its beginning to the value.</param>
    /// <param name="asShare">Off for bytes that count something.</param>
    public static void Attribute(uint place, int count, int type, int corner, int offset, bool asShare = true)
    {
        Rlgl.SetVertexAttribute(place, count, type, asShare && type != Float, corner, offset);
        Rlgl.EnableVertexAttribute(place);
    }

    /// <summary>Between the pixels of a texture lies what is between them.</summary>
    public static void Smooth(uint texture, bool hasMipmaps = false)
    {
        Rlgl.TextureParameters(texture, MinFilter, hasMipmaps ? LinearMipLinear : Linear);
        Rlgl.TextureParameters(texture, MagFilter, Linear);
    }

    /// <summary>
    /// Without a chip, the driver works out corners on this thread and pixels on all others, but begins with the pixels only when a picture is
    /// complete. This hands over what there is so far, so that both go on side by side.
    /// </summary>
    public static void HandOver()
    {
        if (IsProcessor)
            Flush();
    }

    /// <summary>Within the window, where it <see cref="KeepsPicture"/>. Rows are counted from below.</summary>
    public static void CopyRows(int from, int to, int rows, int width)
    {
        const int Colours = 0x4000, Nearest = 0x2600;
        Copy(0, from, width, from + rows, 0, to, width, to + rows, Colours, Nearest);
    }

    /// <summary>A square texture of depths. Where it lies in the game's own memory it has 16 bits, which the library doesn't offer.</summary>
    public static uint DepthTexture(int pixels)
    {
        const int Flat = 0x0DE1, Depth = 0x1902, Depth16 = 0x81A5, Short = 0x1403;
        if (!IsProcessor)
            return Rlgl.LoadTextureDepth(pixels, pixels, false);
        uint texture = Rlgl.LoadTextureDepth(1, 1, false);
        Rlgl.EnableTexture(texture);
        Define(Flat, 0, Depth16, pixels, pixels, 0, Depth, Short, 0);
        Rlgl.DisableTexture();
        return texture;
    }

    /// <summary>Once all usual shaders are there. The driver's compiler holds 6 MB, and comes back by itself if it is needed again.</summary>
    public static void DismissCompiler()
    {
        if (IsProcessor)
            ReleaseCompiler();
    }

    [LibraryImport("libGL.so.1", EntryPoint = "glReleaseShaderCompiler")]
    private static partial void ReleaseCompiler();

    [LibraryImport("libGL.so.1", EntryPoint = "glTexImage2D")]
    private static partial void Define(int kind, int level, int kept, int width, int height, int border, int format, int type, nint pixels);

    [LibraryImport("libGL.so.1", EntryPoint = "glBlitFramebuffer")]
    private static partial void Copy(int left, int low, int right, int high, int toLeft, int toLow, int toRight, int toHigh, int what, int filter);

    [LibraryImport("libGL.so.1", EntryPoint = "glGetString")]
    private static partial nint Tell(int what);

    [LibraryImport("libGL.so.1", EntryPoint = "glFlush")]
    private static partial void Flush();
}
