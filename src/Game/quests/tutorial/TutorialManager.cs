namespace Game;

/// <summary>
/// Runs one tutorial at a time. For each step, it prepares the game, waits for the right moment, and lets
/// <see cref="TutorialPanel"/> show the step. When the panel reports that the step is finished, the next one begins.
/// </summary>
public sealed partial class TutorialManager : Component
{
    /// <summary>Number of a main quest. If a later one is active when the progress is loaded, the starting tutorial is ended.</summary>
    const int LastGuidedChapter = 3;

    /// <summary>Steps that take place during the first fight or in the first dungeon.</summary>
    static readonly int[] LessonsOfRuns =
        [Lesson.Welcome, Lesson.AnEnemy, Lesson.AVase, Lesson.TheUltimate, Lesson.AChest, Lesson.OnToTheBoss];

    /// <summary>If true, no tutorial steps are started.</summary>
    public bool deactivateTutorial;

    /// <summary>All tutorials, the one with the highest priority first.</summary>
    public List<TutorialData_SO?>? tutorialDataSOs = [];

    public List<TutorialData> tutorialDatas = [];
    public TutorialData? activeData;

    public int CurrentTutorialStep => activeData?.currentStep ?? 0;

    /// <summary>Whether the starting tutorial is still at one of the steps of the first fight.</summary>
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

    /// <summary>
    /// Loads the progress and starts the first unfinished tutorial that may run now. Must be called after the quests are loaded, and again
    /// after another saved game is loaded.
    /// </summary>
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

    /// <summary>Stops the running tutorial without starting another one.</summary>
    public void Forget()
    {
        StopAllSteps();
        activeData = null;
    }

    // ------------------------------------------------------------ state of the tutorials

    public bool ShouldShowFirstScene()
    {
        bool should = !deactivateTutorial && IsInFirstFight;
        Trace($"ShouldShowFirstScene → {should}");
        return should;
    }

    /// <summary>Returns the current step, whether it is visible or still waiting. Null if no tutorial is running.</summary>
    public Tutorial_SO? GiveCurrentTutorialStep() => !deactivateTutorial && ShouldActivateTutorial(activeData) ? activeData!.Step : null;

    public int GiveCurrentTutorialId() => activeData?.tutorialId ?? Tutorial.None;

    public bool IsTutorialCompleted(int id) => Find(id) is { } data && data.currentStep >= data.Count;

    // ------------------------------------------------------------ choosing the next tutorial

    TutorialData? FindFirstActiveTutorial()
    {
        var found = tutorialDatas.Find(ShouldActivateTutorial);
        Trace(found is null ? "FindFirstActiveTutorial → none" : $"FindFirstActiveTutorial → id={found.tutorialId}, step={found.currentStep}");
        return found;
    }

    /// <summary>Returns whether a tutorial isn't finished, and has already begun or may begin now.</summary>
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
