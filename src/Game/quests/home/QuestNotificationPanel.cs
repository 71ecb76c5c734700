using static Game.LocalizationTable;

namespace Game;

/// <summary>A toast in the queue.</summary>
/// <param name="obj">The completed contract, or null for a main quest. For other toasts, a method that returns the text.</param>
public sealed class SmallNotificationData(int id, object? obj)
{
    public const int Contract = 0, MainQuest = 1, Invasion = 2, SideQuest = 3;

    public readonly int id = id;
    public readonly object? obj = obj;

    /// <summary>Called when the toast appears.</summary>
    internal Action? Shown { get; init; }

    /// <summary>Returns the template for the text of a toast. YY stands for the first line, XX for the second.</summary>
    public static string Form(string lineBreak, int sprite) =>
        $"<line-height=80%>{{YY}}{lineBreak}"
        + $"<line-height=60%><size=12><font=\"SourceSansPro-Regular SDF\"><sprite={sprite}><indent=14>{{XX}}</indent>";

    public static Func<string> Text(string form, LocalizedString first, LocalizedString second) => () =>
        form.Replace("{YY}", $"{first}").Replace("{XX}", $"{second}");

    public static Func<string> TextOf(SideQuestSO quest) =>
        Text(Form("\r\n", 17), new(UI, "SideQuest"), new(ContractsAndQuests, quest.titleKey));
}

/// <summary>Keeps the toast for a side quest that began during a dungeon run, until the player is back in the camp.</summary>
public sealed class QuestNotificationManager : Component
{
    readonly Dictionary<int, object> notifications = [];

    public static QuestNotificationManager Instance { get; private set; }

    /// <summary>Returns the kept toasts and forgets them.</summary>
    public Dictionary<int, object> GetNotifications()
    {
        Dictionary<int, object> held = new(notifications);
        notifications.Clear();
        return held;
    }

    protected override void Created() => Instance = this;

    protected override void Enabled() => EventManager.OnSideQuestStarted += SideQuestStarted;

    protected override void Disabled() => EventManager.OnSideQuestStarted -= SideQuestStarted;

    void SideQuestStarted(SideQuestSO quest)
    {
        if (GlobalVariables.Instance.gameState is not (GameState.InMainScene or GameState.LoadingMainScene))
            notifications[SmallNotificationData.SideQuest] = SmallNotificationData.TextOf(quest);
    }
}

/// <summary>Shows the toasts of the main scene, one at a time.</summary>
public sealed partial class QuestNotificationPanel : Component
{
    public SceneObject? contractObj, questObj, invasionObj, sideQuestObj;
    public string invasionString = SmallNotificationData.Form("\r\n", 17);
    public List<SmallNotificationUi> notificationUis = [];

    readonly List<SmallNotificationData> notificationsToShow = [];
    readonly HashSet<string> _queuedInvasions = [];
    bool notificationsShown, currentlyShowingNotification;

    /// <summary>
    /// Whether a toast may appear now. False while the camp's screens are hidden, while the splash screen is shown,
    /// while a popup is open or about to open, and while a new reward hasn't been revealed yet.
    /// </summary>
    bool CanBeSeen => Get<Canvas>()!.Root.IsEnabled && Scenes.Find<Splash>() is null && !QuietMoment.IsForPopups && !QuietMoment.IsSuspense;

    protected override void Enabled()
    {
        Listen(true);
        CallLater(2, ShowOpeningNotifications);
    }

    protected override void Disabled() => Listen(false);

    protected override void Frame() => ShowNext();

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnContractCompleted, ContractCompleted, listens);
        EventManager.Listen(ref EventManager.OnMainSceneLoaded, ShowOpeningNotifications, listens);
        EventManager.Listen(ref EventManager.OnInvasionStarted, InvasionStarted, listens);
        EventManager.Listen(ref EventManager.OnSideQuestStarted, SideQuestStarted, listens);
    }

    public void NotificationEnded(SmallNotificationData data)
    {
        notificationsToShow.Remove(data);
        currentlyShowingNotification = false;
    }

    void ShowOpeningNotifications()
    {
        if (notificationsShown)
            return;
        notificationsShown = true;
        CallLater(1, () =>
        {
            if (questObj is not null && EventManager.GetMainQuest() is { mainQuestData: { isCompleted: true, isClaimed: false } })
                Queue(SmallNotificationData.MainQuest, null);
            CheckInvasions();
            foreach (var (id, text) in QuestNotificationManager.Instance.GetNotifications())
                Queue(id, text);
        });
    }

    void ContractCompleted(Contract_Data_Base contract) => Queue(SmallNotificationData.Contract, contract);

    void SideQuestStarted(SideQuestSO quest) => Queue(SmallNotificationData.SideQuest, SmallNotificationData.TextOf(quest));

    void InvasionStarted(DungeonData_SO dungeon) => CheckInvasions();

    /// <summary>
    /// Announces islands that are under invasion. Each invasion is announced only once, even after a restart of the game.
    /// </summary>
    void CheckInvasions()
    {
        foreach (var island in GameConstants.Instance.islandNames)
        {
            int index = island.islandIndex;
            if (invasionObj is null || !EventManager.IsIslandInInvasionMode(index) || !EventManager.IsIslandInvaded(index))
                continue;
            string key = "lastSeenInvasionNotification_" + index, since = PackedDate.OfUtc(EventManager.GetFirstInvadedTime(index));
            if (Preferences.GetText(key) != since && _queuedInvasions.Add(key + since))
            {
                Queue(SmallNotificationData.Invasion,
                    SmallNotificationData.Text(invasionString, new(UI, "UnderInvasion!"), new(Dungeons, island.islandName)),
                    () => Preferences.Set(key, since));
            }
        }
    }

    /// <summary>
    /// Adds a toast to the queue. Toasts of a kind that no control shows are ignored, because they would block the queue.
    /// </summary>
    void Queue(int id, object? obj, Action? shown = null)
    {
        if (!notificationUis.Exists(toast => toast.id == id))
            return;
        notificationsToShow.Add(new(id, obj) { Shown = shown });
    }

    void ShowNext()
    {
        if (!IsRunning || currentlyShowingNotification || notificationsToShow is not [var oldest, ..] || !CanBeSeen)
            return;
        currentlyShowingNotification = true;
        oldest.Shown?.Invoke();
        foreach (var toast in notificationUis)
            toast.Init(oldest);
    }
}
