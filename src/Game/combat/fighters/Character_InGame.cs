namespace Game;

/// <summary>Base class of heroes and enemies during a run. This file holds their basic values, their set-up and their death.</summary>
public abstract partial class Character_InGame : NavMeshAgent_Base
{
    /// <summary>Seconds for which a fighter waits after the start of the run, or after his arrival if he comes later.</summary>
    const float StartDelay = 1;

    public static readonly List<CapsuleCollider> allBodies = [];

    public int maxHealth;
    public double currentHealth;

    /// <summary>Damage of a basic hit, before bonuses.</summary>
    public int damage = 1;

    /// <summary>Unused. Defence of a hero at the start of the run.</summary>
    public int defence;

    /// <summary>Chance to dodge a hit, in per cent.</summary>
    public float dodgeChance = .5f;

    /// <summary>Chance to block a hit, in per cent.</summary>
    public float blockChance = .5f;

    /// <summary>Speed of turning while the fighter walks, in degrees per second.</summary>
    public float rotationSpeed = 120;

    public bool isDead;

    /// <summary>Whether the run has begun for this fighter, so that he may move.</summary>
    public bool startPlaying;

    /// <summary>The hero's record. Null for enemies.</summary>
    public Character_Data? characterData;
    public List<Skill_Data> skills = [];
    public List<Attack_Base_SO> basic_Attacks = [];

    // The next four fields are null until the model has been loaded.
    public CharacterLimbs characterLimbs;
    public AnimatorController animatorController;
    public AttackController attackControler;
    public Character_Object_References character_object_references;

    /// <summary>Effects of the hero's affixes. Null for enemies.</summary>
    public ItemBonusStatController? itemBonusStatController;

    /// <summary>Called when this fighter dies, even if he will be revived.</summary>
    public Action? deathListeners;

    public EntityProjectorComponent? entityProjectorComponent;
    Transform? cachedProjectorTarget;
    CapsuleCollider? body;

    public Character_Data? CharacterData => characterData;
    public AnimatorController AnimatorController => animatorController;
    public AttackController AttackControler => attackControler;
    public ItemBonusStatController? ItemBonusStatController => itemBonusStatController;

    /// <summary>Whether the fighter is neither dead nor destroyed.</summary>
    public bool IsAlive => !isDead && !IsDestroyed;

    /// <summary>Radius of the fighter's body in metres.</summary>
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

    /// <summary>Turns off collisions between this fighter's body and all others. Fighters walk around each other instead.</summary>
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

    /// <summary>Takes over the values of a hero's record, and starts loading the model.</summary>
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

    /// <summary>Returns the object that the ring on the ground follows.</summary>
    public virtual Transform? GetProjectorTargetTransform() => Transform;

    /// <summary>Returns whether this fighter gets a ring on the ground before others.</summary>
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

    /// <summary>Makes the fighter fall and stop fighting. Also used for a hero who will get up again.</summary>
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
