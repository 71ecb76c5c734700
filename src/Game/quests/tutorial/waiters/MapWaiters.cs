/*
 * Each class here supplies only a condition, which the base class polls until it holds and then
 * activates the step.
 */
using static Game.TutorialScene;

namespace Game;

// Waiters for the map, and for events on its islands.

public sealed class TutorialWaiter_WaitForMapToOpen(int tutorialId) : TutorialWaiter(tutorialId)
{
    /// <summary>
    /// Holds the player's taps during the wait, so checking at the base interval is enough even in
    /// the camp.
    /// </summary>
    protected override bool IsBrief => true;

    public override void CheckForCondition() => CompleteIf(IsMapOpen);
}

public sealed class TutorialWaiter_UnlockInvasionMode(int tutorialId) : TutorialWaiter(tutorialId)
{
    public override void CheckForCondition() => CompleteIf(EventManager.IsIslandInInvasionMode(0) && IsMainMenuOpen);
}

public sealed class TutorialWaiter_InvasionClear(int tutorialId) : TutorialWaiter(tutorialId)
{
    /// <summary>
    /// An ended invasion alone isn't enough: the step waits until the main menu is open in its
    /// normal state.
    /// </summary>
    public override void CheckForCondition() =>
        CompleteIf(GlobalVariables.Instance.mainMenuState == MainMenuState.Normal && !EventManager.IsIslandInvadedInTier(0) && IsMainMenuOpen);
}

public sealed class TutorialWaiter_OverviewOpen(int tutorialId) : TutorialWaiter(tutorialId)
{
    protected override bool IsBrief => true;

    public override void CheckForCondition() => CompleteIf(IsOverviewOpen);
}

public sealed class TutorialWaiter_WaitForIslandIndicator(int tutorialId) : TutorialWaiter(tutorialId)
{
    /// <summary>
    /// The order matters: the pointing is only tried while the overview is open, and is tried again
    /// at the next check if it fails.
    /// </summary>
    public override void CheckForCondition() => CompleteIf(IsOverviewOpen && PointAtFirstIsland());
}
