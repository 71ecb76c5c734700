using System.Buffers;
using System.Runtime.InteropServices;
using Desktop.Drawing;
using Raylib_cs;

namespace Desktop.Interface;

/// <summary>
/// A texture with letters and one-colour icons, which are called signs. It holds distances to the edges instead of colours, so that letters
/// stay sharp when they are enlarged.
/// </summary>
sealed unsafe class InkAtlas
{
    public const int Size = 2048;

    /// <summary>Height of a line of text, in pixels of the texture.</summary>
    public const int LinePixels = 72;

    /// <summary>Width and height of a sign, which is a one-colour icon, in pixels of the texture.</summary>
    public const int SignPixels = 88;

    /// <summary>Largest distance from an edge that the texture can hold, in pixels of the texture.</summary>
    public const int Spread = 10;

    /// <summary>A letter or sign in the texture.</summary>
    /// <param name="From">Upper left corner in the texture.</param>
    /// <param name="To">Lower right corner in the texture.</param>
    /// <param name="Place">
    /// Rectangle to draw, y up. For a letter, relative to the start of the baseline, in multiples of the text size. For a sign, relative to
    /// its middle, in multiples of its size.
    /// </param>
    public readonly record struct Ink(Vector2 From, Vector2 To, Area Place)
    {
        public bool IsEmpty => Place.Width <= 0;
    }

    readonly Dictionary<(FontFace, int), Ink> _letters = [];
    readonly Dictionary<Sign, Ink> _signs = [];
    int _column, _row, _rowHeight;

    public InkAtlas()
    {
        Texture = Rlgl.LoadTexture(null, Size, Size, PixelFormat.UncompressedGrayscale, 1);
        Chip.Smooth(Texture);
    }

    public uint Texture { get; }

    public Ink Letter(FontFace font, int code)
    {
        ref var ink = ref CollectionsMarshal.GetValueRefOrAddDefault(_letters, (font, code), out bool known);
        if (!known)
            ink = Paint(font.Outline(font.Glyph(code)), LinePixels);
        return ink;
    }

    /// <summary>Returns where a sign is in the texture, and adds the sign if it is new.</summary>
    public Ink Sign(Sign sign)
    {
        ref var ink = ref CollectionsMarshal.GetValueRefOrAddDefault(_signs, sign, out bool known);
        if (!known)
            ink = Paint([.. SignPath.Trace(sign.Path), .. SignPath.Trace(sign.Holes ?? "", areHoles: true)], SignPixels);
        return ink;
    }

    Ink Paint(List<Vector2[]> contours, int pixelsPerUnit)
    {
        if (contours.Count == 0)
            return default;
        var box = Area.Around([.. contours.SelectMany(static contour => contour)]);
        float margin = (float)(Spread + 1) / pixelsPerUnit;
        int width = (int)MathF.Ceiling((box.Width + 2 * margin) * pixelsPerUnit),
            height = (int)MathF.Ceiling((box.Height + 2 * margin) * pixelsPerUnit);
        if (_column + width > Size)
            (_column, _row, _rowHeight) = (0, _row + _rowHeight, 0);
        if (_row + height > Size || width > Size)
        {
            Log.Warning("The interface shows more different letters than its texture holds; some stay blank.");
            return default;
        }
        var corner = new Vector2(box.X - margin, box.Top + margin);
        byte[] field = ArrayPool<byte>.Shared.Rent(width * height);
        DistanceField.Fill(field, contours, corner, pixelsPerUnit, width, height, Spread);
        fixed (byte* first = field)
            Rlgl.UpdateTexture(Texture, _column, _row, width, height, PixelFormat.UncompressedGrayscale, first);
        ArrayPool<byte>.Shared.Return(field);
        var from = new Vector2(_column, _row);
        _column += width + 1;
        _rowHeight = Math.Max(_rowHeight, height + 1);
        var size = new Vector2(width, height) / pixelsPerUnit;
        return new(from / Size, (from + new Vector2(width, height)) / Size, new(corner.X, corner.Y - size.Y, size.X, size.Y));
    }
}
