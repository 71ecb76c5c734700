using System.Runtime.CompilerServices;
using Desktop.Drawing;
using Raylib_cs;
using Image = Engine.Image;

namespace Desktop.Interface;

/// <summary>
/// Draws all canvases. <see cref="Prepare"/> collects what is visible, and <see cref="Draw"/> then draws it into the open render target.
/// Needs an open window.
/// </summary>
/// <param name="photographs">
/// Returns the texture with the image of a sprite, upside down like a render texture. Returns null if there is none, or none yet.
/// </param>
public sealed partial class InterfacePainter(Func<Sprite, Texture2D?> photographs)
{
    /// <summary>
    /// Fraction of a pixel that is added to positions before rounding. Many positions end in a half, which would otherwise be rounded
    /// sometimes up and sometimes down.
    /// </summary>
    const float Uneven = .037f;

    readonly Batch _batch = new();
    readonly InkAtlas _ink = new();
    readonly PictureAtlas _pictures = new();
    readonly List<Appearance> _seen = [];

    int _width, _height;

    // Position, look and mask of the graphic that is currently drawn.
    Matrix3x2 _place;
    float _scale, _alpha, _light, _grey;
    Colour _tint;
    Area _clip;

    /// <summary>Number of draw calls that the latest frame needed.</summary>
    public int DrawCalls => _batch.DrawCalls;

    /// <summary>Number of pixel rows that were drawn in the latest frame.</summary>
    public int RowsDrawn => _batch.RowsDrawn;

    /// <summary>Whether the interface covers the whole world. Only correct between <see cref="Prepare"/> and <see cref="Draw"/>.</summary>
    public bool HidesWorld => _batch.Hides(_width, _height);

    /// <summary>
    /// Collects everything that is visible, for a render target of this size in pixels. Must not be called while a render target is open.
    /// </summary>
    public void Prepare(int width, int height)
    {
        (_width, _height) = (width, height);
        Collect();
        if (_pictures.IsFull)
        {
            // The atlas hasn't been created yet, or is full. So it is emptied and filled again with the images that are visible now.
            _pictures.Empty();
            _batch.Clear();
            _batch.ForgetKept();
            Collect();
        }
        _pictures.Paint();
    }

