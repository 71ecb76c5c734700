namespace Game;

// The ways out of a dungeon. Only the first one that is taken counts.
partial class DungeonManager
{
    bool _isLeaving;

    /// <summary>Goes home, with or without a decision.</summary>
    public void EndDungeon()
    {
        if (!BeginLeaving())
            return;
        ReportInventory();
        State.currentDungeon_SO = null;
        LeaveFirstFight();
        // This scene is gone before a slow disk has everything.
        MyTools.Instance.StartRoutine(SaveAndUpload());
        EventManager.OpenLoadingPanel(GameManager.MainScene, null);
    }

    /// <summary>The same dungeon from the start. A ticket is the caller's business.</summary>
    public void RestartDungeon()
    {
        if (State.currentDungeon_SO is not { } again || !BeginLeaving())
            return;
        if (dungeonCompleted)
            ReportInventory();
        EventManager.SaveGame(SaveType.SaveAll);
        // Nobody announces a replay, but it belongs to the event that runs by now.
        CommunityEventProgressLogger.Instance?.DungeonStarted(again);
        EventManager.OpenLoadingPanel(GameConstants.Instance.Landscape(again.biome)!.sceneName, again);
    }

    /// <summary>There can be no fight: says why, and takes the player home. Nothing is won or lost.</summary>
    public static void GiveUp(string reason)
    {
        if (Scenes.Find<DungeonManager>() is { } run && !run.BeginLeaving())
            return;
        CustomDebug.LogError(reason);
        State.currentDungeon_SO = null;
        LeaveFirstFight();
        EventManager.OpenLoadingPanel(GameManager.MainScene, null);
    }

    internal bool BeginLeaving() => !_isLeaving && (_isLeaving = true);

    void PlayEnding()
    {
        if (_isLeaving)
            return;
        try
        {
            EventManager.PlayInGameTimeline(InGameTimelineController.Ending);
        }
        catch (Exception error)
        {
            Log.Error(error, this);
            TimelineFinished(InGameTimelineController.Ending);
        }
    }

    void TimelineFinished(int index)
    {
        if (index != InGameTimelineController.Ending || !BeginLeaving())
            return;
        LeaveFirstFight();
        EventManager.OpenLoadingPanel(GameManager.MainScene, null);
    }

    /// <summary>However it has ended, the borrowed heroes go, and the player's own steps into the middle.</summary>
    static void LeaveFirstFight()
    {
        if (!State.isFirstFightScene)
            return;
        State.isFirstFightScene = false;
        State.AddCharacterToSelectedCharacters(null, 0);
        State.AddCharacterToSelectedCharacters(State.allCharacters.FirstOrDefault(), 1);
        State.AddCharacterToSelectedCharacters(null, 2);
        Scenes.Find<TutorialManager>()?.LeaveFirstFight();
        AchievmentsManager.Instance?.CompleteFirstTutorialStage();
    }

    static void ReportInventory()
    {
        if (State.currentDungeon_SO is { } played)
            AnalyticsManager.Instance.NumberOfItemsInInventory(played.id, PlayerInventory.Items.Stacks.Count);
    }

    /// <param name="pause">Seconds before the copy is made, which takes long with many items.</param>
    static IEnumerator<Wait> SaveAndUpload(float pause = 0)
    {
        yield return Wait.Until(EventManager.SaveGameAsync(SaveType.SaveAll));
        yield return Wait.Real(pause);
        EventManager.SaveToCloud(static status => CustomDebug.Log("Cloud save status : " + status));
    }
}
