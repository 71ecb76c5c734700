namespace Game;

/// <summary>The names and the order of the fields are the saved form.</summary>
public sealed class AdLimiterSaveData
{
    public int currentWatchCount;

    /// <summary>When the period began.</summary>
    public DateTime contractCreationTime;
}

/// <summary>Lets the video button beside it play only so often until the server's clock strikes the next multiple of some hours.</summary>
public sealed partial class AdLimiter : Component
{
    /// <summary>0 switches the limiter off.</summary>
    public int maxWatchCount;

    /// <summary>Names its saved state and its row of the remote values. Several buttons may share one.</summary>
    public string timerId = "";
    public int currentWatchCount;
    public AdButton adButton;
    public Label? reminingWatchText;

    /// <summary>An entry of the UI table or the text itself, with XX for what is left and YY for all.</summary>
    public string remainingText = "";
    public bool isRemainingTextKey;

    /// <summary>Seen while nothing is left and the time is known.</summary>
    public CustomLocalizedText? timerText;

    /// <summary>Entry of the UI table, with XX for the time.</summary>
    public string remainingString = "";
    public DateTime adResetStartTime;

    /// <summary>Seen while something is left.</summary>
    public SceneObject? freeReadyObj;
    public bool closeBtnIfNoWatchCount;
    public int resetTimerInHours = 8;

    /// <summary>The saved text as it was last read or written; none before that.</summary>
    string? _saved;

    public int MaxWatchCount => maxWatchCount;

    /// <summary>True also while the button is hidden: whoever offers it only while something is left must learn of a new period.</summary>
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
        // Whatever the time will be, this one was watched in its period.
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

    /// <summary>Nothing is written before something was read: it would give all watches back.</summary>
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

    /// <summary>It takes the place of the button's words.</summary>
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

    /// <summary>Another button of the same id may have counted, or the period may have ended.</summary>
    void CatchUp()
    {
        if (_saved != Preferences.GetText(Key))
        {
            Load();
            Show();
        }
        CheckIfShouldResetAds();
    }

    /// <summary>At once and for good: whoever reads the same text later must not begin the period again.</summary>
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
