using Kind = Game.PlayerPrefsSaveType;

namespace Game;

/// <summary>How a key of the preference store is kept.</summary>
public enum PlayerPrefsSaveType { String, Int, Float, Bool }

// What travels, and what stays on the device. Whoever owns a key that travels reads it anew in GameManager.ReloadGame.
partial class CloudSavePayload
{
    /// <summary>In the order of the blob, after the items.</summary>
    public static readonly IReadOnlyDictionary<string, Kind> playerprefSaveNamesAndTypes = new OrderedDictionary<string, Kind>(
    [
        .. Keys(Kind.String, "characterSaveDatas", "dungeonSaveDatas", "currencySaveDatas", "generalSaveData"),
        .. Keys(Kind.String, "retireUpgradeSaveDatas", "timerSaveDatas"),
        .. Keys(Kind.Int, TutorialManager.PerTutorialKey(Tutorial.Starting), TutorialManager.PerTutorialKey(Tutorial.Invasion),
            TutorialManager.PerTutorialKey(Tutorial.Retire)),
        .. Keys(Kind.String, "islandStoneManagerLastCloseTime", "islandMineAssignedCharacterIds", "GameSettingsData", "username"),
        .. Keys(Kind.Int, [.. Enumerable.Range(0, 11).Select(static cloud => $"cloudOpened:{cloud}")]),
        .. Keys(Kind.Int, "OfflineEarningsIndicatorOpenedBefore", "IsOfflineEarningsIslandUnlocked"),
        .. Keys(Kind.String, "TicketSaveDatas", "ContractTypeCompletionCounts", "ExpeditionData", "LastCloseTime"),
        .. Keys(Kind.String, "MainQuestDatas", "OfferSaveDatas"),
        .. Keys(Kind.Int, "IsAffixValuesChangedForUpdate"),
        .. Keys(Kind.String, "InvasionGeneralSaveData", "ContractsSaveData", "CharacterForSaleDatas", "characterForSaleTimer"),
        .. Keys(Kind.String, "GlobalStats_Data", "AnalyticsSaveData", "SideQuestManagerSaveData"),
        .. Keys(Kind.Int, "top3HeroesAvgMigration_done", "retire_refund_done_0"),
        .. Keys(Kind.String, "DailyReward_SaveData"),
        .. Keys(Kind.String, "AdLimiterSaveData_FreeChest", "AdLimiterSaveData_StoreHeroFree", "AdLimiterSaveData_Reroll_Ad"),
        .. Keys(Kind.String, "AdLimiterSaveData_RetireHero", "AdLimiterSaveData_ExpeditionDouble", "AdLimiterSaveData_GoldMultiplierAd"),
        .. Keys(Kind.String, "CommunityEventSaveData", "communityEventRewardSave", InAppManager.PurchasesKey),
    ]);

    /// <summary>A star stands for whatever follows.</summary>
    internal static readonly string[] keysThatStay =
    [
        // Who is here, and what has been paid for here.
        "deviceId", "countryCode", "iap_granted_transactions", "iap_waiting_bundles", InAppManager.MissingPurchasesKey,
        "NotificationPermissionRequested", "Simulated.*",
        // The state of these files.
        Items, Items + ".fingerprint", "*.corrupt*", "ItemsLastRecalculatedVersion", CloudRescue.Key, "CloudSaveTestForEditor",
        "PendingInvasionBuildError",
        // What the player has been shown here.
        "NotificationData", "ResetInGameNotificationForUpdate_1", "lastSeenInvasionNotification_*",
        "OfflineEarningsDungeonUnlockIndicatorTweenPlayed*",
        // Each device has wares, clocks, runs of bad luck and old versions of its own.
        "StoreSelectedItems", "offlineEarningsLastCloseTime", "ItemAffixPerfectChance", "SurpriseBoss",
        "IsStartingTutorialCompleted", "TutorialStep", "IsItemEnhancementLevelNerfedTo200",
    ];

    static IEnumerable<KeyValuePair<string, Kind>> Keys(Kind kind, params string[] names) => names.Select(name => KeyValuePair.Create(name, kind));
}
