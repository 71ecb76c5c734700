namespace Game;

public enum TileKind
{
    /// <summary>The tile where the party begins.</summary>
    Start,

    /// <summary>A corridor or a corner.</summary>
    Passage,
    Room,
    Boss,
}

/// <summary>The order of rooms and corridors for the dungeon generator: one path from the start to the boss, with side arms.</summary>
public class DungeonFlow : DataAsset
{
    /// <summary>The landscape whose tiles are used.</summary>
    public Biome biome;

    /// <summary>The tiles of the main path, from the start to the boss.</summary>
    public List<FlowStep> steps = [];

    /// <summary>Number of side arms. They can only branch off steps that have an "arm".</summary>
    public int arms;

    protected override void Check()
    {
        if (steps is not [{ tiles: TileKind.Start }, .., { tiles: TileKind.Boss }])
            throw new ContentException($"{Name}: steps must begin with a Start and end with a Boss.");
        if (arms > steps.Count(step => step.arm.Count > 0))
            throw new ContentException($"{Name}: arms is {arms}, but fewer steps have an \"arm\".");
    }
}

/// <summary>One tile of the main path.</summary>
public class FlowStep
{
    public TileKind tiles;

    /// <summary>The chance that the tile is used, from 0 to 1. Otherwise it is left out.</summary>
    public float chance = 1;

    /// <summary>The tiles of a side arm that can branch off from this tile. Empty if none can.</summary>
    public List<TileKind> arm = [];
}
