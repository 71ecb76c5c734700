namespace Game;

/// <summary>The panels, buttons and frames from which screens are built. Each one is created once and then reused.</summary>
public static class Pieces
{
    static readonly Dictionary<(string, Colour, Colour), Piece> Made = [];
    static readonly Colour Shadow = Colour.Hex(0x06040e, .55f), Gloss = Colour.White.Cover(.055f);

    /// <summary>The usual background for a group of elements.</summary>
    public static readonly Piece Panel = PanelOf(Theme.Panel, Theme.Edge);

    /// <summary>A panel with a golden edge, to make a part of a screen stand out.</summary>
    public static readonly Piece GoldPanel = Framed("Gold Panel", Theme.Panel, Theme.Progress, 12, 2);

    /// <summary>A sunken field, for example for a value.</summary>
    public static readonly Piece Inset = new("Inset", new Field(default, 8, Theme.Inset));

    /// <summary>The window of a popup: a dark panel in a golden frame.</summary>
    public static readonly Piece Window = new("Window",
        new(new(-1, -1, 1, -5), 17, Shadow) { Softness = 8, IsOrnament = true },
        new(new(-1.5f), 17, Theme.Ink),
        new(default, 16, Colour.Hex(0xffcf70), Colour.Hex(0xb86a20)),
        new(new(3), 13, Theme.Ink),
        new(new(4), 12, Colour.Hex(0x372d58), Colour.Hex(0x1e1834)),
        new(new(6, 6, 5, 6), 10, Gloss) { MostHeight = 14, HeightShare = .3f, IsOrnament = true });

    /// <summary>Background of a whole screen.</summary>
    public static readonly Piece Backdrop = new("Backdrop", new Field(default, 0, Colour.Hex(0x2a2342), Colour.Hex(0x1a1430)));

    /// <summary>
    /// Background for a part of a screen, with an edge at the top. If there are tabs above the sheet, add them first, because the sheet
    /// covers their lower ends.
    /// </summary>
    public static readonly Piece Sheet = new("Sheet",
        new(new(-12, -12, 0, -16), 15, Theme.Ink),
        new(new(-10.5f, -10.5f, 1.5f, -16), 13.5f, Theme.Edge, Theme.Edge.Shade(.6f)),
        new(new(-8.5f, -8.5f, 1.5f, -16), 12, Colour.Hex(0x2a2342), Colour.Hex(0x1a1430)));

    /// <summary>Dims what lies behind a popup.</summary>
    public static readonly Piece Veil = new("Veil", new Field(new(-600), 0, Colour.Hex(0x0a0716, .78f)));

    /// <summary>A dark shade at the top of a screen, so that text in front of the scene is readable.</summary>
    public static readonly Piece TopShade =
        new("Top Shade", new Field(new(-600, -600, 0, 0), 0, Colour.Hex(0x0e0818, .84f), Colour.Hex(0x0e0818, 0)));

    public static readonly Piece Pill = Framed("Pill", Colour.Hex(0x1e1930, .93f), Theme.Edge, 99, 1.5f);

    /// <summary>A dark field with a golden rim, for an important number.</summary>
    public static readonly Piece GoldPill = new("Gold Pill",
        new(new(-1.5f), 99, Theme.Ink),
        new(default, 99, Colour.Hex(0xf0b440), Colour.Hex(0xa86818)),
        new(new(2), 99, Colour.Hex(0x3c2a5c), Colour.Hex(0x1e1534)));

    public static readonly Piece Badge = new("Badge",
        new(new(-1.5f, -1.5f, -1, -2), 99, Theme.Ink), new(default, 99, Colour.Hex(0xf0383f), Colour.Hex(0xb8242e)));

    public static readonly Piece BarBack = new("Bar Back", new Field(default, 99, Theme.Ink));

    public static readonly Piece OpenTab = Tab(Colour.Hex(0x6a54a8), Colour.Hex(0x2a2342));

    public static readonly Piece ClosedTab = Tab(Colour.Hex(0x332b50), Colour.Hex(0x211b36));

    /// <summary>The raised surface of a button.</summary>
    public static Piece Plate(Colour colour) => Once("Plate", colour, default, static (colour, _) => new("Plate",
        new(new(-1, -1, -1, -3), 10, Theme.Ink),
        new(new(0, 0, 0, -1), 9, colour.Shade(.5f)),
        new(new(0, 0, 0, 3), 9, colour.Lighter(.2f), colour.Shade(.92f)) { IsFace = true },
        new(new(3, 3, 2, 5), 6.5f, Colour.White.Cover(.34f), Colour.White.Cover(.08f)) { IsFace = true, HeightShare = .46f, MostHeight = 20 }));

    public static Piece PanelOf(Colour fill, Colour edge) => Once("Panel", fill, edge, static (fill, edge) => Framed("Panel", fill, edge, 10, 1.5f));

    /// <summary>The filled part of a bar.</summary>
    public static Piece Bar(Colour colour) => Once("Bar", colour, default, static (colour, _) => new("Bar",
        new(new(1), 99, colour.Lighter(.06f), colour.Shade(.9f)),
        new(new(4, 4, 1.8f, 1), 99, Colour.White.Cover(.3f)) { HeightShare = .38f }));

