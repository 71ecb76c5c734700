namespace Game;

/// <summary>
/// A community event. Some events are about a random island or enemy race. The leaderboard's version is the seed for everything random, so
/// that all players get the same event.
/// </summary>
public sealed class CommunityEvent
{
    const int Explanations = 5;

    public CommunityEvent_SO communityEventSO;
    public int eventId, progressionId, randomizedProgressionId;

    public bool RandomizeIsland => communityEventSO.RandomizeIsland;

    public bool RandomizeEnemyRace => communityEventSO.RandomizeEnemyRace;

    public int ProgressionId => RandomizeIsland || RandomizeEnemyRace ? randomizedProgressionId : progressionId;

    public string EventNameKey => communityEventSO.GetNameKey();

    public string EventExplanationShort => communityEventSO.GetShortExplanationKey();

    public string ContributionExplanationKey => communityEventSO.GetContributionExplanationKey();

    /// <summary>
    /// Returns a random element of the list. The leaderboard's version is the seed, so that all players get the same element. Returns the
    /// default value if the list is empty.
    /// </summary>
    public static T? Choose<T>(IReadOnlyList<T> list, string leaderboardVersion) =>
        list.Count == 0 ? default : list[Draw(list.Count, MyTools.Instance.SeedFromString(leaderboardVersion))];

    public static CommunityEvent Of(CommunityEvent_SO definition)
    {
        var made = new CommunityEvent();
        made.Init(definition);
        return made;
    }

    public void Init(CommunityEvent_SO definition) =>
        (communityEventSO, eventId, progressionId) = (definition, definition.eventId, definition.progressionId);

    public string GetEventExplanationShort() => EventExplanationShort;

    public string EventExplanationKey(string leaderboardVersion) =>
        communityEventSO.GetExplanationKey(1 + Draw(Explanations, MyTools.Instance.SeedFromString(leaderboardVersion)));

    public int GetIslandIndex() => randomizedProgressionId - progressionId;

    public EnemyRacialType GetEnemyRace() => (EnemyRacialType)(randomizedProgressionId - progressionId);

    public void SetRandomizedProgressionId(int seed)
    {
        if (RandomizeIsland)
        {
            randomizedProgressionId = progressionId + Draw(GameConstants.Instance.islandNames.Count, seed);
        }
        else if (RandomizeEnemyRace)
        {
            var races = Enum.GetValues<EnemyRacialType>().Where(CanBeHunted).ToList();
            MyTools.Instance.ShuffleListWithSeed(races, seed);
            randomizedProgressionId = progressionId + (int)races[Draw(races.Count, seed)];
        }
    }

    /// <summary>
    /// Returns one variable for localised texts: the name of the event's island or enemy race. The list is empty for events without either.
    /// </summary>
    public List<LocalizerStringReferenceValue> Subject(string variable, string? prefix = null, string? suffix = null)
    {
        if (!RandomizeIsland && !RandomizeEnemyRace)
            return [];
        var (table, key) = RandomizeIsland
            ? (LocalizationTable.Dungeons, GameConstants.Instance.islandNames.Find(row => row.islandIndex == GetIslandIndex()).islandName)
            : (LocalizationTable.General, GetEnemyRace().ToString());
        return [new(variable, key, table, isLocalizedStringVariable: true, prefix: prefix, suffix: suffix)];
    }

    static int Draw(int count, int seed) => MyTools.Instance.Random(0, count, seed, true);

    bool CanBeHunted(EnemyRacialType race)
    {
        var people = GameConstants.Instance.allEnemies.enemies.Where(enemy => enemy.enemyRacialType == race);
        return eventId switch
        {
            CommunityEventId.RaceKills => people.Any(static enemy => !enemy.IsBoss),
            CommunityEventId.RaceBosses => people.Any(static enemy => enemy is { IsBoss: true, onlySpawnAsSurpriseBoss: false }),
            _ => true,
        };
    }
}
