namespace Game;

/// <summary>A group of enemy races that invade a dungeon together.</summary>
public partial class EnemyGroups_SO : DataAsset
{
    public List<EnemiesAndWeightsStruct> enemiesAndWeights = [];

    /// <summary>The landscapes in which the group can appear.</summary>
    public List<Biome> biomes = [];

    // Notes for content authors. The game doesn't use them.
    public bool showMinibossWarning, showBossWarning, showEliteWarning;

    // If one of these flags is set, enemies of that rank belong to the race named below it, not to a race of the group.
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

        /// <summary>The race's share of the kinds of minions, relative to the weights of the other races.</summary>
        public float weight;

        /// <summary>Chance that the race takes part, in per cent. 0 and 100 both mean always.</summary>
        public float appearChance;

        public readonly EnemyRacialType EnemyRacialType => enemyRacialType;
        public readonly float Weight => weight;
        public readonly float AppearChance => appearChance;
    }
}
