namespace Game;

// Adds the simulated services, and managers that use them. To use a real service, replace its simulated one here.
static partial class BootScene
{
    /// <summary>
    /// Adds the simulated services. Other code finds each of them by its interface, with <see cref="Outside.Service{T}"/>.
    /// </summary>
    static void SimulatedServices(Transform root)
    {
        var outside = new SceneObject("Simulated", root);
        var screens = SimulatedScreens.Build(outside.Transform);
        outside.Add<SimulatedRemoteValues>();
        outside.Add<SimulatedVideos>().screens = screens;
        outside.Add<SimulatedPurchasing>().screens = screens;
        outside.Add<SimulatedConsentBanner>().screens = screens;
        outside.Add<SimulatedGameAnalytics>();
        outside.Add<SimulatedAppAnalytics>();
        outside.Add<SimulatedCrashReports>();
        outside.Add<SimulatedAttribution>();
        outside.Add<SimulatedSocial>();
        outside.Add<SimulatedOnlineCore>();
        outside.Add<SimulatedBackend>();
        outside.Add<SimulatedNetwork>();
        outside.Add<SimulatedAppUpdates>().screens = screens;
        outside.Add<SimulatedLinks>().screens = screens;
        outside.Add<SimulatedReminders>().screens = screens;
        var account = outside.Add<SimulatedAccount>();
        outside.Add<SimulatedSavedGames>().account = account;
        outside.Add<SimulatedAchievements>(achievements => (achievements.screens, achievements.account) = (screens, account));
        var player = outside.Add<SimulatedSignIn>(signIn => signIn.account = account);
        outside.Add<SimulatedLeaderboards>().player = player;
    }

    static void Services(Transform root)
    {
        var settings = ServiceSettings.Instance;
        new SceneObject(settings.consentObject, root).Add<ConsentManager>();

        var services = new SceneObject("Services", root);
        services.Add<AnalyticsManager>();
        services.Add<AttributionInitializer>().consentId = settings.attributionConsentId;
        services.Add<SocialSdkManager>().consentId = settings.socialConsentId;
        services.Add<BackendSessionManager>();
        services.Add<InternetConnectionChecker>();
        services.Add<InAppUpdateManager>();
        services.Add<AdManager>();
        services.Add<MobileNotificationManager>().notificationDatabase = [.. Assets.All<MobileNotificationData_SO>()];
        services.Add<InGameNotificationManager>();
        services.Add<AchievmentsManager>();
        services.Add<GooglePlayGamesServicesLogin>();
        new SceneObject("Lifetime Totals", root).Add<GlobalStatsTracker>();

        LoadingPanel.Build(root);
        NetworkStatusCanvas.Build(root, services.Add<OnlineServicesBootstrap>(online => online.analyticsConsentId = settings.onlineConsentId));
    }
}
