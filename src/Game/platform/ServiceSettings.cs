namespace Game;

/// <summary>Addresses and ids under which the game knows its services, and what it ships as remote values.</summary>
public sealed class ServiceSettings : DataAsset
{
    public string website = "", communityChat = "", probeHost = "";

    /// <summary>The name of the scene object that the consent manager is on.</summary>
    public string consentObject = "Consent";
    public string consentHeaderImage = "";

    // What the consent banner calls the four services.
    public string analyticsConsentId = "analytics", attributionConsentId = "attribution";
    public string socialConsentId = "social", onlineConsentId = "online";

    public string adPlatform = "", adNetwork = "", rewardedUnitId = "", interstitialUnitId = "";

    public Dictionary<string, string> remoteValues = [];

    /// <summary>What the stand-in for purchases asks for each product, in its own currency.</summary>
    public Dictionary<string, float> productPrices = [];

    public static ServiceSettings Instance => Assets.All<ServiceSettings>() is [var settings, ..] ? settings : new();
}
