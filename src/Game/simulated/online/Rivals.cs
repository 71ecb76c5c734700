namespace Game;

/// <summary>
/// The invented players on a leaderboard during one of its versions, which usually last a week. Their random numbers come from the
/// version's id, so they are the same after a restart.
/// </summary>
public sealed class Rivals
{
    const int Fewest = 400, Most = 1500;

    /// <summary>Lowest sum of all scores, as a share of the event's target. It is below 1, so that some events miss their target.</summary>
    const double LeastEffort = .8;

    /// <summary>Highest sum of all scores, as a share of the event's target.</summary>
    const double MostEffort = 1.4;

    /// <summary>Target for events that have none in the content.</summary>
    const double SomeTarget = 10_000;

    /// <param name="Score">Score at the end of the version.</param>
    /// <param name="Pace">How the score grows over time: below 1 faster at first, above 1 faster towards the end.</param>
    /// <param name="Joins">Share of the version's time that passes before the player is listed.</param>
    /// <param name="Strength">Strength of the player's party, from 0 to 1.</param>
    sealed record Rival(string Id, string Name, double Score, double Pace, double Joins, double Strength, int Seed)
    {
        public string? Metadata { get; set; }
    }

    readonly OrderedDictionary<string, Rival> _all = [];
    readonly Dictionary<(ItemType, CharacterClass, Rarity), List<ItemDefinition>> _kinds = [];

    /// <param name="count">
    /// Number of players, who are all listed from the start. If null, the number is random, and some players may be listed later.
    /// </param>
    public Rivals(string version, int? count = null)
    {
        var random = new Random(MyTools.Instance.SeedFromString("rivals of " + version));
        int drawn = random.Next(Fewest, Most + 1), players = count ?? drawn;
        double total = TargetOf(version) * double.Lerp(LeastEffort, MostEffort, random.NextDouble());
        // A few players have very high scores, and most have low ones.
        double[] shares =
            [.. Enumerable.Range(0, players).Select(place => Math.Pow(place + 3, -.85) * double.Lerp(.92, 1.08, random.NextDouble()))];
        double unit = total / shares.Sum();
        HashSet<string> names = [];
        for (int place = 0; place < players; place++)
        {
            double joins = count is null ? .8 * Math.Max(0, place - Fewest) / players : 0;
            double standing = 1 - Math.Log(place + 2.0, Most * 2) + Math.Log(2, Most * 2);
            double strength = Math.Clamp(Math.Pow(standing, 1.6) + .12 * (random.NextDouble() - .5), 0, 1);
            string id = $"rival-{place}", name = $"{RivalNames.Draw(random, names)}#{random.Next(1001, 10_000)}";
            _all[id] = new(id, name, shares[place] * unit, double.Lerp(.85, 1.15, random.NextDouble()), joins, strength, random.Next());
        }
    }

    /// <summary>Returns the listed players and their scores, the best first. Ranks and metadata aren't set.</summary>
    /// <param name="share">How much of the version's time has passed, from 0 to 1.</param>
    public List<LeaderboardEntry> At(double share) =>
    [
        .. _all.Values.Where(rival => rival.Joins <= share)
            .Select(rival => new LeaderboardEntry(rival.Id, rival.Name, 0, Math.Max(1, Math.Round(rival.Score * Math.Pow(share, rival.Pace)))))
            .OrderByDescending(static entry => entry.Score),
    ];

    public string? MetadataOf(string id)
    {
        if (!_all.TryGetValue(id, out var rival))
            return null;
        return rival.Metadata ??= Json.General.Write(new RivalParty(rival.Seed, rival.Strength, _kinds).Describe());
    }

    /// <summary>
    /// Returns the target that the game ships with. A target from the remote values is ignored, so that it doesn't change the scores.
    /// </summary>
    static double TargetOf(string version) =>
        CommunityEvent.Choose(Assets.All<CommunityEvent_SO>(), version)?.ShippedTarget?.requiredTotalAmountToComplete ?? SomeTarget;
}
