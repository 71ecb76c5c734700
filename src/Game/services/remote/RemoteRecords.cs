namespace Game;

/// <summary>A row of a remote value that is a list. The names of its fields are those of the text.</summary>
public interface IRemoteRow
{
    /// <summary>A row with a number that can't be meant counts as absent.</summary>
    bool IsUsable { get; }
}

public sealed class RemoteConfig_DungeonDifficultyClass(int dungeonId, float difficulty) : IRemoteRow
{
    public int dungeonId = dungeonId;
    public float difficulty = difficulty;

    public bool IsUsable => RemoteConfigManager.IsUsable(difficulty);
}

/// <summary>A number of 0 or less leaves what the button has.</summary>
public sealed class RemoteConfig_AdLimiterValuesClass(string adId, int adWatchCount, int resetTimeInHours) : IRemoteRow
{
    public string adId = adId;
    public int adWatchCount = Math.Max(0, adWatchCount), resetTimeInHours = Math.Max(0, resetTimeInHours);

    public bool IsUsable => adId is not null;
}

public sealed class RemoteConfig_StoreItemsCurrencyClass(string inAppId, bool isActive, double currencyAmount) : IRemoteRow
{
    public string inAppId = inAppId;
    public bool isActive = isActive;
    public double currencyAmount = currencyAmount;

    public bool IsUsable => RemoteConfigManager.IsUsable(currencyAmount);
}

public sealed class RemoteConfig_CommunityEventRequiredAmountValues(
    int eventId, double requiredTotalAmountToComplete, double requiredContribution) : IRemoteRow
{
    public int eventId = eventId;
    public double requiredTotalAmountToComplete = requiredTotalAmountToComplete, requiredContribution = requiredContribution;

    public bool IsUsable => RemoteConfigManager.IsUsable(requiredTotalAmountToComplete) && RemoteConfigManager.IsUsable(requiredContribution);
}
