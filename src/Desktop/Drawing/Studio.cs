using System.Diagnostics;
using Raylib_cs;

namespace Desktop.Drawing;

/// <summary>Photographs the game's own models for icons and portraits: one look for the world and its menus.</summary>
public sealed class Studio
{
    /// <summary>Pictures are taken larger than shown; mipmaps then give clean edges at every size.</summary>
    const int Pixels = 256;

    /// <summary>Of an icon's width, on each side.</summary>
    internal const float EmptyShare = .0283f;

    /// <summary>So many stay, and more while more are shown. Each takes 350 KB; the interface keeps small copies of far more.</summary>
    internal const int Kept = 40;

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

    readonly Dictionary<Subject, (Texture2D picture, long shownIn)> _taken = new(2 * Kept);

    long _frame;
    double _spent;

    internal Studio(Painter painter) => _painter = painter;

    /// <summary>Milliseconds of every frame after which no new picture is begun. The others follow in the next frames.</summary>
    public double Patience { get; set; } = double.PositiveInfinity;

    internal void NextFrame()
    {
        while (_taken.Count > Kept && LongestUnseen() is { } subject && _taken.Remove(subject, out var taken))
            Raylib.UnloadTexture(taken.picture);
        (_frame, _spent) = (_frame + 1, 0);
    }

    /// <summary>None if all were shown in the frame that ends.</summary>
    Subject? LongestUnseen()
    {
        (Subject? subject, long shownIn) longest = (null, _frame);
        foreach (var (subject, (_, shownIn)) in _taken)
        {
            if (shownIn < longest.shownIn)
                longest = (subject, shownIn);
        }
        return longest.subject;
    }

    /// <summary>
    /// The baked picture of a sprite; none for kinds that aren't photographs, and while patience is out.
    /// It holds until the next frame. Call it outside of any open target.
    /// </summary>
    public Texture2D? Find(Sprite sprite)
    {
        if (Subject.Of(sprite) is not { } subject)
            return null;
        if (!_taken.TryGetValue(subject, out var taken))
        {
            if (_spent >= Patience)
                return null;
            long start = Stopwatch.GetTimestamp();
            using var drafts = new Drafts();
            taken.picture = subject.Rank is { } rank ? Portrait(subject.Model, rank, subject.Palette) : Icon(subject.Model, subject.Palette);
            _spent += Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        _taken[subject] = (taken.picture, _frame);
        return taken.picture;
    }

    /// <summary>An item, turned and stretched as its model says, filling a square.</summary>
    Texture2D Icon(string item, string? palette)
    {
        var model = Engine.Model.Get(item);
        var stretch = model.Note("stretch") ?? [1, 1, 1];
        var turn = model.Note("icon") ?? [8, -14, 0];
        var shape = model.Draft(palette: palette);
        var seen = Scale(stretch[0], stretch[1], stretch[2]) * TurnY(turn[1]) * TurnX(turn[0]) * TurnZ(turn[2]);
        var (low, high) = shape.Bounds(seen);
        float size = (high - low) is var wide ? MathF.Max(wide.X, wide.Y) : 0;

        // Two units high and well above the ground, where nothing is darkened.
        var stand = At(0, 4, 0);
        var view = View.At(stand + At(0, 0, 12), stand) with { Height = 2 / (1 - 2 * EmptyShare) };
        _painter.Begin(view, 1, IconMood with { ShadowWidth = 5 }, shadows: _shadows);
        _painter.Lamp(stand + At(-1.8f, -.8f, -1.2f), new(1.15f, 1.05f, 1.6f), 20);
        _painter.Lamp(stand + At(1.6f, 1.4f, 1.4f), new(.5f, .42f, .3f), 20);
        var packed = Packed.Once(shape);
        _painter.Add(packed, seen * Move(-(low + high) / 2) * Scale(2 / size) * Move(stand), new());
        return Take(packed);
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
        var packed = Packed.Once(model.Draft(rank, palette, armed: false));
        _painter.Add(packed, joints, new());
        return Take(packed);
    }

    unsafe Texture2D Take(Packed shown)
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
        shown.Mesh.Dispose();
        Raylib.GenTextureMipmaps(ref picture);
        Raylib.SetTextureFilter(picture, TextureFilter.Trilinear);
        // Mipmaps lean to the finer one, in hundredths of a level: in a small window faces would be blurred.
        Rlgl.TextureParameters(picture.Id, MipmapBias, -80);
        Raylib.SetTextureWrap(picture, TextureWrap.Clamp);
        return picture;
    }
}
