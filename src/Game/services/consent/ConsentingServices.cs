namespace Game;

/// <summary>Starts the attribution service if the player consents, and stops it if the consent is withdrawn.</summary>
public sealed class AttributionInitializer : Component
{
    public string consentId = "";

    public void ConsentChanged(string consentId, bool consentGiven)
    {
        if (consentId != this.consentId)
            return;
        var service = Outside.Service<IAttribution>();
        if (service.IsInitialized && consentGiven)
        {
            service.ResumeTracking();
        }
        else if (service.IsInitialized)
        {
            service.StopTracking();
        }
        else if (consentGiven)
        {
            CustomDebug.Log("Starting the attribution service");
            service.Initialize(
                static _ => CustomDebug.Log("Attribution: the device id is set"),
                static _ => CustomDebug.Log("Attribution: the device id has come"));
        }
    }

    protected override void Enabled() => EventManager.OnConsentChanged += ConsentChanged;

    protected override void Disabled() => EventManager.OnConsentChanged -= ConsentChanged;
}

/// <summary>Lets the social service log events only with the player's consent.</summary>
public sealed class SocialSdkManager : Component
{
    public string consentId = "";
    public bool consentGiven;

    ISocial _service;

    public void Inited()
    {
        _service.LogsEvents = _service.CollectsAdvertiserId = consentGiven;
        _service.ActivateApp();
    }

    public void ConsentChanged(string consentId, bool consentGiven)
    {
        if (consentId != this.consentId)
            return;
        this.consentGiven = consentGiven;
        if (_service.IsInitialized)
            _service.LogsEvents = consentGiven;
    }

    protected override void Created()
    {
        _service = Outside.Service<ISocial>();
        WhenInitialized(Inited);
    }

    protected override void Enabled() => EventManager.OnConsentChanged += ConsentChanged;

    protected override void Disabled() => EventManager.OnConsentChanged -= ConsentChanged;

    protected override void Paused(bool paused)
    {
        if (!paused)
            WhenInitialized(_service.ActivateApp);
    }

    void WhenInitialized(Action action)
    {
        if (_service.IsInitialized)
            action();
        else
            _service.Initialize(action);
    }
}

/// <summary>
/// Initialises the online services, which sign-in and leaderboards need, and tells them whether the player allows statistics.
/// </summary>
public sealed class OnlineServicesBootstrap : Component
{
    public string environment = "production", analyticsConsentId = "";

    IOnlineCore _service;

    /// <summary>Initialises the online services again. Called when the connection has come back.</summary>
    public Task ManualInitialize()
    {
        CustomDebug.Log("Starting the online services again");
        return Initialize();
    }

    public void SetConsent() => _service.AnalyticsConsent = EventManager.GetConsent(analyticsConsentId);

    public void ConsentChanged(string consentId, bool consentGiven)
    {
        if (consentId == analyticsConsentId)
            _service.AnalyticsConsent = consentGiven;
    }

    protected override void Created()
    {
        _service = Outside.Service<IOnlineCore>();
        Initialize().Detach();
    }

    protected override void Enabled() => EventManager.OnConsentChanged += ConsentChanged;

    protected override void Disabled() => EventManager.OnConsentChanged -= ConsentChanged;

    async Task Initialize()
    {
        try
        {
            await _service.Initialize(environment);
            SetConsent();
        }
        catch (Exception error)
        {
            // The game can be played without the online services.
            CustomDebug.LogWarning(error.Message);
        }
    }
}
