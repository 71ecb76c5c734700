namespace Game;

/// <summary>
/// Keeps the player's reward from the last event, and selects the reward for the running one. Rewards that aren't timed are paid by the
/// popup that shows the event's result.
/// </summary>
public sealed class CommunityEventRewardManager : Component
{
    /// <summary>Id that stands for no reward.</summary>
    public const int None = -1;

    const float SecondsBetweenChecks = 60;

    /// <summary>All rewards. Don't reorder them: the order decides which version of the leaderboard gets which reward.</summary>
    public List<CommunityEventReward_SO> communityEventRewards = [];

    /// <summary>The player's reward. This is always the same object, because screens keep a reference to it.</summary>
    public readonly ActiveReward activeReward = new();
    public int nextRewardId = 1;

    /// <summary>
    /// Leaderboard versions whose rewards were paid. All are kept, so that changing the device's clock can't pay a reward twice.
    /// </summary>
    List<string> _paid = [];

    public void Init()
    {
        Load();
        SetNextRewardId();
        StartRewardTimerIfRewardHasTime();
    }

    /// <summary>Removes the player's reward from memory. The saved one stays.</summary>
    public void Forget()
    {
        StopAllRoutines();
        Take(new());
    }

    /// <summary>
    /// Activates the reward of an event that has reached its target, and queues the popup with the result. The time of a timed reward
    /// begins at the end of the event, even if the player returns much later.
    /// </summary>
    /// <param name="eventEndTime">When the event ended, in UTC.</param>
    /// <param name="giveRewardIdForDebug">Id of the reward to give. <see cref="None"/> gives the one that belongs to the version.</param>
    public void ActivateReward(string leaderboardVersion, DateTime eventEndTime, int giveRewardIdForDebug)
    {
        SetReward(leaderboardVersion, giveRewardIdForDebug, isWon: true);
        int hours = activeReward.communityEventRewardDetails?.rewardDurationInHours ?? 0;
        activeReward.rewardEndTimeBinary = PackedDate.OfUtc(eventEndTime.AddHours(hours));
        StartRewardTimerIfRewardHasTime();
        ClaimReward();
        if (activeReward.IsTimedAndActive)
            NotePaid(leaderboardVersion);
        Save();
    }

    /// <summary>
    /// Queues the popup for an event that has missed its target. Replaces the player's earlier reward, but doesn't save this.
    /// </summary>
    public void ShowEventFailed(string leaderboardVersion, int giveRewardIdForDebug)
    {
        SetReward(leaderboardVersion, giveRewardIdForDebug, isWon: false);
        Announce(isWon: false);
    }

    public void ClaimReward() => Announce(isWon: true);

    public ActiveReward GiveActiveReward() => activeReward;

    public bool HasPaid(string leaderboardVersion) => _paid.Contains(leaderboardVersion);

    /// <summary>Marks the reward of this version as paid if it is the player's active reward.</summary>
    public void ResultSeen(string leaderboardVersion)
    {
        if (activeReward.leaderboardVersion != leaderboardVersion || !activeReward.isActive)
            return;
        NotePaid(leaderboardVersion);
        Save();
    }

    public CommunityEventReward_SO? GetNextRewardData() => Find(nextRewardId);

    /// <summary>
    /// Returns the bonus of the reward with this id, or 0 if the player has no such reward at the moment. The bonus of a timed reward is a
    /// share: 0.2 for 20 per cent.
    /// </summary>
    public double GetBonusAmountWithId(int id)
    {
        if (activeReward is not { isActive: true, communityEventRewardDetails: { } reward } || activeReward.id != id)
            return 0;
        if (reward.rewardType != CommunityEventRewardType.Timed)
            return activeReward.amount;
        return CheckIfRewardHasRemainingTime() ? activeReward.amount / 100 : 0;
    }

    /// <summary>Returns how long the timed reward still lasts. Until the server has sent its time, the device's clock is used.</summary>
    public TimeSpan GetRewardRemainingTime()
    {
        var now = ServerTimeManager.Instance.serverTime;
        return PackedDate.ReadUtc(activeReward.rewardEndTimeBinary) - (now == default ? Clock.UtcNow : now) is { Ticks: > 0 } left
            ? left
            : TimeSpan.Zero;
    }

    public bool CheckIfRewardHasRemainingTime() => GetRewardRemainingTime() > TimeSpan.Zero;

    public int GetSeed(string leaderboardVersion) => MyTools.Instance.SeedFromString(leaderboardVersion);

    public int GetRewardIdWithSeed(string leaderboardVersion) => CommunityEvent.Choose(communityEventRewards, leaderboardVersion)?.rewardId ?? None;

    public void SetNextRewardId() => nextRewardId = GetRewardIdWithSeed(CommunityEventManager.Instance!.Version);

    public void StartRewardTimerIfRewardHasTime()
    {
        if (activeReward.id != None && activeReward.IsTimedAndActive)
            StartRoutine(RewardTimer());
    }

    public void RewardEnd()
    {
        (activeReward.isActive, activeReward.id) = (false, None);
        Save();
    }

