namespace Game;

// Events for sign-in, community events and the cloud save.
public static partial class EventManager
{
    public static void ClearedInvasionDungeon(int dungeonId) => Required(OnClearedInvasionDungeon)(dungeonId);
    public static ClearedInvasionDungeonAction? OnClearedInvasionDungeon;
    public delegate void ClearedInvasionDungeonAction(int dungeonId);

    /// <summary>Raised when the sign-in to the account that holds the cloud save has succeeded or failed.</summary>
    public static void CloudSaveAccountReady(Status status) => OnCloudSaveAccountReady?.Invoke(status);
    public static CloudSaveAccountReadyAction? OnCloudSaveAccountReady;
    public delegate void CloudSaveAccountReadyAction(Status status);

    public static void CommunityEventChanged(int id) => Required(OnCommunityEventChanged)(id);
    public static CommunityEventChangedAction? OnCommunityEventChanged;
    public delegate void CommunityEventChangedAction(int id);

    public static void CommunityEventDataUpdated() => NotifyAll(OnCommunityEventDataUpdated, static handler => handler());
    public static CommunityEventDataUpdatedAction? OnCommunityEventDataUpdated;
    public delegate void CommunityEventDataUpdatedAction();

    /// <summary>Raised when the player has seen the result of the last community event.</summary>
    public static void CommunityEventRewardPopupSeen() => Required(OnCommunityEventRewardPopupSeen)();
    public static CommunityEventRewardPopupSeenAction? OnCommunityEventRewardPopupSeen;
    public delegate void CommunityEventRewardPopupSeenAction();

    public static bool DoesCommunityEventRewardHasRemainingTime() => Required(OnDoesCommunityEventRewardHasRemainingTime)();
    public static DoesCommunityEventRewardHasRemainingTimeAction? OnDoesCommunityEventRewardHasRemainingTime;
    public delegate bool DoesCommunityEventRewardHasRemainingTimeAction();

    /// <summary>Returns the player's reward from a community event. The reward may be inactive.</summary>
    public static ActiveReward GetActiveCommunityEventReward() => Required(OnGetActiveCommunityEventReward)();
    public static GetActiveCommunityEventRewardAction? OnGetActiveCommunityEventReward;
    public delegate ActiveReward GetActiveCommunityEventRewardAction();

    /// <summary>
    /// Requests the description of the cloud save. The callback gets it later, or null if the cloud save can't be opened.
    /// </summary>
    public static void GetCloudSaveMetadata(Action<CloudSaveMetadata?> callback) => OnGetCloudSaveMetadata?.Invoke(callback);
    public static GetCloudSaveMetadataAction? OnGetCloudSaveMetadata;
    public delegate void GetCloudSaveMetadataAction(Action<CloudSaveMetadata?> callback);

    public static double GetCommunityEventCompletedPercentage() => Required(OnGetCommunityEventCompletedPercentage)();
    public static GetCommunityEventCompletedPercentageAction? OnGetCommunityEventCompletedPercentage;
    public delegate double GetCommunityEventCompletedPercentageAction();

    /// <summary>Returns the bonus of the active reward if it has this id, otherwise 0. A timed bonus is a share: 0.2 is 20%.</summary>
    public static double GetCommunityEventRewardBonusAmount(int id) => Required(OnGetCommunityEventRewardBonusAmount)(id);
    public static GetCommunityEventRewardBonusAmountAction? OnGetCommunityEventRewardBonusAmount;
    public delegate double GetCommunityEventRewardBonusAmountAction(int id);

    public static TimeSpan GetCommunityEventRewardRemainingDuration() => Required(OnGetCommunityEventRewardRemainingDuration)();
    public static GetCommunityEventRewardRemainingDurationAction? OnGetCommunityEventRewardRemainingDuration;
    public delegate TimeSpan GetCommunityEventRewardRemainingDurationAction();

