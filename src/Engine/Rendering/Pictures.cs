using System.Buffers.Binary;
using System.IO.Compression;

namespace Engine;

/// <summary>An image in memory. Its pixels begin at the upper left corner and have four bytes each: red, green, blue, alpha.</summary>
public sealed class Picture(int width, int height, byte[] pixels) : EngineObject
{
    public int Width { get; } = width;

    public int Height { get; } = height;

    public byte[] Pixels { get; } = pixels;

    public Colour this[int x, int y]
    {
        get
        {
            int at = (y * Width + x) * 4;
            return Colour.Bytes(Pixels[at], Pixels[at + 1], Pixels[at + 2], Pixels[at + 3]);
        }
    }

    /// <summary>Returns the image as the content of a PNG file.</summary>
    public byte[] ToPng()
    {
        using var file = new MemoryStream();
        file.Write([0x89, (byte)'P', (byte)'N', (byte)'G', 13, 10, 26, 10]);

        Span<byte> header = stackalloc byte[13];
        BinaryPrimitives.WriteInt32BigEndian(header, Width);
        BinaryPrimitives.WriteInt32BigEndian(header[4..], Height);
        // 8 bits per channel, and colour type 6: red, green, blue and alpha.
        (header[8], header[9]) = (8, 6);
        Chunk(file, "IHDR"u8, header);

        using var packed = new MemoryStream();
        using (var zip = new ZLibStream(packed, CompressionLevel.Optimal, leaveOpen: true))
        {
            for (int y = 0; y < Height; y++)
            {
                zip.WriteByte(0);
                zip.Write(Pixels, y * Width * 4, Width * 4);
            }
        }
        Chunk(file, "IDAT"u8, packed.ToArray());
        Chunk(file, "IEND"u8, []);
        return file.ToArray();
    }

    static void Chunk(Stream file, ReadOnlySpan<byte> kind, ReadOnlySpan<byte> data)
    {
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, data.Length);
        file.Write(number);
        file.Write(kind);
        file.Write(data);
        BinaryPrimitives.WriteUInt32BigEndian(number, ~Checksum(Checksum(uint.MaxValue, kind), data));
        file.Write(number);
    }

    static uint Checksum(uint sum, ReadOnlySpan<byte> data)
    {
        foreach (byte value in data)
        {
            sum ^= value;
            for (int bit = 0; bit < 8; bit++)
                sum = (sum & 1) != 0 ? sum >> 1 ^ 0xedb88320 : sum >> 1;
        }
        return sum;
    }
}

/// <summary>A texture that a camera draws into. It can be shown as an image of the interface.</summary>
public sealed class RenderTexture(int width, int height) : Sprite("Render Texture")
{
    public int Width { get; } = width;

    public int Height { get; } = height;
}

/// <summary>Renders images for the game. Without a window, all images are transparent.</summary>
public static class Photographer
{
    /// <summary>Draws the view of a camera. Set by a program with a window.</summary>
    public static Action<Camera>? Drawer { private get; set; }

    /// <summary>Reads the pixels of a texture. Set by a program with a window.</summary>
    public static Func<RenderTexture, Picture>? Reader { private get; set; }

    /// <summary>Draws the scene once, as this camera sees it, into the camera's target texture.</summary>
    public static void Draw(Camera camera) => Drawer?.Invoke(camera);

    /// <summary>Returns the image that was last drawn into a texture.</summary>
    public static Picture Read(RenderTexture texture) =>
        Reader?.Invoke(texture) ?? new Picture(texture.Width, texture.Height, new byte[texture.Width * texture.Height * 4]);
}
