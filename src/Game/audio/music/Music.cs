namespace Game;

/// <summary>The tracks of each place.</summary>
public static class Music
{
    /// <summary>The camp is <see cref="Biome.NA"/>. Two landscapes borrow.</summary>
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
