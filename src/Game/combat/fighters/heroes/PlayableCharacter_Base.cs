namespace Game;

/// <summary>A hero during a run. This file holds his set-up, how armour protects him, and the calls to his affixes.</summary>
public partial class PlayableCharacter_Base : Character_InGame
{
    /// <summary>Id of the world tiers' modifier that reduces the heroes' armour and resistances.</summary>
    const int ArmourReductionId = 3;

    static readonly List<PlayableCharacter_Base> InRun = [];

    public CharacterClass characterClass;
    public ModularCharacterManager modularCharacterManager;

    /// <summary>Living enemies that this hero has hit.</summary>
    public List<Enemy_Base> enemiesHitList = [];

    /// <summary>
    /// Set by every hit on the hero, but never used. Affixes have their own field,
    /// <see cref="ItemBonusStatController.tookDamageAfterAttacking"/>.
    /// </summary>
    public bool tookDamageAfterAttacking = true;

    public CharacterClass CharacterClass => characterClass;

    ItemBonusStatController Affixes => itemBonusStatController!;

    /// <summary>
    /// Number that decides where the hero walks through a door. It includes the class, because the heroes of the first fight share one id.
    /// </summary>
    protected override int Lane => uniqueCharacterId * 4 + (int)characterClass;

    protected override void Enabled()
    {
        base.Enabled();
        EventManager.OnEnemySpawned += EnemySpawned;
        EventManager.OnUseUltimate += UseUltimate;
        EventManager.OnEnemyDied += EnemyDied;
        EventManager.OnUltimateReady += UltimateReady;
        itemBonusStatController = new(this);
        DropTimedBonusesBetweenRuns();
        InRun.Add(this);
    }

    protected override void Disabled()
    {
        base.Disabled();
        EventManager.OnEnemySpawned -= EnemySpawned;
        EventManager.OnUseUltimate -= UseUltimate;
        EventManager.OnEnemyDied -= EnemyDied;
        EventManager.OnUltimateReady -= UltimateReady;
        InRun.Remove(this);
        Affixes.CleanupActiveTimedBonuses();
        DropTimedBonusesBetweenRuns();
    }

    /// <summary>
    /// Removes all temporary bonuses if no hero is in a run. Some of them only
    /// end with an event that may never come, such as the death of a target.
    /// </summary>
    static void DropTimedBonusesBetweenRuns()
    {
        if (InRun.Count == 0)
            CharacterStatCalculator.Current?.DropTimedBonuses();
    }

    protected override void Frame()
    {
        base.Frame();
        ChooseTargetIfDue();
        CheckRetreat();
    }

    // ------------------------------------------------------------ set-up

    public override void InstantiateCharacterPrefab() => _ = new CharacterModelInstantiator(
        Transform, GameConstants.Instance.GetCharacterDataSO(characterClass)!.classPrefabAddressable, CharacterPrefabInstantiated);

    public override void CharacterPrefabInstantiated(SceneObject model)
    {
        EventManager.PlayableCharacterInstantiatedInGame(this);
        base.CharacterPrefabInstantiated(model);
        Get<CharacterItemSetter>()!.Init(characterData!, characterLimbs, true, static () => { });
        modularCharacterManager = GetInChildren<ModularCharacterManager>(inactive: true)!;
        HeroIndicatorInGame.Attach(Object, characterData!);
        ChooseTargetIn(FirstChoiceDelay);
        Affixes.CharacterInstantiated();
        // Handles the enemies who appeared before the hero's model was loaded.
        foreach (var enemy in Enemy_Base.Standing)
            Affixes.EnemySpawned(enemy);
        if (Affixes.SetHealthRegen(0) is > 0 and var regen)
            StartRoutine(HealthRegen(regen));
        SetResistances();
        GetCharacterObjectReferences();
        animatorController.SetMoveSpeed();
        InitializeProjectorComponent();
    }

    void SetResistances()
    {
        float lost = GetTierModifier(ArmourReductionId) / 100;
        foreach (var element in Enum.GetValues<ElementType>().Where(static element => element != ElementType.NA))
        {
            var resistance = new ResistanceData { resistanceType = element };
            Affixes.SetResistance(resistance);
            float percent = resistance.resistancePercentage;
            resistance.resistancePercentage = Math.Clamp(percent - lost * percent, 0, MaxResistancePercentage);
            resistances.Add(resistance);
        }
    }

