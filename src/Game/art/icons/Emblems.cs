namespace Game;

/// <summary>Builds icons and frames from symbols, plates and pictures of models.</summary>
static class Emblems
{
    const float Size = 48;

    static readonly Piece Glow = new("Glow", new Field(default, 0, Colour.White.Cover(.42f)) { IsGlow = true });

    /// <summary>A shield with a lock, between a scroll and a book.</summary>
    public static readonly Collage Privacy = new("Privacy", new(332, 100),
        new(new Piece("Field", new Field(default, 10, Colour.Hex(0x5a34b0), Colour.Hex(0x221650))), new(0, 0, 332, 100), Colour.White),
        new(Glow, new(66, 0, 200, 100), Theme.Gold),
        new(new ModelSprite("Scroll"), new(50, 16, 62, 62), Colour.White),
        new(new ModelSprite("ClosedBook"), new(220, 16, 62, 62), Colour.White),
        new(Signs.Shield, new(126, 6, 80, 80), Theme.Gold, 2.4f),
        new(Signs.Shield, new(133, 13.5f, 66, 66), Theme.Travel),
        new(Signs.Lock, new(149, 31, 34, 34), Theme.Cream, 1.6f));

    /// <summary>Builds an icon, such as that of a skill: a picture on a coloured square.</summary>
    public static Collage OnField(Sprite thing, Colour field) => new(thing.Name, new(Size),
        new(Pieces.Skill(field), new(1.5f, 3.5f, Size - 3, Size - 5), Colour.White),
        // Light behind the picture, so that dark things stand out.
        new(Glow, new(2, 4, Size - 4, Size - 6), field.Lighter(.35f)),
        new(thing, new(5, 6.5f, Size - 10, Size - 11), Colour.White));

    /// <summary>
    /// Returns the foremost part of a composed picture, such as the picture that <see cref="OnField"/> has put on a square. Any other
    /// picture is returned as it is.
    /// </summary>
    public static Sprite? ThingOn(Sprite picture) => picture is Collage collage ? collage.Parts[^1].Sprite : picture;

    /// <summary>Builds an icon from a symbol on a round field of this colour.</summary>
    public static Collage Medal(Sign sign, Colour colour) => new(sign.Name, new(Size),
        new(Pieces.Medallion(colour.Lighter(.45f), colour.Shade(.72f)), new(3, 4, Size - 6, Size - 6), Colour.White),
        new(sign, new(12, 13, Size - 24, Size - 24), Colour.White, 1.6f));

    /// <summary>Builds the shield on which the level of a hero is written.</summary>
    public static Collage Badge(Colour colour) => new("Badge", new(Size),
        new(Signs.Shield, new(1, 1, Size - 2, Size - 2), colour, 2),
        new(Signs.Shield, new(6, 6.5f, Size - 12, Size - 12), Colour.Mix(Theme.Inset, colour, .32f)));

    /// <summary>Builds a shield with as many stars as the number of the tier, from 1 to 3.</summary>
    public static Collage Tier(int tier, Colour colour)
    {
        const float Star = 13;
        List<Snippet> parts =
        [
            new(Signs.Shield, new(1, 1, Size - 2, Size - 2), Theme.Gold, 2),
            new(Signs.Shield, new(5, 5.5f, Size - 10, Size - 10), colour),
        ];
        ReadOnlySpan<(float x, float y)> places =
            tier switch { 1 => [(0, 0)], 2 => [(-.5f, 0), (.5f, 0)], _ => [(-.5f, .45f), (.5f, .45f), (0, -.5f)] };
        foreach (var (x, y) in places)
            parts.Add(new(Signs.Star, new(Size / 2 + x * Star - Star / 2, Size / 2 + 1 + y * Star - Star / 2, Star, Star), Theme.White, 1.2f));
        return new($"Tier {tier}", new(Size), [.. parts]);
    }

    /// <summary>Builds a gem as an ornament.</summary>
    public static Collage Stud(Colour colour) => new("Stud", new(16), [.. Stone(8, 8, 15, colour)]);

