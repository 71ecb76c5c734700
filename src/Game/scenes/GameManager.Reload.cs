namespace Game;

// Another save has taken the place of this one in the preference store. What is in memory is the old game's, and none of it may be written.
partial class GameManager
{
    /// <summary>The game goes on from the other save, in the camp.</summary>
    public void ReloadGame()
    {
        saveManager.isLoaded = false;
        EventManager.IsSavingHeld = true;
        // Screens and fighters pay, count and save as they go. They do it to the old game, and the store doesn't listen.
        Preferences.IgnoreDuring(() => MyTools.DoEach(Scenes.Unload, ForgetTheOldGame));
        // An owner that fails must not leave those after it with the old game.
        MyTools.DoEach(
            AnalyticsManager.Instance.Load,
            static () => GlobalStatsTracker.Instance?.LoadStats(),
            static () => BackendSessionManager.instance.OrNull()?.LoadName(),
            saveManager.Load,
            Manager<QuestManager>().Init,
            Manager<SideQuestManager>().Init,
            tutorialManager.Init,
            offlineEarningsManager.Load,
            ticketManager.Reload,
            teamManager.Init,
            Manager<GameSettingsManager>().Init,
            InitCharacters,
            // The time away is paid by the power of the heroes, which they have only now.
            offlineEarningsManager.Init,
            contractManager.Init,
            Manager<InAppManager>().Init,
            static () => EventManager.OpenLoadingPanel(MainScene, null),
            static () => Clock.Scale = 1,
            () => Manager<LeaderboardManager>().ManualInit().Detach(),
            Manager<InvasionManager>().Init,
            // Before the mines, which ask for their bonus whether anybody is signed in or not.
            Manager<CommunityEventRewardManager>().Load,
            // After the invasions, which open the events.
            () => Manager<CommunityEventManager>().Init().Detach(),
            Manager<IslandsMineManager>().Init,
            Manager<DailyRewardManager>().Init);
        EventManager.IsSavingHeld = false;
        EventManager.SaveGame(SaveType.SaveAll);
    }

    /// <summary>What loading would leave as it is where the other save says nothing, and what is asked for before its owner's turn.</summary>
    void ForgetTheOldGame()
    {
        MyTools.Instance.StopAllRoutines();
        State.ClearGlobalVariablesAtStart();
        (State.packBoughtCounts, State.lastCloseTime) = ([], default);
        Manager<PopupManager>().ClearPopups();
        PlayerInventory.Items.Clear();
        saveManager.currencyManager.currencies.ForEach(static currency => currency.amount = 0);
        TimerManager.Instance.ForgetSavedTimers();
        contractManager.contracts.Clear();
        tutorialManager.Forget();
        Manager<InvasionManager>().Forget();
        Manager<CommunityEventManager>().Forget();
        Scenes.Find<AdManager>()?.Forget();
        // Badges don't travel with a save, and those of the old one point at things that are gone.
        Scenes.Find<InGameNotificationManager>()?.notificationDatas.Clear();
    }
}
