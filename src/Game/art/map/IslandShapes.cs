namespace Game;

/// <summary>Builds the shapes of one island without its landmarks: the land with plants and sights, and the flat shore and pools.</summary>
sealed class IslandShapes
{
    readonly IslandArt _island;
    readonly Random _random = new(12);

    /// <summary>Places that are already taken, each with the radius that must stay free.</summary>
    readonly List<Disc> _taken = [];

    /// <summary>Shapes of the plants that are already built. Not shared between islands, because islands are built in parallel.</summary>
    readonly Dictionary<Growing, Shape> _plants = [];

    /// <param name="roads">All roads on the map, each from one dungeon to the next.</param>
    public IslandShapes(IslandArt island, List<(Vector2 from, Vector2 to)> roads)
    {
        _island = island;
        Things.Join(island.Land.Land());
        Flats.Join(island.Land.Shore());
        foreach (var terrace in island.Terraces)
            Things.Join(terrace.Land());
        foreach (var islet in island.Islets)
            AddIslet(islet);
        foreach (var pool in island.Pools)
            AddPool(pool);
        foreach (var sight in island.Sights)
        {
            _taken.Add(new(sight.X, sight.Z, sight.Size * .95f));
            Things.Add(Model.Get(sight.Model).Build(), Scale(sight.Size) * TurnY(sight.Turn) * Move(island.Stand(sight.Place)));
        }
        _taken.AddRange(island.Road.Select(static stop => new Disc(stop.X, stop.Z, .98f * stop.Size)));
        Plant(roads);
    }

    public Shape Things { get; } = new();

    /// <summary>Flat ground such as beaches and pools, which casts no shadow.</summary>
    public Shape Flats { get; } = new();

    void AddIslet(Disc disc)
    {
        var islet = _island.Ground with { Discs = [disc], Height = .3f + disc.Radius * .3f, Beach = .25f };
        Things.Join(islet.Land());
        Flats.Join(islet.Shore());
        for (int i = 0; i < 2; i++)
            Put(_island.Coast, At(disc.X, islet.Height, disc.Z) + OnCircle(i * 3 + disc.X, disc.Radius * .4f));
    }

    void AddPool(Disc pool)
    {
        _taken.Add(pool with { Radius = pool.Radius + .22f });
        float level = _island.Land.Height + .05f;
        var reach = new Vector2(pool.Radius + .8f);
        var edge = new Contours(pool.Middle - reach, pool.Middle + reach, .36f,
            place => Vector2.Distance(place, pool.Middle) - pool.Radius + (Noise(place.X * 1.6f, place.Y * 1.6f) - .5f) * .4f);
        Vector3 Level(Vector2 place, float _) => At(place.X, level, place.Y);
        edge.Between(Flats, float.MinValue, -.09f, Level, place => _island.PoolColour.Shade(.94f + .06f * Jitter(place).X));
        edge.Between(Flats, -.09f, 0, Level, _ => _island.PoolColour.Lighter(.45f));
        edge.Between(Flats, 0, .12f, Level, _ => _island.Land.Sand);
    }

    /// <summary>Puts plants at random places all over the island, wherever there is room. Some areas become dense, others sparse.</summary>
    void Plant(List<(Vector2 from, Vector2 to)> roads)
    {
        const float Room = .5f, SeedsPerSquare = 7, Margin = 1.5f;
        var land = _island.Land;
        Vector2 low = land.Low - new Vector2(Margin), high = land.High + new Vector2(Margin);
        for (int seed = 0; seed < (high.X - low.X) * (high.Y - low.Y) * SeedsPerSquare; seed++)
        {
            var place = new Vector2(_random.Between(low.X, high.X), _random.Between(low.Y, high.Y));
            if (_taken.Exists(other => Vector2.Distance(other.Middle, place) < other.Radius) || Hides(place, roads))
                continue;
            float beyond = land.Beyond(place);
            if (beyond < -.18f && !Array.Exists(_island.Terraces, terrace => MathF.Abs(terrace.Beyond(place) - .1f) < .3f))
            {
                bool isThick = Noise(place.X * .45f + 5, place.Y * .45f) > .42f;
                _taken.Add(new(place.X, place.Y, isThick ? Room : Room * 1.7f));
                Put(_random.Pick<Growing>(_island.Woods), _island.Stand(place));
            }
            else if (beyond > .72f && land.Offshore(place) < -.25f && _random.Next(3) == 0)
            {
                _taken.Add(new(place.X, place.Y, Room * 2));
                Put(_island.Coast, At(place.X, .04f, place.Y));
            }
        }
    }

    /// <summary>Returns whether a plant at this place would stand on a road, or hide a road or a dungeon from the camera.</summary>
    bool Hides(Vector2 place, List<(Vector2 from, Vector2 to)> roads) =>
        Array.Exists(_island.Road, stop => MathF.Abs(stop.X - place.X) < .7f && place.Y - stop.Z is > 0 and < 1.45f)
        || roads.Exists(road => DistanceToStretch(place - new Vector2(0, .25f), road.from, road.to) < .52f);

    void Put(Growing plant, Vector3 place)
    {
        if (!_plants.TryGetValue(plant, out var shape))
            _plants[plant] = shape = Model.Get(plant.Model).Build(palette: plant.Palette);
        Things.Add(shape, Scale(plant.Size * _random.Between(.85f, 1.15f)) * TurnY(_random.Next(360)) * Move(place));
    }
}
