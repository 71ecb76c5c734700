namespace Game;

/// <summary>Asks the player which services may get data about him, and tells the services what he has decided.</summary>
public sealed class ConsentManager : Component
{
    /// <summary>If false, the player isn't asked when the game starts.</summary>
    public bool startsBanner = true;

    IConsentBanner _banner;

    /// <summary>Whether the first page of the banner is open. The game is paused meanwhile.</summary>
    public bool IsAsking { get; private set; }

    public void ShowFirstLayer()
    {
        IsAsking = true;
        Clock.Hold(this);
        _banner.ShowFirstLayer(new(20, 12, Theme.OnDark, Colour.Hex(0xa6884b), ServiceSettings.Instance.consentHeaderImage), () =>
        {
            IsAsking = false;
            Clock.LetGo(this);
            ConsentUpdated();
            PromptForTracking();
        });
    }

    public void ShowSecondLayer() => _banner.ShowSecondLayer(ConsentUpdated);

    public void PromptForTracking() => _banner.PromptForTracking(static status => CustomDebug.Log($"[ATT] status: {status}"));

    public void ConsentUpdated()
    {
        foreach (var (id, isGiven) in _banner.Decisions)
        {
            CustomDebug.Log($"consent changed {id} {isGiven}");
            EventManager.ConsentChanged(id, isGiven);
        }
    }

    public bool GiveConsent(string consentId) => _banner.IsGiven(consentId);

    protected override void Created()
    {
        _banner = Outside.Service<IConsentBanner>();
        CustomDebug.Log($"Consent banner enabled: {startsBanner}");
        if (startsBanner)
            _banner.Initialize(Ready, Failed);
    }

    protected override void Enabled() => EventManager.OnGetConsent += GiveConsent;

    protected override void Disabled() => EventManager.OnGetConsent -= GiveConsent;

    void Ready(bool mustAsk)
    {
        if (mustAsk)
        {
            ShowFirstLayer();
            return;
        }
        ConsentUpdated();
        PromptForTracking();
    }

    void Failed(string error)
    {
        CustomDebug.Log($"The consent banner failed: {error}");
        PromptForTracking();
    }
}

/// <summary>Unused replacement for the tracking prompt on systems that have none. Always answers that tracking is allowed.</summary>
public static class ATTPromptManager
{
    public const int StatusAuthorized = (int)TrackingStatus.Authorized;

    public static IEnumerator<Wait> Request(Action<int>? onDone)
    {
        onDone?.Invoke(StatusAuthorized);
        yield break;
    }
}