    /// <summary>A round field with a coloured rim.</summary>
    public static Piece Medallion(Colour rim, Colour field) => Once("Medallion", rim, field, static (rim, field) => new("Medallion",
        new(new(-1.6f, -1.6f, -1, -2.6f), 99, Theme.Ink), new(default, 99, rim.Lighter(.12f), rim), new(new(2.3f), 99, field)));

    /// <summary>The frame of a card in the colour of its rarity.</summary>
    public static Piece CardFrame(int rarity) => CardFrame(Theme.Rarity[rarity]);

    public static Piece CardFrame(Colour colour) => Once("Card Frame", colour, default, static (colour, _) => new("Card Frame",
        new(new(-1, -1, -1, -3), 10, Theme.Ink) { IsOrnament = true }, new(default, 9, colour.Lighter(.28f), colour.Shade(.72f))));

    /// <summary>The field inside the frame of a card, with a glow behind the picture.</summary>
    public static Piece CardField(int rarity) => CardField(Theme.Rarity[rarity]);

    public static Piece CardField(Colour colour) => Once("Card Field", colour, default, static (colour, _) => new("Card Field",
        new(new(2.6f), 6.8f, Colour.Mix(Colour.Hex(0x241c3a), colour, .52f), Colour.Mix(Colour.Hex(0x181228), colour, .18f)),
        new(new(4, 4, 3, 7), 0, colour.Lighter(.15f).Cover(.6f)) { IsGlow = true, IsOrnament = true }));

    /// <summary>A dark band behind a text or icon on a card, so that it stands out from the picture.</summary>
    public static readonly Piece CardBand = new("Card Band", new Field(default, 6, Colour.Hex(0x120c1e, .82f)));

    /// <summary>A dark band behind the text at the foot of a tall card.</summary>
    public static readonly Piece CardFoot = new("Card Foot",
        new(default, 0, Colour.Hex(0x171226)) { HeightShare = .5f }, new(default, 9.6f, Colour.Hex(0x171226)));

    /// <summary>A transparent layer that tints a card, for example while the card is locked.</summary>
    public static Piece CardCover(Colour colour, float cover = .68f) =>
        Once("Card Cover", colour.Cover(cover), default, static (colour, _) => new("Card Cover", new Field(default, 13, colour)));

    /// <summary>A golden glow behind a selected card or slot.</summary>
    public static readonly Piece Halo = new("Halo",
        new(new(-5, -5, -5, -6), 14, Theme.Gold.Cover(.7f)) { Softness = 6 }, new(new(-3.4f, -3.4f, -3.4f, -5), 12.5f, Theme.Cream, Theme.Gold));

    /// <summary>A faint tint that fades out downwards. The image component sets the colour.</summary>
    public static readonly Piece Wash = new("Wash", new Field(default, 12, Colour.White.Cover(.3f), Colour.White.Cover(0)));

    /// <summary>A light stripe behind every second row of a table.</summary>
    public static readonly Piece Stripe = new("Stripe", new Field(default, 5, Gloss));

    /// <summary>A small coloured field for a short text, such as "Equipped".</summary>
    public static Piece Tag(Colour colour) => Once("Tag", colour, default, static (colour, _) => new("Tag",
        new(new(-1.2f), 7, Theme.Ink), new(default, 6, colour.Lighter(.14f), colour.Shade(.86f))));

    /// <summary>A flat field that doesn't look like a button. The image component sets the colour.</summary>
    public static readonly Piece Note = new("Note", new Field(default, 6, Colour.White));

    /// <summary>The middle of a ribbon: a golden frame around a strong colour.</summary>
    public static Piece Banner(Colour colour) => Once("Banner", colour, default, static (colour, _) => new("Banner",
        new(new(-1.5f), 8, Theme.Ink),
        new(default, 7, Colour.Hex(0xffd870), Colour.Hex(0xc07820)),
        new(new(2.5f), 5, colour.Lighter(.05f), colour.Shade(.7f)),
        new(new(4.5f, 4.5f, 4, 0), 4, Colour.White.Cover(.2f), Colour.White.Cover(.04f)) { HeightShare = .42f, MostHeight = 17 }));

    /// <summary>The square background of a skill's icon.</summary>
    public static Piece Skill(Colour colour) => Once("Skill", colour, default, static (colour, _) => new("Skill",
        new(new(-1, -1, -1, -3), 10, Theme.Ink),
        new(default, 9, colour.Lighter(.25f), colour.Shade(.8f)),
        new(new(2.4f), 7, colour.Shade(1.05f), colour.Shade(.48f))));

    static Piece Framed(string name, Colour fill, Colour edge, float radius, float border) => new(name,
        new(new(0, 0, 2, -2), radius, Shadow) { IsOrnament = true },
        new(default, radius, edge),
        new(new(border), radius - border, fill),
        new(new(border + 1, border + 1, border + .7f, border), radius - border, Gloss)
        {
            HeightShare = .4f,
            MostHeight = 12,
            IsOrnament = true,
        });

    static Piece Tab(Colour top, Colour bottom) => new("Tab",
        new(new(0, 0, 0, -8), 9, Theme.Ink), new(new(1.5f, 1.5f, 1.5f, -8), 8, top, bottom));

    static Piece Once(string kind, Colour first, Colour second, Func<Colour, Colour, Piece> make)
    {
        if (!Made.TryGetValue((kind, first, second), out var piece))
            Made[(kind, first, second)] = piece = make(first, second);
        return piece;
    }
}
