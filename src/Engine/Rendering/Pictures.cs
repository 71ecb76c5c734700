using System.Buffers.Binary;
using System.IO.Compression;

namespace Engine;

/// <summary>Pixels in memory, from the upper left corner, four bytes each: red, green, blue, cover.</summary>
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

    /// <summary>The picture as the bytes of a PNG file.</summary>
    public byte[] ToPng()
    {
        using var file = new MemoryStream();
        file.Write([0x89, (byte)'P', (byte)'N', (byte)'G', 13, 10, 26, 10]);

        Span<byte> header = stackalloc byte[13];
        BinaryPrimitives.WriteInt32BigEndian(header, Width);
        BinaryPrimitives.WriteInt32BigEndian(header[4..], Height);
        // Eight bits a channel, colour with cover.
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

/// <summary>A picture that a camera draws into, for an image of the interface to show.</summary>
public sealed class RenderTexture(int width, int height) : Sprite("Render Texture")
{
    public int Width { get; } = width;

    public int Height { get; } = height;
}

/// <summary>Lets the game ask for a picture on demand. Without a window there is nothing to see, and pictures are clear.</summary>
public static class Photographer
{
    /// <summary>Set by a program with a window.</summary>
    public static Action<Camera>? Drawer { private get; set; }

    /// <summary>Set by a program with a window.</summary>
    public static Func<RenderTexture, Picture>? Reader { private get; set; }

    /// <summary>Draws the scene once through a camera, into its target.</summary>
    public static void Draw(Camera camera) => Drawer?.Invoke(camera);

    /// <summary>What was last drawn into a texture.</summary>
    public static Picture Read(RenderTexture texture) =>
        Reader?.Invoke(texture) ?? new Picture(texture.Width, texture.Height, new byte[texture.Width * texture.Height * 4]);
}
