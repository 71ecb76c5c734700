namespace Game;

/// <summary>
/// Knows what the running event will pay, and holds what the last one has. A timed reward works from here; all others are paid by the popup.
/// </summary>
public sealed class CommunityEventRewardManager : Component
{
    /// <summary>As the id of a reward.</summary>
    public const int None = -1;

    const float SecondsBetweenChecks = 60;

    /// <summary>Their order decides which one a version gets.</summary>
    public List<CommunityEventReward_SO> communityEventRewards = [];

    /// <summary>Always the same object: screens keep it.</summary>
    public readonly ActiveReward activeReward = new();
    public int nextRewardId = 1;

    /// <summary>A device's clock can be ahead by any number of weeks, and come back to each of them.</summary>
    List<string> _paid = [];

    public void Init()
    {
        Load();
        SetNextRewardId();
        StartRewardTimerIfRewardHasTime();
    }

    /// <summary>Holds nothing any more, and saves nothing of that.</summary>
    public void Forget()
    {
        StopAllRoutines();
        Take(new());
    }

    /// <summary>The version's target was reached. A timed reward runs from the event's end, however late the player comes.</summary>
    /// <param name="eventEndTime">UTC.</param>
    /// <param name="giveRewardIdForDebug"><see cref="None"/> takes the version's own.</param>
    public void ActivateReward(string leaderboardVersion, DateTime eventEndTime, int giveRewardIdForDebug)
    {
        Hold(leaderboardVersion, giveRewardIdForDebug, isWon: true);
        int hours = activeReward.communityEventRewardDetails?.rewardDurationInHours ?? 0;
        activeReward.rewardEndTimeBinary = PackedDate.OfUtc(eventEndTime.AddHours(hours));
        StartRewardTimerIfRewardHasTime();
        ClaimReward();
        if (activeReward.IsTimedAndActive)
            NotePaid(leaderboardVersion);
        Save();
    }

    /// <summary>Nothing is saved: the next launch holds again what was held before.</summary>
    public void ShowEventFailed(string leaderboardVersion, int giveRewardIdForDebug)
    {
        Hold(leaderboardVersion, giveRewardIdForDebug, isWon: false);
        Announce(isWon: false);
    }

    public void ClaimReward() => Announce(isWon: true);

    public ActiveReward GiveActiveReward() => activeReward;

    public bool HasPaid(string leaderboardVersion) => _paid.Contains(leaderboardVersion);

    /// <summary>The player has seen how this version ended. A failure has paid nothing.</summary>
    public void ResultSeen(string leaderboardVersion)
    {
        if (activeReward.leaderboardVersion != leaderboardVersion || !activeReward.isActive)
            return;
        NotePaid(leaderboardVersion);
        Save();
    }

    public CommunityEventReward_SO? GetNextRewardData() => Find(nextRewardId);

    /// <summary>Of a timed reward a share: 20 per cent are 0.2.</summary>
    public double GetBonusAmountWithId(int id)
    {
        if (activeReward is not { isActive: true, communityEventRewardDetails: { } reward } || activeReward.id != id)
            return 0;
        if (reward.rewardType != CommunityEventRewardType.Timed)
            return activeReward.amount;
        return CheckIfRewardHasRemainingTime() ? activeReward.amount / 100 : 0;
    }

    /// <summary>By the device until the server has told the time: its clock stands in the year 1 before, and a reward would last for ever.</summary>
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

    /// <summary>The mines pay for the time away as soon as the server has told the time, which is long before the sign-in is done.</summary>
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
        // Only cards listen, and often none is shown.
        if (EventManager.OnLeaderboardNextRewardUpdated is not null)
            EventManager.LeaderboardNextRewardUpdated();
    }

    IEnumerator<Wait> RewardTimer()
    {
        // The device's clock may be wrong, so it ends nothing for good.
        while (ServerTimeManager.Instance.serverTime == default || CheckIfRewardHasRemainingTime())
        {
            CorrectEnd();
            yield return Wait.Seconds(SecondsBetweenChecks);
        }
        RewardEnd();
    }

    /// <summary>What runs has begun: one that was won on a clock that was ahead lasts no longer than any other.</summary>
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
            Describe(GetRewardIdWithSeed(held.leaderboardVersion));
        _paid = saved.paidVersions ?? (held.leaderboardVersion != "" && (held.isActive || held.id == None) ? [held.leaderboardVersion] : []);
    }

    void NotePaid(string version)
    {
        if (!_paid.Contains(version))
            _paid.Add(version);
    }

    void Hold(string version, int idForDebug, bool isWon)
    {
        activeReward.id = idForDebug != None ? idForDebug : GetRewardIdWithSeed(version);
        (activeReward.isClaimed, activeReward.isActive, activeReward.leaderboardVersion) = (false, isWon, version);
        Describe(activeReward.id);
    }

    void Describe(int id)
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
