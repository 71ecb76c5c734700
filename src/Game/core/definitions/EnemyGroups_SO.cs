namespace Game;

/// <summary>Peoples that invade a dungeon together. The first one leads.</summary>
public partial class EnemyGroups_SO : DataAsset
{
    public List<EnemiesAndWeightsStruct> enemiesAndWeights = [];

    /// <summary>Where the group may appear.</summary>
    public List<Biome> biomes = [];

    // For whoever writes groups; no rule reads them.
    public bool showMinibossWarning, showBossWarning, showEliteWarning;

    // Leaders of another people than the first.
    public bool overrideBoss;
    public EnemyRacialType overrideBossRacialType;
    public bool overrideMiniboss;
    public EnemyRacialType overrideMinibossRacialType;
    public bool overrideElite;
    public EnemyRacialType overrideEliteRacialType;

    public List<EnemiesAndWeightsStruct> EnemiesAndWeights => enemiesAndWeights;
    public List<Biome> Biomes => biomes;
    public bool ShowMinibossWarning => showMinibossWarning;
    public bool ShowBossWarning => showBossWarning;
    public bool ShowEliteWarning => showEliteWarning;

    public struct EnemiesAndWeightsStruct
    {
        public EnemyRacialType enemyRacialType;

        /// <summary>Share of the minions, next to the other weights.</summary>
        public float weight;

        /// <summary>Per cent; 0 and 100 both mean always.</summary>
        public float appearChance;

        public readonly EnemyRacialType EnemyRacialType => enemyRacialType;
        public readonly float Weight => weight;
        public readonly float AppearChance => appearChance;
    }
}
