using Desktop.Drawing;
using Raylib_cs;

namespace Desktop.Interface;

/// <summary>
/// A texture with images of models, already with an outline and in about the size at which they are shown. So an image and its outline are
/// drawn as a single rectangle.
/// </summary>
sealed class PictureAtlas
{
    public const int Size = 2048;

    /// <summary>Number of dark copies of an image that form its outline.</summary>
    const int Copies = 16;

    static readonly Color Ink = BackdropPainter.Pixels(Colour.Ink);

    /// <summary>
    /// The place of an image in the texture. <c>Margin</c> is the room for the outline on each side, as a share of the image's size.
    /// </summary>
    public readonly record struct Picture(Vector2 From, Vector2 To, float Margin);

    readonly Dictionary<(Subject subject, int pixels, int outline), Picture> _known = [];
    readonly List<(Texture2D photograph, Vector2 middle, int pixels, float outline)> _unpainted = [];
    RenderTexture2D _target;
    int _column, _row, _rowHeight;

    public uint Texture => _target.Texture.Id;

    /// <summary>
    /// Whether there was no room for an image, or no texture yet. The caller must then empty the atlas and collect all images again.
    /// </summary>
    public bool IsFull { get; private set; }

    public unsafe void Empty()
    {
        // The texture is large, so it is only created when the first image is needed.
        if (_target.Id == 0)
        {
            // The texture has no depth buffer, unlike the render textures of Raylib. The buffer would take as much memory as the image.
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

    /// <summary>Rounds a size in pixels up, so that an icon that grows or shrinks needs only a few images in the atlas.</summary>
    public static int PixelsFor(float size)
    {
        int step = size < 96 ? 4 : 24;
        return Math.Clamp((int)MathF.Ceiling(size / step) * step, 4, 1000);
    }

    /// <summary>
    /// Returns the place of an image in the atlas. A new image can be used after the next <see cref="Paint()"/>. Null for a new image if
    /// there is no room, no texture yet, or no rendered model.
    /// </summary>
    /// <param name="photograph">
    /// The rendered model, which is only needed for a new image. It must be upside down, with premultiplied colours.
    /// </param>
    /// <param name="pixels">Width and height of the image in pixels.</param>
    /// <param name="outline">Width of the outline in pixels. 0 draws none.</param>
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
        // The texture is stored upside down, so its first row is at the end.
        var picture = new Picture(
            new((float)_column / Size, 1 - (float)_row / Size),
            new((float)(_column + whole) / Size, 1 - (float)(_row + whole) / Size),
            (float)margin / pixels);
        _column += whole + 1;
        _rowHeight = Math.Max(_rowHeight, whole + 1);
        return _known[(subject, pixels, border)] = picture;
    }

    /// <summary>
    /// Draws all new images into the texture. They are drawn together, because the texture then has to be opened only once.
    /// </summary>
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
            // The outline is a little lower than the image, which looks like a slight shadow.
            var place = middle + new Vector2(cosine, sine + .35f) * outline;
            Raylib.DrawTexturePro(photograph, upright, new(place.X, place.Y, pixels, pixels), new(pixels / 2f), 0, Ink);
        }
        Raylib.DrawTexturePro(photograph, upright, new(middle.X, middle.Y, pixels, pixels), new(pixels / 2f), 0, Color.White);
    }
}
