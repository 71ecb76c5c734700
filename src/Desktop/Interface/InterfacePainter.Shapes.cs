using System.Runtime.CompilerServices;
using Kind = Desktop.Interface.Batch.Kind;
using Point = Desktop.Interface.Batch.Point;

namespace Desktop.Interface;

/// <summary>Draws the basic shapes of the interface, such as boxes and letters, and can cut off parts of them.</summary>
public sealed partial class InterfacePainter
{
    /// <summary>A straight cut through a point, in pixels. Everything on the side of the normal remains.</summary>
    readonly record struct CutLine(Vector2 On, Vector2 Normal);

    /// <summary>
    /// Cuts for everything that is drawn next. Each entry leaves one part, which lies on the inner side of both cuts. If the list is empty,
    /// nothing is cut.
    /// </summary>
    readonly List<(CutLine first, CutLine second)> _cuts = [];

    // Buffers for the corners of a rectangle before and after a cut. After two cuts, a rectangle has at most six corners.
    readonly Point[] _corners = new Point[8], _cutCorners = new Point[8];

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void Box(Area area, float radius, Colour top, Colour bottom, float softness = 0)
    {
        var half = area.Size / 2 * _scale;
        float soft = MathF.Max(1, softness * _scale), beyond = soft / 2 + .5f;
        var box = new Vector4(half, MathF.Min(radius * _scale, MathF.Min(half.X, half.Y)), soft);
        Field(Kind.Box, area.Grow(beyond / _scale), half + new Vector2(beyond), box, Paint(top), Paint(bottom));
    }

    /// <summary>Draws the opposite of a box: the inside is empty, and the colours cover the area around it.</summary>
    void Hole(Area area, in Field field)
    {
        Vector2 half = area.Size / 2 * _scale, whole = half + new Vector2(field.Around * _scale);
        var box = new Vector4(half, MathF.Min(field.Radius * _scale, MathF.Min(half.X, half.Y)), -MathF.Max(1, field.Softness * _scale));
        Field(Kind.Box, area.Grow(field.Around), whole, box, Paint(field.Top), Paint(field.Bottom));
    }

