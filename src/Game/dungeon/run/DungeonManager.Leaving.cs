namespace Game;

// Ways to leave a dungeon. Only the first one that is used has an effect.
partial class DungeonManager
{
    bool _isLeaving;

    /// <summary>Takes the player home, whether the run is decided or not.</summary>
    public void EndDungeon()
    {
        if (!BeginLeaving())
            return;
        ReportInventory();
        State.currentDungeon_SO = null;
        LeaveFirstFight();
        // Runs on an object that outlives this scene, because saving may take longer than leaving it.
        MyTools.Instance.StartRoutine(SaveAndUpload());
        EventManager.OpenLoadingPanel(GameManager.MainScene, null);
    }

    /// <summary>Starts the same dungeon again. If that costs a ticket, the caller must take it.</summary>
    public void RestartDungeon()
    {
        if (State.currentDungeon_SO is not { } again || !BeginLeaving())
            return;
        if (dungeonCompleted)
            ReportInventory();
        EventManager.SaveGame(SaveType.SaveAll);
        // Tells the community event about the run here, because a repeated run doesn't raise StartDungeon.
        CommunityEventProgressLogger.Instance?.DungeonStarted(again);
        EventManager.OpenLoadingPanel(GameConstants.Instance.Landscape(again.biome)!.sceneName, again);
    }

    /// <summary>Takes the player home because the fight can't start, and logs the reason.</summary>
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

    /// <summary>
    /// Ends the first fight, whatever its outcome: removes the borrowed
    /// heroes from the party, and puts the player's own hero into the middle.
    /// </summary>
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

    /// <param name="pause">Real seconds between the local save and the cloud save.</param>
    static IEnumerator<Wait> SaveAndUpload(float pause = 0)
    {
        yield return Wait.Until(EventManager.SaveGameAsync(SaveType.SaveAll));
        yield return Wait.Real(pause);
        EventManager.SaveToCloud(static status => CustomDebug.Log("Cloud save status : " + status));
    }
}
