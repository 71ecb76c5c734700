namespace Game;

/// <summary>The saved state of the expedition. These fields are the saved format: never rename or reorder them.</summary>
public sealed class ExpeditionData
{
    /// <summary>Gold that was earned since the last claim.</summary>
    public double accumulatedGold;

    /// <summary>Seconds of work that count towards the limit of twelve hours.</summary>
    public double accumulatedSeconds;

    public List<int> selectedCharacterIDs = [.. WorkSlots.Empty()];
}

/// <summary>
/// Runs the expedition: up to three heroes earn gold, even while the game is
/// closed. After twelve hours, they stop until the player claims the gold.
/// </summary>
public sealed partial class OfflineEarningsManager : AwayEarner
{
    internal const string Key = "ExpeditionData", CloseTimeKey = "offlineEarningsLastCloseTime";

    /// <summary>
    /// Preference key for the device's time at which the player left the game. It is deleted when he claims the gold, or when he returns so
    /// early that the popup about the earnings doesn't open.
    /// </summary>
    internal const string AwaySinceKey = "AwaySince";

    /// <summary>If the heroes have earned gold for longer than this, the popup about the earnings opens when the player returns.</summary>
    static readonly TimeSpan LeastTimeForPopup = TimeSpan.FromMinutes(10);

    /// <summary>The stages of the expedition, in order.</summary>
    public List<OfflineEarningsDungeonData> dungeons = [];
    public ExpeditionData expeditionData = new();
    public TimeSpan maxAccumulationTime = TimeSpan.FromHours(12);

    /// <summary>
    /// Gold that was claimed without a video since the last doubled claim. A video that is still playing can double it later.
    /// </summary>
    double _claimedWithoutVideo;

    public static OfflineEarningsManager Instance { get; private set; }

    public List<OfflineEarningsDungeonData> Dungeons => dungeons;
    public ExpeditionData ExpeditionData => expeditionData;
    public TimeSpan MaxAccumulationTime => maxAccumulationTime;

    protected override void Created() => Instance = this;

    /// <summary>
    /// Loads the saved state, pays for the time away and lets the heroes earn again. While the server's time is unknown, nothing is paid:
    /// this method is called again when that time arrives.
    /// </summary>
    public override void Init()
    {
        Load();
        // If the game was killed, or closed by an earlier version, the time at which the player left isn't saved yet.
        BeginTimeAway(GlobalVariables.Instance.lastCloseTime);
        inited = ServerTimeManager.Instance.IsKnown;
        if (inited)
            CalculateOfflineEarnings();
        if (inited && GetAccumulatedTime() > LeastTimeForPopup)
            EventManager.AddPopupToShowList(PopupId.OfflineEarnings, null);
        else if (inited)
            Preferences.Delete(AwaySinceKey);
        RestartTimer();
    }

    /// <summary>Returns the gold that can be claimed, or 0 if it is less than one coin.</summary>
    public double GetAccumulatedGold() => expeditionData.accumulatedGold < 1 ? 0 : expeditionData.accumulatedGold;

    public TimeSpan GetAccumulatedTime() => TimeSpan.FromSeconds(expeditionData.accumulatedSeconds);

    public bool IsCapacityFull() => expeditionData.accumulatedSeconds >= maxAccumulationTime.TotalSeconds;

    public bool IsExpeditionActive() => !AreHeroSlotsEmpty() && !IsCapacityFull();

    /// <summary>
    /// Returns how long ago the player left the game. If he has returned without claiming the gold, his earlier absence counts as well.
    /// </summary>
    internal TimeSpan GetTimeAway()
    {
        // The popup can also open during the game, when the heroes reach their limit. No time is saved then.
        var since = Preferences.Has(AwaySinceKey)
            ? PackedDate.ReadUtc(Preferences.GetText(AwaySinceKey)) : GlobalVariables.Instance.lastCloseTime;
        return Clock.UtcNow - since.OrNow(Clock.UtcNow);
    }

    /// <param name="withRewarded">Whether the player has watched a video, which doubles the gold.</param>
    public void ClaimEarnings(bool withRewarded)
    {
        EventManager.IncreaseCurrency(CurrencyType.Gold, expeditionData.accumulatedGold * (withRewarded ? 2 : 1));
        _claimedWithoutVideo = withRewarded ? 0 : _claimedWithoutVideo + expeditionData.accumulatedGold;
        expeditionData.accumulatedGold = 0;
        Preferences.Delete(AwaySinceKey);
        // The seconds are only reset once the time away is paid. Otherwise, that time
        // could earn twelve more hours of gold, even if the limit was already reached.
        if (inited)
            expeditionData.accumulatedSeconds = 0;
        EventManager.RemoveNotification(InGameNotificationType.ExpeditionComplete, 0, 0);
        EventManager.ExpeditionClaimed();
        SaveChange();
        EventManager.SaveGame(SaveType.SaveCurrencies);
        RestartTimer();
    }

