namespace Game;

public enum TileKind
{
    /// <summary>Where the party stands at first.</summary>
    Start,

    /// <summary>A corridor or a corner.</summary>
    Passage,
    Room,
    Boss,
}

/// <summary>
/// The order in which rooms and corridors follow each other, for the generator: one way from the start to the boss, with side arms.
/// </summary>
public class DungeonFlow : DataAsset
{
    /// <summary>Whose tiles are used.</summary>
    public Biome biome;

    /// <summary>From the first tile to the last.</summary>
    public List<FlowStep> steps = [];

    /// <summary>How many side arms there are. They leave steps that have an "arm".</summary>
    public int arms;

    protected override void Check()
    {
        if (steps is not [{ tiles: TileKind.Start }, .., { tiles: TileKind.Boss }])
            throw new ContentException($"{Name}: steps must begin with a Start and end with a Boss.");
        if (arms > steps.Count(step => step.arm.Count > 0))
            throw new ContentException($"{Name}: arms is {arms}, but fewer steps have an \"arm\".");
    }
}

/// <summary>One tile on the way.</summary>
public class FlowStep
{
    public TileKind tiles;

    /// <summary>0 to 1. The tile is left out otherwise.</summary>
    public float chance = 1;

    /// <summary>What may lead off it, ending in a dead end worth a visit.</summary>
    public List<TileKind> arm = [];
}