    /// <summary>
    /// Finds the hero's renderers. The merged mesh of hero and equipment is
    /// added whenever it is rebuilt, so that it is tinted and flashes, too.
    /// </summary>
    public override void GetCharacterObjectReferences()
    {
        base.GetCharacterObjectReferences();
        GetInChildren<MeshCombiner>(inactive: true)!.Updated += MeshCombinerUpdated;
    }

    void MeshCombinerUpdated(IReadOnlyList<Renderer> merged) =>
        character_object_references.shader.AddRange([.. merged.Except(character_object_references.shader)]);

    public override Transform? GetProjectorTargetTransform() => ProjectorTransformHelper.FindProjectorTargetTransform(Object, characterLimbs);

    public override bool IsPriorityEntity() => true;

    // ------------------------------------------------------------ taking hits

    public override void TakeDamage(DamageData damageData)
    {
        if (isDead && !isRessing)
            return;
        damageData.damage = isRessing ? 0 : DamageAfterArmorApplied(ReduceIncDamageIfBuffed(damageData.damage));
        base.TakeDamage(damageData);
        Flash();
        var type = damageData.combatTextType == CombatTextType.NA ? CombatTextType.TakeDamage : damageData.combatTextType;
        EventManager.SetCombatText(damageNumberSpawnPosition, type, damageData.damage);
        tookDamageAfterAttacking = true;
    }

    public int ReduceIncDamageIfBuffed(float amount)
    {
        foreach (var buff in activeBuffs)
        {
            if (buff.buffType == StatType.Defence)
                amount -= amount / 100 * buff.buffPercentage;
        }
        return Math.Max((int)amount, 1);
    }

    /// <summary>
    /// Returns the damage that is left after armour. Two formulas calculate which share of the hit the armour absorbs, and the larger share
    /// counts, up to 80 %.
    /// </summary>
    public int DamageAfterArmorApplied(double hit)
    {
        if (hit <= 0)
            return 0;
        double armour = characterData!.GetStatValue(StatType.Defence);
        armour = Math.Max(Affixes.ApplyItemBonusStatsToArmor(armour - armour * GetTierModifier(ArmourReductionId) / 100), 0);
        double keptOff = Math.Min(.8, Math.Max(1 - hit / (armour / 5 + hit), .7 * armour / (armour + 225 * Math.Pow(hit, .35))));
        return Math.Max((int)((1 - keptOff) * hit), 1);
    }

    static float GetTierModifier(int id) => GameConstants.Instance.GetTierModifier(EventManager.GetInvasionTier(), id);

    public override void SetDamageNumberSpawnPosition() =>
        damageNumberSpawnPosition = (characterLimbs.OrNull()?.chest ?? Object).Transform.Position + At(0, .5f, 0);

    public override void GetHealedWithSkill(Character_InGame healer, float healPercentage)
    {
        float percent = Affixes.GetHealedWithSkill(healPercentage);
        base.GetHealedWithSkill(healer, percent + percent / 100 * (float)RetireBonus.Get(RetireBonus.Healing));
    }

    // ------------------------------------------------------------ dealing hits

    public override void Hit(AttackData attackData)
    {
        base.Hit(attackData);
        if (attackData.targetCharacter == null || attackData.attackerCharacter == null)
            return;
        if (attackData.targetCharacter is Enemy_Base { isDead: false } enemy && !enemiesHitList.Contains(enemy))
            enemiesHitList.Add(enemy);
        Affixes.Hit(attackData);
    }

    public override IReadOnlyList<ElementType> GetDamageElementalType(Attack_Base_SO attack) =>
        attack.elementType != ElementType.NA ? DamageData.Only(attack.elementType) : characterData!.equippedItems.GetWeaponElementType();

    public override void KillingBlowCallback()
    {
        base.KillingBlowCallback();
        Affixes.KillingBlowCallback();
    }

    public void EnemyDied(Enemy_Base enemy)
    {
        if (enemiesHitList.Remove(enemy))
            Affixes.EnemyDied(enemy);
    }

    public override void UsingBasicAttack(AttackData attackData)
    {
        base.UsingBasicAttack(attackData);
        Affixes.UsingBasicAttack(attackData);
    }

    public override void UsingSkill(AttackData attackData)
    {
        base.UsingSkill(attackData);
        Affixes.UsingSkill(attackData);
    }

    public override void UsingUltimate(AttackData attackData)
    {
        CancelReposition();
        base.UsingUltimate(attackData);
        Affixes.UsingUltimate(attackData);
    }
}