    /// <summary>Returns the party of the player who is being inspected.</summary>
    public static List<Character_Data?> GetInspectedHeroes() => Required(OnGetInspectedHeroes)();
    public static GetInspectedHeroesAction? OnGetInspectedHeroes;
    public delegate List<Character_Data?> GetInspectedHeroesAction();

    public static CommunityEventReward_SO? GetNextCommunityEventReward() => Required(OnGetNextCommunityEventReward)();
    public static GetNextCommunityEventRewardAction? OnGetNextCommunityEventReward;
    public delegate CommunityEventReward_SO? GetNextCommunityEventRewardAction();

    /// <summary>Raised when the platform's sign-in has ended. The token is null if it failed.</summary>
    public static void GooglePlayServicesLogin(Status status, string? token) => OnGooglePlayServicesLogin?.Invoke(status, token);
    public static GooglePlayServicesLoginAction? OnGooglePlayServicesLogin;
    public delegate void GooglePlayServicesLoginAction(Status status, string? token);

    public static void IsGooglePlayServicesLoggedIn() => Required(OnIsGooglePlayServicesLoggedIn)();
    public static IsGooglePlayServicesLoggedInAction? OnIsGooglePlayServicesLoggedIn;
    public delegate void IsGooglePlayServicesLoggedInAction();

    public static void LeaderboardNextRewardUpdated() => Required(OnLeaderboardNextRewardUpdated)();
    public static LeaderboardNextRewardUpdatedAction? OnLeaderboardNextRewardUpdated;
    public delegate void LeaderboardNextRewardUpdatedAction();

    public static void LeaderboardResetComplete() => NotifyAll(Required(OnLeaderboardResetComplete), static handler => handler());
    public static LeaderboardResetCompleteAction? OnLeaderboardResetComplete;
    public delegate void LeaderboardResetCompleteAction();

    public static void LeaderboardResetStart() => Required(OnLeaderboardResetStart)();
    public static LeaderboardResetStartAction? OnLeaderboardResetStart;
    public delegate void LeaderboardResetStartAction();

    public static void LoadCloudSave(Action<Status> callback) => OnLoadCloudSave?.Invoke(callback);
    public static LoadCloudSaveAction? OnLoadCloudSave;
    public delegate void LoadCloudSaveAction(Action<Status> callback);

    /// <summary>Raised when the saved items on this device are lost or damaged.</summary>
    public static void LoadFailed() => OnLoadFailed?.Invoke();
    public static OnLoadFailedAction? OnLoadFailed;
    public delegate void OnLoadFailedAction();

    public static void OpenGooglePlayLogin() => Required(OnOpenGooglePlayLogin)();
    public static OpenGooglePlayLoginAction? OnOpenGooglePlayLogin;
    public delegate void OpenGooglePlayLoginAction();

    public static void ReturnToMainMenuFromPauseMenu() => OnReturnToMainMenuFromPauseMenu?.Invoke();
    public static ReturnToMainMenuFromPauseMenuAction? OnReturnToMainMenuFromPauseMenu;
    public delegate void ReturnToMainMenuFromPauseMenuAction();

    /// <summary>
    /// Uploads the save to the cloud. The callback gets the result later. It isn't called if the upload is skipped, for example without
    /// internet.
    /// </summary>
    public static void SaveToCloud(Action<Status> callback) => OnSaveToCloud?.Invoke(callback);
    public static SaveToCloudAction? OnSaveToCloud;
    public delegate void SaveToCloudAction(Action<Status> callback);

    /// <summary>Turns uploads to the cloud on or off.</summary>
    public static void SetIfShouldSaveToCloud(bool shouldSave) => OnSetIfShouldSaveToCloud?.Invoke(shouldSave);
    public static SetIfShouldSaveToCloudAction? OnSetIfShouldSaveToCloud;
    public delegate void SetIfShouldSaveToCloudAction(bool shouldSave);
}
