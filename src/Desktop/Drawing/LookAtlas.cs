/*
 * Fills one square texture with a grid of images computed pixel by pixel, and hands out the
 * texture coordinates of each image. The constructor paints the cells in parallel into a byte
 * array, then uploads it, so it needs an open window with a graphics context. For each pixel,
 * Paint turns a position into brightness and opacity, and passes cells it has no case for to
 * PaintSign. A look's numeric value is its cell number both when painting and in Of, so the two
 * agree without a table.
 */
using Raylib_cs;

namespace Desktop.Drawing;

/// <summary>A texture with images for particles and other effects. The images are calculated by code.</summary>
sealed unsafe class LookAtlas
{
    /// <summary>
    /// Cells are numbered row by row from the top left, so the texture is 1152 pixels wide and
    /// cells 34 and 35 end the last row. A look with either of these values would get the plain
    /// disc or the white square instead of its own image.
    /// </summary>
    const int Size = 192, Across = 6, DiscCell = 34, SolidCell = 35;

    /// <summary>Colour of <see cref="ParticleLook.Fire"/> around its white core.</summary>
    static readonly Vector3 Flame = new(1, .5f, .09f);

    public readonly uint Texture;

    /// <summary>A white spot in the texture, for surfaces with a plain colour.</summary>
    public static readonly Cell Solid = Middle(SolidCell);

    public static readonly Cell Glow = Whole((int)ParticleLook.Glow), Disc = Whole(DiscCell);

    public static Cell Of(ParticleLook look) => Whole((int)look);

    public LookAtlas()
    {
        var pixels = new byte[Size * Across * Size * Across * 4];
        // Cells can be painted at the same time without locks because each one writes only to its
        // own square of the array. Painting must therefore not change shared state.
        Parallel.For(0, Across * Across, cell =>
        {
            for (int y = 0; y < Size; y++)
            {
                for (int x = 0; x < Size; x++)
                {
                    // Position within the image, from about -1 to 1, y up. Most images leave the border empty, so that their neighbours
                    // aren't visible at the edge.
                    var at = new Vector2(x + .5f - Size / 2, Size / 2 - y - .5f) / (Size / 2 - 3);
                    // The outermost pixel centres lie at 95.5 / 93, about 1.03, so a shape that
                    // ends at 1 stops roughly three pixels before the edge of its cell.
                    var (tone, cover) = Paint(cell, at);
                    // For cell 8, row 1 and column 2, the first pixel is (192 * 1152 + 384) * 4 =
                    // byte 886272.
                    int pixel = ((cell / Across * Size + y) * Size * Across + cell % Across * Size + x) * 4;
                    var paint = cell == (int)ParticleLook.Fire ? Vector3.Lerp(Flame, Vector3.One, tone) : new(tone);
                    for (int i = 0; i < 3; i++)
                        pixels[pixel + i] = (byte)(Math.Clamp(paint[i], 0, 1) * 255);
                    // The clamp matters: the middle of the star has an opacity of 1.35, which
                    // doesn't fit into a byte. Colour isn't multiplied by opacity, so white images
                    // stay white where they fade out.
                    pixels[pixel + 3] = (byte)(Math.Clamp(cover, 0, 1) * 255);
                }
            }
        });
        fixed (byte* first = pixels)
            Texture = Rlgl.LoadTexture(first, Size * Across, Size * Across, PixelFormat.UncompressedR8G8B8A8, 1);
        int mipmaps = 0;
        // Mipmaps are derived from the uploaded picture, so this must follow the upload. The
        // number of levels is written to the variable, which isn't needed further.
        Rlgl.GenTextureMipmaps(Texture, Size * Across, Size * Across, PixelFormat.UncompressedR8G8B8A8, &mipmaps);
        Chip.Smooth(Texture, hasMipmaps: true);
    }

    static Cell Whole(int cell)
    {
        // One pixel is cut off on each side, so that smoothing at full size doesn't mix in the
        // neighbouring image. Cell 8 starts at 2/6 + 1/1152 from the left and 1/6 + 1/1152 from
        // the top.
        const float Part = 1f / Across, Border = 1f / (Size * Across);
        float x = cell % Across * Part, y = cell / Across * Part;
        return new(x + Border, y + Border, x + Part - Border, y + Part - Border);
    }