    /// <summary>Draws a soft light, strongest in the middle.</summary>
    void Glow(Area area, Colour colour)
    {
        var half = area.Size / 2 * _scale;
        uint light = Paint(colour, adds: true);
        Field(Kind.Glow, area, half, new(half, 0, 0), light, light);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void Field(Kind kind, Area area, Vector2 half, Vector4 box, uint top, uint bottom)
    {
        uint way = Way(kind);
        Emit(
            new(Place(area.X, area.Top), new(-half.X, -half.Y), box, top, way), new(Place(area.Right, area.Top), new(half.X, -half.Y), box, top, way),
            new(Place(area.Right, area.Y), half, box, bottom, way), new(Place(area.X, area.Y), new(-half.X, half.Y), box, bottom, way));
    }

    /// <summary>
    /// Draws a part of a texture. <paramref name="from"/> is the upper left corner of this part, <paramref name="to"/> the lower right one.
    /// </summary>
    void Picture(Area area, Vector2 from, Vector2 to, float leftCover = 1, float rightCover = 1)
    {
        uint left = Paint(Colour.White.Cover(leftCover)), right = Paint(Colour.White.Cover(rightCover)), way = Way(Kind.Picture);
        Emit(
            new(Place(area.X, area.Top), from, default, left, way), new(Place(area.Right, area.Top), new(to.X, from.Y), default, right, way),
            new(Place(area.Right, area.Y), to, default, right, way), new(Place(area.X, area.Y), new(from.X, to.Y), default, left, way));
    }

    /// <summary>Draws a letter or sign with its origin at a point.</summary>
    /// <param name="size">Text size, or size of the sign, in units.</param>
    /// <param name="grow">Width by which the letter is enlarged to form an outline, as a share of the size.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void Stroke(in InkAtlas.Ink ink, Vector2 origin, float size, int pixels, Colour top, Colour bottom, float grow)
    {
        if (ink.IsEmpty)
            return;
        const float Edge = 128 / 255f, Slope = 127 / 255f;
        // The texture stores distances to the letter's edge. This is how much the stored value changes from one pixel of the window to the
        // next.
        float step = pixels / (size * _scale) / InkAtlas.Spread * Slope;
        float reach = MathF.Min(grow * pixels / InkAtlas.Spread, .95f);
        // Width of the margin's empty part, in pixels of the texture. This part is cut off, because drawing it takes time.
        float spare = MathF.Max(0, (1 - reach - step / Slope / 2) * InkAtlas.Spread);
        var box = new Vector4(Edge - reach * Slope, 1 / step, 0, 0);
        var area = new Area(origin.X + ink.Place.X * size, origin.Y + ink.Place.Y * size, ink.Place.Width * size, ink.Place.Height * size)
            .Grow(-spare / pixels * size);
        Vector2 from = ink.From + new Vector2(spare / InkAtlas.Size), to = ink.To - new Vector2(spare / InkAtlas.Size);
        uint high = Paint(top), low = top == bottom ? high : Paint(bottom), way = Way(Kind.Ink);
        Emit(
            new(Place(area.X, area.Top), from, box, high, way), new(Place(area.Right, area.Top), new(to.X, from.Y), box, high, way),
            new(Place(area.Right, area.Y), to, box, low, way), new(Place(area.X, area.Y), new(from.X, to.Y), box, low, way));
    }

    void Emit(in Point a, in Point b, in Point c, in Point d)
    {
        if (_cuts.Count == 0)
        {
            _batch.Add(a, b, c, d);
            return;
        }
        foreach (var (first, second) in _cuts)
        {
            (_corners[0], _corners[1], _corners[2], _corners[3]) = (a, b, c, d);
            int count = Slice(_corners, 4, first, _cutCorners);
            count = Slice(_cutCorners, count, second, _corners);
            _batch.Add(_corners.AsSpan(0, count));
        }
    }

    static int Slice(Point[] from, int count, in CutLine line, Point[] into)
    {
        int kept = 0;
        for (int i = 0; i < count; i++)
        {
            ref readonly var here = ref from[i];
            ref readonly var next = ref from[(i + 1) % count];
            float side = Vector2.Dot(here.Place - line.On, line.Normal), after = Vector2.Dot(next.Place - line.On, line.Normal);
            if (side >= 0)
                into[kept++] = here;
            if (side >= 0 != after >= 0)
                into[kept++] = Point.Between(here, next, side / (side - after));
        }
        return kept;
    }

    /// <summary>Limits everything that is drawn next to a share of the area, until <see cref="_cuts"/> is cleared.</summary>
    void Cut(Area area, FillWay way, float share)
    {
        Vector2 middle = Place(area.Middle.X, area.Middle.Y);
        Vector2 right = Vector2.Normalize(Vector2.TransformNormal(Vector2.UnitX, _place)),
            up = Vector2.Normalize(Vector2.TransformNormal(Vector2.UnitY, _place));
        if (way != FillWay.Clockwise)
        {
            var (from, inwards) = way switch
            {
                FillWay.LeftToRight => (Place(area.X + area.Width * share, area.Y), -right),
                FillWay.RightToLeft => (Place(area.Right - area.Width * share, area.Y), right),
                FillWay.BottomToTop => (Place(area.X, area.Y + area.Height * share), -up),
                _ => (Place(area.X, area.Top - area.Height * share), up),
            };
            _cuts.Add((new(from, inwards), new(from, inwards)));
            return;
        }
        // Clockwise from the top: first the right half, then the left one.
        var (sine, cosine) = MathF.SinCos(share * MathF.Tau);
        var edge = new CutLine(middle, -(right * cosine - up * sine));
        var start = new CutLine(middle, right);
        if (share > .5f)
        {
            _cuts.Add((start, start));
            start = new(middle, -right);
        }
        _cuts.Add((start, edge));
    }

    /// <summary>Draws a bright, slanted band across a sprite. The band is only visible within the sprite's shape.</summary>
    void Shine(Sprite? sprite, Area area, float share, Colour colour, float sink)
    {
        const float Slant = .45f;
        float band = MathF.Max(10, area.Width * .16f), reach = area.Height * Slant + band;
        float x = float.Lerp(area.X - reach, area.Right + reach, share);
        Vector2 right = Vector2.Normalize(Vector2.TransformNormal(new(1, -Slant), _place));
        var (tint, light) = (_tint, _light);
        (_tint, _light) = (colour, -1);
        for (int i = 0; i < 3; i++)
        {
            // Draws three strips of different widths on top of each other, so that the edges look soft.
            float wide = band * (1 - i * .3f);
            _cuts.Add((new(Place(x - wide / 2, area.Middle.Y), right), new(Place(x + wide / 2, area.Middle.Y), -right)));
            _tint = colour with { A = colour.A * .4f };
            if (sprite is Piece piece)
            {
                Paint(FaceOf(piece) with { Top = Colour.White, Bottom = Colour.White }, area, sink);
            }
            else
            {
                Paint(sprite, area);
            }
            _cuts.Clear();
        }
        (_tint, _light) = (tint, light);
    }

    /// <summary>
    /// Returns the first field that is marked as the front of a piece. If there is none, returns the second field, or the only one.
    /// </summary>
    static Field FaceOf(Piece piece)
    {
        for (int i = 0; i < piece.Fields.Count; i++)
        {
            if (piece.Fields[i].IsFace)
                return piece.Fields[i];
        }
        return piece.Fields[Math.Min(1, piece.Fields.Count - 1)];
    }

    Vector2 Place(float x, float y) => Vector2.Transform(new(x, y), _place);

    /// <summary>
    /// Returns a colour with the tint, opacity and brightness of the current object. If the colour only adds light, its alpha is 0.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    uint Paint(Colour colour, bool adds = false)
    {
        // A negative brightness marks additive drawing. The brightness itself is the absolute value.
        adds |= _light < 0;
        float cover = colour.A * _tint.A * _alpha, light = cover * MathF.Abs(_light);
        uint r = Byte(colour.R * _tint.R * light), g = Byte(colour.G * _tint.G * light), b = Byte(colour.B * _tint.B * light);
        return r | g << 8 | b << 16 | (adds ? 0 : Byte(cover) << 24);
    }

    uint Way(Kind kind) => (uint)kind | Byte(_grey) << 8;

    static uint Byte(float value) => (uint)(Math.Clamp(value, 0, 1) * 255 + .5f);
}
