namespace Game;

/// <summary>A kind of enemy, with its model, strength and rank.</summary>
public class Enemy_SO : DataAsset
{
    public string monsterName;

    /// <summary>A note for content authors. The game doesn't use it.</summary>
    public int monsterLevel;

    /// <summary>Address of the model.</summary>
    public string monsterAdress;

    /// <summary>The enemy's portrait on the map and in menus.</summary>
    public AssetReference imgRef;

    /// <summary>Damage before the dungeon's difficulty is applied.</summary>
    public int baseDmg;

    /// <summary>Health before the dungeon's difficulty is applied.</summary>
    public int baseHp;

    /// <summary>Not used.</summary>
    public int baseArmor;

    /// <summary>Template of the enemy as a fighter in a dungeon.</summary>
    public Template enemyInGame;

    // Neither of these is used.
    public bool useDifferentWalkSound;
    public SoundClip? walkSound;

    public EnemyAttackType enemyAttackType;

    /// <summary>How many minions an elite or miniboss of this kind replaces when a dungeon is filled.</summary>
    public int weight = 1;
    public EnemyType enemyType;
    public EnemyRacialType enemyRacialType;

    /// <summary>If true, the enemy doesn't appear in dungeons whose enemies resist an element other than his own.</summary>
    public bool shouldOnlySpawnWhenDungeonElementIsMatching;
    public ElementType elementType;

    /// <summary>Whether the enemy only appears as a surprise boss, never as the boss of a dungeon.</summary>
    public bool onlySpawnAsSurpriseBoss;

    /// <summary>Whether the content allows the enemy to become enraged. <see cref="CanEnrage"/> also requires that he is a boss.</summary>
    public bool canEnrage = true;

    /// <summary>Seconds of fighting after which a boss becomes enraged. His damage and attack speed then rise.</summary>
    public float enrageTime = 30;
    public float enrageDamageIncreasePercent = 50;
    public float enrageAttackSpeedIncreasePercent = 50;

    /// <summary>Sound that announces the rage, <see cref="enrageSfxLeadTime"/> seconds before it begins.</summary>
    public SoundClip? enrageSfx;
    public float enrageSfxLeadTime = 1;
    public bool customizeEnrageSfxAudioSourceValues;
    public AudioSourceCustomValuesData? enrageSfxAudioSourceCustomValuesData;

    public string MonsterName => monsterName;
    public int MonsterLevel => monsterLevel;
    public string MonsterAdress => monsterAdress;

    /// <summary>Loads all models that the enemy may need, before he appears.</summary>
    public void Prepare()
    {
        Assets.Find<Template>(monsterAdress);
        // The model of a miniboss has the colour of his element, which is only chosen when he appears.
        foreach (var (element, _) in EnemyModel.Elements)
            Assets.Find<Template>($"{monsterAdress} {element}");
    }

    public AssetReference ImgRef => imgRef;
    public int BaseDmg => baseDmg;
    public int BaseHp => baseHp;
    public Template EnemyInGame => enemyInGame;
    public bool UseDifferentWalkSound => useDifferentWalkSound;
    public SoundClip? WalkSound => walkSound;
    public EnemyAttackType EnemyAttackType => enemyAttackType;
    public int Weight => weight;
    public EnemyType EnemyType => enemyType;
    public EnemyRacialType EnemyRacialType => enemyRacialType;
    public bool ShouldOnlySpawnWhenDungeonElementIsMatching => shouldOnlySpawnWhenDungeonElementIsMatching;
    public ElementType ElementType => elementType;
    public bool OnlySpawnAsSurpriseBoss => onlySpawnAsSurpriseBoss;
    public float EnrageTime => enrageTime;
    public float EnrageDamageIncreasePercent => enrageDamageIncreasePercent;
    public float EnrageAttackSpeedIncreasePercent => enrageAttackSpeedIncreasePercent;
    public SoundClip? EnrageSfx => enrageSfx;
    public float EnrageSfxLeadTime => enrageSfxLeadTime;

    public bool IsBoss => enemyType == EnemyType.Boss;

    /// <summary>Whether the enemy can become enraged. Only bosses can, whatever the content says.</summary>
    public bool CanEnrage => canEnrage && IsBoss;

    public AudioSourceCustomValuesData? EnrageSfxAudioSourceCustomValuesData =>
        customizeEnrageSfxAudioSourceValues ? enrageSfxAudioSourceCustomValuesData : null;
}

/// <summary>All kinds of enemies in the game.</summary>
public class AllEnemies_SO : DataAsset
{
    public List<Enemy_SO> enemies = [];

    public List<Enemy_SO> Enemies => enemies;
}
