namespace Game;

/// <summary>The saved state of a limiter. These fields are the saved format: never rename or reorder them.</summary>
public sealed class AdLimiterSaveData
{
    public int currentWatchCount;

    /// <summary>Time from which the watched videos are counted.</summary>
    public DateTime contractCreationTime;
}

/// <summary>
/// Limits how many videos can be watched with a button in one period, which lasts 8 hours by default. The first period of each day begins
/// at midnight of the server's clock.
/// </summary>
public sealed partial class AdLimiter : Component
{
    /// <summary>Videos allowed per period. 0 switches the limiter off.</summary>
    public int maxWatchCount;

    /// <summary>Id for the saved state and the remote values. Limiters with the same id share their number of watched videos.</summary>
    public string timerId = "";
    public int currentWatchCount;
    public AdButton adButton;
    public Label? reminingWatchText;

    /// <summary>
    /// Text for the videos left, or its key in the UI table. XX is replaced by the number of videos left, YY by the limit.
    /// </summary>
    public string remainingText = "";
    public bool isRemainingTextKey;

    /// <summary>Countdown to the next period. Visible while no videos are left and the server's time is known.</summary>
    public CustomLocalizedText? timerText;

    /// <summary>Key of the countdown's text in the UI table. XX in that text is replaced by the time.</summary>
    public string remainingString = "";
    public DateTime adResetStartTime;

    /// <summary>Object that is visible while videos are left.</summary>
    public SceneObject? freeReadyObj;
    public bool closeBtnIfNoWatchCount;
    public int resetTimerInHours = 8;

    /// <summary>
    /// The saved text as this limiter last read or wrote it; null before that. If the stored text differs, it was changed elsewhere, for
    /// example by another button with the same id.
    /// </summary>
    string? _saved;

    public int MaxWatchCount => maxWatchCount;

    /// <summary>Number of videos watched in the current period. Also correct while the button is hidden.</summary>
    public int CurrentWatchCount
    {
        get
        {
            GetAndSetRemoteValuesIfAvailable();
            Load();
            return IsPeriodOver ? 0 : currentWatchCount;
        }
    }

    string Key => "AdLimiterSaveData_" + timerId;

    bool IsUsedUp => currentWatchCount >= maxWatchCount;

    bool IsPeriodOver => IsTimeKnown && (CalculateNextResetTime() - adResetStartTime).TotalHours > resetTimerInHours;

    static DateTime Now => ServerTimeManager.Instance.serverTime;

    static bool IsTimeKnown => ServerTimeManager.Instance.IsKnown;

    public void OnAdWatched()
    {
        CatchUp();
        // While the server's time is unknown, clears the start. This video then counts for the period in which the time becomes known.
        if (!IsTimeKnown)
            adResetStartTime = default;
        currentWatchCount++;
        CustomDebug.Log("ad watched : " + currentWatchCount);
        Save();
        Preferences.FlushLater();
        Show();
    }

    public void GetAndSetRemoteValuesIfAvailable()
    {
        if (RemoteConfigManager.GetRemoteList<RemoteConfig_AdLimiterValuesClass>("AdLimiterValues")
            .Find(row => row.adId == timerId) is not { } remote)
            return;
        if (remote.adWatchCount > 0)
            maxWatchCount = remote.adWatchCount;
        if (remote.resetTimeInHours > 0)
            resetTimerInHours = remote.resetTimeInHours;
    }

    public void Load()
    {
        _saved = Preferences.GetText(Key);
        if (!SavedText.TryRead(Json.General, Key, _saved, out AdLimiterSaveData? record))
            return;
        (currentWatchCount, adResetStartTime) = (record.currentWatchCount, record.contractCreationTime);
        CorrectStart();
    }

    /// <summary>Saves the state, but only if it was loaded before. Otherwise, the number of watched videos would be reset.</summary>
    public void Save()
    {
        var record = new AdLimiterSaveData { currentWatchCount = currentWatchCount, contractCreationTime = adResetStartTime };
        if (_saved is not null)
            Preferences.Set(Key, _saved = Json.General.Write(record));
    }

    public void CheckIfShouldResetAds()
    {
        CorrectStart();
        if (!IsPeriodOver)
            return;
        (currentWatchCount, adResetStartTime) = (0, Now);
        Show();
    }

    public DateTime CalculateNextResetTime() => Periods.NextBoundary(Now, resetTimerInHours);

    public TimeSpan GetRemainingTimeForContractReset() => CalculateNextResetTime() - Now;

    public static string GetTimerString(TimeSpan time) =>
        (time.TotalHours > 1 ? WithUnit(time.Hours, "VideoHours") : "")
        + (time.TotalMinutes > 1 ? WithUnit(time.Minutes, "VideoMinutes") : WithUnit((int)time.TotalSeconds, "VideoSeconds"));

    public void SetRemainingText()
    {
        string left = Math.Max(0, maxWatchCount - currentWatchCount).ToString(), all = maxWatchCount.ToString();
        if (isRemainingTextKey)
            reminingWatchText?.Get<CustomLocalizedText>()!.Apply(LocalizationTable.UI, remainingText, ("XX", left), ("YY", all));
        else
            reminingWatchText?.Text = remainingText.Replace("XX", left).Replace("YY", all);
        SetTimerText();
    }

    /// <summary>Shows either the countdown or the button's text.</summary>
    public void SetTimerText()
    {
        if (timerText is null)
            return;
        bool isCountingDown = IsUsedUp && IsTimeKnown;
        timerText.Object.SetActive(isCountingDown);
        adButton.Face.Object.SetActive(!isCountingDown);
        if (!isCountingDown)
            return;
        var left = GetRemainingTimeForContractReset();
        timerText.Apply(LocalizationTable.UI, remainingString, ("XX", () => GetTimerString(left)));
    }

    protected override void Enabled()
    {
        if (maxWatchCount == 0)
        {
            IsEnabled = false;
            return;
        }
        GetAndSetRemoteValuesIfAvailable();
        Load();
        adButton.adLimiterListener = OnAdWatched;
        Show();
        StartRoutine(CheckContractReset());
    }

    protected override void Started()
    {
        if (closeBtnIfNoWatchCount && IsUsedUp)
            Object.SetActive(false);
    }

    protected override void Disabled()
    {
        StopAllRoutines();
        if (_saved == Preferences.GetText(Key))
            Save();
    }

    static string WithUnit(int number, string unit) => $"{number}<size=85%>{Localizer.GetLocalizedString(LocalizationTable.UI, unit)}</size> ";

    IEnumerator<Wait> CheckContractReset()
    {
        while (true)
        {
            CatchUp();
            SetTimerText();
            yield return Wait.Real(1);
        }
    }

    /// <summary>Brings the state up to date: another button with the same id may have been used, or the period may have ended.</summary>
    void CatchUp()
    {
        if (_saved != Preferences.GetText(Key))
        {
            Load();
            Show();
        }
        CheckIfShouldResetAds();
    }

    /// <summary>
    /// If <see cref="adResetStartTime"/> is unset or in the future, replaces it by the server's time. Does nothing while the server's time
    /// is unknown.
    /// </summary>
    void CorrectStart()
    {
        var saved = adResetStartTime;
        if (IsTimeKnown && (adResetStartTime = saved.OrNow(Now)) != saved)
            Save();
    }

    void Show()
    {
        adButton.OverrideInteractableFalse(IsUsedUp);
        freeReadyObj?.SetActive(!IsUsedUp);
        SetRemainingText();
    }
}
