namespace Game;

/// <summary>What a letter on the maps of one place stands for. Several models take turns.</summary>
public sealed record Thing(params string[] Models)
{
    /// <summary>Degrees; none: any way round.</summary>
    public float? Turn { get; init; }

    public float Size { get; init; } = 1;

    /// <summary>Hides a figure behind it, so the camera may hide it.</summary>
    public bool IsTall { get; init; }

    /// <summary>Walked around.</summary>
    public bool IsSolid { get; init; } = true;

    /// <summary>Most degrees that it leans.</summary>
    public float Lean { get; init; }

    /// <summary>In the middle of two cells from west to east, or of two from north to south.</summary>
    public Vector2 Shift { get; init; }

    /// <summary>Seen only in dungeons of this landscape, where several share their tiles.</summary>
    public Biome? Only { get; init; }

    /// <summary>A tall one gives way to the island's own tree; a small one is left out in performance mode.</summary>
    public bool IsLeafy { get; init; }

    /// <summary>Stands there instead of a model.</summary>
    public Fixture? Light { get; init; }
}
