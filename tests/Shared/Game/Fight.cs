using Tests;

namespace Game.Tests;

/// <summary>
/// An empty floor for the fighters of a test, with the game's real content, spawner and statistics. By default there are no critical hits
/// of heroes, no blocks and no dodges, nobody flees, and nobody moves before <see cref="Begin"/>. If an error is logged, the test fails.
/// </summary>
sealed class Fight : IDisposable
{
    public const double Frame = .02;
    const string Scene = "Bare Floor";

    /// <summary>
    /// Middle of the floor. It is slightly above the origin of the world, because the game accepts no model exactly there.
    /// </summary>
    static readonly Vector3 Floor = At(0, .001f, 0);

    readonly IDisposable _world;
    readonly ErrorLog _errors;
    EnemySpawnPoints _room, _bossRoom;

    public Fight(int seed = 7)
    {
        _world = World.Start(new() { Seed = seed });
        _errors = new();
        (GameConstants.Instance, GlobalVariables.instance) = (null!, null);
        Kinds.ForgetContent();
        GameStart.ReadContent(Shortcut.Content);
        GlobalVariables.Instance.ClearGlobalVariablesAtStart();
        var managers = new SceneObject("Managers");
        managers.KeepAcrossScenes();
        foreach (var manager in (Type[])[typeof(MyTools), typeof(TimerManager), typeof(CharacterStatCalculator), typeof(UpgradeManager),
            typeof(SkillsManager), typeof(CharacterLevelManager), typeof(Character_Initer)])
            managers.Add(manager);
        Listen();
        Scenes.Describe(Scene, Build);
        Clear();
    }

    /// <summary>The dungeon in which the fight takes place. It has difficulty 1 and no resistances.</summary>
    public DungeonData_SO Dungeon { get; private set; }

    public EnemySpawner Spawner { get; private set; }

    public CharacterInstantiator Party { get; private set; }

    public int Tier { get; set; } = 1;

    /// <summary>Bonuses from retire upgrades, by the id of the upgrade. A test can change them.</summary>
    public Dictionary<int, double> Retired { get; } = [];

    /// <summary>All numbers that have appeared above fighters, such as damage and healing.</summary>
    public List<(CombatTextType Type, double Amount, double Time)> Numbers { get; } = [];

    public List<(CreateDropType, DropFrom)> Drops { get; } = [];

    public int HeroDeaths { get; private set; }

    public double[] Amounts(params CombatTextType[] types) =>
        [.. Numbers.Where(number => types.Contains(number.Type)).Select(static number => number.Amount)];

    /// <summary>Loads the scene again, so that a new fight can begin on an empty floor.</summary>
    public void Clear()
    {
        GlobalVariables.Instance.currentDungeon_SO = Dungeon = new() { Name = "Test", id = 900, dungeonDifficulty = 1 };
        Scenes.Load(Scene);
        World.Advance(2 * Frame, Frame);
        Numbers.Clear();
        Drops.Clear();
        HeroDeaths = 0;
    }

    // ------------------------------------------------------------ adding fighters

    /// <summary>Creates a hero who has learned and selected these skills.</summary>
    public static Character_Data Record(CharacterClass kind, params string[] skills)
    {
        var record = new CharacterCreator().CreateCharacterForPurchase(kind, Rarity.Common, 1, 0, "Tester");
        EventManager.InitCharacterForPurchase(record, null);
        // Replaces the random values of new equipment with fixed ones.
        foreach (var item in record.equippedItems.slotsAndItems.Select(static slot => slot.item).OfType<Item>())
        {
            item.Set("ItemBonusStats", "");
            foreach (string stat in ((string[])["Damage", "Defence", "Health"]).Where(item.HasAttribute))
                item.Set(stat, 10);
        }
        for (int i = 0; i < skills.Length; i++)
        {
            var skill = record.skillDatas.Single(skill => skill.skillName == skills[i]);
            skill.skillLevel = 1;
            record.selectedSkills[skill.isUltimate ? 3 : i] = skill;
        }
        return record;
    }