    /// <summary>
    /// Returns a cell without any extent. All corners of a surface then read the same point, which
    /// is 96 pixels away from the neighbouring images.
    /// </summary>
    static Cell Middle(int cell)
    {
        var whole = Whole(cell);
        float x = (whole.Left + whole.Right) / 2, y = (whole.Top + whole.Bottom) / 2;
        return new(x, y, x, y);
    }

    /// <summary>Returns the brightness and the opacity of an image at a position.</summary>
    static (float tone, float cover) Paint(int cell, Vector2 at)
    {
        float far = at.Length();
        // Turns a depth inside a shape into opacity: 0 at the outline or outside, 1 from the depth
        // given by soft, by default almost four pixels. The smaller of two depths gives the
        // overlap of two shapes, the larger one their union.
        float Edge(float distance, float soft = .04f) => Math.Clamp(distance / soft, 0, 1);
        switch (cell)
        {
            case (int)ParticleLook.Glow:
                return (1, MathF.Pow(Math.Clamp(1 - far, 0, 1), 1.35f));
            case (int)ParticleLook.Spark:
                float thin = .32f * MathF.Pow(Math.Clamp(1 - MathF.Abs(at.Y), 0, 1), .8f);
                // The width shrinks to 0 at the top and bottom, where the division must be
                // avoided. The factor 1.25 makes the inner fifth fully opaque.
                return (1, thin <= 0 ? 0 : Math.Clamp(1.25f * (1 - MathF.Abs(at.X) / thin), 0, 1));
            case (int)ParticleLook.Band:
                return (1, Edge(MathF.Min(1 - far, far - .83f), .012f));
            case (int)ParticleLook.Bat:
                // A bat: wings with a scalloped lower edge, and a body with two ears.
                float span = MathF.Abs(at.X), above = .08f + .85f * span - .62f * span * span - at.Y;
                // The sine is 0 at about 0, .33, .67 and 1, which gives each wing three arches
                // with points between them.
                float below = at.Y + .34f - .62f * span - .16f * MathF.Abs(MathF.Sin(span * 9.4f));
                float body = MathF.Max(.16f - new Vector2(at.X, at.Y * .5f + .02f).Length(),
                    MathF.Min(.42f - at.Y - MathF.Abs(span - .09f) * 4, at.Y));
                return (1, Edge(MathF.Max(MathF.Min(above, below), body)));
            case (int)ParticleLook.Shard:
                // A splinter with two flat sides, one of them brighter.
                float inside = MathF.Min(.62f - MathF.Abs(at.X) * 1.1f - at.Y * .62f, at.Y + .75f + at.X * .25f);
                return (at.X + at.Y * .2f < 0 ? 1 : .72f, Edge(inside));
            case (int)ParticleLook.Smoke:
                float ragged = .62f + .38f * Noise(at.X * 2.6f + 7, at.Y * 2.6f + 3);
                return (.82f + .18f * Math.Clamp(at.Y - at.X * .4f, -1, 1), MathF.Min(1, 1.9f * MathF.Max(0, ragged - far)));
            case (int)ParticleLook.Star:
                // The sum is 1 on a curve with four tips on the axes that bends inwards to (.25,
                // .25) on the diagonal.
                float point = MathF.Sqrt(MathF.Abs(at.X)) + MathF.Sqrt(MathF.Abs(at.Y));
                return (1, Math.Clamp((1 - point) * 3, 0, 1) + .35f * MathF.Max(0, 1 - far * 2.2f));
            case (int)ParticleLook.Coin:
                // The square in the middle is only brighter. It isn't cut out, since the opacity
                // depends on the outer circle alone.
                float hole = MathF.Max(MathF.Abs(at.X), MathF.Abs(at.Y));
                return (far > .8f ? .72f : hole < .3f ? 1 : .88f, Edge(.98f - far));
            case (int)ParticleLook.Leaf:
                float half = .46f * (1 - at.Y * at.Y) - MathF.Abs(at.X);
                return (MathF.Abs(at.X) < .04f ? .66f : at.X < 0 ? 1 : .84f, Edge(half));
            case (int)ParticleLook.Ring:
                // The ring is sharp on the outside and soft on the inside, like a wave that spreads.
                return (1, far > .9f ? Edge(.97f - far, .06f) : MathF.Pow(Math.Clamp((far - .62f) / .28f, 0, 1), 3));
            case DiscCell:
                return (1, Edge(.98f - far));
            case SolidCell:
                return (1, 1);
            default:
                return PaintSign((ParticleLook)cell, at, far);
        }
    }

