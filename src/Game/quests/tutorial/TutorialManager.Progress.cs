using static Game.TutorialData_SO;

namespace Game;

// Saves and loads the progress. If the game was closed in the middle of a tutorial, it continues at a checkpoint.
partial class TutorialManager
{
    /// <summary>Key of the progress in older versions, which had only one tutorial.</summary>
    public const string LEGACY_KEY = "TutorialStep";

    /// <summary>Name of the hero whom the player frees from the cage, and who then retires.</summary>
    public const string RetiringHeroName = "RetireTutorialHeroName";

    const string CompletedKey = "IsStartingTutorialCompleted";

    /// <summary>
    /// Id of a dungeon. Players who come from an older version and have won this dungeon don't get the starting tutorial.
    /// </summary>
    const int BeginnersLastDungeon = 5;

    /// <summary>Number of steps that the starting tutorial had in an older version.</summary>
    const int OlderSteps = 33;

    /// <summary>
    /// Indices of the steps at which the starting tutorial can continue after a restart. The last entry is the end of the tutorial.
    /// </summary>
    static readonly int[] Checkpoints =
    [
        Lesson.Place.Welcome, Lesson.Place.TheCamp, Lesson.Place.ToTheMap, Lesson.Place.ToTheFirstQuest, Lesson.Place.ToTheHeroes,
        Lesson.Place.ToTheSecondQuest, StartingSteps,
    ];

    public static Character_Data? RetiringHero =>
        GlobalVariables.Instance.allCharacters.Find(static hero => hero.characterName == RetiringHeroName);

    public static string PerTutorialKey(int tutorialId) => $"TutorialStep_{tutorialId}";

    protected override void Paused(bool paused)
    {
        if (paused)
            SaveOnLeaving("Paused");
    }

    protected override void Quitting() => SaveOnLeaving("Quitting");

    void SaveOnLeaving(string why)
    {
        if (activeData is null)
            return;
        Trace($"{why} → saving the active tutorial");
        SaveTutorialStep(activeData);
    }

    static void SaveTutorialStep(TutorialData data)
    {
        Preferences.Set(PerTutorialKey(data.tutorialId), data.currentStep);
        Preferences.FlushLater();
        Trace($"Saved step: id={data.tutorialId}, step={data.currentStep}");
    }

    void ReadTutorials()
    {
        tutorialDatas.Clear();
        if (tutorialDataSOs is null or [])
            Warn("No TutorialData_SO assets assigned!");
        foreach (var tutorial in tutorialDataSOs ?? [])
        {
            if (tutorial == null)
            {
                Warn("Null TutorialData_SO entry, skipping.");
                continue;
            }
            tutorialDatas.Add(ConvertSOToRuntime(tutorial));
            Trace($"Converted SO→Runtime: id={tutorial.tutorialId}, steps={tutorial.tutorialSteps.Count}");
        }
    }

    static TutorialData ConvertSOToRuntime(TutorialData_SO tutorial) => new(tutorial.tutorialId, [.. tutorial.tutorialSteps]);

    void LoadAllTutorialProgress()
    {
        Trace("Loading tutorial progress (with legacy migration if needed)...");
        MigrateLegacyIfNeeded();
        foreach (var data in tutorialDatas)
        {
            data.currentStep = CheckpointOf(data, Math.Clamp(Preferences.GetInt(PerTutorialKey(data.tutorialId)), 0, data.Count));
            if (data is { tutorialId: Tutorial.Starting, Count: StartingSteps or OlderSteps })
            {
                if (Preferences.GetInt(CompletedKey) == 1)
                    data.currentStep = data.Count;
                else if (data.currentStep >= data.Count)
                    Preferences.Set(CompletedKey, 1);
            }
            else if (data is { tutorialId: Tutorial.Retire, currentStep: 0 } && Get<SideQuestManager>()!.IsQuestCompletedBefore(SideQuestManager.Rescue))
            {
                (data.isCompleted, data.currentStep) = (true, data.Count);
            }
            Trace($"Loaded tutorialId={data.tutorialId} → step={data.currentStep}/{data.Count}");
        }
    }

    /// <summary>Returns the index of the step at which a tutorial continues if it was left at <paramref name="step"/>.</summary>
    static int CheckpointOf(TutorialData data, int step) => (data.tutorialId, data.Count) switch
    {
        (Tutorial.Starting, StartingSteps) => Checkpoints.Last(checkpoint => checkpoint <= step),
        // The older tutorial had other steps at these indices. If it was left at step 28, it continues at step 29.
        (Tutorial.Starting, OlderSteps) => step switch { < 12 => 0, < 18 => 12, < 20 => 18, < 28 => 20, < 33 => 29, _ => 33 },
        (Tutorial.Invasion, var count) => step >= count ? count : step < Lesson.Place.DrivenOut ? Lesson.Place.Invaders : Lesson.Place.DrivenOut,
        (Tutorial.Retire, var count) => Math.Min(count, step switch
        {
            >= Lesson.Place.Legacy => count,
            <= Lesson.Place.Farewell when RetiringHero is not null => Lesson.Place.AnOldFriend,
            <= Lesson.Place.AnOldFriend => Lesson.Place.TheCage,
            _ => Lesson.Place.ToTheLegacy,
        }),
        _ => step,
    };

    static bool IsCheckpoint(TutorialData data, int step) => CheckpointOf(data, step) == step;

    void MigrateLegacyIfNeeded()
    {
        if (!Preferences.Has(LEGACY_KEY))
            return;
        if (Find(Tutorial.Starting) is null)
        {
            Warn("Legacy key exists but no tutorial with id==0 found to migrate into.");
        }
        else
        {
            int step = Preferences.GetInt(LEGACY_KEY);
            if (GlobalVariables.Instance.allDungeons.Exists(static dungeon => dungeon is { id: BeginnersLastDungeon, isCompleted: true }))
                step = Math.Max(step, StartingSteps);
            Preferences.Set(PerTutorialKey(Tutorial.Starting), step);
            Preferences.FlushLater();
            Trace($"Migrated legacy key '{LEGACY_KEY}' → '{PerTutorialKey(Tutorial.Starting)}' value={step}");
        }
        Preferences.Delete(LEGACY_KEY);
        Trace("Deleted legacy key");
    }
}
