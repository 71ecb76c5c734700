namespace Game;

/// <summary>
/// What heroes and enemies have in common during a run. This file holds a fighter's numbers and its life from set-up to death;
/// the files beside it how it fights, deals and takes hits, is healed and suffers.
/// </summary>
public abstract partial class Character_InGame : NavMeshAgent_Base
{
    /// <summary>Seconds from the start of the run to a fighter's first step.</summary>
    const float StartDelay = 1;

    public static readonly List<CapsuleCollider> allBodies = [];

    public int maxHealth;
    public double currentHealth;

    /// <summary>Of one plain hit.</summary>
    public int damage = 1;

    /// <summary>As it was at the start. Armour goes by the hero's record.</summary>
    public int defence;

    /// <summary>Per cent.</summary>
    public float dodgeChance = .5f, blockChance = .5f;

    /// <summary>Degrees per second, while it walks.</summary>
    public float rotationSpeed = 120;

    public bool isDead;

    /// <summary>The run has begun for this fighter.</summary>
    public bool startPlaying;

    /// <summary>Whoever has one is a hero.</summary>
    public Character_Data? characterData;
    public List<Skill_Data> skills = [];
    public List<Attack_Base_SO> basic_Attacks = [];

    // There once the model is.
    public CharacterLimbs characterLimbs;
    public AnimatorController animatorController;
    public AttackController attackControler;
    public Character_Object_References character_object_references;

    /// <summary>Heroes only.</summary>
    public ItemBonusStatController? itemBonusStatController;

    /// <summary>Those who have it as their target, and whoever else waits for its death.</summary>
    public Action? deathListeners;

    public EntityProjectorComponent? entityProjectorComponent;
    Transform? cachedProjectorTarget;
    CapsuleCollider? body;

    public Character_Data? CharacterData => characterData;
    public AnimatorController AnimatorController => animatorController;
    public AttackController AttackControler => attackControler;
    public ItemBonusStatController? ItemBonusStatController => itemBonusStatController;

    /// <summary>Also false for one that has been destroyed.</summary>
    public bool IsAlive => !isDead && !IsDestroyed;

    /// <summary>Half its width in the world.</summary>
    public float BodyRadius => body.Exists() ? body.Radius * Transform.Scale.X : 0;

    public float GetHealthPercentage() => (float)(currentHealth / maxHealth * 100);

    protected override void Created()
    {
        base.Created();
        currentHealth = maxHealth;
    }

    protected override void Enabled()
    {
        EventManager.OnStartDungeonGameplay += StartGameplay;
        RegisterBody();
    }

    protected override void Disabled()
    {
        EventManager.OnStartDungeonGameplay -= StartGameplay;
        allBodies.Remove(body!);
        FadeFlash(FlashTime);
    }

    protected override void Destroyed() => attackControler?.Release();

    /// <summary>Fighters never collide: they walk around each other.</summary>
    public void RegisterBody()
    {
        body = Get<CapsuleCollider>();
        if (body is null || allBodies.Contains(body))
            return;
        allBodies.RemoveAll(static other => other.IsDestroyed);
        foreach (var other in allBodies)
            Space.Ignore(body, other);
        allBodies.Add(body);
    }

    // ------------------------------------------------------------ set-up

    /// <summary>Becomes this hero, and sends for its model.</summary>
    public virtual void InitCharacterInGame(Character_Data characterData, CharacterInstantiator? characterInstantiator)
    {
        this.characterData = characterData;
        uniqueCharacterId = characterData.characterId;
        SetSkills();
        damage = (int)characterData.GetStatValue(StatType.Damage);
        defence = (int)characterData.GetStatValue(StatType.Defence);
        currentHealth = maxHealth = (int)characterData.GetStatValue(StatType.Health);
        dodgeChance = (float)characterData.GetStatValue(StatType.DodgeChance);
        blockChance = (float)characterData.GetStatValue(StatType.BlockChance);
        foreach (var skill in characterData.skillDatas)
        {
            if (skill.isUltimate)
                skill.ultimateCurrentFill = 0;
        }
        InstantiateCharacterPrefab();
    }

    public void SetSkills() => skills.AddRange(characterData!.selectedSkills.OfType<Skill_Data>());

    public virtual void InstantiateCharacterPrefab() { }

    public virtual void CharacterPrefabInstantiated(SceneObject model) => Init();

    public override void Init()
    {
        animator = GetInChildren<Animator>(inactive: true)!;
        animator.ApplyRootMotion = true;
        characterLimbs = GetInChildren<CharacterLimbs>(inactive: true)!;
        animatorController = GetInChildren<AnimatorController>(inactive: true)!;
        attackControler = new(this, animatorController, basic_Attacks, skills);
        Object.Layer = Marks.CharacterLayer;
        foreach (var child in Transform.Children)
        {
            if (child.Object.Tag != "BasicAttackAoeTrigger")
                child.Object.SetLayer(Marks.CharacterLayer);
        }
        base.Init();
        Mover!.TurningSpeed = rotationSpeed;
    }

    public virtual void GetCharacterObjectReferences() =>
        character_object_references ??= GetInChildren<Character_Object_References>(inactive: true)!;

    public virtual void InitializeProjectorComponent()
    {
        entityProjectorComponent = Get<EntityProjectorComponent>();
        if (entityProjectorComponent is null)
            return;
        cachedProjectorTarget ??= GetProjectorTargetTransform();
        if (cachedProjectorTarget.Exists())
            entityProjectorComponent.Initialize(cachedProjectorTarget, IsPriorityEntity());
        else
            CustomDebug.LogWarning("[Character_InGame] Could not find projector target transform for " + Name);
    }

    /// <summary>What the ring on the ground follows.</summary>
    public virtual Transform? GetProjectorTargetTransform() => Transform;

    /// <summary>It gets a ring even when there are too few for all.</summary>
    public virtual bool IsPriorityEntity() => false;

    public void StartGameplay() => StartRoutine(WaitBeforeStartingGameplay());

    IEnumerator<Wait> WaitBeforeStartingGameplay()
    {
        yield return Wait.Seconds(StartDelay);
        startPlaying = true;
        if (currentAttackingTarget.Exists())
            StartMoving(currentAttackingTarget);
    }

    // ------------------------------------------------------------ death

    public virtual void Die()
    {
        if (isDead)
            return;
        NoteListenersAtDeath();
        GoDown();
        deathListeners = null;
        foreach (var collider in GetAllInChildren<Collider>(inactive: true))
            collider.IsEnabled = false;
        RemoveAllStatusEffects();
    }

    /// <summary>What dying for good and dying for a moment have in common.</summary>
    protected void GoDown()
    {
        (isDead, shouldAttack) = (true, false);
        CancelReposition();
        Halt();
        deathListeners?.Invoke();
        attackControler?.CancelAttack();
        animatorController.OrNull()?.DeathAnimation();
        agent.IsEnabled = false;
        entityProjectorComponent.OrNull()?.OnDeath();
    }

    public virtual void DeathAnimationComplete() { }
}
