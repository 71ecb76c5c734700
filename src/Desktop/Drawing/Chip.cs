using System.Runtime.InteropServices;
using Raylib_cs;

namespace Desktop.Drawing;

/// <summary>Calls to the graphics driver for which Raylib has no method, or only one that takes OpenGL's own constants.</summary>
static partial class Chip
{
    public const int Float = 0x1406, Byte = 0x1401, SignedByte = 0x1400;

    const int MinFilter = 0x2801, MagFilter = 0x2800, Linear = 0x2601, LinearMipLinear = 0x2703, Renderer = 0x1F01;

    static bool? _keepsPicture;

    static bool IsProcessor => !Display.HasGraphicsChip && OperatingSystem.IsLinux();

    /// <summary>Whether the buffer for a new frame still contains the previous frame. Only true for the driver llvmpipe.</summary>
    public static bool KeepsPicture => IsProcessor && (_keepsPicture ??= Marshal.PtrToStringUTF8(GetString(Renderer)) is { } name
        && name.StartsWith("llvmpipe", StringComparison.Ordinal));

    /// <summary>
    /// Tells the shader where to find a value in the data of a vertex. By default, bytes are converted to fractions, such as 255 to 1.
    /// </summary>
    /// <param name="place">Location of the value, as given in the shader.</param>
    /// <param name="count">How many numbers the value consists of.</param>
    /// <param name="type">Type of the numbers: <see cref="Float"/>, <see cref="Byte"/> or <see cref="SignedByte"/>.</param>
    /// <param name="corner">Size of a whole vertex in bytes.</param>
    /// <param name="offset">Position of the value within the vertex, in bytes.</param>
    /// <param name="asShare">Whether bytes are converted to fractions. Must be false for whole numbers, such as an index.</param>
    public static void Attribute(uint place, int count, int type, int corner, int offset, bool asShare = true)
    {
        Rlgl.SetVertexAttribute(place, count, type, asShare && type != Float, corner, offset);
        Rlgl.EnableVertexAttribute(place);
    }

    /// <summary>Makes a texture look smooth when it is enlarged or reduced, by blending neighbouring pixels.</summary>
    public static void Smooth(uint texture, bool hasMipmaps = false)
    {
        Rlgl.TextureParameters(texture, MinFilter, hasMipmaps ? LinearMipLinear : Linear);
        Rlgl.TextureParameters(texture, MagFilter, Linear);
    }

    /// <summary>
    /// Without a graphics chip, lets the driver's own threads calculate the pixels of everything drawn so far, while this thread continues.
    /// Does nothing with a graphics chip.
    /// </summary>
    public static void HandOver()
    {
        if (IsProcessor)
            Flush();
    }

    /// <summary>
    /// Copies rows of pixels within the window. Only useful if <see cref="KeepsPicture"/> is true. Rows are counted from the bottom.
    /// </summary>
    public static void CopyRows(int from, int to, int rows, int width)
    {
        const int Colours = 0x4000, Nearest = 0x2600;
        Copy(0, from, width, from + rows, 0, to, width, to + rows, Colours, Nearest);
    }

    /// <summary>
    /// Creates a square depth texture. Without a graphics chip, the texture has only 16 bits per pixel, to save memory.
    /// </summary>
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

    /// <summary>
    /// Without a graphics chip, releases the memory of the driver's shader compiler. The driver loads the compiler again when it is needed.
    /// </summary>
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
    private static partial nint GetString(int what);

    [LibraryImport("libGL.so.1", EntryPoint = "glFlush")]
    private static partial void Flush();
}
