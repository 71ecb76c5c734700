namespace Game;

/// <summary>Sets probes over the floor once the last tile stands, and has them filled. They go with the dungeon that it sits on.</summary>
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
        new SceneObject("Light Probes", Transform).Add<LightProbeRuntime>(probes => probes.m_Ambient = new(fill.X, fill.Y, fill.Z));
    }
}
