namespace Game;

/// <summary>Particles that drift through the air of an island, such as leaves, rain, embers or snow.</summary>
/// <param name="Count">Number of particles in the air over an area of 14 by 14 metres.</param>
/// <param name="Fall">Metres per second that the particles fall. If negative, they rise.</param>
public sealed record Weather(ParticleLook Look, uint Tone, int Count, float Size, float Fall)
{
    const float RoomArea = 14 * 14, Height = 4.5f, LongestLife = 5, RainSpeed = 4;

    static readonly Gradient InAndOut = new((0, Colour.White.Cover(0)), (.2f, Colour.White), (.8f, Colour.White), (1, Colour.White.Cover(0)));

    public bool Shines { get; init; } = true;

    /// <summary>Adds the weather over a tile. Like leaves and grass, the weather is hidden in performance mode.</summary>
    public void Add(Site site, PlannedTile tile)
    {
        float speed = MathF.Abs(Fall), life = MathF.Min(LongestLife, Height / speed);
        var air = site.Child("Weather", tile.Middle + At(0, Fall > 0 ? Height : .8f, 0));
        air.Add<ParticleSystem>(system =>
        {
            (system.Loops, system.IsPrewarmed, system.Duration, system.Lifetime) = (true, true, life, life);
            system.Rate = Count / life * tile.Tile.Width * tile.Tile.Depth / RoomArea;
            (system.Shape, system.Box) = (ParticleShape.Box, At(tile.Tile.Width, 1, tile.Tile.Depth));
            (system.Way, system.StartSpeed) = (Vector3.Normalize(At(.25f, -MathF.Sign(Fall), 0)), (speed * .8f, speed * 1.2f));
            (system.Look, system.Shines, system.StartSize) = (Look, Shines, (Size * .7f, Size));
            (system.StartColour, system.ColourOverLife) = (Colour.Hex(Tone), InAndOut);
            if (speed > RainSpeed)
                (system.Facing, system.Stretch) = (ParticleFacing.Motion, .09f);
            else
                (system.Turbulence, system.StartTurn, system.Spin) = (.35f, (0, 360), (-120, 120));
        });
        air.Add<FoliageVisibilityController>();
    }
}
