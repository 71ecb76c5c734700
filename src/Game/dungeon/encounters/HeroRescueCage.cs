namespace Game;

/// <summary>Puts a cage into the boss's room if the player still has to free a hero in this dungeon for a side quest.</summary>
public class BossRoomCageHeroRescueSpawner : Component
{
    public Transform spawnPosition;

    protected override void Started()
    {
        if (EventManager.GetActiveSideQuestData() is { questID: SideQuestManager.Rescue, isCompleted: false }
            && EventManager.GetActiveSideQuestSO() is { } quest && quest.dungeonID == GlobalVariables.Instance.currentDungeon_SO?.id)
        {
            _ = new CharacterModelInstantiator(spawnPosition, Furnishings.CageAddress, static _ => { });
        }
    }
}

/// <summary>A cage with a hero inside. Three taps break it.</summary>
public partial class HeroRescueCage : Component
{
    const int Taps = 3;
    const float Volume = .55f;

    /// <summary>ID of the look of the hero whom the player retires in the tutorial.</summary>
    const int RetiringLook = 41;

    public bool isClickable = true, isForTutorial;
    public int clickCount;
    public Animator? animator;
    public SceneObject cageIntact, cageBroken, brokenCageEffect;

    /// <summary>Model of the freed hero.</summary>
    public Template hero;

    public Transform heroSpawnPoint;
    public SoundClip? breakSound;
    public List<SoundClip> hitSounds = [];
    public MarkerTarget? sideQuestIndicator;

    /// <summary>Whether the cage has come into view after the boss's room was opened.</summary>
    public bool isVisible;
    public EnemySpawner? enemySpawner;

    Renderer? _bars;

    static CameraInGame? DungeonCamera => SceneObject.Find(CameraInGame.ObjectName)?.Get<CameraInGame>();

    /// <summary>
    /// Whether the boss's room is open. The spawner also reports an open gate before it has created any enemies, which doesn't count here.
    /// </summary>
    bool IsWayOpen => enemySpawner == null || enemySpawner.enemySpawnPoints.Count > 0 && enemySpawner.IsBossRoomGateOpen();

    public void Click()
    {
        if (!isClickable)
            return;
        if (++clickCount < Taps)
        {
            Play(hitSounds.FirstOrDefault());
            animator?.SetTrigger("Hit");
        }
        else
        {
            Break();
        }
        Get<CameraShakeSource>()?.ShakeCamera();
    }

    protected override void Created()
    {
        animator = Get<Animator>();
        _bars = cageIntact.GetInChildren<Renderer>();
        enemySpawner = Scenes.Find<EnemySpawner>();
        DungeonCamera?.HeroRescueCage = Object;
    }

    /// <summary>Checks whether the bars are visible. They are on a child object, so this component isn't notified.</summary>
    protected override void LateFrame()
    {
        if (isVisible || !IsWayOpen || _bars == null || !Camera.AnySees(_bars))
            return;
        isVisible = true;
        DungeonCamera?.AddNewGameobjectToCameraGroup(Object);
    }

    void Break()
    {
        isClickable = false;
        cageIntact.SetActive(false);
        cageBroken.SetActive(true);
        brokenCageEffect.SetActive(true);
        animator?.SetTrigger("Broken");
        var rescued = CreateHero();
        ShowHero(rescued);
        EventManager.AddProgressToSideQuest(SideQuestManager.Rescue, 1);
        // Saves the hero together with the quest's progress. Otherwise he could be freed a second time.
        EventManager.SaveGame(SaveType.SaveAll);
        sideQuestIndicator?.IsEnabled = false;
        Play(breakSound);
    }

    Character_Data CreateHero()
    {
        CustomDebug.Log("Creating hero : is for tutorial : " + isForTutorial);
        var rescued = EventManager.GetCurrentTutorialId() == Tutorial.Retire && EventManager.GetActiveSideQuestSO() is { } quest
            ? CreateRetiringHero(quest)
            : Create(Rarity.Common, CharacterClass.NA, "", -1);
        EventManager.HeroRescued(rescued);
        return rescued;
    }

    internal static Character_Data CreateRetiringHero(SideQuestSO quest) =>
        Create(quest.heroRarity, quest.heroClass, TutorialManager.RetiringHeroName, RetiringLook);

    static Character_Data Create(Rarity rarity, CharacterClass characterClass, string name, int look)
    {
        var made = new CharacterCreator().CreateCharacter(rarity, characterClass, name, look);
        EventManager.InitCharacterAfterGameStarted(made, null);
        return made;
    }

    void ShowHero(Character_Data rescued)
    {
        var figure = Instantiate(hero, heroSpawnPoint);
        figure.Add<CharacterItemSetter>().Init(rescued, figure.Get<CharacterLimbs>()!, shouldDestroyUnusedParts: true, static () => { });
        var cheering = figure.Get<Animator>()!;
        cheering.SetInteger("ActionNumber", 4);
        cheering.SetInteger("TriggerNumber", 3);
        cheering.SetTrigger("Trigger");
    }

    static void Play(SoundClip? clip) => InGameAudioManager.Instance?.PlayCustomSfx(clip, Volume);
}
