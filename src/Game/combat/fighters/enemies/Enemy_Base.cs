namespace Game;

/// <summary>Base class of all enemies. This file holds their set-up, strength, hits, death and loot.</summary>
public abstract partial class Enemy_Base : Character_InGame
{
    const int FirstFightId = -1;

    static readonly List<Enemy_Base> Arrived = [];

    public EnemySpawner? enemySpawner;
    public Enemy_SO enemySO;

    /// <summary>The small health bar above the enemy. Null for a boss.</summary>
    public HpBar? hpBar;
    public List<Attack_Base_SO> _skills = [];

    /// <summary>Plays the roar and the death sound of a boss. Null for other enemies.</summary>
    public AudioSource? audioSource;
    public SoundClip? deathSfx;

    /// <summary>Element of the enemy's hits. The dungeon may replace it.</summary>
    public ElementType elementType;
    public Vector3 childEnemyPrefabOffset;
    public bool isSurpriseBoss, isMimic;

    Transform? _overHead;

    /// <summary>All living enemies whose models have been loaded.</summary>
    public static IEnumerable<Enemy_Base> Standing => Arrived.Where(static enemy => !enemy.isDead);

    public Enemy_SO EnemySO => enemySO;
    public List<Attack_Base_SO> _Skills { get => _skills; set => _skills = value; }
    public bool IsInBossRoom => enemySpawner.OrNull()?.IsInBossRoom(Object) ?? false;

    bool IsBoss => enemySO is { IsBoss: true };

    static DungeonData_SO Dungeon => GlobalVariables.Instance.currentDungeon_SO!;

    protected override void Started() => EventManager.OnPlayableGroupInstantiated += GroupInstantiated;

    protected override void Destroyed()
    {
        base.Destroyed();
        EventManager.OnPlayableGroupInstantiated -= GroupInstantiated;
        Arrived.Remove(this);
    }

    protected override void Frame()
    {
        base.Frame();
        if (threatTargetDirty)
            TryUpdateTargetByThreat();
        if (isFleeing && fleeDestinationAlly.Exists() && DistanceTo(fleeDestinationAlly.Transform) <= FleeArriveDistance)
            CompleteReposition();
    }

    public void MarkAsSurpriseBoss() => isSurpriseBoss = true;

    public void MarkAsMimic() => isMimic = true;

    /// <summary>Summons another enemy. Returns null if none could be created, for example because there is no room.</summary>
    public SceneObject? SummonEnemy(Enemy_SO summonEnemySO, Vector3 position, Quaternion rotation) =>
        enemySpawner.OrNull()?.SummonEnemy(Object, summonEnemySO, position, rotation);

    // ------------------------------------------------------------ set-up

    /// <param name="isGameStarted">
    /// Whether the run has already begun. If so, the enemy has missed the events at its start, so this method calls their handlers.
    /// </param>
    public virtual void Init(EnemySpawner enemySpawner, Enemy_SO enemySO, bool isGameStarted)
    {
        (this.enemySpawner, this.enemySO) = (enemySpawner, enemySO);
        if (elementType == ElementType.NA)
            elementType = enemySO.elementType;
        SetResistances();
        SetSelectedSkills();
        InstantiateCharacterPrefab();
        SetDamageAndHealth();
        if (!isGameStarted)
            return;
        StartGameplay();
        GroupInstantiated(GetPlayerCharacters());
    }

    static List<PlayableCharacter_Base> GetPlayerCharacters() => [.. PlayableCharacter_Base.Party];

    void SetSelectedSkills()
    {
        foreach (var attack in _skills)
        {
            var skill = new Skill_Data();
            skill.SetSkillData(attack);
            skills.Add(skill);
            (attack as Attack_Summon_SO)?.Prepare();
        }
    }

    protected virtual string ModelAddress => enemySO.monsterAdress;

    public override void InstantiateCharacterPrefab() => _ = new CharacterModelInstantiator(Transform, ModelAddress, CharacterPrefabInstantiated);

