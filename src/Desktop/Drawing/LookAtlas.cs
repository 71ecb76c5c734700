using Raylib_cs;

namespace Desktop.Drawing;

/// <summary>One texture with the pictures of all particles, painted by formula.</summary>
sealed unsafe class LookAtlas
{
    const int Size = 128, Across = 4;

    public readonly uint Texture;

    /// <summary>All white, for flat surfaces.</summary>
    public static readonly Cell Solid = Middle(11);

    public static readonly Cell Glow = Whole((int)ParticleLook.Glow), Disc = Whole(10);

    public static Cell Of(ParticleLook look) => Whole((int)look);

    public LookAtlas()
    {
        var pixels = new byte[Size * Across * Size * Across * 4];
        for (int cell = 0; cell < 12; cell++)
        {
            for (int y = 0; y < Size; y++)
            {
                for (int x = 0; x < Size; x++)
                {
                    // From -1 to 1, y up, and a clear border so that neighbours never shine through.
                    var at = new Vector2(x + .5f - Size / 2, Size / 2 - y - .5f) / (Size / 2 - 2);
                    var (tone, cover) = Paint(cell, at);
                    int pixel = ((cell / Across * Size + y) * Size * Across + cell % Across * Size + x) * 4;
                    pixels[pixel] = pixels[pixel + 1] = pixels[pixel + 2] = (byte)(Math.Clamp(tone, 0, 1) * 255);
                    pixels[pixel + 3] = (byte)(Math.Clamp(cover, 0, 1) * 255);
                }
            }
        }
        fixed (byte* first = pixels)
            Texture = Rlgl.LoadTexture(first, Size * Across, Size * Across, PixelFormat.UncompressedR8G8B8A8, 1);
        int mipmaps = 0;
        Rlgl.GenTextureMipmaps(Texture, Size * Across, Size * Across, PixelFormat.UncompressedR8G8B8A8, &mipmaps);
        const int MinFilter = 0x2801, MagFilter = 0x2800, Linear = 0x2601, LinearMipLinear = 0x2703;
        Rlgl.TextureParameters(Texture, MinFilter, LinearMipLinear);
        Rlgl.TextureParameters(Texture, MagFilter, Linear);
    }

    static Cell Whole(int cell)
    {
        const float Part = 1f / Across, Border = 1f / (Size * Across);
        float x = cell % Across * Part, y = cell / Across * Part;
        return new(x + Border, y + Border, x + Part - Border, y + Part - Border);
    }

    static Cell Middle(int cell)
    {
        var whole = Whole(cell);
        float x = (whole.Left + whole.Right) / 2, y = (whole.Top + whole.Bottom) / 2;
        return new(x, y, x, y);
    }

    /// <summary>Tone and cover at a place of a picture.</summary>
    static (float tone, float cover) Paint(int cell, Vector2 at)
    {
        float far = at.Length();
        float Edge(float distance, float soft = .04f) => Math.Clamp(distance / soft, 0, 1);
        switch (cell)
        {
            case (int)ParticleLook.Glow:
                return (1, MathF.Pow(Math.Clamp(1 - far, 0, 1), 1.35f));
            case (int)ParticleLook.Spark:
                float thin = .32f * MathF.Pow(Math.Clamp(1 - MathF.Abs(at.Y), 0, 1), .8f);
                return (1, thin <= 0 ? 0 : Math.Clamp(1.25f * (1 - MathF.Abs(at.X) / thin), 0, 1));
            case (int)ParticleLook.Shard:
                // Two facets, one in the light.
                float inside = MathF.Min(.62f - MathF.Abs(at.X) * 1.1f - at.Y * .62f, at.Y + .75f + at.X * .25f);
                return (at.X + at.Y * .2f < 0 ? 1 : .72f, Edge(inside));
            case (int)ParticleLook.Smoke:
                float ragged = .62f + .38f * Noise(at.X * 2.6f + 7, at.Y * 2.6f + 3);
                return (.82f + .18f * Math.Clamp(at.Y - at.X * .4f, -1, 1), MathF.Min(1, 1.9f * MathF.Max(0, ragged - far)));
            case (int)ParticleLook.Star:
                float point = MathF.Sqrt(MathF.Abs(at.X)) + MathF.Sqrt(MathF.Abs(at.Y));
                return (1, Math.Clamp((1 - point) * 3, 0, 1) + .35f * MathF.Max(0, 1 - far * 2.2f));
            case (int)ParticleLook.Coin:
                float hole = MathF.Max(MathF.Abs(at.X), MathF.Abs(at.Y));
                return (far > .8f ? .72f : hole < .3f ? 1 : .88f, Edge(.98f - far));
            case (int)ParticleLook.Leaf:
                float half = .46f * (1 - at.Y * at.Y) - MathF.Abs(at.X);
                return (MathF.Abs(at.X) < .04f ? .66f : at.X < 0 ? 1 : .84f, Edge(half));
            case (int)ParticleLook.Ring:
                return (1, MathF.Max(0, 1 - MathF.Abs(far - .86f) / .12f));
            case 10:
                return (1, Edge(.98f - far));
            case 11:
                return (1, 1);
            default:
                return (0, 0);
        }
    }
}
