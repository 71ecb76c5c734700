namespace Game;

/// <summary>
/// Sets probes over the floor once the last tile stands, and has them filled; also keeps the halos of torches behind walls. They go with the
/// dungeon that it sits on.
/// </summary>
public sealed class DungeonProbes : Component
{
    /// <summary>Units between two probes, and above the floor.</summary>
    const float Step = 2.5f, Height = 1;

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
        HoldHalosBack();
        new SceneObject("Light Probes", Transform).Add<LightProbeRuntime>(probes => probes.m_Ambient = new(fill.X, fill.Y, fill.Z));
    }

    /// <summary>
    /// A halo faces the camera, so its lower half leans forward. Close behind a wall it would come through the top of it, cut off in a straight line.
    /// Beside the wall that it hangs on it would sink into the top of that one, and is lifted above it.
    /// </summary>
    static void HoldHalosBack()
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
