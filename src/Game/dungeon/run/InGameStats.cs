namespace Game;

/// <summary>Statistics of one run. They aren't saved.</summary>
public sealed class InGameStats : Component
{
    static InGameStats? _instance;

    /// <summary>Damage that each hero has dealt, in the order of the party.</summary>
    public readonly OrderedDictionary<Character_Data, double> damageDealtDict = [];

    /// <summary>Damage that each hero has taken, in the order of the party.</summary>
    public readonly OrderedDictionary<Character_Data, double> damageTakenDict = [];

    /// <summary>Game seconds from the beginning of the fight until the run is decided.</summary>
    public float dungeonFinishTime;
    public double healingDone, tapDamage;
    public int heroesDied, chestSpawnedAmount, chestOpenedAmount, vaseSpawnedAmount, vaseBrokenAmount, killedEnemyCount;

    /// <summary>The kinds of all killed enemies, with one entry for each kill.</summary>
    public readonly List<Enemy_SO> killedEnemies = [];
    public bool dungeonCompleted;

    /// <summary>The statistics of the current run, or null outside a dungeon.</summary>
    public static InGameStats? Instance => _instance.OrNull();

    public OrderedDictionary<Character_Data, double> DamageDealtDict => damageDealtDict;
    public OrderedDictionary<Character_Data, double> DamageTakenDict => damageTakenDict;
    public float DungeonFinishTime => dungeonFinishTime;
    public double HealingDone => healingDone;
    public double TapDamage => tapDamage;
    public int HeroesDied => heroesDied;
    public int ChestSpawnedAmount => chestSpawnedAmount;
    public int ChestOpenedAmount => chestOpenedAmount;
    public int VaseSpawnedAmount => vaseSpawnedAmount;
    public int VaseBrokenAmount => vaseBrokenAmount;
    public int KilledEnemyCount => killedEnemyCount;
    public List<Enemy_SO> KilledEnemies => killedEnemies;

    public void DealDamage(Character_Data character, double dmg) => Add(damageDealtDict, character, dmg);

    public void TakeDamage(Character_Data character, double dmg) => Add(damageTakenDict, character, dmg);

    public void TapDamageDone(double dmg) => tapDamage += dmg;

    public void Healing(double amount) => healingDone += amount;

    public void ChestSpawned() => chestSpawnedAmount++;

    public void ChestOpened() => chestOpenedAmount++;

    public void VaseSpawned() => vaseSpawnedAmount++;

    public void VaseBroken() => vaseBrokenAmount++;

    protected override void Enabled()
    {
        _instance = Instance ?? this;
        EventManager.OnStartDungeonGameplay += DungeonStarted;
        EventManager.OnDungeonCompleted += DungeonCompleted;
        EventManager.OnHeroDied += HeroDied;
        EventManager.OnEnemyDied += EnemyDied;
    }

    protected override void Disabled()
    {
        EventManager.OnStartDungeonGameplay -= DungeonStarted;
        EventManager.OnDungeonCompleted -= DungeonCompleted;
        EventManager.OnHeroDied -= HeroDied;
        EventManager.OnEnemyDied -= EnemyDied;
    }

    void DungeonStarted()
    {
        dungeonCompleted = false;
        foreach (var hero in PlayableCharacter_Base.Party)
            damageDealtDict[hero.characterData!] = damageTakenDict[hero.characterData!] = 0;
        StartRoutine(DungeonCompleteTimer());
    }

    IEnumerator<Wait> DungeonCompleteTimer()
    {
        for (int steps = 1; !dungeonCompleted; steps++)
        {
            yield return Wait.PhysicsStep;
            dungeonFinishTime = steps * Clock.StepLength;
        }
    }

    void DungeonCompleted(bool isSuccesfull, int dungeonId) => dungeonCompleted = true;

    void HeroDied(SceneObject hero) => heroesDied++;

    void EnemyDied(Enemy_Base enemy)
    {
        killedEnemyCount++;
        killedEnemies.Add(enemy.enemySO);
    }

    /// <summary>Adds to the sum of a hero. Heroes who weren't in the party when the fight began are ignored.</summary>
    static void Add(OrderedDictionary<Character_Data, double> sums, Character_Data hero, double amount)
    {
        if (sums.TryGetValue(hero, out double sum))
            sums[hero] = sum + amount;
    }
}
