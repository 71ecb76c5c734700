using Raylib_cs;

namespace Desktop.Drawing;

/// <summary>Draws text in the world. Each letter is painted into a texture once, with a dark outline.</summary>
sealed unsafe class Letters
{
    const int Side = 80, Across = 12, Height = 52, Size = 1024;

    /// <summary>Width of the outline, in pixels of the texture.</summary>
    const int Outline = 5;

    /// <summary>A letter, which has a square in the texture.</summary>
    /// <param name="Place">The part of the square that isn't empty.</param>
    /// <param name="Middle">Middle of that part, in pixels from the middle of the square, y up.</param>
    /// <param name="Half">Half the size of that part, in pixels.</param>
    /// <param name="Width">Distance to the next letter, in pixels.</param>
    readonly record struct Letter(Cell Place, Vector2 Middle, Vector2 Half, float Width);

    readonly Dictionary<int, Letter> _letters = [];
    readonly byte[] _font = File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "fonts", "OpenSans_SemiCondensed-ExtraBold.ttf"));
    readonly uint _texture;

    public readonly Sheet InWorld, OnTop;

    public Letters()
    {
        _texture = Rlgl.LoadTexture(null, Size, Size, PixelFormat.UncompressedR8G8B8A8, 1);
        Chip.Smooth(_texture);
        (InWorld, OnTop) = (new(_texture), new(_texture));
        foreach (char digit in "0123456789+-,.!")
            Find(digit);
    }

    /// <summary>
    /// Adds one line of text that faces the camera. <paramref name="size"/> is the height of the line, in units, and
    /// <paramref name="place"/> is at half of that height.
    /// </summary>
    public void Add(string text, Vector3 place, float size, Colour colour, TextAnchor anchor, in View view, bool onTop)
    {
        float scale = size / Height, width = 0;
        foreach (char letter in text)
            width += Find(letter).Width * scale;
        var (right, up) = (view.Right, Vector3.Cross(view.Right, view.Forward));
        place -= right * (width * anchor switch { TextAnchor.Left => 0, TextAnchor.Middle => .5f, _ => 1 });
        var sheet = onTop ? OnTop : InWorld;
        foreach (char code in text)
        {
            var letter = Find(code);
            float step = letter.Width * scale;
            var (middle, half) = (letter.Middle * scale, letter.Half * scale);
            if (code != ' ')
                sheet.Add(place + right * (step / 2 + middle.X) + up * middle.Y, right * half.X, up * half.Y, letter.Place, colour, 1);
            place += right * step;
        }
    }

    Letter Find(int code)
    {
        if (_letters.TryGetValue(code, out var known))
            return known;
        if (_letters.Count == Across * Across)
            return _letters['!'];
        fixed (byte* file = _font)
        {
            var glyph = Raylib.LoadFontData(file, _font.Length, Height, &code, 1, FontType.Default);
            var letter = Paint(*glyph, _letters.Count);
            Raylib.UnloadFontData(glyph, 1);
            return _letters[code] = letter;
        }
    }

    /// <summary>
    /// Paints a letter into the texture, in white with a black outline. When text is drawn in a colour, the outline stays black.
    /// </summary>
    Letter Paint(in GlyphInfo glyph, int index)
    {
        var picture = glyph.Image;
        var ink = (byte*)picture.Data;
        int left = (Side - glyph.AdvanceX) / 2 + glyph.OffsetX, top = (Side - Height) / 2 + glyph.OffsetY;
        int Cover(int x, int y) => x >= left && y >= top && x < left + picture.Width && y < top + picture.Height && ink != null
            ? ink[(y - top) * picture.Width + x - left]
            : 0;

        Span<byte> pixels = stackalloc byte[Side * Side * 4];
        Vector2 low = new(Side / 2), high = low;
        for (int y = 0; y < Side; y++)
        {
            for (int x = 0; x < Side; x++)
            {
                float cover = 0;
                for (int down = -Outline; down <= Outline; down++)
                {
                    for (int aside = -Outline; aside <= Outline; aside++)
                    {
                        float near = Math.Clamp(Outline + .5f - MathF.Sqrt(down * down + aside * aside), 0, 1);
                        // The outline is one pixel lower than the letter, which looks like a slight shadow.
                        if (near > 0)
                            cover = MathF.Max(cover, near * Cover(x + aside, y + down - 1));
                    }
                }
                int at = (y * Side + x) * 4;
                pixels[at] = pixels[at + 1] = pixels[at + 2] = (byte)(cover > 0 ? Cover(x, y) * 255 / MathF.Max(cover, 1) : 0);
                pixels[at + 3] = (byte)cover;
                if (cover > 0)
                    (low, high) = (Vector2.Min(low, new(x - 1, y - 1)), Vector2.Max(high, new(x + 2, y + 2)));
            }
        }
        int column = index % Across * Side, row = index / Across * Side;
        fixed (byte* first = pixels)
            Rlgl.UpdateTexture(_texture, column, row, Side, Side, PixelFormat.UncompressedR8G8B8A8, first);
        (low, high) = (Vector2.Max(low, default), Vector2.Min(high, new(Side)));
        return new(new((column + low.X) / Size, (row + low.Y) / Size, (column + high.X) / Size, (row + high.Y) / Size),
            (low + high - new Vector2(Side)) * new Vector2(.5f, -.5f), (high - low) / 2, glyph.AdvanceX);
    }
}
