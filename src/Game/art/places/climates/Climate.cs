namespace Game;

/// <summary>
/// The look of one island in each of the three landscapes: lighting, props and weather. The look has no effect on where fighters can
/// walk. The colours are in climates.model, most props in islands.model.
/// </summary>
public sealed partial class Climate
{
    /// <summary>Start of the names of the island's palettes, which end with "Halls", "Meadows" or "Graves".</summary>
    public required string Name { get; init; }

    public required Mood Halls { get; init; }

    public required Mood Meadows { get; init; }

    public required Mood Graves { get; init; }

    /// <summary>Models of the island's own decoration, for cells with the letter <see cref="Marks.Relic"/> and outside the rooms.</summary>
    public required string[] Relics { get; init; }

    /// <summary>Models of litter, which lies beside the path. A model that is listed twice appears twice as often.</summary>
    public required string[] Litter { get; init; }

    /// <summary>Very tall models, which stand outside the rooms and behind the boss.</summary>
    public required string[] Giants { get; init; }

    /// <summary>Model of a decoration that hangs on the high walls of halls.</summary>
    public required string Hanging { get; init; }

    /// <summary>Model of one piece of the hedges around meadows. It has to be 2.1 metres long.</summary>
    public required string Hedge { get; init; }

    /// <summary>Models that stand around the rooms like a wood, such as trees or rocks. Models of one kind stand together.</summary>
    public required string[] Woods { get; init; }

    /// <summary>Model that replaces the leafy trees inside a meadow. If null, the trees stay.</summary>
    public string? Tree { get; init; }

    /// <summary>How much of the ground has grass, from 0 (none) to 1 (all).</summary>
    public float Growth { get; init; } = 1;

    /// <summary>How thickly snow or moss covers the upper sides of things, from 0 to 1.</summary>
    public float Cover { get; init; }

    /// <summary>How much the liquid in hollows around the rooms shines by itself, from 0 to 1. If null, there are no hollows.</summary>
    public float? Flood { get; init; }

    /// <summary>The ground for the sound of footsteps outdoors. If not set, the landscape decides.</summary>
    public SoundEnvironment Ground { get; init; }

    public required Weather Weather { get; init; }

    /// <summary>Returns the climate of an island. Dungeons outside the campaign get the climate of the first island.</summary>
    public static Climate Of(int island) => All.ElementAtOrDefault(island) ?? All[0];
}
