using static Game.TutorialData_SO;

namespace Game;

// What each step waits for, and what is changed before it. The numbers are the ids of steps.
partial class TutorialManager
{
    /// <summary>Steps of a starting tutorial that has no first fight.</summary>
    const int ShortSteps = 22;

    /// <summary>Changes the heroes as the starting tutorial does.</summary>
    const int OtherStarting = 4;

    void Prepare(TutorialData data)
    {
        data.tutorialWaiters = WaitersOf(data);
        data.tutorialWaiters.ForEach(waiter => waiter.host = this);
        data.tutorialModifiers = ModifiersOf(data);
        foreach (var (index, step) in data.tutorialSteps.Index())
            step?.index = index;
        Trace($"Prepared data: id={data.tutorialId}, steps={data.Count}, currentStep={data.currentStep}");
    }

    static List<TutorialWaiter> WaitersOf(TutorialData data) => (data.tutorialId, data.Count) switch
    {
        (Starting, StartingSteps) => [new TutorialWaiter_DungeonStart(0), new TutorialWaiter_UltiFill(7), .. StartingWaiters()],
        (Starting, ShortSteps) => StartingWaiters(),
        (Invasion, _) =>
        [
            new TutorialWaiter_UnlockInvasionMode(100),
            new TutorialWaiter_WaitForMapToOpen(102),
            new TutorialWaiter_InvasionClear(106),
            new TutorialWaiter_WaitForMapToOpen(107),
            new TutorialWaiter_OverviewOpen(108),
            new TutorialWaiter_WaitForIslandIndicator(109),
        ],
        (Retire, _) =>
        [
            new TutorialWaiter_HeroRescueCageOnScreen(200),
            new TutorialWaiter_HeroRetireSideQuestCompleteAndMainSceneMainMenu(212),
            new TutorialWaiter_HeroSelectItem(203, RetiringHeroName),
            new TutorialWaiter_WaitForRetireAnimToFinish(208),
            new TutorialWaiter_MainSceneMainMenu(210),
        ],
        _ => [],
    };

    static List<TutorialWaiter> StartingWaiters() =>
    [
        new TutorialWaiter_EnemyOnScreen(36),
        new TutorialWaiter_VaseOnScreen(37),
        new TutorialWaiter_MainSceneMainMenu(8),
        new TutorialWaiter_MainSceneMainmenuClickOnCharacter(10),
        new TutorialWaiter_WaitForSkillAssignScreen(18),
        new TutorialWaiter_SkillAssignSelectButton(19),
        new TutorialWaiter_MainSceneMainMenu(2),
        new TutorialWaiter_WaitForMapToOpen(3),
        new TutorialWaiter_ChestInGame(6),
        new TutorialWaiter_CompleteFirstQuest(21),
        new TutorialWaiter_MainSceneMainMenu(23),
        new TutorialWaiter_HeroSelectItem(25, ""),
        new TutorialWaiter_ItemSelectItem(29),
        new TutorialWaiter_CompleteSecondQuest(32),
        new TutorialWaiter_MainSceneMainMenu(34),
    ];

    List<TutorialModifier> ModifiersOf(TutorialData data) => data.tutorialId switch
    {
        Starting or OtherStarting =>
            [new TutorialModifier_SkillPoint(14), new TutorialModifier_CharacterUpgrade(11), new TutorialModifier_GetHero(23)],
        Invasion => [new TutorialModifier_PanMapCameraToInvasion(102, this), new TutorialModifier_AssignInvadedDungeonSelectObj(102)],
        Retire => [new TutorialModifier_SelectHeroForRetire(203, this)],
        _ => [],
    };
}
