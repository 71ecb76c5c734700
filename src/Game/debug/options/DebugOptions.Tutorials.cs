namespace Game;

partial class DebugOptions
{
    [Listed(DebugCategory.Utilities, ClosesPanel = true)]
    public void FinishTutorial()
    {
        Scenes.Find<TutorialManager>()!.EndTutorialToFixBug();
        LeaveFirstFight();
    }

    /// <summary>Starts the tutorial about invasions and marks all other tutorials as finished.</summary>
    [Listed(DebugCategory.Utilities, ClosesPanel = true)]
    public void SkipTutorial_1()
    {
        Scenes.Find<TutorialManager>()!.ActivateTutorialForDebug(Tutorial.Invasion);
        LeaveFirstFight();
    }

    static void LeaveFirstFight()
    {
        if (!State.isFirstFightScene)
            return;
        // The dungeon continues for a moment behind the loading screen. During this time, the fight must neither begin nor end.
        Scenes.Find<DungeonManager>()?.BeginLeaving();
        for (int slot = 0; slot < State.selectedCharacterGroup.Count; slot++)
            State.AddCharacterToSelectedCharacters(null, slot);
        EventManager.DungeonCompleted(false, State.firstGameStartDungeon.id);
        State.isFirstFightScene = false;
        State.AddCharacterToSelectedCharacters(State.allCharacters[0], 1);
        EventManager.SaveGame(SaveType.SaveAll);
        State.currentDungeon_SO = null;
        EventManager.OpenLoadingPanel(GameManager.MainScene, null);
        Clock.Scale = 1;
    }
}
