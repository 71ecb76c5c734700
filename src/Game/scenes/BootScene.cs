namespace Game;

/// <summary>
/// Builds the first scene: the splash screen, and everything that lives as long as the program. All of it is created and subscribed to
/// events before <see cref="GameManager"/> starts the game.
/// </summary>
static partial class BootScene
{
    public const string Name = "FirstScene", Cover = "Cover";

    /// <summary>Describes a scene that only contains the splash screen. It can be shown before anything else is ready.</summary>
    public static void DescribeCover() => Scenes.Describe(Cover, static () => Splash.Build());

    public static void Describe(bool withTools = false) => Scenes.Describe(Name, () =>
    {
        SplashScreen.On(Splash.Build());
        var root = new SceneObject("Persistent Objects").Transform;
        SimulatedServices(root);
        Tools(root);
        Services(root);
        Managers(root);
        InterSceneAudioPlayer.Build(root);
        AmbianceManager.Build(root);
        AudioManager.Build(root);
        if (withTools)
            DeveloperTools.Build(root);
    });

    static void Tools(Transform root)
    {
        var tools = new SceneObject("Tools", root);
        tools.Add<MyTools>();
        tools.Add<TimerManager>();
        tools.Add<Sorter>();
        tools.Add<SaveRefusedNotice>();
    }

    static void Managers(Transform root)
    {
        var wallet = new SceneObject("Wallet", root).Add<CurrencyManager>();
        new SceneObject("Items", root).Add<ItemUpgradeManager>();

        var heroes = new SceneObject("Heroes", root);
        heroes.Add<CharacterStatCalculator>();
        heroes.Add<UpgradeManager>();
        heroes.Add<SkillsManager>();
        heroes.Add<CharacterLevelManager>();

        var managers = new SceneObject("Managers", root);
        var book = QuestBook.Instance;
        managers.Add<QuestManager>(quests => quests.mainQuestSOs = book.line);
        managers.Add<SideQuestManager>(quests => quests.questDatabaseList = book.sideQuests);
        managers.Add<QuestNotificationManager>();
        managers.Add<InvasionManager>(invasions => invasions.islandUnlockDungeons = IslandUnlockDungeon.LastOfEachIsland());
        managers.Add<InAppManager>(static store =>
            (store.productDatas, store.inAppStoreBundles) = (StoreCatalogue.Instance.productDatas, [.. Assets.All<InAppStoreBundle_SO>()]));
        managers.Add<RetireManager>();
        managers.Add<ItemEnhancementLevelNerfer>();
        managers.Add<RemoteConfigManager>().consentId = ServiceSettings.Instance.analyticsConsentId;
        managers.Add<PopupManager>();
        managers.Add<LocalizationManager>();
        managers.Add<GameSettingsManager>();
        managers.Add<CommunityEventManager>(events =>
        {
            (events.communityEventSOs, events.useTestLeaderboard) =
                ([.. Assets.All<CommunityEvent_SO>()], Simulation.Current.IsOn("leaderboard.fast", false));
            events.communityEventRewardManager =
                managers.Add<CommunityEventRewardManager>(rewards => rewards.communityEventRewards = [.. Assets.All<CommunityEventReward_SO>()]);
        });
        managers.Add<LeaderboardManager>();
        managers.Add<IslandsMineManager>();
        managers.Add<DailyRewardManager>(static gifts =>
            (gifts.dailyReward_Lists, gifts.MobileNotificationTexts) = ([.. Assets.All<DailyReward_List>()], StoreCatalogue.Instance.reminderTexts));
        managers.Add<Character_Initer>();
        managers.Add<GameManager>(game =>
        {
            game.saveManager = managers.Add<SaveManager>(save => save.currencyManager = wallet);
            managers.Add<CloudSaveManager>().panel = CloudSavePanel.Build(root, game, static ui => ui.SimulatedMark());
            game.teamManager = managers.Add<TeamManager>();
            game.tutorialManager = managers.Add<TutorialManager>(tutorials => tutorials.tutorialDataSOs = TutorialData_SO.ByPriority);
            game.soundtrackManager = SoundtrackManager.Build(root);
            game.contractManager = managers.Add<ContractManager>(contracts =>
                (contracts.contractSOs, contracts.bonusContract, contracts.dailyContractCount) =
                    (book.contracts, book.bonusContract, book.dailyContractCount));
            game.serverTimeManager = managers.Add<ServerTimeManager>();
            game.offlineEarningsManager = managers.Add<OfflineEarningsManager>(expedition =>
                expedition.dungeons = [.. Assets.All<Expedition>().SelectMany(static table => table.Ladder)]);
            game.ticketManager = managers.Add<TicketManager>(static tickets => tickets.ticketDatas.Add(new()
            {
                ticketType = TicketType.OfflineEarnings,
                maxTicketCount = 5,
                currentTicketCount = 5,
                refillTimeOfSingleTicketInMinutes = 60,
            }));
        });
    }
}
