namespace Game;

/// <summary>Builds what lies on the ground below figures: rings in a fight, a soft shadow in the camp.</summary>
public static class Projectors
{
    /// <summary>
    /// Height of rings and shadows above the floor's collider, in metres. Paving and grass are slightly higher than the collider.
    /// </summary>
    const float AboveFloor = .05f;

    // The colours are strong, because they look duller on the ground.
    static readonly Material Hero = Paint(ParticleLook.Band, Colour.Hex(0x6fe08a).Lighter(.16f));
    static readonly Material Foe = Paint(ParticleLook.Band, Colour.Hex(0xff4f42));

    public static readonly Template Shadow = Projector("Shadow", 1.15f, Paint(ParticleLook.Glow, Colour.Hex(0x1a0c2a, .75f)));

    public static DecalProjectorPoolManager BuildPool() => new SceneObject("Projectors").Add<DecalProjectorPoolManager>(static pool =>
    {
        pool.smallProjectorTemplate = Projector("Small Ring", .52f, Foe);
        pool.mediumProjectorTemplate = Projector("Medium Ring", .64f, Foe);
        pool.largeProjectorTemplate = Projector("Large Ring", 1.05f, Foe);
        (pool.initialPoolSize, pool.priorityReservedCount) = (50, 10);
    });

    /// <summary>Gives a ring the colour of heroes or of enemies. Called whenever a fighter gets a ring, because rings are reused.</summary>
    public static void Dye(SceneObject ring, bool isHero) => ring.Get<DecalRenderer>()?.SharedMaterial = isHero ? Hero : Foe;

    /// <summary>Builds the template of a ring or shadow. The grid is coarse, because floors are nearly flat.</summary>
    static Template Projector(string name, float radius, Material paint) => new(name, made =>
    {
        made.Add<DecalRenderer>(decal => decal.SharedMaterial = paint);
        made.Add<GroundConformingProjector>(grid =>
            (grid.rectHalfExtents, grid.resolution, grid.hitLayers, grid.surfaceHoverOffset) = (new(radius), 4, 1 << Marks.FloorLayer, AboveFloor));
    });

    static Material Paint(ParticleLook look, Colour colour)
    {
        var material = new Material("Projector");
        material.Set("_Look", (int)look);
        material.Set("_Color", colour);
        return material;
    }
}
