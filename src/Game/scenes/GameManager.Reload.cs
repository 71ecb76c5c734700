namespace Game;

// Switches to another save that has replaced the current one in the preference store. From then on, nothing that is still in memory from
// the old save may be saved.
partial class GameManager
{
    /// <summary>Loads the new save and continues in the camp.</summary>
    public void ReloadGame()
    {
        saveManager.isLoaded = false;
        EventManager.IsSavingHeld = true;
        // Screens and fighters may still save something while they are destroyed. The preference store ignores this, because it belongs to
        // the old save.
        Preferences.IgnoreDuring(() => MyTools.DoEach(Scenes.Unload, ForgetTheOldGame));
        // Every manager must load the new save, even if an earlier one fails.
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
            // After InitCharacters, because what the player earned while away depends on the power of the heroes.
            offlineEarningsManager.Init,
            contractManager.Init,
            Manager<InAppManager>().Init,
            static () => EventManager.OpenLoadingPanel(MainScene, null),
            static () => Clock.Scale = 1,
            () => Manager<LeaderboardManager>().ManualInit().Detach(),
            Manager<InvasionManager>().Init,
            // Before the mines, because a reward of an event can raise their yield.
            Manager<CommunityEventRewardManager>().Load,
            // After the invasions, because events are only open once there are invasions.
            () => Manager<CommunityEventManager>().Init().Detach(),
            Manager<IslandsMineManager>().Init,
            Manager<DailyRewardManager>().Init);
        EventManager.IsSavingHeld = false;
        EventManager.SaveGame(SaveType.SaveAll);
    }

    /// <summary>
    /// Clears values of the old save that would otherwise stay in memory, or be read before their manager has loaded the new save.
    /// </summary>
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
        // The old badges refer to things that may no longer exist.
        Scenes.Find<InGameNotificationManager>()?.notificationDatas.Clear();
    }
}
