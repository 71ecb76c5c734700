/*
 * Turns a table of country codes into collages and registers each one as an asset, such as
 * flags/DE. A flag is an ordered list of snippets on a canvas of 36 by 24, where y grows upwards
 * and a later snippet covers an earlier one. Rows, Columns, Cross and Union give lists for the
 * ground and large shapes, and the other helpers give single snippets to lay on top. All helpers
 * end in Box or At, which turn positions into areas. Register then puts an edge below the list and
 * a sheen above it.
 */
namespace Game;

/// <summary>Flags of countries, by the country's code. They are simplified, to be recognisable at the size of a word.</summary>
static class Flags
{
    /// <summary>
    /// Many positions in the table are plain numbers for this size, such as 18, 12 for the middle,
    /// so they don't follow if these values change.
    /// </summary>
    const float Width = 36, Height = 24;

    /// <summary>
    /// Written as 0xRRGGBB, so that the table can mix these names with literal colours. Inside this
    /// class, White is such a number, unlike Colour.White.
    /// </summary>
    const uint White = 0xffffff, Black = 0x1c1c24, Red = 0xd8283c, Deep = 0xb82234, Green = 0x1f9150, Blue = 0x2456b0,
        Navy = 0x1c2f70, Yellow = 0xffce2e, Gold = 0xe8b030;

    // Shapes for flags that are 24 units high and 36 wide. In a shape for the middle of a flag, x goes from -6 to 30. In a shape for the
    // left edge, x goes from 0 to 36.
    static readonly Sign Falling = new("Falling", "M-6 0 L-2.6 0 L30 21.7 L30 24 L26.6 24 L-6 2.3 Z");
    /// <summary>
    /// Mirror image of Falling: each x becomes 24 - x.
    /// </summary>
    static readonly Sign Rising = new("Rising", "M30 0 L26.6 0 L-6 21.7 L-6 24 L-2.6 24 L30 2.3 Z");
    /// <summary>
    /// The left side is 24 high, so at full size it covers the flag's whole left edge.
    /// </summary>
    static readonly Sign Wedge = new("Wedge", "M0 0 L16 12 L0 24 Z");
    /// <summary>
    /// Middle moves x by 6, so the corners lie at 3 and 33, three units from the flag's sides.
    /// </summary>
    static readonly Sign Rhombus = new("Rhombus", "M12 2 L27 12 L12 22 L-3 12 Z");
    /// <summary>
    /// The bar runs to x = 36, beyond the usual 24, to reach the flag's right edge.
    /// </summary>
    static readonly Sign Fork = new("Fork", "M0 0 L5 0 L16 8.6 L36 8.6 L36 15.4 L16 15.4 L5 24 L0 24 Z");
    /// <summary>
    /// Drawn over Fork. Its bar is 4 high and that of Fork 6.8, which leaves a border of 1.4 above
    /// and below.
    /// </summary>
    static readonly Sign NarrowFork = new("Narrow Fork", "M0 1.6 L2.6 1.6 L15.2 10 L36 10 L36 14 L15.2 14 L2.6 22.4 L0 22.4 Z");
    /// <summary>
    /// Symmetrical about x = 12. At size 16 it is about 14.7 wide, which fits between the red sides
    /// of CA.
    /// </summary>
    static readonly Sign Leaf = new("Leaf",
        "M12 2 L14.4 6.4 L17 5.2 L16 10.8 L18.8 8.4 L19.6 10.4 L23 10 L21.6 13.2 L23 14.2 L17.4 18 L17.8 19.6 L12.7 18.8 L12.7 22.5 L11.3 22.5 " +
        "L11.3 18.8 L6.2 19.6 L6.6 18 L1 14.2 L2.4 13.2 L1 10 L4.4 10.4 L5.2 8.4 L8 10.8 L7 5.2 L9.6 6.4 Z");

    /// <summary>
    /// The negative insets let it stick out around the flag. It must be drawn first, or it would
    /// lie over the stripes.
    /// </summary>
    static readonly Piece Edge = new("Edge", new Field(new(-1.1f, -1.1f, -.9f, -1.6f), 1.4f, Theme.Ink));
    /// <summary>
    /// Fades from a fifth of white to nothing, so the colours below stay visible.
    /// </summary>
    static readonly Piece Sheen = new("Sheen", new Field(default, 0, Colour.White.Cover(.2f), Colour.White.Cover(0)));

