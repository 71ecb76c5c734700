namespace Game;

public enum TrackingStatus { NotDetermined, Restricted, Denied, Authorized }

/// <summary>Text sizes, colours and header picture for the first layer of the consent banner.</summary>
public sealed record BannerStyle(float TitleSize, float MessageSize, Colour Text, Colour Link, string HeaderImage);

/// <summary>Asks the player which services may process his data, and remembers the answers.</summary>
public interface IConsentBanner
{
    IReadOnlyList<(string id, bool isGiven)> Decisions { get; }

    /// <summary>Whether the player has agreed to this service. False if the banner doesn't list it.</summary>
    bool IsGiven(string consentId) => Decisions.FirstOrDefault(decision => decision.id == consentId).isGiven;

    /// <param name="ready">Receives whether the player must be asked for his consent.</param>
    void Initialize(Action<bool> ready, Action<string> failed);

    /// <param name="style">Null uses the banner's own style.</param>
    void ShowFirstLayer(BannerStyle? style, Action dismissed);

    /// <summary>Shows a switch for each service, and a button to close the layer.</summary>
    void ShowSecondLayer(Action dismissed);

    void PromptForTracking(Action<TrackingStatus> answer);
}