    /// <param name="offered">
    /// Gold that could be claimed when the player started the video. Since then, he may have claimed it without the video.
    /// </param>
    public void ClaimDoubled(double offered)
    {
        if (expeditionData.accumulatedGold >= offered)
        {
            ClaimEarnings(withRewarded: true);
            return;
        }
        EventManager.IncreaseCurrency(CurrencyType.Gold, Math.Min(offered, _claimedWithoutVideo));
        _claimedWithoutVideo = 0;
        EventManager.SaveGame(SaveType.SaveCurrencies);
    }

    /// <summary>Loads the saved state without paying for the time away. The heroes don't earn until <see cref="Init"/> is called.</summary>
    internal void Load()
    {
        StopAllRoutines();
        inited = false;
        expeditionData = SavedText.TryRead(Json.General, Key, Preferences.GetText(Key), out ExpeditionData? saved) ? saved : new();
        expeditionData.selectedCharacterIDs = [.. WorkSlots.From(expeditionData.selectedCharacterIDs)];
        expeditionData.accumulatedSeconds = Math.Clamp(expeditionData.accumulatedSeconds, 0, maxAccumulationTime.TotalSeconds);
        lastCloseTime = PackedDate.ReadUtc(Preferences.GetText(CloseTimeKey));
    }

    protected override void Paused(bool paused)
    {
        if (paused)
            BeginTimeAway(Clock.UtcNow);
        base.Paused(paused);
    }

    protected override void Quitting()
    {
        BeginTimeAway(Clock.UtcNow);
        base.Quitting();
    }

    public override void Save()
    {
        if (inited)
            SaveChange();
    }

    /// <summary>
    /// Saves the time at which the player left. If the time of an earlier absence is still saved, that time is kept, so that both absences
    /// count as one.
    /// </summary>
    static void BeginTimeAway(DateTime since)
    {
        if (since != default && !Preferences.Has(AwaySinceKey))
            Preferences.Set(AwaySinceKey, PackedDate.OfUtc(since));
    }

    /// <summary>
    /// Saves the state even if the time away isn't paid yet. Otherwise the next <see cref="Init"/> would undo what the player has done.
    /// </summary>
    void SaveChange()
    {
        Preferences.Set(Key, Json.General.Write(expeditionData));
        if (inited)
            StampCloseTime();
    }

    /// <summary>Saves the current time, up to which everything is paid. Must not be called before the time away is paid.</summary>
    void StampCloseTime()
    {
        lastCloseTime = ServerTimeManager.Instance.serverTime;
        Preferences.Set(CloseTimeKey, PackedDate.OfUtc(lastCloseTime));
    }

    void CalculateOfflineEarnings()
    {
        var now = ServerTimeManager.Instance.serverTime;
        double room = maxAccumulationTime.TotalSeconds - expeditionData.accumulatedSeconds;
        // If the player claimed before the server's time was known, the seconds of that claim are still
        // counted here. They are already subtracted from the room above, so they can be dropped now.
        if (expeditionData.accumulatedGold == 0)
            expeditionData.accumulatedSeconds = 0;
        if (AreHeroSlotsEmpty())
            return;
        double seconds = Math.Min((now - lastCloseTime.OrNow(now)).TotalSeconds, room);
        expeditionData.accumulatedGold += seconds * CalculateGoldPerSecond();
        expeditionData.accumulatedSeconds += seconds;
        Save();
    }

    void RestartTimer()
    {
        StopAllRoutines();
        if (inited)
            StartRoutine(Timer());
    }

    IEnumerator<Wait> Timer()
    {
        var passed = new PassedSeconds();
        while (!IsCapacityFull())
        {
            yield return Wait.Real(1);
            int seconds = passed.Take();
            double gold = CalculateGoldPerSecond();
            if (gold <= 0)
                continue;
            expeditionData.accumulatedGold += seconds * gold;
            expeditionData.accumulatedSeconds += seconds;
            if (IsCapacityFull())
                CapacityFull();
        }
    }

    void CapacityFull()
    {
        expeditionData.accumulatedSeconds = maxAccumulationTime.TotalSeconds;
        EventManager.AddNotification(InGameNotificationType.ExpeditionComplete, 1, 0);
        EventManager.ExpeditionCompleted();
        EventManager.AddPopupToShowList(PopupId.OfflineEarnings, null);
    }
}