    /// <summary>
    /// Must stay below the signs, because static fields are set in the order of the text, and a
    /// sign that is still null would give a plain box. Repeating a colour widens its stripe: ES has
    /// four rows of 6, so its yellow is 12 high. Shapes can also be cut out by covering: in TR, a
    /// red disc from x = 11 to 20.6 leaves a crescent of the white one from 8 to 20. A code entered
    /// twice would silently replace the first entry.
    /// </summary>
    static readonly Dictionary<string, Snippet[]> Countries = new()
    {
        ["AR"] = [.. Rows(0x74b4e8, White, 0x74b4e8), Disc(Gold, 18, 12, 3)],
        ["AT"] = Rows(Red, White, Red),
        ["AU"] = [.. Rows(Navy), .. Union(18, 12), Star(White, 9, 6, 7), Star(White, 27, 19, 5), Star(White, 22.5f, 13, 5),
            Star(White, 31.5f, 14, 5), Star(White, 27, 5, 5)],
        ["BE"] = Columns(Black, Yellow, Red),
        ["BR"] = [.. Rows(Green), Middle(Rhombus, Yellow), Disc(Blue, 18, 12, 5)],
        ["CA"] = [.. Columns(Red, White, White, Red), At(Leaf, Red, 18, 12, 16)],
        ["CH"] = [.. Rows(Red), At(Signs.Plus, White, 18, 12, 20)],
        ["CN"] = [.. Rows(Red), Star(Yellow, 7.5f, 16, 11), Star(Yellow, 15, 21, 4), Star(Yellow, 17.5f, 17.5f, 4),
            Star(Yellow, 17.5f, 13, 4), Star(Yellow, 15, 9.5f, 4)],
        ["CZ"] = [.. Rows(White, Red), Left(Wedge, Blue)],
        ["DE"] = Rows(Black, Red, Yellow),
        ["DK"] = [.. Rows(Red), .. Cross(White, 4)],
        ["EG"] = [.. Rows(Red, White, Black), At(Signs.Shield, Gold, 18, 12, 7)],
        ["ES"] = [.. Rows(Red, Yellow, Yellow, Red), At(Signs.Shield, Deep, 11, 12, 8)],
        ["FI"] = [.. Rows(White), .. Cross(Blue, 5)],
        ["FR"] = Columns(Blue, White, Red),
        ["GB"] = Union(Width, Height),
        ["GR"] = [.. Rows(0x2f6cc4, White, 0x2f6cc4, White, 0x2f6cc4, White, 0x2f6cc4), Box(0x2f6cc4, 0, 10.3f, 14, 13.7f),
            Box(White, 5.6f, 10.3f, 2.8f, 13.7f), Box(White, 0, 15.8f, 14, 2.8f)],
        ["HU"] = Rows(Red, White, Green),
        ["ID"] = Rows(Red, White),
        ["IE"] = Columns(Green, White, 0xff8a32),
        ["IN"] = [.. Rows(0xff9a3c, White, Green), At(Signs.Cog, Navy, 18, 12, 7)],
        ["IT"] = Columns(Green, White, Red),
        ["JP"] = [.. Rows(White), Disc(Red, 18, 12, 7)],
        ["KR"] = [.. Rows(White), Disc(Red, 18, 12, 6), Disc(Blue, 18, 9.6f, 3.8f), Box(Black, 4, 17, 5, 3.4f),
            Box(Black, 27, 17, 5, 3.4f), Box(Black, 4, 3.6f, 5, 3.4f), Box(Black, 27, 3.6f, 5, 3.4f)],
        ["MX"] = [.. Columns(Green, White, Red), Disc(0x9a6a32, 18, 12, 3.4f), Disc(Green, 18, 10.6f, 1.6f)],
        ["NL"] = Rows(Red, White, Blue),
        ["NO"] = [.. Rows(Red), .. Cross(White, 6), .. Cross(Navy, 3)],
        ["NZ"] = [.. Rows(Navy), .. Union(18, 12), Star(Red, 27, 4.5f, 6), Star(Red, 22.5f, 13, 6), Star(Red, 31.5f, 14, 6), Star(Red, 27, 19.5f, 6)],
        ["PL"] = Rows(White, Red),
        ["PT"] = [.. Columns(Green, Green, Red, Red, Red), Disc(Yellow, 14.4f, 12, 5), At(Signs.Shield, Red, 14.4f, 12, 7)],
        ["RO"] = Columns(Blue, Yellow, Red),
        ["SA"] = [.. Rows(Green), Box(White, 8, 12.5f, 20, 4.5f), Box(White, 9, 6.4f, 18, 1.4f), Box(White, 23.5f, 5.2f, 1.4f, 3.8f)],
        ["SE"] = [.. Rows(Blue), .. Cross(Yellow, 4.6f)],
        ["TH"] = Rows(Red, White, Navy, Navy, White, Red),
        ["TR"] = [.. Rows(Red), Disc(White, 14, 12, 6), Disc(Red, 15.8f, 12, 4.8f), Star(White, 22, 12, 7)],
        ["UA"] = Rows(0x2f78d8, Yellow),
        ["US"] =
        [
            .. Rows(Red, White, Red, White, Red, White, Red), Box(Navy, 0, 10.3f, 16, 13.7f),
            Star(White, 4, 20, 5), Star(White, 12, 20, 5), Star(White, 8, 17, 5), Star(White, 4, 14, 5), Star(White, 12, 14, 5),
        ],
        ["VN"] = [.. Rows(Red), Star(Yellow, 18, 12, 15)],
        ["ZA"] = [.. Rows(Red, Blue), Left(Fork, White), Left(NarrowFork, Green), At(Wedge, Gold, 7, 12, 14), At(Wedge, Black, 5, 12, 10)],
    };

