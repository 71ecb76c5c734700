using Desktop.Drawing;
using Raylib_cs;

namespace Desktop.Interface;

/// <summary>
/// Photographs of models, shrunk to the very size at which they are shown and outlined once, side by side in one texture.
/// Drawing one is then as cheap as drawing a letter.
/// </summary>
sealed class PictureAtlas
{
    public const int Size = 2048;

    /// <summary>An outline is the picture in ink, so many times around its place.</summary>
    const int Copies = 16;

    static readonly Color Ink = BackdropPainter.Pixels(Colour.Ink);

    /// <summary>From and to are places in the texture; the margin is room for the outline, as a share of the picture's size.</summary>
    public readonly record struct Picture(Vector2 From, Vector2 To, float Margin);

    readonly Dictionary<(Subject subject, int pixels, int outline), Picture> _known = [];
    readonly List<(Texture2D photograph, Vector2 middle, int pixels, float outline)> _unpainted = [];
    RenderTexture2D _target;
    int _column, _row, _rowHeight;

    public uint Texture => _target.Texture.Id;

    /// <summary>True once a picture found no room. The caller then empties the atlas and begins its frame anew.</summary>
    public bool IsFull { get; private set; }

    public unsafe void Empty()
    {
        // Large, so it waits until the first picture is wanted.
        if (_target.Id == 0)
        {
            // Without the depth that the library's targets have, which would be as large again.
            uint colours = Rlgl.LoadTexture(null, Size, Size, PixelFormat.UncompressedR8G8B8A8, 1);
            _target = new() { Id = Rlgl.LoadFramebuffer(), Texture = new() { Id = colours, Width = Size, Height = Size, Mipmaps = 1 } };
            Rlgl.FramebufferAttach(_target.Id, colours, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
            Raylib.SetTextureFilter(_target.Texture, TextureFilter.Bilinear);
        }
        _known.Clear();
        _unpainted.Clear();
        (_column, _row, _rowHeight, IsFull) = (0, 0, 0, false);
        Raylib.BeginTextureMode(_target);
        Raylib.ClearBackground(new(0, 0, 0, 0));
        Raylib.EndTextureMode();
    }

    /// <summary>Growing things take few sizes on their way, or they would fill the texture alone.</summary>
    public static int PixelsFor(float size)
    {
        int step = size < 96 ? 4 : 24;
        return Math.Clamp((int)MathF.Ceiling(size / step) * step, 4, 1000);
    }

    /// <summary>Where a picture lies. A new one needs its photograph, and is there after the next <see cref="Paint()"/>.</summary>
    /// <param name="photograph">Upside down, as render textures are, its colours multiplied with their cover.</param>
    /// <param name="pixels">Its width and height.</param>
    /// <param name="outline">Pixels on the screen; 0 for none.</param>
    public Picture? Find(in Subject subject, Texture2D? photograph, int pixels, float outline)
    {
        int border = (int)MathF.Round(outline * 4);
        if (_known.TryGetValue((subject, pixels, border), out var known))
            return known;
        if (photograph is not { } taken)
            return null;
        int margin = (int)MathF.Ceiling(outline * 1.4f) + 1, whole = pixels + 2 * margin;
        if (_column + whole > Size)
            (_column, _row, _rowHeight) = (0, _row + _rowHeight, 0);
        if (_row + whole > Size || _target.Id == 0)
        {
            IsFull = true;
            return null;
        }
        _unpainted.Add((taken, new(_column + whole / 2f, _row + whole / 2f), pixels, outline));
        // What is drawn at the top lies at the end of the texture.
        var picture = new Picture(
            new((float)_column / Size, 1 - (float)_row / Size),
            new((float)(_column + whole) / Size, 1 - (float)(_row + whole) / Size),
            (float)margin / pixels);
        _column += whole + 1;
        _rowHeight = Math.Max(_rowHeight, whole + 1);
        return _known[(subject, pixels, border)] = picture;
    }

    /// <summary>Paints all new pictures at once: opening the texture for each would cost more than the pictures.</summary>
    public void Paint()
    {
        if (_unpainted.Count == 0)
            return;
        Raylib.BeginTextureMode(_target);
        Raylib.BeginBlendMode(BlendMode.AlphaPremultiply);
        foreach (var (photograph, middle, pixels, outline) in _unpainted)
            Paint(photograph, middle, pixels, outline);
        Raylib.EndBlendMode();
        Raylib.EndTextureMode();
        _unpainted.Clear();
    }

    static void Paint(in Texture2D photograph, Vector2 middle, int pixels, float outline)
    {
        var upright = new Rectangle(0, 0, photograph.Width, -photograph.Height);
        for (int i = 0; i < Copies && outline > 0; i++)
        {
            var (sine, cosine) = MathF.SinCos(MathF.Tau * i / Copies);
            // A little lower than the thing itself: a hint of a shadow.
            var place = middle + new Vector2(cosine, sine + .35f) * outline;
            Raylib.DrawTexturePro(photograph, upright, new(place.X, place.Y, pixels, pixels), new(pixels / 2f), 0, Ink);
        }
        Raylib.DrawTexturePro(photograph, upright, new(middle.X, middle.Y, pixels, pixels), new(pixels / 2f), 0, Color.White);
    }
}
