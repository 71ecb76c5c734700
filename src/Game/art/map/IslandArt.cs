namespace Game;

/// <summary>A model that stands somewhere on the map.</summary>
public readonly record struct Spot(string Model, float X, float Z, float Size = 1, float Turn = 0)
{
    public Vector2 Place => new(X, Z);
}

/// <summary>One kind of what grows all over an island. The more often it is listed, the more there is of it.</summary>
public readonly record struct Growing(string Model, float Size, string? Palette = null);

/// <summary>How one island of the campaign looks. Its land follows its road, so a dungeon that is added brings its own ground.</summary>
public sealed class IslandArt
{
    /// <summary>Units of land around a dungeon.</summary>
    const float Yard = 1.4f;

    /// <summary>The landmarks of its dungeons, in the order in which they are won.</summary>
    public required Spot[] Road { get; init; }

    /// <summary>Colours and height, and the land that it has beside the road.</summary>
    public required Isle Ground { get; init; }

    public Isle[] Terraces { get; init; } = [];

    /// <summary>Rocks in the sea around it, in its colours.</summary>
    public Disc[] Islets { get; init; } = [];

    public Disc[] Pools { get; init; } = [];

    public Colour PoolColour { get; init; } = Colour.Hex(0x48c8e8);

    /// <summary>Large things that tell it from afar.</summary>
    public Spot[] Sights { get; init; } = [];

    public required Growing[] Woods { get; init; }

    /// <summary>Stands on its beaches and islets.</summary>
    public required Growing Coast { get; init; }

    /// <summary>The sea takes on this colour near it.</summary>
    public Colour Water { get; init; } = Colour.Hex(0x2fb8d4);

    public Isle Land => field ??= Ground with { Discs = [.. Road.Select(static stop => new Disc(stop.X, stop.Z, Yard)), .. Ground.Discs] };

    public Vector3 Middle => At((Land.Low.X + Land.High.X) / 2, Land.Height, (Land.Low.Y + Land.High.Y) / 2);

    /// <summary>On its top, or on a terrace.</summary>
    public Vector3 Stand(Vector2 place) =>
        At(place.X, Terraces.Where(terrace => terrace.Beyond(place) < 0).Append(Land).Max(static isle => isle.Height), place.Y);
}
