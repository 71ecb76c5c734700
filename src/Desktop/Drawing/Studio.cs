using System.Diagnostics;
using Raylib_cs;

namespace Desktop.Drawing;

/// <summary>Renders icons and portraits from the models of the game, so that the menus look like the world.</summary>
public sealed class Studio
{
    /// <summary>Width and height of an image in pixels.</summary>
    const int Pixels = 256;

    /// <summary>Smallest distance between a model and the edge of its icon, as a share of the icon's width.</summary>
    internal const float EmptyShare = .0283f;

    /// <summary>Number of images to keep in memory, unless more are shown at once.</summary>
    internal const int Kept = 40;

    /// <summary>Raylib's number for the texture setting that prefers larger or smaller mipmaps.</summary>
    const int MipmapBias = 0x4000;

    internal static readonly Mood IconMood = Mood.Stage with
    {
        Direction = new(-.45f, -.85f, -.75f),
        Ground = new(.16f, .12f, .24f),
        Sky = new(.32f, .33f, .50f),
    };

    readonly Painter _painter;

    /// <summary>Shadow map for all images. It ignores the quality setting, so that an image always looks the same.</summary>
    readonly ShadowMap _shadows = new(Pixels * 3);

    /// <summary>Framebuffer into which all images are rendered.</summary>
    readonly uint _camera = Rlgl.LoadFramebuffer();

    /// <summary>Depth buffer for rendering all images.</summary>
    readonly uint _depth = Rlgl.LoadTextureDepth(Pixels, Pixels, true);

    readonly Dictionary<Subject, (Texture2D picture, long shownIn)> _taken = new(2 * Kept);

    long _frame;
    double _spent;

    internal Studio(Painter painter) => _painter = painter;

    /// <summary>Milliseconds per frame after which no further image is rendered. The remaining images follow in the next frames.</summary>
    public double Patience { get; set; } = double.PositiveInfinity;

    internal void NextFrame()
    {
        while (_taken.Count > Kept && LongestUnseen() is { } subject && _taken.Remove(subject, out var taken))
            Raylib.UnloadTexture(taken.picture);
        (_frame, _spent) = (_frame + 1, 0);
    }

    /// <summary>
    /// Returns the subject whose image hasn't been shown for the longest time. Null if all images were shown in the previous frame.
    /// </summary>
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
    /// Returns the image of a sprite, and renders it if necessary. Null if the sprite doesn't show a model, or if its image isn't rendered
    /// yet and the time for this frame is used up. Call this in every frame that shows the image, because images that aren't requested may
    /// be removed from memory. Must not be called while a render target is open.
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

    /// <summary>Renders the square icon of a model. The model is scaled to fill the image, except for a small margin.</summary>
    Texture2D Icon(string item, string? palette)
    {
        var model = Engine.Model.Get(item);
        var stretch = model.Note("stretch") ?? [1, 1, 1];
        var turn = model.Note("icon") ?? [8, -14, 0];
        var shape = model.Draft(palette: palette);
        var seen = Scale(stretch[0], stretch[1], stretch[2]) * TurnY(turn[1]) * TurnX(turn[0]) * TurnZ(turn[2]);
        var (low, high) = shape.Bounds(seen);
        float size = (high - low) is var wide ? MathF.Max(wide.X, wide.Y) : 0;

        // In the image, the longer side of the model is two units long. The model is well above the ground, because things near the ground
        // are darker.
        var stand = At(0, 4, 0);
        var view = View.At(stand + At(0, 0, 12), stand) with { Height = 2 / (1 - 2 * EmptyShare) };
        _painter.Begin(view, 1, IconMood with { ShadowWidth = 5 }, shadows: _shadows);
        _painter.Lamp(stand + At(-1.8f, -.8f, -1.2f), new(1.15f, 1.05f, 1.6f), 20);
        _painter.Lamp(stand + At(1.6f, 1.4f, 1.4f), new(.5f, .42f, .3f), 20);
        var packed = Packed.Once(shape);
        _painter.Add(packed, seen * Move(-(low + high) / 2) * Scale(2 / size) * Move(stand), new());
        return Take(packed);
    }

    /// <summary>Renders the head and shoulders of a figure.</summary>
    Texture2D Portrait(string who, Rank rank, string? palette)
    {
        var model = Engine.Model.Get(who);
        // Height of the image's middle above the neck, and height of the whole image, both in units of the model.
        var frame = model.Note("portrait") ?? [.24f, .86f];
        // Leaves room for the crown of a boss.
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
        // Prefers larger mipmaps, by 0.8 of a level. Otherwise faces would be blurred in a small window.
        Rlgl.TextureParameters(picture.Id, MipmapBias, -80);
        Raylib.SetTextureWrap(picture, TextureWrap.Clamp);
        return picture;
    }
}
