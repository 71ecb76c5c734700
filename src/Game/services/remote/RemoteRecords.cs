namespace Game;

/// <summary>
/// A row of a remote list. Don't rename the fields of the classes in this file, because the remote values use the same names.
/// </summary>
public interface IRemoteRow
{
    /// <summary>Whether the row can be used. Rows with impossible numbers, for example, are ignored.</summary>
    bool IsUsable { get; }
}

public sealed class RemoteConfig_DungeonDifficultyClass(int dungeonId, float difficulty) : IRemoteRow
{
    public int dungeonId = dungeonId;
    public float difficulty = difficulty;

    public bool IsUsable => RemoteConfigManager.IsUsable(difficulty);
}

/// <summary>Limits for a video button. Numbers of 0 or less are ignored, so the button keeps its own.</summary>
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