    /// <summary>Draws the prepared interface into the open render target.</summary>
    /// <param name="isAlone">Whether the target is the window, and no world was drawn into it in this frame.</param>
    public void Draw(bool isAlone = false) =>
        _batch.Draw(_width, _height, _ink.Texture, _pictures.Texture, mayKeep: isAlone && Batch.IsPlain && Chip.KeepsPicture);

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void Collect()
    {
        Appearances.Collect(_seen);
        float ratio = Input.ScreenSize.X > 0 ? _width / Input.ScreenSize.X : 1;
        foreach (ref readonly var one in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(_seen))
        {
            var bounds = one.Graphic.Rect.Area;
            // Skips images and texts outside of their mask. Other graphics, such as light and particles, may be visible beyond their
            // rectangle, so they aren't skipped.
            if (one.Graphic is Image or Label && one.Clip.Overlap(bounds.Grow(12).Through(one.ToPixel)) is not { Width: > 0, Height: > 0 })
                continue;
            Begin(one, ratio);
            Paint(one.Graphic, one.Sink);
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void Begin(in Appearance one, float ratio)
    {
        const float DimLight = .62f, DimWords = .84f, DimGrey = .55f;
        _place = one.ToPixel * Matrix3x2.CreateScale(ratio);
        // Scrolled content is moved by whole rows of pixels, so that its rows are recognised in the next frame. The scrolled distance is
        // rounded separately, so that all graphics move at the same moment.
        if (Batch.IsPlain && one.Scrolled != 0)
            _place.M32 = MathF.Round(one.Scrolled * ratio) + MathF.Round(_place.M32 - one.Scrolled * ratio + Uneven);
        _scale = MathF.Sqrt(MathF.Abs(_place.GetDeterminant()));
        _alpha = one.Alpha;
        // Text stays brighter on a disabled button, so that it can be read.
        _light = float.Lerp(1, one.Graphic is Label ? DimWords : DimLight, one.Dim);
        _grey = MathF.Max(one.Dim * DimGrey, one.Graphic.Material?.GetFloat("_Grey") ?? 0);
        _tint = one.Graphic.Colour;
        _clip = new(one.Clip.X * ratio, one.Clip.Y * ratio, one.Clip.Width * ratio, one.Clip.Height * ratio);
        _batch.Continue(_clip, _pictures.Texture);
    }

    void Paint(Graphic graphic, float sink)
    {
        switch (graphic)
        {
            case Image image:
                Paint(image, sink);
                break;
            case Label label:
                Paint(label);
                break;
            case Polyline line:
                Paint(line);
                break;
            case Rays rays:
                Paint(rays);
                break;
            case CanvasParticles particles:
                Paint(particles);
                break;
        }
    }

    void Paint(Image image, float sink)
    {
        var area = image.Rect.Area;
        if (image.Material is { } material && material.Shader == Engine.Shader.ScreenEdge)
        {
            Paint(material, area);
            return;
        }
        if (image is { Form: ImageForm.Filled, Fill: < 1 })
        {
            if (image.Fill <= 0)
                return;
            // A bar gets shorter and keeps its round end. All other images are cut off.
            if (image is { Sprite: Piece, FillWay: FillWay.LeftToRight })
                area = area with { Width = MathF.Max(MathF.Min(area.Height, area.Width), area.Width * image.Fill) };
            else
                Cut(area, image.FillWay, image.Fill);
        }
        Paint(image.Sprite, area, sink, image.Outline, image.Form == ImageForm.Stretched);
        _cuts.Clear();
        if (image.Get<ShineEffect>() is { IsEnabled: true, Place: { } place } shine)
            Shine(image.Sprite, area, place, shine.Colour, sink);
    }

    void Paint(Sprite? sprite, Area area, float sink = 0, float outline = 0, bool stretched = false)
    {
        switch (sprite)
        {
            case null:
                Box(area, 0, Colour.White, Colour.White);
                break;
            case Piece piece:
                Paint(piece, area, sink);
                break;
            case Sign sign:
                Paint(sign, Square(area), outline);
                break;
            case Collage collage:
                Paint(collage, area, sink);
                break;
            case PortraitSprite portrait:
                Bust(portrait, area);
                break;
            case ModelSprite model:
                Paint(model, stretched ? area : Square(area));
                break;
            default:
                if (photographs(sprite) is { } picture)
                    Paint(picture, stretched ? area : Fitted(area, picture));
                break;
        }
    }

    void Paint(Piece piece, Area area, float sink)
    {
        for (int i = 0; i < piece.Fields.Count; i++)
            Paint(piece.Fields[i], area, sink);
    }

    void Paint(in Field field, Area area, float sink)
    {
        var (left, right, top, bottom) = field.Inset;
        float height = MathF.Min((area.Height - top - bottom) * field.HeightShare, field.MostHeight), width = area.Width - left - right;
        if (width <= 0 || height <= 0 || field.IsOrnament && Batch.IsPlain)
            return;
        float y = area.Top - top - height - (field.IsFace ? sink * Appearances.SinkDepth : 0);
        var place = new Area(area.X + left, y, width, height);
        if (field.IsGlow)
            Glow(place, field.Top);
        else if (field.Around > 0)
            Hole(place, field);
        else
            Box(place, field.Radius, field.Top, field.Bottom, field.Softness);
    }

    void Paint(Sign sign, Area area, float outline)
    {
        var (ink, middle, size) = (_ink.Sign(sign), area.Middle, area.Width);
        if (outline > 0 && !(Batch.IsPlain && _batch.IsDarkAt(Place(middle.X, middle.Y))))
            Stroke(ink, middle - new Vector2(0, outline * .3f), size, InkAtlas.SignPixels, Colour.Ink, Colour.Ink, outline / size);
        // A sign with an outline looks solid, so it gets a little darker towards the bottom.
        Stroke(ink, middle, size, InkAtlas.SignPixels, Colour.White, outline > 0 ? Colour.White.Shade(.8f) : Colour.White, 0);
    }

    void Paint(Collage collage, Area area, float sink)
    {
        var (place, scale, tint) = (_place, _scale, _tint);
        float growth = MathF.Min(area.Width / collage.Size.X, area.Height / collage.Size.Y);
        _place = Matrix3x2.CreateScale(growth) * Matrix3x2.CreateTranslation(area.Middle - collage.Size * growth / 2) * place;
        _scale *= growth;
        for (int i = 0; i < collage.Parts.Count; i++)
        {
            var part = collage.Parts[i];
            _tint = new(tint.R * part.Colour.R, tint.G * part.Colour.G, tint.B * part.Colour.B, tint.A * part.Colour.A);
            Paint(part.Sprite, part.Place, sink, part.Outline);
        }
        (_place, _scale, _tint) = (place, scale, tint);
    }

    /// <summary>Draws an image that isn't in the atlas, such as the view of a camera.</summary>
    void Paint(in Texture2D photograph, Area area)
    {
        _batch.Continue(_clip, photograph.Id);
        Picture(area, new(0, 1), new(1, 0));
        _batch.Continue(_clip, _pictures.Texture);
    }

    void Paint(ModelSprite model, Area area)
    {
        if (Batch.IsPlain && Stamp(model, area))
            return;
        if (Outlined(model, area.Width) is { } picture)
            Picture(area.Grow(picture.Margin * area.Width), picture.From, picture.To);
    }

    /// <summary>
    /// Draws an image from the atlas without scaling it. This is faster, but the image can be up to 4 pixels larger or smaller than its
    /// area. Returns false and draws nothing if the area is too small or too large for this, rotated or stretched.
    /// </summary>
    bool Stamp(ModelSprite model, Area area)
    {
        const float Least = 64, Most = 200, Step = 8;
        float size = area.Width * _scale;
        Vector2 low = Place(area.X, area.Top), high = Place(area.Right, area.Y);
        if (size is < Least or > Most || Vector2.Distance(high - low, new(size)) > .5f)
            return false;
        if (Outlined(model, area.Width, (int)(MathF.Round(size / Step) * Step)) is not { } picture)
            return true;
        float empty = MathF.Floor(size * Studio.EmptyShare);
        var inwards = new Vector2(empty, -empty);
        Vector2 from = picture.From * PictureAtlas.Size + inwards, to = picture.To * PictureAtlas.Size - inwards;
        low = Vector2.Round((low + high - new Vector2(to.X - from.X)) / 2 + new Vector2(Uneven));
        high = low + new Vector2(to.X - from.X);
        uint colour = Paint(Colour.White), way = Way(Batch.Kind.Stamp);
        Emit(
            new(low, from, default, colour, way), new(new(high.X, low.Y), new(to.X, from.Y), default, colour, way),
            new(high, to, default, colour, way), new(new(low.X, high.Y), new(from.X, to.Y), default, colour, way));
        return true;
    }

    /// <summary>
    /// Draws a portrait that stands on the lower edge of its area. In a wide area, a part of the chest is cut off, so that the portrait
    /// fills more of the width.
    /// </summary>
    void Bust(PortraitSprite portrait, Area area)
    {
        const float MostWidth = 1.35f, Fade = .09f;
        float size = MathF.Min(area.Width, area.Height * MostWidth), seen = MathF.Min(size, area.Height);
        if (Outlined(portrait, size) is not { } picture)
            return;
        // Leaves out the margin, so that the shoulders and their outline end at the edge.
        var margin = (picture.To - picture.From) * (picture.Margin / (1 + 2 * picture.Margin));
        var (from, to) = (picture.From + margin, picture.To - margin);
        to.Y = float.Lerp(from.Y, to.Y, seen / size);
        // Ears and shoulders may reach beyond the image. Both sides fade out, so that nothing looks cut off.
        Strip(0, Fade, 0, 1);
        Strip(Fade, 1 - Fade, 1, 1);
        Strip(1 - Fade, 1, 1, 0);

        void Strip(float left, float right, float leftCover, float rightCover) =>
            Picture(new(area.Middle.X + size * (left - .5f), area.Y, size * (right - left), seen),
                new(float.Lerp(from.X, to.X, left), from.Y), new(float.Lerp(from.X, to.X, right), to.Y), leftCover, rightCover);
    }

    /// <summary>
    /// Returns the outlined image of a model from the atlas, or null if there is none yet. Requests the model's rendering at every call,
    /// even if the atlas already has the image. Otherwise, the rendering could be removed from memory, and would have to be made again when
    /// the atlas is refilled.
    /// </summary>
    PictureAtlas.Picture? Outlined(Sprite sprite, float width, int? pixels = null)
    {
        float outline = Math.Clamp(.3f + width * .017f, .5f, 1.8f);
        return _pictures.Find(Subject.Of(sprite)!.Value, photographs(sprite), pixels ?? PictureAtlas.PixelsFor(width * _scale),
            outline * _scale);
    }

    static Area Square(Area area)
    {
        float size = MathF.Min(area.Width, area.Height);
        return new(area.Middle.X - size / 2, area.Middle.Y - size / 2, size, size);
    }

    static Area Fitted(Area area, in Texture2D picture)
    {
        float scale = MathF.Min(area.Width / picture.Width, area.Height / picture.Height);
        Vector2 size = new Vector2(picture.Width, picture.Height) * scale, corner = area.Middle - size / 2;
        return new(corner.X, corner.Y, size.X, size.Y);
    }
}
