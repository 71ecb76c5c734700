namespace Game;

/// <summary>The invented players of one version. All about them follows from its id; only their scores follow the time, too.</summary>
public sealed class Rivals
{
    const int Fewest = 400, Most = 1500;

    /// <summary>What they reach together, in shares of the target: a third of this span falls short.</summary>
    const double LeastEffort = .8, MostEffort = 1.4;

    /// <summary>For an event that the content has no target for.</summary>
    const double SomeTarget = 10_000;

    /// <param name="Score">At the end.</param>
    /// <param name="Pace">Below 1 he does most of it early, above 1 late.</param>
    /// <param name="Joins">The share of the time that passes before he is listed.</param>
    /// <param name="Strength">Of his party, from 0 to 1.</param>
    sealed record Rival(string Id, string Name, double Score, double Pace, double Joins, double Strength, int Seed)
    {
        public string? Metadata { get; set; }
    }

    readonly OrderedDictionary<string, Rival> _all = [];
    readonly Dictionary<(ItemType, CharacterClass, Rarity), List<ItemDefinition>> _kinds = [];

    /// <param name="count">All of them are there from the start. None: as many as the version brings, and some come late.</param>
    public Rivals(string version, int? count = null)
    {
        var luck = new Random(MyTools.Instance.SeedFromString("rivals of " + version));
        int drawn = luck.Next(Fewest, Most + 1), players = count ?? drawn;
        double total = TargetOf(version) * double.Lerp(LeastEffort, MostEffort, luck.NextDouble());
        // A few do very much, and most do little.
        double[] shares = [.. Enumerable.Range(0, players).Select(place => Math.Pow(place + 3, -.85) * double.Lerp(.92, 1.08, luck.NextDouble()))];
        double unit = total / shares.Sum();
        HashSet<string> names = [];
        for (int place = 0; place < players; place++)
        {
            double joins = count is null ? .8 * Math.Max(0, place - Fewest) / players : 0;
            double standing = 1 - Math.Log(place + 2.0, Most * 2) + Math.Log(2, Most * 2);
            double strength = Math.Clamp(Math.Pow(standing, 1.6) + .12 * (luck.NextDouble() - .5), 0, 1);
            string id = $"rival-{place}", name = $"{RivalNames.Draw(luck, names)}#{luck.Next(1001, 10_000)}";
            _all[id] = new(id, name, shares[place] * unit, double.Lerp(.85, 1.15, luck.NextDouble()), joins, strength, luck.Next());
        }
    }

    /// <summary>The best first, without ranks and metadata.</summary>
    /// <param name="share">Of the version's time, from 0 to 1.</param>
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

    /// <summary>The shipped one: they don't work harder because somebody tells the game another.</summary>
    static double TargetOf(string version) =>
        CommunityEvent.Choose(Assets.All<CommunityEvent_SO>(), version)?.ShippedTarget?.requiredTotalAmountToComplete ?? SomeTarget;
}
