namespace Game;

/// <summary>When the player stands in the camp with nothing else to look at: the moment for what nobody has asked for just now.</summary>
public static class QuietMoment
{
    /// <summary>On the flight to the map the menu is still there, but the cameras are no longer the camp's.</summary>
    static bool IsNow =>
        GlobalVariables.Instance is { gameState: GameState.InMainScene, mainMenuState: MainMenuState.Normal }
        && SceneObject.Find("Main Canvas/Main Menu") is { ActiveSelf: true } menu && menu.Get<Canvas>() is { IsEnabled: true }
        && EventManager.GetPopupCountWithStates([PopupType.GameOpen, PopupType.MainMenuOpen, PopupType.MainMenuUiOpen]) is (0, false);

    public static IEnumerator<Wait> Await(Action action)
    {
        while (!IsNow)
            yield return Wait.Seconds(.5f);
        action();
    }

    /// <summary>Shows at once what an open store has sold. A video may have ended long after the store was left.</summary>
    public static void Reveal(Component shop, Pack_Random_SO? pack, PackCharacterResult? heroes, PackItemResult? items)
    {
        if (shop.IsActiveAndEnabled)
            Open();
        else
            MyTools.Instance.StartRoutine(Await(Open));

        void Open() => EventManager.OpenStoreItemClaimPanel(pack, heroes, items, null);
    }
}
