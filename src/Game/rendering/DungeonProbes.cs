namespace Game;

/// <summary>
/// Creates light probes above the floor when the dungeon has been built, and removes them together with the dungeon. Also fits the halos of
/// lamps to the walls around them.
/// </summary>
public sealed class DungeonProbes : Component
{
    /// <summary>Metres between two probes.</summary>
    const float Step = 2.5f;

    /// <summary>Height of the probes above the floor, in metres.</summary>
    const float Height = 1;

    protected override void Enabled() => EventManager.OnDungeonGenerationFinished += Place;

    protected override void Disabled()
    {
        EventManager.OnDungeonGenerationFinished -= Place;
        LightingData.Probes = null;
    }

    void Place()
    {
        if (DungeonPlan.Current?.Tiles is not { } tiles || Light.All.OfType<Sunlight>().LastOrDefault()?.Mood is not { } mood)
            return;
        var low = At(tiles.Min(static tile => tile.X), Height, tiles.Min(static tile => tile.Z));
        var high = At(tiles.Max(static tile => tile.X + tile.Tile.Width), Height, tiles.Max(static tile => tile.Z + tile.Tile.Depth));
        LightingData.Probes = new(low, high, Step);
        var fill = (mood.Ground + mood.Sky) / 2;
        FitHalosToWalls();
        new SceneObject("Light Probes", Transform).Add<LightProbeRuntime>(probes => probes.m_Ambient = new(fill.X, fill.Y, fill.Z));
    }

    /// <summary>
    /// Adjusts the halos of lamps, so that walls don't cut them off in a straight line. If a wall is between a lamp and the camera, the
    /// halo is made smaller.
    /// </summary>
    static void FitHalosToWalls()
    {
        const float Least = .6f, Lifted = .85f;
        var (level, lean) = (Vector3.Normalize(CameraInGame.ToCamera with { Y = 0 }), CameraInGame.ToCamera.Y);
        for (int i = 0; i < Light.All.Count; i++)
        {
            if (Light.All[i] is not Lamp { HaloSize: > 0 } lamp)
                continue;
            float reach = lamp.HaloSize / 2 * lean + lamp.HaloNearer;
            if (!Space.Ray(lamp.Transform.Position - At(0, lamp.HaloSize / 4, 0), level, out var wall, reach, 1 << Marks.WallLayer))
            {
                if (lamp.HaloNearer > lamp.HaloSize / 2)
                    lamp.HaloNearer = lamp.HaloSize * Lifted;
                continue;
            }
            lamp.HaloNearer = 0;
            lamp.HaloSize = Math.Clamp(wall.Distance / lean * 2, Least, lamp.HaloSize);
        }
    }
}