    /// <summary>Builds a large gem between two small ones, as an ornament.</summary>
    public static Collage Studs(Colour colour, bool isUpright) => isUpright
        ? new("Studs", new(16, 40), [.. Stone(8, 7, 9, colour), .. Stone(8, 33, 9, colour), .. Stone(8, 20, 15, colour)])
        : new("Studs", new(40, 16), [.. Stone(7, 8, 9, colour), .. Stone(33, 8, 9, colour), .. Stone(20, 8, 15, colour)]);

    static IEnumerable<Snippet> Stone(float x, float y, float size, Colour colour) =>
    [
        new(Signs.Diamond, new(x - size / 2, y - size / 2, size, size), colour.Lighter(.3f), 1.2f),
        new(Signs.Diamond, new(x - size * .3f, y - size * .3f, size * .6f, size * .6f), colour.Shade(.8f)),
    ];

    /// <summary>Builds the arrow of a marker. The arrow points down.</summary>
    public static Collage Pointer(Colour colour) => new("Pointer", new(24), new Snippet(Signs.Pointer, new(2, 2, 20, 20), colour.Lighter(.2f), 1.8f));

    /// <summary>Builds the ribbon behind a headline such as "Victory": a plate in front of two loose ends.</summary>
    public static Collage Ribbon(Colour colour) => new("Ribbon", new(300, 52),
        new(Signs.RibbonLeft, new(2, 1, 40, 40), colour.Shade(.62f), 1.5f),
        new(Signs.RibbonRight, new(258, 1, 40, 40), colour.Shade(.62f), 1.5f),
        new(Pieces.Banner(colour), new(28, 6, 244, 44), Colour.White));

    /// <summary>
    /// Builds the ribbon behind a player's name, with a symbol for his place in the ranking: a cup for the first, a shield with stars for
    /// the second and third, crossed swords for all others.
    /// </summary>
    /// <param name="style">0 to 2 for the first three places, 3 for all others.</param>
    public static Collage PlaceRibbon(int style, Colour colour)
    {
        Sprite sign = style switch { 0 => new ModelSprite("Trophy"), 1 or 2 => Tier(style + 1, colour), _ => Medal(Signs.CrossedSwords, colour) };
        List<Snippet> parts = [new(Glow, new(90, 36, 120, 54), colour.Lighter(.3f))];
        for (int stud = 0; stud < 3 - style; stud++)
            parts.AddRange([.. Stone(116 - 17 * stud, 61 - stud, 17 - 3 * stud, colour),
                .. Stone(184 + 17 * stud, 61 - stud, 17 - 3 * stud, colour)]);
        return new($"Place {style}", new(300, 90),
            [.. parts, .. Ribbon(colour.Shade(.8f)).Parts, new(sign, new(127, 44, 46, 46), Colour.White)]);
    }

    /// <summary>Builds a frame, for example for the card of an item.</summary>
    public static Piece TallFrame(Colour colour) => new("Tall Frame",
        new(new(-1, -1, -1, -3), 14, Theme.Ink) { IsOrnament = true }, new(default, 13, colour.Lighter(.34f), colour.Shade(.66f)),
        new(new(1.6f), 11.4f, colour.Shade(.8f), colour.Shade(.5f)) { IsOrnament = true });

    /// <summary>Builds the background of a card: light behind the picture, and dark below for a text.</summary>
    public static Piece TallField(Colour colour) => new("Tall Field",
        new(new(3.4f), 9.6f, Colour.Mix(Colour.Hex(0x2a2142), colour, .6f), Colour.Mix(Colour.Hex(0x141022), colour, .12f)),
        new(new(5, 5, 4, 22), 0, colour.Lighter(.2f).Cover(.6f)) { IsGlow = true, IsOrnament = true });

    /// <summary>Builds a wide background, for example for the details of an item.</summary>
    public static Piece WideField(Colour colour) => new("Wide Field",
        new(default, 10, Colour.Mix(Colour.Hex(0x241c3a), colour, .72f), Colour.Mix(Colour.Hex(0x181228), colour, .34f)),
        new(new(6), 0, colour.Lighter(.4f).Cover(.75f)) { IsGlow = true });
}