    /// <summary>
    /// Builds the collages at once, not on first use.
    /// </summary>
    public static void Register()
    {
        var whole = new Area(0, 0, Width, Height);
        foreach (var (code, parts) in Countries)
            Assets.Register("flags/" + code,
                new Collage(code, new(Width, Height), [new(Edge, whole, Colour.White), .. parts, new(Sheen, whole, Colour.White)]));
    }

    /// <summary>
    /// Builds horizontal stripes, from top to bottom. Each stripe reaches down to the flag's lower edge, so that no gaps show between the
    /// stripes.
    /// </summary>
    static Snippet[] Rows(params uint[] colours) =>
        [.. colours.Select((colour, i) => Box(colour, 0, 0, Width, Height * (colours.Length - i) / colours.Length))];

    /// <summary>
    /// Each stripe reaches to the right edge and is covered by the next. With three colours, they
    /// start at 0, 12 and 24 and are 36, 24 and 12 wide.
    /// </summary>
    static Snippet[] Columns(params uint[] colours) =>
        [.. colours.Select((colour, i) => Box(colour, Width * i / colours.Length, 0, Width * (colours.Length - i) / colours.Length, Height))];

    /// <summary>Builds a Nordic cross, whose upright bar is left of the middle.</summary>
    static Snippet[] Cross(uint colour, float thickness) =>
        [Box(colour, 13 - thickness / 2, 0, thickness, Height), Box(colour, 0, 12 - thickness / 2, Width, thickness)];

    /// <summary>Builds the British flag, in this size, in the upper left corner.</summary>
    static Snippet[] Union(float width, float height)
    {
        // Scales the bars: 1 for the full flag, .5 for the corner of 18 by 12, whose lower edge is
        // then at 12.
        float unit = height / Height, bottom = Height - height;
        // A square in the middle of the width. The diagonals stick out of it by a quarter of its
        // size on both sides, so they meet the corners only if width is 1.5 times height. For 18
        // by 12, the square starts at x = 3 and the diagonals reach from 0 to 18.
        Area Whole(float size) => new((width - size) / 2, bottom + (height - size) / 2, size, size);
        // The order matters: the white bars cover the crossing of the diagonals, and the red bars,
        // 4.8 units thick on 8, leave 1.6 of white on both sides.
        return
        [
            Box(Navy, 0, bottom, width, height),
            new(Falling, Whole(height), Colour.Hex(White)), new(Rising, Whole(height), Colour.Hex(White)),
            Box(White, width / 2 - 4 * unit, bottom, 8 * unit, height), Box(White, 0, bottom + height / 2 - 4 * unit, width, 8 * unit),
            Box(Red, width / 2 - 2.4f * unit, bottom, 4.8f * unit, height), Box(Red, 0, bottom + height / 2 - 2.4f * unit, width, 4.8f * unit),
        ];
    }

    /// <summary>
    /// Without a sprite, the snippet is a plain rectangle. x and y are its lower left corner.
    /// </summary>
    static Snippet Box(uint colour, float x, float y, float width, float height) => new(null, new(x, y, width, height), Colour.Hex(colour));

    /// <summary>
    /// Takes the centre, unlike Box. A sign at the left edge therefore needs x = size / 2, as the
    /// two small wedges of ZA have.
    /// </summary>
    static Snippet At(Sign sign, uint colour, float x, float y, float size) =>
        new(sign, new(x - size / 2, y - size / 2, size, size), Colour.Hex(colour));

    /// <summary>
    /// The area is 24 by 24 from the lower left corner, so one unit of the sign is one unit of the
    /// flag.
    /// </summary>
    static Snippet Left(Sign sign, uint colour) => At(sign, colour, Height / 2, Height / 2, Height);

    static Snippet Middle(Sign sign, uint colour) => At(sign, colour, Width / 2, Height / 2, Height);

    static Snippet Star(uint colour, float x, float y, float size) => At(Signs.Star, colour, x, y, size);

    /// <summary>
    /// Builds a disc from the sign of a dot. The dot fills only two thirds of its sign, so the sign has to be three radii wide.
    /// </summary>
    static Snippet Disc(uint colour, float x, float y, float radius) => At(Signs.Dot, colour, x, y, radius * 3);
}
