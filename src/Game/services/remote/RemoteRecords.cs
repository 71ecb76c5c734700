namespace Game;

// The rows of the remote values that are lists. The names of the fields are those of the texts.

public sealed class RemoteConfig_DungeonDifficultyClass(int dungeonId, float difficulty)
{
    public int dungeonId = dungeonId;
    public float difficulty = difficulty;
}

/// <summary>A number of 0 leaves what the button has.</summary>
public sealed class RemoteConfig_AdLimiterValuesClass(string adId, int adWatchCount, int resetTimeInHours)
{
    public string adId = adId;
    public int adWatchCount = adWatchCount, resetTimeInHours = resetTimeInHours;
}

public sealed class RemoteConfig_StoreItemsCurrencyClass(string inAppId, bool isActive, double currencyAmount)
{
    public string inAppId = inAppId;
    public bool isActive = isActive;
    public double currencyAmount = currencyAmount;
}

public sealed class RemoteConfig_CommunityEventRequiredAmountValues(int eventId, double requiredTotalAmountToComplete, double requiredContribution)
{
    public int eventId = eventId;
    public double requiredTotalAmountToComplete = requiredTotalAmountToComplete, requiredContribution = requiredContribution;
}
