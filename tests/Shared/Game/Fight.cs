using Tests;

namespace Game.Tests;

/// <summary>
/// A bare floor on which a test puts fighters where it wants them, with the game's own content, spawner and statistics. Nobody is critical,
/// blocks, dodges or flees, and nobody stirs before <see cref="Begin"/>. An error in the log fails the test.
/// </summary>
sealed class Fight : IDisposable
{
    public const double Frame = .02;
    const string Scene = "Bare Floor";

    /// <summary>The floor lies a hair above the origin of the world, where no model may stand.</summary>
    static readonly Vector3 Up = At(0, .001f, 0);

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

    /// <summary>Of difficulty 1, without resistances.</summary>
    public DungeonData_SO Dungeon { get; private set; }

    public EnemySpawner Spawner { get; private set; }

    public CharacterInstantiator Party { get; private set; }

    public int Tier { get; set; } = 1;

    /// <summary>What retire upgrades give, by id.</summary>
    public Dictionary<int, double> Retired { get; } = [];

    /// <summary>Every number that rose from a fighter.</summary>
    public List<(CombatTextType Type, double Amount, double Time)> Numbers { get; } = [];

    public List<(CreateDropType, DropFrom)> Drops { get; } = [];

    public int HeroDeaths { get; private set; }

    public double[] Amounts(params CombatTextType[] types) =>
        [.. Numbers.Where(number => types.Contains(number.Type)).Select(static number => number.Amount)];

    /// <summary>Another fight, as after a change of scene.</summary>
    public void Clear()
    {
        GlobalVariables.Instance.currentDungeon_SO = Dungeon = new() { Name = "Test", id = 900, dungeonDifficulty = 1 };
        Scenes.Load(Scene);
        World.Advance(2 * Frame, Frame);
        Numbers.Clear();
        Drops.Clear();
        HeroDeaths = 0;
    }

    // ------------------------------------------------------------ who fights

