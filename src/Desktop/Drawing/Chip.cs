using System.Runtime.InteropServices;
using Raylib_cs;

namespace Desktop.Drawing;

/// <summary>What the graphics chip is told by number.</summary>
static partial class Chip
{
    public const int Float = 0x1406, Byte = 0x1401, SignedByte = 0x1400;

    const int MinFilter = 0x2801, MagFilter = 0x2800, Linear = 0x2601, LinearMipLinear = 0x2703;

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
        if (!Display.HasGraphicsChip && OperatingSystem.IsLinux())
            Flush();
    }

    [LibraryImport("libGL.so.1", EntryPoint = "glFlush")]
    private static partial void Flush();
}
