namespace Game;

/// <summary>
/// Simulates leaderboards, which list the player among <see cref="Rivals"/>. The player's scores are added up and saved in
/// <see cref="World.OutsideFolder"/>. "leaderboard.players" sets the number of other players.
/// </summary>
public sealed class SimulatedLeaderboards() : StandIn("leaderboard"), ILeaderboards
{
    public sealed class Post
    {
        public double score;
        public string? metadata;
    }

    const int KeptVersions = 10;

    /// <summary>
    /// Number of parties that are created per frame. The first few parties take much longer, so each of them is created in a frame of its
    /// own.
    /// </summary>
    const int PartiesInAFrame = 4;

    public SimulatedSignIn player;

    readonly OutsideFile<Dictionary<string, Post>> _file = new("scores.json");
    readonly Dictionary<(string version, int? count), Rivals> _rivals = [];

    /// <summary>The player's own scores, by leaderboard and version.</summary>
    Dictionary<string, Post> Posts { get => field ??= _file.Read() ?? []; set; }

    // GetVersions, GetScores and GetPlayerScore use the version that is running when they are called, even if the answer comes late. A
    // posted score counts for the version that is running when the answer comes.

    public Task<LeaderboardVersions> GetVersions(string leaderboard, int limit)
    {
        var now = Running(leaderboard);
        return Serve<LeaderboardVersions>("versions", "",
            () => new(now.Id, now.End, [.. now.Before(Math.Min(limit, KeptVersions)).Select(static season => season.Id)]));
    }

    public Task AddPlayerScore(string leaderboard, double score, object? metadata) => Serve("post", $"{score}", () =>
    {
        var now = Running(leaderboard);
        var readable = now.Before(KeptVersions).Append(now).Select(season => Key(leaderboard, season)).ToHashSet();
        var posts = Posts.Where(post => readable.Contains(post.Key) || !post.Key.StartsWith(leaderboard + "/", StringComparison.Ordinal))
            .ToDictionary();
        posts[Key(leaderboard, now)] = new()
        {
            score = score + (Posted(leaderboard, now)?.score ?? 0),
            metadata = metadata is null ? null : Json.General.Write(metadata),
        };
        return Posts = _file.Write(posts) ? posts : throw new LeaderboardException("ServiceUnavailable", "The score could not be written.");
    });

    public async Task<LeaderboardPage> GetScores(string leaderboard, int offset, int limit, bool includeMetadata)
    {
        var now = Running(leaderboard);
        var page = await Serve("scores", $"{limit} from {offset}", () => Page(leaderboard, now, offset, limit));
        for (int i = 0; includeMetadata && i < page.Results.Count; i++)
        {
            page.Results[i] = WithMetadata(leaderboard, now, page.Results[i]);
            if (i < PartiesInAFrame && offset == 0 || i % PartiesInAFrame == PartiesInAFrame - 1)
                await Task.Yield();
        }
        return page;
    }

    public Task<LeaderboardPage> GetVersionScores(string leaderboard, string version, int offset, int limit) => Serve("oldScores", version, () =>
        Running(leaderboard).Before(KeptVersions).FirstOrDefault(season => season.Id == version) is { Length.Ticks: > 0 } ended
            ? Page(leaderboard, ended, offset, limit)
            : throw new LeaderboardException("VersionNotFound", $"There is no finished version {version}."));

    public Task<LeaderboardEntry> GetPlayerScore(string leaderboard, bool includeMetadata)
    {
        var now = Running(leaderboard);
        return Serve("own", "", () =>
        {
            var own = Page(leaderboard, now, 0, int.MaxValue).Results.Find(entry => entry.PlayerId == player.PlayerId)
                ?? throw new LeaderboardException("EntryNotFound", "The player has no score.");
            return includeMetadata ? WithMetadata(leaderboard, now, own) : own;
        });
    }

    static Season Running(string leaderboard) => Season.At(leaderboard, SimulatedBackend.Now);

    static string Key(string leaderboard, Season season) => $"{leaderboard}/{season.Id}";

    /// <summary>
    /// Answers a call if the player is signed in. With the setting "fail other", the call fails with an exception that isn't a
    /// <see cref="LeaderboardException"/>.
    /// </summary>
    Task<T> Serve<T>(string call, string details, Func<T> answer) => Ask(call,
        static kind => kind == "other" ? new InvalidOperationException(kind) : new LeaderboardException(kind, "The request failed."),
        () => player.IsSignedIn ? answer() : throw new LeaderboardException("Unauthorized", "Nobody is signed in."), details);

    Post? Posted(string leaderboard, Season season) => Posts.GetValueOrDefault(Key(leaderboard, season));

    Rivals RivalsOf(Season season)
    {
        (string version, int? count) key = (season.Id, Told.Number("leaderboard.players", -1) is >= 0 and <= 10_000 and var told ? (int)told : null);
        if (_rivals.TryGetValue(key, out var known))
            return known;
        if (_rivals.Count > KeptVersions)
            _rivals.Clear();
        return _rivals[key] = new(key.version, key.count);
    }

    LeaderboardPage Page(string leaderboard, Season season, int offset, int limit)
    {
        var all = RivalsOf(season).At(season.ShareAt(SimulatedBackend.Now));
        if (Posted(leaderboard, season) is { } own)
            all.Insert(all.FindLastIndex(rival => rival.Score >= own.score) + 1, new(player.PlayerId, player.PlayerName, 0, own.score));
        return new([.. all.Skip(offset).Take(limit).Select((entry, place) => entry with { Rank = offset + place })], all.Count);
    }

    LeaderboardEntry WithMetadata(string leaderboard, Season season, LeaderboardEntry entry) => entry with
    {
        Metadata = entry.PlayerId == player.PlayerId ? Posted(leaderboard, season)?.metadata : RivalsOf(season).MetadataOf(entry.PlayerId),
    };
}
