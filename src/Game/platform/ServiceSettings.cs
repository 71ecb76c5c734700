namespace Game;

/// <summary>Addresses and ids of the game's services, and data for the simulated services.</summary>
public sealed class ServiceSettings : DataAsset
{
    public string website = "", communityChat = "", probeHost = "";

    /// <summary>The name of the scene object that the consent manager is on.</summary>
    public string consentObject = "Consent";
    public string consentHeaderImage = "";

    // Ids of four services in the consent banner.
    public string analyticsConsentId = "analytics", attributionConsentId = "attribution";
    public string socialConsentId = "social", onlineConsentId = "online";

    public string adPlatform = "", adNetwork = "", rewardedUnitId = "", interstitialUnitId = "";

    /// <summary>The values that the simulated remote config offers.</summary>
    public Dictionary<string, string> remoteValues = [];

    /// <summary>The price of each product in the simulated store, in that store's currency.</summary>
    public Dictionary<string, float> productPrices = [];

    public static ServiceSettings Instance => Assets.All<ServiceSettings>() is [var settings, ..] ? settings : new();
}