    public override void CharacterPrefabInstantiated(SceneObject model)
    {
        base.CharacterPrefabInstantiated(model);
        Arrived.Add(this);
        enemySpawner.OrNull()?.EnemyInstantiated(enemySO);
        EventManager.EnemySpawned(this);
        if (IsBoss)
            EventManager.BossSpawned(Object);
        else
            (hpBar = GetInChildren<HpBar>(inactive: true))?.Init(this);
        GetCharacterObjectReferences();
        SetWeaponTrail();
        model.Transform.LocalPosition = childEnemyPrefabOffset - Vector3.UnitZ * (characterLimbs.OrNull()?.Setback ?? 0);
        InitializeProjectorComponent();
    }

    void SetWeaponTrail() => GetInChildren<WeaponTrailController>(inactive: true)?.trail
        .AddRange(GetAllInChildren<ParticleSystem>(inactive: true).Where(static trail => trail.Object.Tag == "WeaponTrail"));

    public override Transform? GetProjectorTargetTransform() => ProjectorTransformHelper.FindProjectorTargetTransform(Object, characterLimbs);

    public override bool IsPriorityEntity() => IsBoss;

    // ------------------------------------------------------------ strength

    /// <summary>
    /// Sets damage and health by the dungeon's difficulty. The float products must stay floats, because doubles would give slightly
    /// different values.
    /// </summary>
    void SetDamageAndHealth()
    {
        float difficulty = Dungeon.DungeonDifficulty;
        if (Dungeon is { customDungeon: true, CustomizeDifficulty: true, bossDifficulty: not 0 } && difficulty != 0)
        {
            float times = IsBoss ? Dungeon.bossDifficulty : Dungeon.normalMonsterDifficulty;
            SetStrength(times * enemySO.baseDmg * (IsBoss ? Dungeon.bossFury : 1), times * enemySO.baseHp);
        }
        else
        {
            double health = (int)(difficulty * enemySO.baseHp * 1.8f);
            double hit = enemySO.baseDmg + Math.Truncate(MathF.Sqrt(difficulty * enemySO.baseDmg * difficulty * 1.8f));
            // Only the multiplier of the boss's attack may have a fraction. The others are cut to whole numbers: 1.9 counts as 1.
            if (IsBoss)
                SetStrength(Multiplier("BossAttackMultiplier") * ((float)hit * 1.2f), Math.Truncate(Multiplier("BossHealthMultiplier")) * health);
            else
                SetStrength(Math.Truncate(Multiplier("MobAttackMultiplier")) * hit, Math.Truncate(Multiplier("MobHealthMultiplier")) * health);
        }
        if (IsBoss && Dungeon.id == FirstFightId)
            SetStrength(damage / 1.5f, maxHealth);
    }

    /// <summary>
    /// Sets damage and health, each at least 1. Fractions are cut off, so it matters whether the caller multiplies floats or doubles.
    /// </summary>
    protected void SetStrength(double hit, double health)
    {
        damage = Math.Max((int)hit, 1);
        currentHealth = maxHealth = Math.Max((int)health, 1);
    }

    /// <summary>Returns a multiplier from the remote values, or 1 if the value is invalid.</summary>
    static double Multiplier(string name) =>
        RemoteConfigManager.GetRemoteValue(name, 1.0) is >= 0 and < double.PositiveInfinity and var value ? value : 1;

    public virtual void SetResistances()
    {
        var rule = Dungeon.DungeonResistanceData;
        if (rule.hasDungeonGeneralResistance)
        {
            elementType = rule.dungeonResistanceElementType;
            float share = rule.percentageOfMobsThatWillHaveResistance;
            if (IsBoss || share == 100 || share >= Dice.Range(1, 101))
                Withstand(rule.setCustomResistanceAmountForDungeon
                    ? rule.customResistanceAmountForDungeon
                    : rule.GetResistanceForDifficulty(Dungeon));
        }
        else if (IsBoss && rule.bossHasResistance)
        {
            elementType = rule.bossResistanceElementType;
            Withstand(rule.setCustomResistanceAmountForBoss ? rule.customResistanceAmountForBoss : rule.GetResistanceForDifficulty(Dungeon));
        }

        void Withstand(float percent) => resistances.Add(new() { resistanceType = elementType, resistancePercentage = percent });
    }

