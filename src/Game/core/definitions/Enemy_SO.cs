namespace Game;

/// <summary>A kind of enemy.</summary>
public class Enemy_SO : DataAsset
{
    public string monsterName;

    /// <summary>For whoever writes enemies; no rule reads it.</summary>
    public int monsterLevel;

    /// <summary>Address of the model.</summary>
    public string monsterAdress;

    /// <summary>The icon on the map.</summary>
    public AssetReference imgRef;

    // Before the dungeon's difficulty. No rule reads the armour.
    public int baseDmg;
    public int baseHp;
    public int baseArmor;

    /// <summary>The fighter that stands in a dungeon.</summary>
    public Template enemyInGame;

    // No rule reads them: the ground decides how steps sound.
    public bool useDifferentWalkSound;
    public SoundClip? walkSound;

    public EnemyAttackType enemyAttackType;

    /// <summary>How many ordinary enemies it stands for when a room is filled.</summary>
    public int weight = 1;
    public EnemyType enemyType;
    public EnemyRacialType enemyRacialType;

    /// <summary>An invasion uses it only where the dungeon withstands the enemy's own element.</summary>
    public bool shouldOnlySpawnWhenDungeonElementIsMatching;
    public ElementType elementType;

    /// <summary>Never waits in the boss room.</summary>
    public bool onlySpawnAsSurpriseBoss;

    // A boss that is fought for too long, in seconds, hits harder and faster, in per cent.
    public bool canEnrage = true;
    public float enrageTime = 30;
    public float enrageDamageIncreasePercent = 50;
    public float enrageAttackSpeedIncreasePercent = 50;

    /// <summary>Announces the rage, this many seconds ahead.</summary>
    public SoundClip? enrageSfx;
    public float enrageSfxLeadTime = 1;
    public bool customizeEnrageSfxAudioSourceValues;
    public AudioSourceCustomValuesData? enrageSfxAudioSourceCustomValuesData;

    public string MonsterName => monsterName;
    public int MonsterLevel => monsterLevel;
    public string MonsterAdress => monsterAdress;

    /// <summary>Behind the loading screen, for one who may join the fight later: makes its model ready, and keeps it.</summary>
    public void Prepare()
    {
        Assets.Find<Template>(monsterAdress);
        // A miniboss wears the colour of an element that is drawn only when it comes.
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

    /// <summary>Only bosses do, whatever is written for others.</summary>
    public bool CanEnrage => canEnrage && IsBoss;

    public AudioSourceCustomValuesData? EnrageSfxAudioSourceCustomValuesData =>
        customizeEnrageSfxAudioSourceValues ? enrageSfxAudioSourceCustomValuesData : null;
}

/// <summary>Every kind of enemy there is.</summary>
public class AllEnemies_SO : DataAsset
{
    public List<Enemy_SO> enemies = [];

    public List<Enemy_SO> Enemies => enemies;
}
