using Game;
using Raylib_cs;
using Image = Raylib_cs.Image;

namespace Desktop.Drawing;

/// <summary>
/// Renders the images of the splash screen on the processor. This needs no window, so it can be done while the window is still opening.
/// </summary>
sealed class CoverStudio
{
    /// <summary>Pixels per unit of the canvas.</summary>
    const int Fineness = 2;

    readonly Dictionary<CoverPicture, Photograph> _taken = [];
    readonly Dictionary<CoverPicture, Texture2D> _textures = [];

    /// <summary>Renders all images. Can run on any thread, and before there is a window.</summary>
    /// <param name="built">
    /// Called as soon as the models of the splash screen are no longer needed, so that the models of the game can replace them.
    /// </param>
    public CoverStudio(IEnumerable<CoverPicture> pictures, Action? built = null)
    {
        var subjects = pictures.Select(static picture => (picture, model: Engine.Model.Get(picture.Name)))
            .Select(static one => (one.picture, shape: one.model.Build(), turn: one.model.Note("icon") ?? [0, 0, 0])).ToList();
        built?.Invoke();
        var camera = new SoftCamera();
        foreach (var (picture, shape, turn) in subjects)
        {
            var (width, height) = ((int)(picture.Size.X * Fineness), (int)(picture.Size.Y * Fineness));
            _taken[picture] = camera.Take(shape, TurnY(turn[1]) * TurnX(turn[0]) * TurnZ(turn[2]), width, height, picture.Outline * Fineness);
        }
    }

    /// <summary>Returns an image as a texture, upside down like a render texture. Null if there is no such image.</summary>
    public unsafe Texture2D? Find(CoverPicture picture)
    {
        if (_textures.TryGetValue(picture, out var texture))
            return texture;
        if (!_taken.TryGetValue(picture, out var photograph))
            return null;
        fixed (byte* pixels = photograph.Pixels)
        {
            texture = new()
            {
                Id = Rlgl.LoadTexture(pixels, photograph.Width, photograph.Height, PixelFormat.UncompressedR8G8B8A8, 1),
                Width = photograph.Width,
                Height = photograph.Height,
                Mipmaps = 1,
                Format = PixelFormat.UncompressedR8G8B8A8,
            };
        }
        // No mipmaps are generated, because that would delay the splash screen.
        Raylib.SetTextureFilter(texture, TextureFilter.Bilinear);
        Raylib.SetTextureWrap(texture, TextureWrap.Clamp);
        return _textures[picture] = texture;
    }

    /// <summary>Sets an image as the icon of the window, in two sizes.</summary>
    public unsafe void ShowAsIcon(CoverPicture picture)
    {
        var photograph = _taken[picture];
        Span<int> sizes = [64, 32];
        var icons = stackalloc Image[sizes.Length];
        for (int i = 0; i < sizes.Length; i++)
        {
            icons[i] = Raylib.GenImageColor(photograph.Width, photograph.Height, Color.Blank);
            photograph.Pixels.CopyTo(new Span<byte>(icons[i].Data, photograph.Pixels.Length));
            Raylib.ImageFlipVertical(&icons[i]);
            Raylib.ImageResize(&icons[i], sizes[i], sizes[i]);
        }
        Raylib.SetWindowIcons(icons, sizes.Length);
        for (int i = 0; i < sizes.Length; i++)
            Raylib.UnloadImage(icons[i]);
    }
}
