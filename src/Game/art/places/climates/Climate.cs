namespace Game;

/// <summary>
/// What one island makes of the three landscapes: their light, what stands and lies around, and what drifts through the air. It never changes
/// where anybody can walk. Its colours are in climates.model, its things in islands.model.
/// </summary>
public sealed partial class Climate
{
    /// <summary>Its palettes are called so, with "Halls", "Meadows" or "Graves" behind.</summary>
    public required string Name { get; init; }

    public required Mood Halls { get; init; }

    public required Mood Meadows { get; init; }

    public required Mood Graves { get; init; }

    /// <summary>Stand in rooms, where a map has <see cref="Marks.Relic"/>, and along their walls.</summary>
    public required string[] Relics { get; init; }

    /// <summary>Lies beside the way. The more often a thing is listed, the more there is of it.</summary>
    public required string[] Litter { get; init; }

    /// <summary>Tower outside the rooms and behind the boss.</summary>
    public required string[] Giants { get; init; }

    /// <summary>On the high walls of halls.</summary>
    public required string Hanging { get; init; }

    /// <summary>Around meadows; 2.1 metres long.</summary>
    public required string Hedge { get; init; }

    /// <summary>The wilderness, three metres high. Each kind keeps to groves of its own.</summary>
    public required string[] Woods { get; init; }

    /// <summary>In place of the leafy trees inside a meadow.</summary>
    public string? Tree { get; init; }

    /// <summary>Share of the ground with grass on it.</summary>
    public float Growth { get; init; } = 1;

    /// <summary>How thickly snow or moss lies on whatever faces the sky, from 0 to 1.</summary>
    public float Cover { get; init; }

    /// <summary>Hollows of the wilderness are filled, and this is how much their filling shines by itself. None: the land is dry.</summary>
    public float? Flood { get; init; }

    /// <summary>Under the feet, wherever there is no floor. None: as the landscape has it.</summary>
    public SoundEnvironment Ground { get; init; }

    public required Weather Weather { get; init; }

    /// <summary>Dungeons outside the campaign look like home.</summary>
    public static Climate Of(int island) => All.ElementAtOrDefault(island) ?? All[0];
}
