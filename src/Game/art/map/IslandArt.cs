namespace Game;

/// <summary>A model that stands on the map, with its place, its size and its rotation in degrees.</summary>
public readonly record struct Spot(string Model, float X, float Z, float Size = 1, float Turn = 0)
{
    public Vector2 Place => new(X, Z);
}

/// <summary>A kind of plant or rock that is scattered over an island. A kind that is listed twice appears twice as often.</summary>
public readonly record struct Growing(string Model, float Size, string? Palette = null);

/// <summary>
/// The look of one island of the campaign on the map. Land is added around every landmark in <see cref="Road"/>, so a new landmark needs no
/// entry in <see cref="Ground"/>.
/// </summary>
public sealed class IslandArt
{
    /// <summary>Radius of the land around a dungeon, in map units.</summary>
    const float LandRadius = 1.4f;

    /// <summary>The landmarks of the island's dungeons, in the order in which the dungeons are played.</summary>
    public required Spot[] Road { get; init; }

    /// <summary>Colours and height of the land, and the parts of the land that aren't on the road.</summary>
    public required Isle Ground { get; init; }

    public Isle[] Terraces { get; init; } = [];

    /// <summary>Tiny islands in the sea around the island, in the island's colours.</summary>
    public Disc[] Islets { get; init; } = [];

    public Disc[] Pools { get; init; } = [];

    public Colour PoolColour { get; init; } = Colour.Hex(0x48c8e8);

    /// <summary>Models that don't belong to a dungeon, such as huts and mountains.</summary>
    public Spot[] Sights { get; init; } = [];

    public required Growing[] Woods { get; init; }

    /// <summary>The kind of plant or rock that stands on beaches and islets.</summary>
    public required Growing Coast { get; init; }

    /// <summary>Colour of the sea near the island.</summary>
    public Colour Water { get; init; } = Colour.Hex(0x2fb8d4);

    public Isle Land => field ??=
        Ground with { Discs = [.. Road.Select(static stop => new Disc(stop.X, stop.Z, LandRadius)), .. Ground.Discs] };

    public Vector3 Middle => At((Land.Low.X + Land.High.X) / 2, Land.Height, (Land.Low.Y + Land.High.Y) / 2);

    /// <summary>
    /// Converts a place on the map to a position in the world, at the height of the ground or of the highest terrace there.
    /// </summary>
    public Vector3 Stand(Vector2 place) =>
        At(place.X, Terraces.Where(terrace => terrace.Beyond(place) < 0).Append(Land).Max(static isle => isle.Height), place.Y);
}