    /// <summary>
    /// Adds an affix to the hero's weapon (0), chest armour (1) or boots (2). Without an amount, the affix has its best roll.
    /// </summary>
    public static Character_Data Wear(Character_Data record, int affix, float? amount = null, float? second = null, int item = 0)
    {
        float roll = 1;
        if (amount is { } wanted)
        {
            // The maximum is a power of two, so that dividing by it and multiplying again gives exactly the wanted amount.
            var definition = GameConstants.Instance.FindAffix(affix)!;
            (definition.minBonusAmount, definition.maxBonusAmount, roll) = (0, 2048, wanted / 2048);
            if (second is { } other && definition is ItemStatBonusMythicSO mythic)
                mythic.minBonusAmount2 = mythic.maxBonusAmount2 = other;
        }
        var worn = record.equippedItems.slotsAndItems.Where(static slot => slot.item is not null)
            .OrderBy(static slot => slot.slotType != EquipmentSlotType.Weapon).ElementAt(item).item!;
        var stats = ItemBonusStats.CopyOf(worn);
        stats.statids.Add(affix);
        stats.statValues.Add(roll);
        worn.Set("ItemBonusStats", stats.ToJson());
        return record;
    }

    public PlayableCharacter_Base Hero(CharacterClass kind = CharacterClass.Warrior, Vector3 at = default, params string[] skills) =>
        Hero(Record(kind, skills), at);

    /// <summary>Places a hero on the floor who deals 1000 damage and has no defence.</summary>
    /// <param name="health">The hero's health. Null leaves all numbers as they are in the record, including damage and defence.</param>
    public PlayableCharacter_Base Hero(Character_Data record, Vector3 at = default, int? health = 10_000)
    {
        EventManager.CalculateCharacterStats(record);
        var body = EngineObject.Instantiate(GameConstants.Instance.GetCharacterDataSO(record.characterClass)!.classInGameObj,
            at + Floor, Quaternion.Identity);
        Party.activeCharacters.Add(body);
        var hero = body.Get<PlayableCharacter_Base>()!;
        hero.InitCharacterInGame(record, Party);
        if (health is { } most)
        {
            (hero.damage, hero.maxHealth, hero.currentHealth, hero.blockChance, hero.dodgeChance) = (1000, most, most, -1, -1);
            (record.GetStat(StatType.CriticalStrikeChance).value, record.GetStat(StatType.Defence).value) = (-1, 0);
        }
        Until(() => hero.Mover is not null);
        return hero;
    }

    /// <summary>Creates a type of enemy that looks like a bandit of this rank.</summary>
    public static Enemy_SO Kind(EnemyType rank = EnemyType.Minion, int health = 300, int damage = 40, string way = "Slasher") => new()
    {
        Name = $"{way} {rank}",
        enemyType = rank,
        baseHp = health,
        baseDmg = damage,
        enemyInGame = Assets.Get<Template>($"fighters/{rank}/{way}"),
        monsterAdress = Assets.All<Enemy_SO>().First(enemy => enemy.enemyType == rank && enemy.monsterAdress.Contains("Bandit")).monsterAdress,
    };

    /// <summary>Places an enemy with exactly this health and damage, and without skills.</summary>
    public Enemy_Base Enemy(Vector3 at, int health = 1_000_000, int damage = 100, EnemyType rank = EnemyType.Minion, bool inBossRoom = false)
    {
        var enemy = Enemy(Kind(rank), at, inBossRoom, static enemy => enemy.skills.Clear());
        (enemy.maxHealth, enemy.currentHealth, enemy.damage) = (health, health, damage);
        return enemy;
    }

    /// <summary>Places an enemy of this type. Its strength depends on the dungeon, as in the real game.</summary>
    public Enemy_Base Enemy(Enemy_SO kind, Vector3 at, bool inBossRoom = false, Action<Enemy_Base>? beforeModel = null)
    {
        var room = inBossRoom ? Spawner.bossRoomSpawnPoints = _bossRoom : _room;
        var point = new SceneObject("Point") { Transform = { Position = at + Floor } };
        var enemy = Spawner.SpawnEnemy(kind, point.Transform, room)!.Get<Enemy_Base>()!;
        (enemy.blockChance, enemy.dodgeChance, enemy.fleeChance) = (-1, -1, 0);
        beforeModel?.Invoke(enemy);
        Until(() => enemy.Mover is not null);
        return enemy;
    }

    /// <summary>
    /// Lets these fighters start to fight at once, without the second that a real run waits. Without arguments, all fighters start.
    /// </summary>
    public void Begin(params Character_InGame[] fighters)
    {
        foreach (var fighter in fighters.Length > 0 ? [.. fighters] : Scenes.FindAll<Character_InGame>())
        {
            fighter.startPlaying = true;
            if (fighter is Enemy_Base enemy)
                enemy.GroupInstantiated(Party.characters);
            else if (fighter.currentAttackingTarget == null)
                fighter.SetAttackingTarget();
        }
    }