    /// <summary>
    /// Returns the brightness and the opacity of an image at a position. Used for images that <see cref="Paint"/> doesn't calculate itself.
    /// </summary>
    static (float tone, float cover) PaintSign(ParticleLook look, Vector2 at, float far)
    {
        const float Soft = .035f;
        static float Inside(float depth) => Math.Clamp(depth / Soft, 0, 1);
        var (x, y) = (at.X, at.Y);
        float side = MathF.Abs(x);
        switch (look)
        {
            case ParticleLook.Slash:
                // A crescent from the left over the top to the right. Both ends are thin, and it is widest a little past its middle.
                float along = (MathF.Atan2(x, y) / MathF.PI + .6f) / 1.05f;
                // The angle runs clockwise from the top, so the crescent spans -108 to 81 degrees.
                // Leaving here also keeps negative numbers out of the power below, which would
                // yield NaN.
                if (along is <= 0 or >= 1)
                    return (1, 0);
                float broad = .22f * MathF.Sin(MathF.PI * MathF.Pow(along, 1.4f));
                // The factor 2 makes the edge sharper.
                return (1, Inside(2 * MathF.Min(.97f - far, far - .97f + broad)));
            case ParticleLook.Bolt:
                float near = Nearest(at, [new(.1f, 1), new(-.3f, .52f), new(.24f, .3f), new(-.2f, -.12f), new(.26f, -.34f), new(0, -1)]);
                float twig = Nearest(at, [new(.24f, .3f), new(.66f, .02f), new(.5f, -.3f)]);
                // The last factor fades the shine towards the top and bottom, so that it isn't cut
                // off at the edge of the image. Adding .12 makes the twig shine less than the main
                // bolt.
                float shine = .45f * MathF.Pow(MathF.Max(0, 1 - MathF.Min(near, twig + .12f) / .42f), 2) * MathF.Min(1, (1 - MathF.Abs(y)) * 6);
                return (1, MathF.Max(Inside(.085f - near), Inside(.045f - twig)) + shine);
            case ParticleLook.Flame or ParticleLook.Fire:
                float height = (y + 1) / 2, lean = .16f * MathF.Sin(height * 5) * height;
                float wide = 1.25f * MathF.Pow(height, .55f) * MathF.Pow(MathF.Max(0, 1 - height), .95f) - MathF.Abs(x - lean);
                // For fire, the tone is the share of white in the core. It starts at a depth of
                // about .11 at the bottom and .28 at the tip, so the core narrows upwards.
                return (look == ParticleLook.Fire ? Math.Clamp(wide * 8 - .9f - height * 1.3f, 0, 1) : .78f + .22f * Math.Clamp(wide * 3, 0, 1),
                    Inside(wide));
            case ParticleLook.Flake:
                float arm = MathF.Atan2(y, x) / (MathF.PI / 3);
                // Folds all directions into 0 to 30 degrees from the nearest arm, so one arm with
                // twigs on one side draws all six. For example, 100 degrees is 1.67 sectors, .33
                // from the nearest whole number, and becomes 20 degrees.
                arm = MathF.Abs(arm - MathF.Round(arm)) * (MathF.PI / 3);
                var folded = new Vector2(MathF.Cos(arm), MathF.Sin(arm)) * far;
                float ice = MathF.Min(DistanceToStretch(folded, default, new(.94f, 0)),
                    MathF.Min(DistanceToStretch(folded, new(.5f, 0), new(.74f, .24f)), DistanceToStretch(folded, new(.2f, 0), new(.36f, .16f))));
                return (1, Inside(.085f - ice));
            case ParticleLook.Beam:
                float risen = (y + 1) / 2;
                return (1, MathF.Pow(MathF.Max(0, 1 - side), 1.7f) * MathF.Pow(1 - risen, 1.25f) * MathF.Min(1, risen * 14));
            case ParticleLook.Rune:
                float star = MathF.Min(Triangle(at), Triangle(-at));
                float circles = MathF.Max(Inside(.045f - MathF.Abs(far - .93f)), Inside(.022f - MathF.Abs(far - .78f)));
                return (1, MathF.Max(circles, Inside(.026f - star)) + .12f * MathF.Max(0, 1 - far));
            case ParticleLook.Cracks:
                float crack = 0;
                for (int i = 0; i < 7; i++)
                {
                    // Seven steps of .9 radians are almost a full turn, so the cracks are spread
                    // evenly. Their irregular lengths and bends come from sines of the index,
                    // which makes the image the same each time.
                    var way = new Vector2(MathF.Cos(i * .9f + .3f), MathF.Sin(i * .9f + .3f));
                    var across = new Vector2(-way.Y, way.X);
                    float length = .72f + .25f * MathF.Sin(i * 2.4f);
                    var knee = way * length * .36f + across * .09f * MathF.Sin(i * 5 + 1);
                    var bend = way * length * .68f - across * .1f * MathF.Sin(i * 3 + 2);
                    var end = way * length;
                    float gap = Nearest(at, [default, knee, bend, end]);
                    gap = MathF.Min(gap, DistanceToStretch(at, bend, bend + (way + across * (i % 2 == 0 ? 1 : -1)) * .16f) + .025f);
                    // The crack's half width shrinks from .062 in the centre to about .009 at a
                    // distance of 1.
                    crack = MathF.Max(crack, Inside(.062f * (1 - far * .85f) - gap));
                }
                return (1, crack);
            case ParticleLook.Plus:
                return (1, Inside(MathF.Max(MathF.Min(.3f - side, .92f - MathF.Abs(y)), MathF.Min(.92f - side, .3f - MathF.Abs(y)))));
            case ParticleLook.Chevron:
                // This value is constant along lines that fall away from the middle on both sides,
                // so each range of it is one chevron.
                float roof = y + side * .75f;
                return (1, side > .8f ? 0 : MathF.Max(Inside(.17f - MathF.Abs(roof - .62f)), Inside(.17f - MathF.Abs(roof + .08f))));
            case ParticleLook.Bubble:
                float rim = MathF.Pow(Math.Clamp(far / .95f, 0, 1), 5), gleam = MathF.Max(0, 1 - Vector2.Distance(at, new(-.38f, .48f)) / .2f);
                return (1, Inside(.97f - far) * MathF.Min(1, .13f + .75f * rim + gleam));
            case ParticleLook.Drop:
                float tip = (y + 1) / 2;
                return (MathF.Max(0, 1 - Vector2.Distance(at, new(-.2f, -.35f)) / .2f) > 0 ? 1 : .82f,
                    Inside(1.35f * MathF.Pow(tip, .5f) * MathF.Pow(MathF.Max(0, 1 - tip), 1.15f) - side));
            case ParticleLook.Skull:
                float head = MathF.Max(.68f - Vector2.Distance(at, new(0, .24f)), MathF.Min(.4f - side, MathF.Min(y + .86f, .2f - y)));
                float eyes = .2f - Vector2.Distance(new(side, y), new(.29f, .12f)), teeth = MathF.Min(.035f - MathF.Abs(side - .14f), -.5f - y);
                // Eyes and gaps between teeth are holes: their opacity is subtracted from that of
                // the head. Using the distance from the middle axis draws both eyes at once.
                return (1, Inside(head) * (1 - Inside(MathF.Max(eyes, teeth))));
            case ParticleLook.Shout:
                return (1, MathF.Max(Inside(MathF.Min(.2f + .11f * y - side, MathF.Min(.95f - y, y + .3f))),
                    Inside(.22f - Vector2.Distance(at, new(0, -.7f)))));
            case ParticleLook.Shield:
                // Straight sides above and an ellipse below both give a half width of .76 at y =
                // 0, so they join without a step.
                float edge = MathF.Min(.88f - y - side * .12f, y > 0 ? .76f - side : .76f * MathF.Sqrt(MathF.Max(0, 1 - y * y)) - side);
                return (edge < .14f ? 1 : x < 0 ? .74f : .6f, Inside(edge));
            // Cells that belong to no look end up here and stay transparent.
            default:
                return (0, 0);
        }
    }

    /// <summary>
    /// Returns the distance to the closest stretch of a path. The start value 9 exceeds any
    /// distance within an image, and is returned for a path with fewer than two points.
    /// </summary>
    static float Nearest(Vector2 at, ReadOnlySpan<Vector2> path)
    {
        float near = 9;
        for (int i = 1; i < path.Length; i++)
            near = MathF.Min(near, DistanceToStretch(at, path[i - 1], path[i]));
        return near;
    }

    /// <summary>Returns the distance to the sides of a triangle whose tips lie on the inner circle of the rune.</summary>
    static float Triangle(Vector2 at) => Nearest(at, [new(0, .78f), new(-.675f, -.39f), new(.675f, -.39f), new(0, .78f)]);
}
