namespace Game;

/// <summary>
/// What a letter on the maps of the tiles stands for, such as a tree or a column. If there are several models, one is chosen at random.
/// </summary>
public sealed record Thing(params string[] Models)
{
    /// <summary>Approximate rotation, in degrees. If null, the rotation is random.</summary>
    public float? Turn { get; init; }

    public float Size { get; init; } = 1;

    /// <summary>Whether the thing is so tall that fighters may be hidden behind it. The camera then hides the thing.</summary>
    public bool IsTall { get; init; }

    /// <summary>Whether fighters have to walk around the thing.</summary>
    public bool IsSolid { get; init; } = true;

    /// <summary>Greatest random tilt, in degrees.</summary>
    public float Lean { get; init; }

    /// <summary>Offset from the middle of the cell, in metres. Places a thing that covers several cells in the middle of them.</summary>
    public Vector2 Shift { get; init; }

    /// <summary>The only landscape in which the thing appears. Used where several landscapes share their tiles.</summary>
    public Biome? Only { get; init; }

    /// <summary>
    /// Whether this is a leafy tree or a small plant. Leafy trees are replaced by the island's own tree, if there is one. Small plants are
    /// hidden in performance mode.
    /// </summary>
    public bool IsLeafy { get; init; }

    /// <summary>The light source that is placed instead of a model.</summary>
    public Fixture? Light { get; init; }
}