    // ------------------------------------------------------------ attacks and time

    /// <summary>Creates a simple attack for tests, which deals plain damage, applies a status effect, or both.</summary>
    public static Attack_Base_SO Blow(StatusEffect effect = StatusEffect.None, bool hurts = true) =>
        new() { Name = "Test Blow", dealDamage = hurts, statusEffect = effect };

    /// <summary>Makes an attack hit at once. Returns how much health the victim loses immediately.</summary>
    public static double Hit(Character_InGame attacker, Character_InGame victim, Attack_Base_SO? attack = null, Action<AttackData>? with = null)
    {
        double before = victim.currentHealth;
        var use = new AttackData { attackerCharacter = attacker, targetCharacter = victim, attack_SO = attack ?? Blow() };
        with?.Invoke(use);
        attacker.currentAttackingTarget ??= victim.Transform;
        attacker.Hit(use);
        return before - victim.currentHealth;
    }

    /// <summary>Deals this damage to a fighter. Returns how much health the fighter loses.</summary>
    public static double Hurt(Character_InGame victim, int damage, Character_InGame? dealer = null, params ElementType[] elements)
    {
        double before = victim.currentHealth;
        victim.TakeDamage(new() { damage = damage, damageDealer = dealer, elementalTypes = [.. elements] });
        return before - victim.currentHealth;
    }

    public static void Advance(double seconds) => World.Advance(seconds, Frame);

    /// <summary>Runs the game until the condition is true. Returns how many seconds that took.</summary>
    public double Until(Func<bool> isTrue, double seconds = 30,
        [System.Runtime.CompilerServices.CallerArgumentExpression(nameof(isTrue))] string what = "")
    {
        double start = Clock.Time;
        while (!isTrue())
        {
            if (Clock.Time - start > seconds)
                throw new TimeoutException($"Not within {seconds} s: {what}\n{string.Join('\n', _errors.Distinct().Take(3))}");
            World.Step(Frame);
        }
        return Clock.Time - start;
    }

    public void Dispose()
    {
        _world.Dispose();
        _errors.Dispose();
        CoreGame.ResetStatics();
        if (_errors.Count > 0)
            throw new InvalidOperationException(string.Join('\n', _errors.Distinct().Take(3)));
    }

    void Build()
    {
        Ground.Build(new GroundPlan().FloorInside(
            [Floor + At(-40, 0, -40), Floor + At(40, 0, -40), Floor + At(40, 0, 40), Floor + At(-40, 0, 40)]));
        Spawner = new SceneObject("EnemySpawner").Add<EnemySpawner>();
        _room = new SceneObject("Room").Add<EnemySpawnPoints>();
        _bossRoom = new SceneObject("Boss Room").Add<EnemySpawnPoints>();
        Spawner.enemySpawnPoints = [_room, _bossRoom];
        Party = new SceneObject("CharacterInstantiator").Add<CharacterInstantiator>();
        new SceneObject("InGameStats").Add<InGameStats>();
    }

    /// <summary>Handles the events that are handled by screens, camera and loot in a real dungeon.</summary>
    void Listen()
    {
        EventManager.OnGetInvasionTier += () => Tier;
        EventManager.OnGetRetireUpgradeValue += (id, _) => Retired.GetValueOrDefault(id);
        EventManager.OnSetCombatText += (_, type, amount) => Numbers.Add((type, amount, Clock.Time));
        EventManager.OnCreateDrop += (_, kind, source) => Drops.Add((kind, source));
        EventManager.OnHeroDied += _ => HeroDeaths++;
        // Never lets the party count as complete, because a test adds its heroes one by one.
        EventManager.OnAllEnemiesInstantiated += () => Party.characterCount = int.MaxValue;
        EventManager.OnPlayableCharacterInstantiatedInGame += _ => Party.characterCount = int.MaxValue;
        EventManager.OnEnemyDied += static _ => { };
        EventManager.OnBossSpawned += static _ => { };
        EventManager.OnUltimateUsed += static (_, _) => { };
        EventManager.OnDungeonCompleted += static (_, _) => { };
        EventManager.OnActivateHitExplosionParticle += static _ => { };
        EventManager.OnActivateBossHealthBar += static _ => { };
        EventManager.OnAddBossToCameraFollow += static _ => { };
        EventManager.OnAddEnemyToCameraFollow += static (_, _) => { };
        EventManager.OnContractRequirementIncreased += static (_, _, _) => { };
    }
}
