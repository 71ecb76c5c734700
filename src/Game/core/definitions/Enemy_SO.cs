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

    // Strength before the dungeon's difficulty is applied. The armour isn't used.
    public int baseDmg;
    public int baseHp;
    public int baseArmor;

    /// <summary>Template of the enemy as a fighter in a dungeon.</summary>
    public Template enemyInGame;

    // Not used: the ground decides how steps sound.
    public bool useDifferentWalkSound;
    public SoundClip? walkSound;

    public EnemyAttackType enemyAttackType;

    /// <summary>How many ordinary enemies this one counts for when a room is filled.</summary>
    public int weight = 1;
    public EnemyType enemyType;
    public EnemyRacialType enemyRacialType;

    /// <summary>Whether the enemy stays out of dungeons whose enemies resist another element than its own.</summary>
    public bool shouldOnlySpawnWhenDungeonElementIsMatching;
    public ElementType elementType;

    /// <summary>Whether the enemy only appears as a surprise, never in a boss's room.</summary>
    public bool onlySpawnAsSurpriseBoss;

    // After enrageTime seconds of fighting, a boss becomes enraged: damage and attack speed rise by these percentages.
    public bool canEnrage = true;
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

    /// <summary>
    /// Loads all models that the enemy may need, and keeps them. Called while the loading screen shows, for enemies that may join the fight
    /// later.
    /// </summary>
    public void Prepare()
    {
        Assets.Find<Template>(monsterAdress);
        // Minibosses wear the colour of an element, which is only chosen when they appear.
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
