namespace Game;

/// <summary>
/// Decides when popups and rewards may open by themselves, so that the player sees them and isn't interrupted in another screen.
/// </summary>
public static class QuietMoment
{
    static readonly List<PopupType> StatesOfHome = [PopupType.GameOpen, PopupType.MainMenuOpen, PopupType.MainMenuUiOpen];

    /// <summary>Routine that waits to show the latest reward from the store.</summary>
    static Routine? _pendingReveal;

    /// <summary>Whether the player is in the camp, nothing covers the home screen, and no tutorial is leading the player.</summary>
    public static bool IsAtHome => IsHomeInFront && !IsGuided;

    /// <summary>Whether a popup is open or about to open.</summary>
    internal static bool IsForPopups => Scenes.Find<Popup_Base>() is not null
        || IsAtHome && EventManager.GetPopupCountWithStates(StatesOfHome) is not (0, false);

    /// <summary>
    /// Whether the player has a reward or a crafted item that he hasn't seen yet. Notices that could name it wait meanwhile.
    /// </summary>
    public static bool IsSuspense => _pendingReveal is { HasEnded: false } || IsRevealing;

    /// <summary>Whether a screen is revealing a reward, or the smith is still working on an item.</summary>
    public static bool IsRevealing => TutorialScene.IsCamp
        && (Scenes.Find<StoreItemClaimPanel>() is { IsRevealing: true } || Scenes.Find<CraftingMenu>() is { IsSmithAtWork: true });

    /// <summary>
    /// Whether a tutorial is leading the player. The first tutorial does so from the first launch, the others only after their first step.
    /// Steps that wait until a quest is completed or an invasion is defeated don't count.
    /// </summary>
    static bool IsGuided => EventManager.GetCurrentTutorialStep() is { } step
        && step.tutorialId is not (Lesson.ToTheFirstQuest or Lesson.ToTheSecondQuest or Lesson.DrivenOut)
        && (step.index > 0 || EventManager.GetCurrentTutorialId() == Tutorial.Starting);

    /// <summary>Whether the store is in front, no matter whether it was opened from the camp, the map or a mine.</summary>
    internal static bool IsStoreInFront =>
        TutorialScene.IsCamp && Scenes.Find<InAppStorePanel>() is { } store && TutorialScene.IsInFront<InAppStorePanel>(store.scrollRect.Object);

    static bool IsHomeInFront => IsCamp && TutorialScene.IsMainMenuOpen && !PopupManager.IsLessonShown;

    /// <summary>Whether the player is in the camp. This is false on the flight to the map, although the menu is still there.</summary>
    static bool IsCamp => GlobalVariables.Instance is { gameState: GameState.InMainScene, mainMenuState: MainMenuState.Normal };

    /// <summary>Whether a reward can be shown now. The store shows purchases at once; on the home screen, popups come first.</summary>
    static bool IsForReveals => IsStoreInFront || IsHomeInFront && !IsForPopups;

    public static IEnumerator<Wait> Await(Action action)
    {
        while (!IsForReveals)
            yield return Wait.Seconds(.1f);
        action();
    }

    /// <summary>
    /// Shows what the player got from the store, once the store or the home screen is in front. On the home screen, popups come first. This
    /// has to wait because the player may have left the store, for example during a video.
    /// </summary>
    public static void Reveal(Pack_Random_SO? pack, PackCharacterResult? heroes, PackItemResult? items) =>
        _pendingReveal = MyTools.Instance.StartRoutine(Await(() => EventManager.OpenStoreItemClaimPanel(pack, heroes, items, null)));
}