    public override IReadOnlyList<ElementType> GetDamageElementalType(Attack_Base_SO attack) => DamageData.Only(elementType);

    // ------------------------------------------------------------ hits and death

    public override void TakeDamage(DamageData damageData)
    {
        if (isDead)
            return;
        base.TakeDamage(damageData);
        AddThreat(damageData);
        var type = damageData.combatTextType == CombatTextType.NA ? CombatTextType.Damage : damageData.combatTextType;
        EventManager.SetCombatText(damageNumberSpawnPosition, type, damageData.damage);
        Flash();
        if (characterLimbs.Exists())
            EventManager.ActivateHitExplosionParticle(characterLimbs.chest.Transform);
        TryRollFlee();
    }

    /// <summary>Turns the flash on or off. Except for bosses, the animation stops while the flash is on.</summary>
    protected override void SetFlash(bool isOn)
    {
        base.SetFlash(isOn);
        if (!IsBoss)
            animator.OrNull()?.Speed = isOn ? 0 : NormalAnimatorSpeed;
    }

    public override void SetDamageNumberSpawnPosition() => damageNumberSpawnPosition = hpBar.Exists()
        ? hpBar.Transform.Position - At(0, .5f, 0)
        : ((_overHead ??= animator.OrNull()?.Transform.Find("DamageNumberSpawnPos")) ?? Transform).Position;

    public override void Die()
    {
        if (isDead)
            return;
        enemySpawner.OrNull()?.EnemyDied(Object);
        EventManager.ContractRequirementIncreased(ContractKind.KilledEnemy, 1, "");
        base.Die();
        threatList.Clear();
        threatTargetDirty = false;
        if (IsBoss)
        {
            // Prevents a roar: if the boss hasn't roared yet, enabling the audio source would play it now.
            audioSource.OrNull()?.PlaysWhenShown = false;
            audioSource.OrNull()?.IsEnabled = true;
            audioSource.OrNull()?.PlayOneShot(deathSfx);
            ShakeCamera(.25f, 10, .5f);
        }
        if (isMimic)
            AchievmentsManager.Instance?.KillMimic();
        if (isSurpriseBoss)
            AchievmentsManager.Instance?.KillSurpriseBoss();
        var (kind, source) = GetDrop();
        EventManager.CreateDrop(Transform, kind, source);
    }

    (CreateDropType, DropFrom) GetDrop() => enemySO.enemyType switch
    {
        _ when isSurpriseBoss || isMimic => (CreateDropType.BossExtraDrop, DropFrom.Enemy_Boss),
        EnemyType.Boss => (GetBossDrop(), DropFrom.Enemy_Boss),
        EnemyType.MiniBoss => (CreateDropType.Normal, DropFrom.Enemy_MiniBoss),
        EnemyType.Elite => (CreateDropType.Normal, DropFrom.Enemy_Elite),
        _ => (CreateDropType.Normal, DropFrom.Enemy_Normal),
    };

    static CreateDropType GetBossDrop() =>
        // After the player has left, the fight goes on for a moment without a current dungeon.
        GlobalVariables.Instance.currentDungeon_SO is null ? CreateDropType.Boss
        : Dungeon.biome == Biome.OfflineEarnings ? CreateDropType.BossExtraDrop
        : !Dungeon.InvasionModeData.IsInvadedInCurrentTier ? CreateDropType.Boss
        : EventManager.GetInvasionTier() switch
        {
            1 => CreateDropType.BossInvadedT1,
            2 => CreateDropType.BossInvadedT2,
            3 => CreateDropType.BossInvadedT3,
            _ => CreateDropType.Normal,
        };

    protected static void ShakeCamera(float amplitude, float frequency, float duration) => EventManager.ShakeCamera(new()
    {
        amplitude = amplitude,
        frequency = frequency,
        duration = duration,
        useEase = true,
        useDifferentEaseForEnd = true,
        ease = Ease.OutExpo,
        easeEnd = Ease.InQuad,
    });
}