    public void Save() => EventManager.Save(new CommunityEventRewardSaveData
    {
        activeRewardId = activeReward.id,
        isClaimed = activeReward.isClaimed,
        isActive = activeReward.isActive,
        leaderboardVersion = activeReward.leaderboardVersion,
        rewardEndTimeBinary = activeReward.rewardEndTimeBinary,
        paidVersions = _paid,
    }, CommunityEventRewardSaveData.Key);

    public void Load()
    {
        const string Key = CommunityEventRewardSaveData.Key;
        if (SavedText.TryRead(Json.Records, Key, EventManager.Load(Key), out CommunityEventRewardSaveData? saved))
            Take(saved);
    }

    protected override void Enabled() => Listen(true);

    /// <summary>
    /// Loads the reward at once, without waiting for the sign-in. The mines need the reward's bonus as soon as the server has sent its
    /// time.
    /// </summary>
    protected override void Started() => Load();

    protected override void Disabled() => Listen(false);

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnGetActiveCommunityEventReward, GiveActiveReward, listens);
        EventManager.Listen(ref EventManager.OnGetNextCommunityEventReward, GetNextRewardData, listens);
        EventManager.Listen(ref EventManager.OnGetCommunityEventRewardBonusAmount, GetBonusAmountWithId, listens);
        EventManager.Listen(ref EventManager.OnGetCommunityEventRewardRemainingDuration, GetRewardRemainingTime, listens);
        EventManager.Listen(ref EventManager.OnDoesCommunityEventRewardHasRemainingTime, CheckIfRewardHasRemainingTime, listens);
        EventManager.Listen(ref EventManager.OnLeaderboardResetComplete, LeaderboardVersionChanged, listens);
    }

    void LeaderboardVersionChanged()
    {
        SetNextRewardId();
        // Raising this event without a handler would fail, and only visible cards subscribe to it.
        if (EventManager.OnLeaderboardNextRewardUpdated is not null)
            EventManager.LeaderboardNextRewardUpdated();
    }

    IEnumerator<Wait> RewardTimer()
    {
        // Only the server's time can end the reward for good, because the device's clock may be wrong.
        while (ServerTimeManager.Instance.serverTime == default || CheckIfRewardHasRemainingTime())
        {
            CorrectEnd();
            yield return Wait.Seconds(SecondsBetweenChecks);
        }
        RewardEnd();
    }

    /// <summary>
    /// Corrects the end of a timed reward that was won while the device's clock was ahead. Such a reward would begin in the future and last
    /// too long, so it begins now instead.
    /// </summary>
    void CorrectEnd()
    {
        if (!ServerTimeManager.Instance.IsKnown || activeReward.communityEventRewardDetails is not { } reward)
            return;
        var length = TimeSpan.FromHours(reward.rewardDurationInHours);
        string end = PackedDate.OfUtc(
            (PackedDate.ReadUtc(activeReward.rewardEndTimeBinary) - length).OrNow(ServerTimeManager.Instance.serverTime) + length);
        if (end == activeReward.rewardEndTimeBinary)
            return;
        activeReward.rewardEndTimeBinary = end;
        Save();
    }

    CommunityEventReward_SO? Find(int id) => communityEventRewards.Find(reward => reward.rewardId == id);

    void Take(CommunityEventRewardSaveData saved)
    {
        var held = activeReward;
        (held.id, held.isClaimed, held.isActive) = (saved.activeRewardId, saved.isClaimed, saved.isActive);
        (held.leaderboardVersion, held.rewardEndTimeBinary) = (saved.leaderboardVersion, saved.rewardEndTimeBinary);
        (held.communityEventRewardDetails, held.amount) = (null, 0);
        if (held.id != None)
            SetDefinition(GetRewardIdWithSeed(held.leaderboardVersion));
        _paid = saved.paidVersions ?? (held.leaderboardVersion != "" && (held.isActive || held.id == None) ? [held.leaderboardVersion] : []);
    }

    void NotePaid(string version)
    {
        if (!_paid.Contains(version))
            _paid.Add(version);
    }

    void SetReward(string version, int idForDebug, bool isWon)
    {
        activeReward.id = idForDebug != None ? idForDebug : GetRewardIdWithSeed(version);
        (activeReward.isClaimed, activeReward.isActive, activeReward.leaderboardVersion) = (false, isWon, version);
        SetDefinition(activeReward.id);
    }

    void SetDefinition(int id)
    {
        var reward = Find(id);
        if (reward is null)
            CustomDebug.LogWarning($"[CommunityEventRewardManager] No CommunityEventReward found with RewardId: {id}");
        (activeReward.communityEventRewardDetails, activeReward.amount) = (reward, reward?.rewardAmount ?? 0);
    }

    void Announce(bool isWon) => EventManager.AddPopupToShowList(PopupId.CommunityEventReward, new CommunityEventRewardPopupInfo
    {
        communityEventReward = activeReward.communityEventRewardDetails,
        isSuccesfull = isWon,
        leaderboardVersion = activeReward.leaderboardVersion,
    });
}
