namespace Game;

/// <summary>
/// Loads and shows two kinds of videos: rewarded ones, and interstitials, which appear after a run. The game is paused during both, and
/// also muted during rewarded ones.
/// </summary>
public sealed class AdManager : Component
{
    const float RetryDelayStart = 5, RetryDelayMax = 60;

    /// <summary>Real seconds that the paused game waits for a rewarded video to appear.</summary>
    const float PatienceForDisplay = 5;

    IVideos _service;
    VideoLoader? rewardedAd, interstitialAd;
    Routine? _waitingForDisplay;

    /// <summary>
    /// Identifies the current game. It is replaced when another save is restored, so that videos from before bring no reward in that save.
    /// </summary>
    object _game = new();

    static bool IsNoAdsBought => GlobalVariables.Instance.isNoAdsBought;

    public void InitAds()
    {
        var settings = ServiceSettings.Instance;
        _service = Outside.Service<IVideos>();
        rewardedAd = new(this, "Rewarded", _service.CreateRewarded(settings.rewardedUnitId));
        interstitialAd = new(this, "Interstitial", _service.CreateInterstitial(settings.interstitialUnitId));
        ListenToVideos(true);
        InitRewarded();
        InitInterstitial();
        StartRoutine(AvailabilityPinger());
    }

    public void InitRewarded()
    {
        if (rewardedAd is { Video.IsLoaded: true })
            EventManager.RewardedVideoAvailabilityChanged(true);
        else
            LoadRewarded();
    }

    public void InitInterstitial() => LoadInterstitial();

    public void LoadRewarded() => rewardedAd?.Load();

    public void LoadInterstitial() => interstitialAd?.Load();

    public bool IsRewardedAvailable() => IsNoAdsBought || rewardedAd is { Video.IsLoaded: true };

    public void ShowRewarded(Action? onCompleted, string watchedName)
    {
        if (!IsRewardedAvailable())
            return;
        AnalyticsManager.Instance.RewardedWatch(watchedName);
        if (IsNoAdsBought)
        {
            onCompleted?.Invoke();
            return;
        }
        StopRoutine(_waitingForDisplay);
        _waitingForDisplay = StartRoutine(GiveUpWaiting());
        UpdatePause();
        object game = _game;
        rewardedAd!.Video.Show(() =>
        {
            if (game == _game)
                onCompleted?.Invoke();
        });
    }

    /// <summary>Drops the rewards of videos that are still running. Called when another save replaces this game.</summary>
    public void Forget() => _game = new();

    public void ShowInterstitial()
    {
        if (interstitialAd is { Video.IsLoaded: true } && !IsNoAdsBought)
            interstitialAd.Video.Show();
    }

    public void ImpressionDataReady(Impression? data)
    {
        if (data is null)
            return;
        if (data.Revenue is > 0 and var revenue)
            Outside.Service<IAttribution>().AdRevenue(ServiceSettings.Instance.adPlatform, "USD", revenue);
        LogImpressionDataToAnalytics(data);
    }

    public static void LogImpressionDataToAnalytics(Impression data) => Outside.Service<IAppAnalytics>().LogEvent("ad_impression",
        ("ad_platform", ServiceSettings.Instance.adPlatform), ("ad_source", data.Network), ("ad_unit_name", data.UnitName),
        ("ad_format", data.Format), ("currency", "USD"), ("value", data.Revenue ?? 0));

    protected override void Enabled() => Listen(true);

    protected override void Started() => ConnectedToInternet();

