namespace Game;

// Services that receive reports about players, purchases and errors, and the service that online features need.

public enum Progression { Start, Complete, Fail }

public enum ResourceFlowType { Source, Sink }

/// <summary>Records what players do, which helps to balance the game.</summary>
public interface IGameAnalytics
{
    void Initialize();

    /// <param name="name">Parts of the name are separated by colons.</param>
    void Design(string name, double? value = null);

    void Progress(Progression status, string name);

    void Resource(ResourceFlowType flow, string currency, double amount, string itemType, string itemId);

    void RewardedVideoShown(string network, string placement);

    void Business(string currency, int cents, string itemType, string itemId, string cartType, string receipt, string signature);
}

/// <summary>Records milestones and revenue of the app.</summary>
public interface IAppAnalytics
{
    const string UnlockAchievement = "unlock_achievement", AchievementId = "achievement_id", TutorialComplete = "tutorial_complete";

    void LogEvent(string name, params (string name, object value)[] parameters);

    void SetConsent(IReadOnlyDictionary<string, bool> granted);

    void SetCollection(bool isOn);
}

public interface ICrashReports
{
    void Report(Exception error);
}

/// <summary>Finds out which advert led a player to the game.</summary>
public interface IAttribution
{
    bool IsInitialized { get; }

    void Initialize(Action<string> deviceIdSet, Action<string> deviceIdReceived);

    void StopTracking();

    void ResumeTracking();

    void AdRevenue(string platform, string currency, double revenue);

    void InAppPurchase(StoreOrder order);
}

public interface ISocial
{
    bool IsInitialized { get; }

    bool LogsEvents { get; set; }

    bool CollectsAdvertiserId { get; set; }

    void Initialize(Action done);

    void ActivateApp();

    void LogPurchase(float price, string currency);
}

/// <summary>The service that must be initialised before sign-in and leaderboards work.</summary>
public interface IOnlineCore
{
    event Action? Initialized;

    event Action<Exception>? InitializationFailed;

    bool IsInitialized { get; }

    /// <summary>Whether the player agrees to analytics. Null until the game has set this.</summary>
    bool? AnalyticsConsent { get; set; }

    Task Initialize(string environment);
}
