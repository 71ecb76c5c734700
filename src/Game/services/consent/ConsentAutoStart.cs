namespace Game;

/// <summary>
/// Shows the consent banner in its default style, without the prompt for tracking. The game uses the <see cref="ConsentManager"/> instead
/// of this class.
/// </summary>
public sealed class ConsentAutoStart : Component
{
    public bool startsBanner = true;

    IConsentBanner _banner;

    public void ShowSecondLayer() => _banner.ShowSecondLayer(Announce);

    protected override void Created()
    {
        _banner = Outside.Service<IConsentBanner>();
        CustomDebug.Log($"Consent banner enabled: {startsBanner}");
        if (startsBanner)
            _banner.Initialize(Ready, static error => CustomDebug.Log($"The consent banner failed: {error}"));
    }

    protected override void Enabled() => EventManager.OnGetConsent += _banner.IsGiven;

    protected override void Disabled() => EventManager.OnGetConsent -= _banner.IsGiven;

    void Ready(bool mustAsk)
    {
        if (!mustAsk)
            return;
        Clock.Hold(this);
        _banner.ShowFirstLayer(null, () =>
        {
            Clock.LetGo(this);
            Announce();
        });
    }

    void Announce()
    {
        foreach (var (id, isGiven) in _banner.Decisions)
            EventManager.ConsentChanged(id, isGiven);
    }
}
