/*
 * Builds, for each tutorial, the waiters that hold a step back until its moment and the modifiers
 * that change the game for it. Prepare stores both lists in the tutorial's data, and Begin later
 * searches them by the id of the step, not of the tutorial. Begin runs the modifiers first and
 * then the waiter, so a modifier can't rely on what the waiter waits for. A step without a waiter
 * is shown at once.
 */
using static Game.TutorialData_SO;

namespace Game;

// Lists what each step waits for, and how the game is prepared for it.
partial class TutorialManager
{
    /// <summary>Number of steps in a shorter starting tutorial, which the current content doesn't have.</summary>
    const int ShortSteps = 22;

    /// <summary>
    /// Id of another tutorial that prepares the heroes in the same way as the starting tutorial. The current content has no such tutorial.
    /// </summary>
    const int OtherStarting = 4;

    /// <summary>
    /// Must run after the steps are loaded and before one begins. When it is repeated, StopAllSteps
    /// has to come first, because EndWaiters reaches only the waiters in the current lists, which
    /// are replaced here.
    /// </summary>
    void Prepare(TutorialData data)
    {
        data.tutorialWaiters = WaitersOf(data);
        data.tutorialWaiters.ForEach(waiter => waiter.host = this);
        // For the retire tutorial, building this list already starts a routine on this component,
        // because the constructor of TutorialModifier_SelectHeroForRetire does so.
        data.tutorialModifiers = ModifiersOf(data);
        // Null entries are skipped but still counted, so the index matches currentStep: in [A,
        // null, B], B gets 2.
        foreach (var (index, step) in data.tutorialSteps.Index())
            step?.index = index;
        Trace($"Prepared data: id={data.tutorialId}, steps={data.Count}, currentStep={data.currentStep}");
    }

    /// <summary>
    /// The number of steps matters only for the starting tutorial: StartingSteps gives 17 waiters,
    /// 22 steps give the 15 shared ones, and another count, such as 33, gives none.
    /// </summary>
    static List<TutorialWaiter> WaitersOf(TutorialData data) => (data.tutorialId, data.Count) switch
    {
        (Tutorial.Starting, StartingSteps) =>
            [new TutorialWaiter_DungeonStart(Lesson.Welcome), new TutorialWaiter_UltiFill(Lesson.TheUltimate), .. StartingWaiters()],
        (Tutorial.Starting, ShortSteps) => StartingWaiters(),
        (Tutorial.Invasion, _) =>
        [
            new TutorialWaiter_UnlockInvasionMode(Lesson.Invaders),
            new TutorialWaiter_WaitForMapToOpen(Lesson.WhatInvasionsAre),
            new TutorialWaiter_InvasionClear(Lesson.DrivenOut),
            new TutorialWaiter_WaitForMapToOpen(Lesson.ToTheOverview),
            new TutorialWaiter_OverviewOpen(Lesson.TheIslands),
            new TutorialWaiter_WaitForIslandIndicator(Lesson.TheFirstIsland),
        ],
        (Tutorial.Retire, _) =>
        [
            new TutorialWaiter_HeroRescueCageOnScreen(Lesson.TheCage),
            new TutorialWaiter_HeroRetireSideQuestCompleteAndMainSceneMainMenu(Lesson.AnOldFriend),
            new TutorialWaiter_HeroSelectItem(Lesson.TheOldHero, RetiringHeroName),
            new TutorialWaiter_WaitForRetireAnimToFinish(Lesson.LeaveTheRoster),
            new TutorialWaiter_MainSceneMainMenu(Lesson.ToTheLegacy),
        ],
        _ => [],
    };

    /// <summary>
    /// Creates new waiters on each call, so tutorials don't share their state. Their order has no
    /// effect, as each has a different step id.
    /// </summary>
    static List<TutorialWaiter> StartingWaiters() =>
    [
        new TutorialWaiter_EnemyOnScreen(Lesson.AnEnemy),
        new TutorialWaiter_VaseOnScreen(Lesson.AVase),
        new TutorialWaiter_MainSceneMainMenu(Lesson.TheCamp),
        new TutorialWaiter_MainSceneMainmenuClickOnCharacter(Lesson.TheWarrior),
        new TutorialWaiter_WaitForSkillAssignScreen(Lesson.SkillSlot),
        new TutorialWaiter_SkillAssignSelectButton(Lesson.ChooseTheSkill),
        new TutorialWaiter_MainSceneMainMenu(Lesson.ToTheMap),
        new TutorialWaiter_WaitForMapToOpen(Lesson.FirstDungeon),
        new TutorialWaiter_ChestInGame(Lesson.AChest),
        new TutorialWaiter_CompleteFirstQuest(Lesson.ToTheFirstQuest),
        new TutorialWaiter_MainSceneMainMenu(Lesson.ToTheHeroes),
        new TutorialWaiter_HeroSelectItem(Lesson.TheMage, ""),
        new TutorialWaiter_ItemSelectItem(Lesson.TheWeapon),
        new TutorialWaiter_CompleteSecondQuest(Lesson.ToTheSecondQuest),
        new TutorialWaiter_MainSceneMainMenu(Lesson.ToTheStore),
    ];

    /// <summary>
    /// Unlike the waiters, these depend on the id alone. Several may belong to one step, and Begin
    /// runs them in list order.
    /// </summary>
    List<TutorialModifier> ModifiersOf(TutorialData data) => data.tutorialId switch
    {
        Tutorial.Starting or OtherStarting =>
        [
            new TutorialModifier_CharacterUpgrade(Lesson.TrainingTab),
            new TutorialModifier_SkillPoint(Lesson.SkillsTab),
            new TutorialModifier_GetHero(Lesson.ToTheHeroes),
        ],
        Tutorial.Invasion =>
        [
            new TutorialModifier_PanMapCameraToInvasion(Lesson.WhatInvasionsAre, this),
            new TutorialModifier_AssignInvadedDungeonSelectObj(Lesson.WhatInvasionsAre),
        ],
        Tutorial.Retire => [new TutorialModifier_SelectHeroForRetire(Lesson.TheOldHero, this)],
        _ => [],
    };
}
