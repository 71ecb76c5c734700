namespace Game;

/// <summary>
/// Runs one tutorial at a time: prepares each step, lets it wait for its moment, hands it to the overlay, and goes on when that reports back.
/// Many screens ask it which step is current.
/// </summary>
public sealed partial class TutorialManager : Component
{
    /// <summary>Who has claimed this chapter needs no more first lessons.</summary>
    const int LastGuidedChapter = 3;

    /// <summary>They play inside the first fight, and inside the first dungeon.</summary>
    static readonly int[] LessonsOfRuns =
        [Lesson.Welcome, Lesson.AnEnemy, Lesson.AVase, Lesson.TheUltimate, Lesson.AChest, Lesson.OnToTheBoss];

    /// <summary>No tutorial runs at all.</summary>
    public bool deactivateTutorial;

    /// <summary>In the order of their priority.</summary>
    public List<TutorialData_SO?>? tutorialDataSOs = [];

    public List<TutorialData> tutorialDatas = [];
    public TutorialData? activeData;

    public int CurrentTutorialStep => activeData?.currentStep ?? 0;

    /// <summary>Or it is still to come.</summary>
    bool IsInFirstFight => activeData is { tutorialId: Tutorial.Starting, currentStep: < Lesson.Place.TheCamp };

    protected override void Enabled()
    {
        Trace("OnEnable → subscribing to events");
        Listen(true);
    }

    protected override void Disabled()
    {
        Trace("OnDisable → unsubscribing from events");
        Listen(false);
        EndWaiters();
    }

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnTutorialStepFinished, TutorialStepFinished, listens);
        EventManager.Listen(ref EventManager.OnGetCurrentTutorialStep, GiveCurrentTutorialStep, listens);
        EventManager.Listen(ref EventManager.OnGetCurrentTutorialId, GiveCurrentTutorialId, listens);
        EventManager.Listen(ref EventManager.OnIsTutorialCompleted, IsTutorialCompleted, listens);
        EventManager.Listen(ref EventManager.OnDungeonCompleted, DungeonCompleted, listens);
    }

    /// <summary>After the quests, and again when another save takes the place of this one.</summary>
    public void Init()
    {
        Trace("Init()");
        Forget();
        ReadTutorials();
        LoadAllTutorialProgress();
        if (deactivateTutorial)
        {
            Trace("deactivateTutorial == true → aborting.");
            return;
        }
        tutorialDatas.ForEach(Prepare);
        activeData = FindFirstActiveTutorial();
        if (!IsInFirstFight)
            AchievmentsManager.Instance?.CompleteFirstTutorialStage();

        if (activeData is null)
        {
            Trace("No active tutorial found.");
        }
        else if (activeData.tutorialId == Tutorial.Starting && EventManager.GetMainQuest() is { questSo.index: > LastGuidedChapter })
        {
            Trace("Old-logic guard: main quest progressed > 3 → EndTutorialToFixBug()");
            EndTutorialToFixBug();
        }
        else
        {
            Trace($"Starting tutorial id={activeData.tutorialId} at step {activeData.currentStep}/{activeData.Count}");
            ActivateTutorialStep();
        }
    }

    /// <summary>No tutorial runs until <see cref="Init"/>, as at a launch.</summary>
    public void Forget()
    {
        Silence();
        activeData = null;
    }

    // ------------------------------------------------------------ answers

    public bool ShouldShowFirstScene()
    {
        bool should = !deactivateTutorial && IsInFirstFight;
        Trace($"ShouldShowFirstScene → {should}");
        return should;
    }

    /// <summary>Shown or still waiting.</summary>
    public Tutorial_SO? GiveCurrentTutorialStep() => !deactivateTutorial && ShouldActivateTutorial(activeData) ? activeData!.Step : null;

    public int GiveCurrentTutorialId() => activeData?.tutorialId ?? Tutorial.None;

    public bool IsTutorialCompleted(int id) => Find(id) is { } data && data.currentStep >= data.Count;

    // ------------------------------------------------------------ whose turn it is

    TutorialData? FindFirstActiveTutorial()
    {
        var found = tutorialDatas.Find(ShouldActivateTutorial);
        Trace(found is null ? "FindFirstActiveTutorial → none" : $"FindFirstActiveTutorial → id={found.tutorialId}, step={found.currentStep}");
        return found;
    }

    /// <summary>One that has begun always goes on.</summary>
    static bool ShouldActivateTutorial(TutorialData? data)
    {
        if (data is null)
            return false;
        if (data.currentStep >= data.Count)
        {
            Trace($"ShouldActivateTutorial=false for id={data.tutorialId} (step={data.currentStep}/{data.Count})");
            return false;
        }
        if (data.currentStep > 0)
            return true;

        bool should = true;
        if (data.tutorialId == Tutorial.Retire)
        {
            string? quest = EventManager.GetActiveSideQuestData()?.questID;
            should = quest == SideQuestManager.Rescue;
            Trace($"ShouldActivateTutorial(id=2) activeSideQuest={quest ?? "null"}, matchesRetireTutorial={should}");
        }
        else if (data.tutorialId == Tutorial.Invasion)
        {
            should = EventManager.IsIslandInInvasionMode(0);
            Trace($"ShouldActivateTutorial(id=1) invasionMode={should}");
        }
        Trace($"ShouldActivateTutorial final result for id={data.tutorialId}, step={data.currentStep} -> {should}");
        return should;
    }

    TutorialData? Find(int id) => tutorialDatas.Find(data => data.tutorialId == id);

    const string Tag = "[TutorialManager] ";

    static void Trace(string text) => CustomDebug.Log(Tag + text);

    static void Warn(string text) => CustomDebug.LogWarning(Tag + text);
}
