namespace Game;

public enum TrackingStatus { NotDetermined, Restricted, Denied, Authorized }

/// <summary>How the first layer looks: a sheet with a wide picture, and texts that begin at the left.</summary>
public sealed record BannerStyle(float TitleSize, float MessageSize, Colour Text, Colour Link, string HeaderImage);

/// <summary>Asks the player which services may hear of him, and remembers it.</summary>
public interface IConsentBanner
{
    IReadOnlyList<(string id, bool isGiven)> Decisions { get; }

    /// <summary>False for a service that the banner doesn't list.</summary>
    bool IsGiven(string consentId) => Decisions.FirstOrDefault(decision => decision.id == consentId).isGiven;

    /// <param name="ready">Hears whether the player must be asked.</param>
    void Initialize(Action<bool> ready, Action<string> failed);

    /// <param name="style">None: the banner's own.</param>
    void ShowFirstLayer(BannerStyle? style, Action dismissed);

    /// <summary>A switch for each service, and a button to close it.</summary>
    void ShowSecondLayer(Action dismissed);

    void PromptForTracking(Action<TrackingStatus> answer);
}
