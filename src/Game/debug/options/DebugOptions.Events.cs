/*
 * Contributes to the community event and opens its claim panels, as a success or a failure,
 * without waiting for the event to end. Contributions go through Contribute, which adds the score
 * to the active event and then saves.
 */
namespace Game;

partial class DebugOptions
{
    static CommunityEventManager Events => CommunityEventManager.Instance!;

    /// <summary>
    /// The chosen id counts only while its switch is on. Otherwise None is passed, whatever number
    /// the option holds.
    /// </summary>
    int WantedReward => OpenWithSpecifiReward ? OpenWithSpecificRewardId : CommunityEventRewardManager.None;

    /// <summary>Adds the contribution that all players together need for the current event.</summary>
    [Listed(DebugCategory.CommunityEvent)]
    public void AddCommunityEventContribution()
    {
        const string Name = CommunityEventManager.TargetsName;
        Log.Info($"[CommunityEvent] RemoteConfig '{Name}' raw → {RemoteConfigManager.GetRemoteValue(Name, "[]")}");
        var target = RemoteConfigManager.GetRemoteList<RemoteConfig_CommunityEventRequiredAmountValues>(Name)
            .Find(static row => row.eventId == Events.activeEventId);
        if (target is not null)
            Log.Info($"[CommunityEvent] requiredTotalAmountToComplete for eventId={target.eventId} → {target.requiredTotalAmountToComplete}");
        // Without a row for the active event, the score is 0, and Contribute still runs and saves.
        Contribute(target?.requiredTotalAmountToComplete ?? 0);
    }

    [Listed(DebugCategory.CommunityEvent)]
    public void AddCommunityEventContribution_500() => Contribute(500);

    [Listed(DebugCategory.CommunityEvent, ClosesPanel = true)]
    public void OpenCommunityEventClaimPanelSuccess() =>
        Events.CommunityEventRewardManager.ActivateReward(Events.GetLastJoinedEventLeaderboardVersion(), Clock.UtcNow, WantedReward);

    [Listed(DebugCategory.CommunityEvent, ClosesPanel = true)]
    public void OpenCommunityEventClaimPanelFail() =>
        Events.CommunityEventRewardManager.ShowEventFailed(Events.GetLastJoinedEventLeaderboardVersion(), WantedReward);

    /// <summary>
    /// Saves through the Save action, which only logs a warning once the saved game has been
    /// deleted.
    /// </summary>
    void Contribute(double score)
    {
        Events.AddContribution(Events.activeEventId, score);
        Save();
    }
}
