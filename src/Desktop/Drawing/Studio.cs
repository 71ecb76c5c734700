using System.Diagnostics;
using Raylib_cs;

namespace Desktop.Drawing;

/// <summary>Photographs the game's own models for icons and portraits: one look for the world and its menus. Every picture is taken once.</summary>
public sealed class Studio
{
    /// <summary>Pictures are taken larger than shown; mipmaps then give clean edges at every size.</summary>
    const int Pixels = 256;

    /// <summary>The drawing library's number for that setting of a texture.</summary>
    const int MipmapBias = 0x4000;

    internal static readonly Mood IconMood = Mood.Stage with
    {
        Direction = new(-.45f, -.85f, -.75f),
        Ground = new(.16f, .12f, .24f),
        Sky = new(.32f, .33f, .50f),
    };

    readonly Painter _painter;

    /// <summary>As fine as the pictures. It doesn't follow the player's quality, so a picture is always the same.</summary>
    readonly ShadowMap _shadows = new(Pixels * 3);

    /// <summary>All pictures are taken with it; only their colours stay.</summary>
    readonly uint _camera = Rlgl.LoadFramebuffer(), _depth = Rlgl.LoadTextureDepth(Pixels, Pixels, true);

    readonly Dictionary<(string model, string? palette, Rank? rank), Texture2D> _taken = [];

    double _spent;

    internal Studio(Painter painter) => _painter = painter;

    /// <summary>Milliseconds of every frame after which no new picture is begun. The others follow in the next frames.</summary>
    public double Patience { get; set; } = double.PositiveInfinity;

    internal void NextFrame() => _spent = 0;

    /// <summary>
    /// The baked picture of a sprite; none for kinds that aren't photographs, and while patience is out.
    /// Call it outside of any open target.
    /// </summary>
    public Texture2D? Find(Sprite sprite)
    {
        (string model, string? palette, Rank? rank)? wanted = sprite switch
        {
            ModelSprite model => (model.Model, model.Palette, null),
            PortraitSprite portrait => (portrait.Model, portrait.Palette, portrait.Rank),
            _ => null,
        };
        if (wanted is not { } subject)
            return null;
        if (_taken.TryGetValue(subject, out var taken))
            return taken;
        if (_spent >= Patience)
            return null;
        long start = Stopwatch.GetTimestamp();
        var picture = subject.rank is { } rank ? Portrait(subject.model, rank, subject.palette) : Icon(subject.model, subject.palette);
        _spent += Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        return _taken[subject] = picture;
    }

    /// <summary>An item, turned and stretched as its model says, filling a square.</summary>
    Texture2D Icon(string item, string? palette)
    {
        var model = Engine.Model.Get(item);
        var stretch = model.Note("stretch") ?? [1, 1, 1];
        var turn = model.Note("icon") ?? [8, -14, 0];
        using var drafts = new Drafts();
        var shape = model.Draft(palette: palette);
        var seen = Scale(stretch[0], stretch[1], stretch[2]) * TurnY(turn[1]) * TurnX(turn[0]) * TurnZ(turn[2]);
        var (low, high) = shape.Bounds(seen);
        float size = (high - low) is var wide ? MathF.Max(wide.X, wide.Y) : 0;

        // Two units high and well above the ground, where nothing is darkened.
        var stand = At(0, 4, 0);
        const float Margin = .06f;
        var view = View.At(stand + At(0, 0, 12), stand) with { Height = 2 + 2 * Margin };
        _painter.Begin(view, 1, IconMood with { ShadowWidth = 5 }, shadows: _shadows);
        _painter.Lamp(stand + At(-1.8f, -.8f, -1.2f), new(1.15f, 1.05f, 1.6f), 20);
        _painter.Lamp(stand + At(1.6f, 1.4f, 1.4f), new(.5f, .42f, .3f), 20);
        _painter.Add(Packed.Once(shape), seen * Move(-(low + high) / 2) * Scale(2 / size) * Move(stand), new());
        return Take();
    }

    /// <summary>Head and shoulders.</summary>
    Texture2D Portrait(string who, Rank rank, string? palette)
    {
        var model = Engine.Model.Get(who);
        // How far the middle of the picture lies above the neck, and its height; in units of the model.
        var frame = model.Note("portrait") ?? [.24f, .86f];
        // Room for the crown.
        if (rank == Rank.Boss)
            frame = [frame[0] + .12f, frame[1] * 1.25f];
        const float Distance = 8;
        var pose = new Pose();
        Moveset.For(model)?.States[0].Clip.Sample(0, pose);
        var joints = model.Skeleton.Stand(pose);
        var face = joints[(int)Joint.Head].Translation + At(0, frame[0], 0);
        var view = View.At(face + At(0, .19f, .98f) * Distance, face, LensFor(frame[1], Distance));
        _painter.Begin(view, 1, Mood.Stage with { ShadowWidth = 6 }, shadows: _shadows);
        _painter.Add(Packed.Of(Figure.ShapeOf(model, rank, palette, armed: false)), joints, new());
        return Take();
    }

    unsafe Texture2D Take()
    {
        var picture = new Texture2D
        {
            Id = Rlgl.LoadTexture(null, Pixels, Pixels, PixelFormat.UncompressedR8G8B8A8, 1),
            Width = Pixels,
            Height = Pixels,
            Mipmaps = 1,
            Format = PixelFormat.UncompressedR8G8B8A8,
        };
        Rlgl.FramebufferAttach(_camera, picture.Id, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        Rlgl.FramebufferAttach(_camera, _depth, FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer, 0);
        Raylib.BeginTextureMode(
            new() { Id = _camera, Texture = picture, Depth = new() { Id = _depth, Width = Pixels, Height = Pixels, Mipmaps = 1 } });
        Raylib.ClearBackground(new(0, 0, 0, 0));
        _painter.Finish(0, 0, Pixels, Pixels);
        Raylib.EndTextureMode();
        Raylib.GenTextureMipmaps(ref picture);
        Raylib.SetTextureFilter(picture, TextureFilter.Trilinear);
        // Mipmaps lean to the finer one, in hundredths of a level: in a small window faces would be blurred.
        Rlgl.TextureParameters(picture.Id, MipmapBias, -80);
        Raylib.SetTextureWrap(picture, TextureWrap.Clamp);
        return picture;
    }
}
