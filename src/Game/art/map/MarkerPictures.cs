namespace Game;

/// <summary>
/// Pictures of the markers on the map. The middle of a picture is the middle of a badge, or the tip of a pin.
/// </summary>
static class MarkerPictures
{
    public const float Size = 104, BadgeSize = 21, PinSize = 35;

    /// <summary>Distance from the tip of a pin to the middle of its head.</summary>
    public const float PinHeight = 27;

    public static readonly Colour Quest = Theme.Gold, Open = Theme.Experience, Invasion = Colour.Hex(0xe0322c), Locked = Colour.Hex(0x8a84a8);

    static readonly Colour Dark = Colour.Hex(0x3a2c5c);

    public static Collage Badge(Sign sign, Colour rim, Colour field) => new(sign.Name, new(Size), [.. Head(sign, rim, field, BadgeSize, Size / 2)]);

    /// <param name="sign">The symbol in the pin's head, or null to leave room for a number.</param>
    public static Collage Pin(Sign? sign, Colour rim, Colour? field = null) => new("Pin", new(Size),
        [new(Signs.Pointer, new(Size / 2 - 9, Size / 2, 18, 18), rim, 1.5f), .. Head(sign, rim, field ?? Dark, PinSize, Size / 2 + PinHeight)]);

    /// <summary>
    /// Builds the pin of a locked dungeon, with room for a number. The pin has a small lock, because the grey colour alone wouldn't be
    /// clear.
    /// </summary>
    public static Collage PinWithLock() => new("Locked Pin", new(Size),
    [
        new(Signs.Pointer, new(Size / 2 - 9, Size / 2, 18, 18), Locked, 1.5f), .. Head(null, Locked, Dark, PinSize, Size / 2 + PinHeight),
        new(Signs.Lock, new(Size / 2 + 6, Size / 2 + PinHeight - 20, 15, 15), Colour.White, 1.4f),
    ]);

    /// <summary>Builds the head of a pin without its tip, for markers at the edge of the screen.</summary>
    public static Collage AtEdge(Sign sign, Colour rim, Colour? field = null) =>
        new(sign.Name, new(Size), [.. Head(sign, rim, field ?? Dark, 27, Size / 2)]);

    public static Piece Pip(Colour colour) => new("Pip", new(new(-1.2f), 99, Theme.Ink), new(default, 99, colour.Lighter(.2f), colour));

    static IEnumerable<Snippet> Head(Sign? sign, Colour rim, Colour field, float size, float height)
    {
        yield return new(Pieces.Medallion(rim, field), new(Size / 2 - size / 2, height - size / 2, size, size), Colour.White);
        float inner = size * .6f;
        if (sign is not null)
            yield return new(sign, new(Size / 2 - inner / 2, height - inner / 2, inner, inner), Colour.White, .9f);
    }
}
