namespace Game;

/// <summary>The moments for what nobody has asked for just now: it must be seen, and may lie over nothing that the player looks at.</summary>
public static class QuietMoment
{
    static readonly List<SceneObject> Hits = [];

    /// <summary>The player stands in the camp, and there is nothing in front of the home screen: no splash, no other screen, no lesson.</summary>
    public static bool IsAtHome => IsCamp && TutorialScene.IsMainMenuOpen && !PopupManager.IsLessonShown;

    /// <summary>On the flight to the map the menu is still there, but the cameras are no longer the camp's.</summary>
    static bool IsCamp => GlobalVariables.Instance is { gameState: GameState.InMainScene, mainMenuState: MainMenuState.Normal };

    /// <summary>The store shows at once what it has sold. At home, popups go first.</summary>
    static bool IsForReveals => IsCamp && IsStoreInFront()
        || IsAtHome && EventManager.GetPopupCountWithStates([PopupType.GameOpen, PopupType.MainMenuOpen, PopupType.MainMenuUiOpen]) is (0, false);

    public static IEnumerator<Wait> Await(Action action)
    {
        while (!IsForReveals)
            yield return Wait.Seconds(.1f);
        action();
    }

    /// <summary>Shows what the store has sold. Where a video paid for it, that may have ended long after the store was left.</summary>
    public static void Reveal(Pack_Random_SO? pack, PackCharacterResult? heroes, PackItemResult? items) =>
        MyTools.Instance.StartRoutine(Await(() => EventManager.OpenStoreItemClaimPanel(pack, heroes, items, null)));

    static bool IsStoreInFront()
    {
        if (Scenes.Find<InAppStorePanel>() is not { } store)
            return false;
        Pointer.HitAll(TutorialScene.PixelOf(store.scrollRect.Object), Hits);
        return Hits is [var top, ..] && top.GetInParents<InAppStorePanel>() is not null;
    }
}
