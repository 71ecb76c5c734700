namespace Game;

/// <summary>The names and the order of the fields are the saved form.</summary>
public sealed class ExpeditionData
{
    // Since the last claim.
    public double accumulatedGold;
    public double accumulatedSeconds;
    public List<int> selectedCharacterIDs = [.. WorkSlots.Empty()];
}

/// <summary>
/// The expedition: up to three heroes earn gold, whether the game is open or closed, until twelve hours of it wait to be claimed.
/// </summary>
public sealed partial class OfflineEarningsManager : AwayEarner
{
    internal const string Key = "ExpeditionData", CloseTimeKey = "offlineEarningsLastCloseTime";

    /// <summary>Less than this is not worth a popup.</summary>
    static readonly TimeSpan WorthTelling = TimeSpan.FromMinutes(10);

    /// <summary>The steps of the expedition, in order.</summary>
    public List<OfflineEarningsDungeonData> dungeons = [];
    public ExpeditionData expeditionData = new();
    public TimeSpan maxAccumulationTime = TimeSpan.FromHours(12);

    /// <summary>Gold that was claimed without a video since the last one. A video that is still on its way may double it.</summary>
    double _claimedAlone;

    public static OfflineEarningsManager Instance { get; private set; }

    public List<OfflineEarningsDungeonData> Dungeons => dungeons;
    public ExpeditionData ExpeditionData => expeditionData;
    public TimeSpan MaxAccumulationTime => maxAccumulationTime;

    protected override void Created() => Instance = this;

    /// <summary>Nothing is earned without the server's clock: the fetch brings it here again, and that time is paid as time away.</summary>
    public override void Init()
    {
        Load();
        inited = ServerTimeManager.Instance.IsKnown;
        if (inited)
            CalculateOfflineEarnings();
        if (inited && GetAccumulatedTime() > WorthTelling)
            EventManager.AddPopupToShowList(PopupId.OfflineEarnings, null);
        RestartTimer();
    }

    /// <summary>0 until there is a whole coin.</summary>
    public double GetAccumulatedGold() => expeditionData.accumulatedGold < 1 ? 0 : expeditionData.accumulatedGold;

    public TimeSpan GetAccumulatedTime() => TimeSpan.FromSeconds(expeditionData.accumulatedSeconds);

    public bool IsCapacityFull() => expeditionData.accumulatedSeconds >= maxAccumulationTime.TotalSeconds;

    public bool IsExpeditionActive() => !AreHeroSlotsEmpty() && !IsCapacityFull();

    /// <param name="withRewarded">The player has watched a video, and gets twice as much.</param>
    public void ClaimEarnings(bool withRewarded)
    {
        EventManager.IncreaseCurrency(CurrencyType.Gold, expeditionData.accumulatedGold * (withRewarded ? 2 : 1));
        _claimedAlone = withRewarded ? 0 : _claimedAlone + expeditionData.accumulatedGold;
        expeditionData.accumulatedGold = 0;
        // Otherwise the time away is still to be paid, and must not find twelve empty hours.
        if (inited)
            expeditionData.accumulatedSeconds = 0;
        EventManager.RemoveNotification(InGameNotificationType.ExpeditionComplete, 0, 0);
        EventManager.ExpeditionClaimed();
        SaveChange();
        EventManager.SaveGame(SaveType.SaveCurrencies);
        RestartTimer();
    }

    /// <param name="offered">What waited when the player asked for his video. He may have claimed it before the video came.</param>
    public void ClaimDoubled(double offered)
    {
        if (expeditionData.accumulatedGold >= offered)
        {
            ClaimEarnings(withRewarded: true);
            return;
        }
        EventManager.IncreaseCurrency(CurrencyType.Gold, Math.Min(offered, _claimedAlone));
        _claimedAlone = 0;
        EventManager.SaveGame(SaveType.SaveCurrencies);
    }

    /// <summary>Takes the record as it is saved, and earns nothing until <see cref="Init"/>.</summary>
    internal void Load()
    {
        StopAllRoutines();
        inited = false;
        expeditionData = SavedText.TryRead(Json.General, Key, Preferences.GetText(Key), out ExpeditionData? saved) ? saved : new();
        expeditionData.selectedCharacterIDs = [.. WorkSlots.From(expeditionData.selectedCharacterIDs)];
        expeditionData.accumulatedSeconds = Math.Clamp(expeditionData.accumulatedSeconds, 0, maxAccumulationTime.TotalSeconds);
        lastCloseTime = PackedDate.ReadUtc(Preferences.GetText(CloseTimeKey));
    }

    public override void Save()
    {
        if (inited)
            SaveChange();
    }

    /// <summary>What the player has done is written at any time, or the next <see cref="Init"/> would undo it.</summary>
    void SaveChange()
    {
        Preferences.Set(Key, Json.General.Write(expeditionData));
        if (inited)
            StampCloseTime();
    }

    /// <summary>All time until now is paid. Nothing else moves the close time, and it stays while time away is still to be paid.</summary>
    void StampCloseTime()
    {
        lastCloseTime = ServerTimeManager.Instance.serverTime;
        Preferences.Set(CloseTimeKey, PackedDate.OfUtc(lastCloseTime));
    }

    void CalculateOfflineEarnings()
    {
        var now = ServerTimeManager.Instance.serverTime;
        double room = maxAccumulationTime.TotalSeconds - expeditionData.accumulatedSeconds;
        // Seconds without gold: the player has claimed before the time was known. They only leave less room.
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
