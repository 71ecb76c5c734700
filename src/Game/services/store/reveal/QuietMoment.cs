namespace Game;

/// <summary>The moments for what nobody has asked for just now: it must be seen, and may lie over nothing that the player looks at.</summary>
public static class QuietMoment
{
    static readonly List<PopupType> StatesOfHome = [PopupType.GameOpen, PopupType.MainMenuOpen, PopupType.MainMenuUiOpen];

    /// <summary>The last reveal that was asked for. It opens in a moment that suits it.</summary>
    static Routine? _due;

    /// <summary>
    /// The player stands in the camp, and there is nothing in front of the home screen: no splash, no other screen. No guide leads him, also not
    /// between two lessons.
    /// </summary>
    public static bool IsAtHome => IsHomeInFront && !IsGuided;

    /// <summary>A popup lies over everything, or is about to.</summary>
    internal static bool IsForPopups => Scenes.Find<Popup_Base>() is not null
        || IsAtHome && EventManager.GetPopupCountWithStates(StatesOfHome) is not (0, false);

    /// <summary>
    /// What the player has just got lies in a chest that hasn't opened yet, or on the smith's anvil. Until he sees it, nothing else may tell of it:
    /// no achievement, no toast.
    /// </summary>
    public static bool IsSuspense => _due is { HasEnded: false } || IsRevealing;

    /// <summary>He is looking at that chest or anvil. Purses wait for no longer than this: a chest may be due for a whole run.</summary>
    public static bool IsRevealing => TutorialScene.IsCamp
        && (Scenes.Find<StoreItemClaimPanel>() is { IsRevealing: true } || Scenes.Find<CraftingMenu>() is { IsSmithAtWork: true });

    /// <summary>
    /// The first guide leads from the first launch on, the others from their first lesson. Before some lessons a fight must be won, and until then
    /// the player is free.
    /// </summary>
    static bool IsGuided => EventManager.GetCurrentTutorialStep() is { } step
        && step.tutorialId is not (Lesson.ToTheFirstQuest or Lesson.ToTheSecondQuest or Lesson.DrivenOut)
        && (step.index > 0 || EventManager.GetCurrentTutorialId() == Tutorial.Starting);

    /// <summary>Whichever way has led there: the camp, the map, or the slot of a mine.</summary>
    internal static bool IsStoreInFront =>
        TutorialScene.IsCamp && Scenes.Find<InAppStorePanel>() is { } store && TutorialScene.IsInFront<InAppStorePanel>(store.scrollRect.Object);

    static bool IsHomeInFront => IsCamp && TutorialScene.IsMainMenuOpen && !PopupManager.IsLessonShown;

    /// <summary>On the flight to the map the menu is still there, but the cameras are no longer the camp's.</summary>
    static bool IsCamp => GlobalVariables.Instance is { gameState: GameState.InMainScene, mainMenuState: MainMenuState.Normal };

    /// <summary>The store shows at once what it has sold. At home, popups go first.</summary>
    static bool IsForReveals => IsStoreInFront || IsHomeInFront && !IsForPopups;

    public static IEnumerator<Wait> Await(Action action)
    {
        while (!IsForReveals)
            yield return Wait.Seconds(.1f);
        action();
    }

    /// <summary>Shows what the store has sold. Where a video paid for it, that may have ended long after the store was left.</summary>
    public static void Reveal(Pack_Random_SO? pack, PackCharacterResult? heroes, PackItemResult? items) =>
        _due = MyTools.Instance.StartRoutine(Await(() => EventManager.OpenStoreItemClaimPanel(pack, heroes, items, null)));
}
