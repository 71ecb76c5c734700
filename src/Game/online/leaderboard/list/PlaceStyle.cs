namespace Game;

/// <summary>Colours for a place in the ranking: gold, silver, bronze, or the colours that all other places share.</summary>
/// <param name="Field">Colour behind the contribution.</param>
/// <param name="Light">Colour of rows with a medal, and of the stage and the banner on the screen with a player's party.</param>
public sealed record PlaceStyle(Colour Field, Colour Accent, Colour Light)
{
    public const int Medals = 3;

    public static readonly PlaceStyle[] All =
    [
        new(Colour.Hex(0xe0ba6e), Colour.Hex(0xe8c683), Colour.Hex(0xffb02e)),
        new(Colour.Hex(0xa8c5d6), Colour.Hex(0xcfeafa), Colour.Hex(0x7ab8f5)),
        new(Colour.Hex(0xdeab8c), Colour.Hex(0xeec99a), Colour.Hex(0xf06c34)),
        new(Colour.Hex(0x435959), Colour.Hex(0xa6884b), Colour.Hex(0x2cb8a4)),
    ];

    /// <param name="place">The place in the ranking, from 1.</param>
    public static int IndexOf(int place) => Math.Clamp(place - 1, 0, Medals);
}