    protected override void Disabled() => Listen(false);

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnShowRewardedAd, ShowRewarded, listens);
        EventManager.Listen(ref EventManager.OnShowInterstitialAd, ShowInterstitial, listens);
        EventManager.Listen(ref EventManager.OnIsRewardedAdReady, IsRewardedAvailable, listens);
        EventManager.Listen(ref EventManager.OnTimeFetchFromServerComplete, ConnectedToInternet, listens);
        if (rewardedAd is not null)
            ListenToVideos(listens);
    }

    void ListenToVideos(bool listens)
    {
        IVideo rewarded = rewardedAd!.Video, interstitial = interstitialAd!.Video;
        if (listens)
        {
            _service.Impressed += ImpressionDataReady;
            rewarded.Loaded += Rewarded_OnAdLoaded;
            rewarded.LoadFailed += Rewarded_OnAdLoadFailed;
            rewarded.Displayed += Rewarded_OnAdDisplayed;
            rewarded.DisplayFailed += Rewarded_OnAdDisplayFailed;
            rewarded.Closed += Rewarded_OnAdClosed;
            interstitial.Loaded += Interstitial_OnAdLoaded;
            interstitial.LoadFailed += Interstitial_OnAdLoadFailed;
            interstitial.Displayed += Interstitial_OnAdDisplayed;
            interstitial.DisplayFailed += Interstitial_OnAdDisplayFailed;
            interstitial.Closed += Interstitial_OnAdClosed;
            return;
        }
        _service.Impressed -= ImpressionDataReady;
        rewarded.Loaded -= Rewarded_OnAdLoaded;
        rewarded.LoadFailed -= Rewarded_OnAdLoadFailed;
        rewarded.Displayed -= Rewarded_OnAdDisplayed;
        rewarded.DisplayFailed -= Rewarded_OnAdDisplayFailed;
        rewarded.Closed -= Rewarded_OnAdClosed;
        interstitial.Loaded -= Interstitial_OnAdLoaded;
        interstitial.LoadFailed -= Interstitial_OnAdLoadFailed;
        interstitial.Displayed -= Interstitial_OnAdDisplayed;
        interstitial.DisplayFailed -= Interstitial_OnAdDisplayFailed;
        interstitial.Closed -= Interstitial_OnAdClosed;
    }

    void ConnectedToInternet()
    {
        if (rewardedAd is null)
            InitAds();
        else
            LoadRewarded();
    }

    void Rewarded_OnAdLoaded()
    {
        rewardedAd!.Loaded();
        CustomDebug.Log("Rewarded loaded");
        EventManager.RewardedVideoAvailabilityChanged(true);
    }

    void Rewarded_OnAdLoadFailed(string error)
    {
        rewardedAd!.LoadFailed(error);
        EventManager.RewardedVideoAvailabilityChanged(IsNoAdsBought);
    }

    void Rewarded_OnAdDisplayed()
    {
        rewardedAd!.Displayed();
        EndWaiting();
        AnalyticsManager.Instance.AdRewardedShow();
    }

    void Rewarded_OnAdDisplayFailed(string error)
    {
        CustomDebug.LogWarning($"Rewarded show failed: {error}");
        RewardedIsOver();
    }

    void Rewarded_OnAdClosed()
    {
        rewardedAd!.Closed();
        RewardedIsOver();
    }

    void RewardedIsOver()
    {
        EndWaiting();
        EventManager.RewardedVideoAvailabilityChanged(IsRewardedAvailable());
        LoadRewarded();
    }

    void Interstitial_OnAdLoaded() => interstitialAd!.Loaded();
    void Interstitial_OnAdLoadFailed(string error) => interstitialAd!.LoadFailed(error);
    void Interstitial_OnAdDisplayFailed(string error) => LoadInterstitial();

    /// <summary>Pauses the game. This is needed because an interstitial may appear late, in the middle of the next fight.</summary>
    void Interstitial_OnAdDisplayed()
    {
        interstitialAd!.Displayed();
        UpdatePause();
    }

    void Interstitial_OnAdClosed()
    {
        interstitialAd!.Closed();
        UpdatePause();
        LoadInterstitial();
    }

    IEnumerator<Wait> GiveUpWaiting()
    {
        yield return Wait.Real(PatienceForDisplay);
        // RewardedIsOver stops this routine, but is still executed completely.
        RewardedIsOver();
    }

    void EndWaiting()
    {
        StopRoutine(_waitingForDisplay);
        _waitingForDisplay = null;
        UpdatePause();
    }

    /// <summary>
    /// Pauses the game while a video is shown or a rewarded one is awaited, and continues it afterwards. Both kinds of videos are checked,
    /// because two videos can overlap.
    /// </summary>
    void UpdatePause()
    {
        bool isRewarded = _waitingForDisplay is not null || rewardedAd!.IsShown;
        EventManager.MuteAllSounds(isRewarded);
        if (isRewarded || interstitialAd!.IsShown)
            Clock.Hold(this);
        else
            Clock.LetGo(this);
    }

    IEnumerator<Wait> AvailabilityPinger()
    {
        while (true)
        {
            yield return Wait.Seconds(1);
            EventManager.RewardedVideoAvailabilityChanged(IsRewardedAvailable());
        }
    }

    /// <summary>Loads videos of one kind. After each failure, the delay before the next attempt doubles, up to a minute.</summary>
    sealed class VideoLoader(AdManager owner, string kind, IVideo video)
    {
        float _retryDelay = RetryDelayStart;
        Routine? _retry;
        bool _isLoading;
        int _shown;

        public IVideo Video => video;

        public bool IsShown => _shown > 0;

        public void Load()
        {
            if (_isLoading || video.IsLoaded)
                return;
            _isLoading = true;
            video.Load();
        }

        public void Loaded() => (_isLoading, _retryDelay) = (false, RetryDelayStart);

        public void Displayed() => _shown++;

        public void Closed() => _shown = Math.Max(0, _shown - 1);

        public void LoadFailed(string error)
        {
            _isLoading = false;
            CustomDebug.LogWarning($"{kind} load failed: {error}");
            owner.StopRoutine(_retry);
            _retry = owner.StartRoutine(RetryAfter(_retryDelay));
            _retryDelay = Math.Min(2 * _retryDelay, RetryDelayMax);
        }

        IEnumerator<Wait> RetryAfter(float delay)
        {
            yield return Wait.Real(delay);
            Load();
        }
    }
}