    /// <summary>A hero's record, with these skills learned and chosen.</summary>
    public static Character_Data Record(CharacterClass kind, params string[] skills)
    {
        var record = new CharacterCreator().CreateCharacterForPurchase(kind, Rarity.Common, 1, 0, "Tester");
        EventManager.InitCharacterForPurchase(record, null);
        // Nothing of its gear is left to chance.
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

    /// <summary>Puts an affix on the weapon (0), the chest (1) or the boots (2). Without an amount, the best that can be rolled.</summary>
    public static Character_Data Wear(Character_Data record, int affix, float? amount = null, float? second = null, int item = 0)
    {
        float roll = 1;
        if (amount is { } wanted)
        {
            // A power of two, so that the amount comes back exactly.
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

    /// <summary>It hits for 1000 and has no armour.</summary>
    /// <param name="health">None leaves all its numbers as its record has them.</param>
    public PlayableCharacter_Base Hero(Character_Data record, Vector3 at = default, int? health = 10_000)
    {
        EventManager.CalculateCharacterStats(record);
        var body = EngineObject.Instantiate(GameConstants.Instance.GetCharacterDataSO(record.characterClass)!.classInGameObj,
            at + Up, Quaternion.Identity);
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

    /// <summary>A kind of enemy that looks and fights like a bandit of that rank.</summary>
    public static Enemy_SO Kind(EnemyType rank = EnemyType.Minion, int health = 300, int damage = 40, string way = "Slasher") => new()
    {
        Name = $"{way} {rank}",
        enemyType = rank,
        baseHp = health,
        baseDmg = damage,
        enemyInGame = Assets.Get<Template>($"fighters/{rank}/{way}"),
        monsterAdress = Assets.All<Enemy_SO>().First(enemy => enemy.enemyType == rank && enemy.monsterAdress.Contains("Bandit")).monsterAdress,
    };

    /// <summary>With exactly these numbers, and no skills.</summary>
    public Enemy_Base Enemy(Vector3 at, int health = 1_000_000, int damage = 100, EnemyType rank = EnemyType.Minion, bool inBossRoom = false)
    {
        var enemy = Enemy(Kind(rank), at, inBossRoom, static enemy => enemy.skills.Clear());
        (enemy.maxHealth, enemy.currentHealth, enemy.damage) = (health, health, damage);
        return enemy;
    }

    /// <summary>As strong as the dungeon makes it.</summary>
    public Enemy_Base Enemy(Enemy_SO kind, Vector3 at, bool inBossRoom = false, Action<Enemy_Base>? beforeModel = null)
    {
        var room = inBossRoom ? Spawner.bossRoomSpawnPoints = _bossRoom : _room;
        var point = new SceneObject("Point") { Transform = { Position = at + Up } };
        var enemy = Spawner.SpawnEnemy(kind, point.Transform, room)!.Get<Enemy_Base>()!;
        (enemy.blockChance, enemy.dodgeChance, enemy.fleeChance) = (-1, -1, 0);
        beforeModel?.Invoke(enemy);
        Until(() => enemy.Mover is not null);
        return enemy;
    }

    /// <summary>These fight from now on, without the second that a run waits. None: everybody.</summary>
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

    // ------------------------------------------------------------ what happens

    /// <summary>An attack made for a test: plain damage, no move.</summary>
    public static Attack_Base_SO Blow(StatusEffect effect = StatusEffect.None, bool hurts = true) =>
        new() { Name = "Test Blow", dealDamage = hurts, statusEffect = effect };

    /// <summary>Lands at once. Answers how much health the victim has lost by then.</summary>
    public static double Hit(Character_InGame attacker, Character_InGame victim, Attack_Base_SO? attack = null, Action<AttackData>? with = null)
    {
        double before = victim.currentHealth;
        var use = new AttackData { attackerCharacter = attacker, targetCharacter = victim, attack_SO = attack ?? Blow() };
        with?.Invoke(use);
        attacker.currentAttackingTarget ??= victim.Transform;
        attacker.Hit(use);
        return before - victim.currentHealth;
    }

    /// <summary>A hit of that size. Answers how much health it has cost.</summary>
    public static double Hurt(Character_InGame victim, int damage, Character_InGame? dealer = null, params ElementType[] elements)
    {
        double before = victim.currentHealth;
        victim.TakeDamage(new() { damage = damage, damageDealer = dealer, elementalTypes = [.. elements] });
        return before - victim.currentHealth;
    }

    public static void Advance(double seconds) => World.Advance(seconds, Frame);

    /// <summary>Answers how long it took.</summary>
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
        CoreGame.SilenceHub();
        DebugOptions.Current = new();
        if (_errors.Count > 0)
            throw new InvalidOperationException(string.Join('\n', _errors.Distinct().Take(3)));
    }

    void Build()
    {
        Ground.Build(new GroundPlan().FloorInside([Up + At(-40, 0, -40), Up + At(40, 0, -40), Up + At(40, 0, 40), Up + At(-40, 0, 40)]));
        Spawner = new SceneObject("EnemySpawner").Add<EnemySpawner>();
        _room = new SceneObject("Room").Add<EnemySpawnPoints>();
        _bossRoom = new SceneObject("Boss Room").Add<EnemySpawnPoints>();
        Spawner.enemySpawnPoints = [_room, _bossRoom];
        Party = new SceneObject("CharacterInstantiator").Add<CharacterInstantiator>();
        new SceneObject("InGameStats").Add<InGameStats>();
    }

    /// <summary>In place of the screens, the camera and the drops.</summary>
    void Listen()
    {
        EventManager.OnGetInvasionTier += () => Tier;
        EventManager.OnGetRetireUpgradeValue += (id, _) => Retired.GetValueOrDefault(id);
        EventManager.OnSetCombatText += (_, type, amount) => Numbers.Add((type, amount, Clock.Time));
        EventManager.OnCreateDrop += (_, kind, source) => Drops.Add((kind, source));
        EventManager.OnHeroDied += _ => HeroDeaths++;
        // The party of a test is never complete: it brings its heroes one by one.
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
