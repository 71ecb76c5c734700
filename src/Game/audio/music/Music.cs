namespace Game;

/// <summary>The music tracks of each place.</summary>
public static class Music
{
    /// <summary>The music files, each with the landscapes in which it plays. <see cref="Biome.NA"/> stands for the main scene.</summary>
    static readonly (string file, Biome[] places)[] Files =
    [
        ("camp", [Biome.NA]),
        ("dungeons", [Biome.Deep_Dungeons, Biome.Test]),
        ("grasslands", [Biome.Grasslands, Biome.OfflineEarnings]),
        ("cemetery", [Biome.Cemetery]),
    ];

    static readonly Dictionary<Biome, List<Tune>> Tunes = [];

    public static IEnumerable<Tune> All => Tunes.Values.Distinct().SelectMany(static tunes => tunes);

    public static void Read(string contentFolder)
    {
        foreach (var (file, places) in Files)
        {
            var tunes = Tune.ReadAll(Path.Combine(contentFolder, "music", file + ".tune"));
            foreach (var place in places)
                Tunes[place] = tunes;
        }
    }

    public static List<Tune> Of(Biome place) => Tunes.GetValueOrDefault(place) ?? [];
}
