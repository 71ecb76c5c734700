namespace Game;

/// <summary>Ids for requesting popups with <see cref="EventManager.AddPopupToShowList"/>.</summary>
public static class PopupId
{
    public const uint OfflineEarnings = 1, Reward = 2, CommunityEventReward = 3, DailyReward = 4, Notification = 5;
}

/// <summary>Queues popups until the game has reached a suitable moment, and opens them one at a time.</summary>
public sealed class PopupManager : Component
{
    /// <param name="PopupType">The moments at which the popup may open.</param>
    /// <param name="Priority">Popups with a smaller number open first.</param>
    public sealed record PopupData(uint PopupId, List<PopupType> PopupType, int Priority);

    /// <summary>
    /// All kinds of popups. Each one needs <see cref="PopupType.MainMenuUiOpen"/>, because the moments after a scene has loaded are skipped
    /// during a tutorial step.
    /// </summary>
    public List<PopupData> popups =
    [
        new(PopupId.Reward, [PopupType.GameOpen, PopupType.MainMenuUiOpen], 0),
        new(PopupId.OfflineEarnings, [PopupType.GameOpen, PopupType.MainMenuUiOpen], 1),
        new(PopupId.CommunityEventReward, [PopupType.GameOpen, PopupType.MainMenuOpen, PopupType.MainMenuUiOpen], 2),
        new(PopupId.DailyReward, [PopupType.GameOpen, PopupType.MainMenuOpen, PopupType.MainMenuUiOpen], 3),
        new(PopupId.Notification, [PopupType.WhenReady, PopupType.MainMenuUiOpen], 4),
    ];

    /// <summary>Waiting popups, sorted by priority. Popups with the same priority keep the order in which they were requested.</summary>
    readonly List<(PopupData kind, object? payload)> popupIdsWaitingToBeOpened = [];
    bool _isMainSceneOpenedForFirstTimeThisSession = true;

    /// <summary>The last moment, such as the start of the game, for which a popup was waiting.</summary>
    PopupType lastTriggeredState;

    /// <summary>
    /// Whether <see cref="lastTriggeredState"/> must be handled again, because a popup has closed, or because no popup could open at that
    /// moment.
    /// </summary>
    bool _isStateDue;

    /// <summary>The popup that was last passed to the scene, until it closes or <see cref="ClearPopups"/> is called.</summary>
    (PopupData kind, object? payload)? _open;

    internal static bool IsLessonShown => EventManager.GetCurrentTutorialStep() is { isActive: true };

    bool CanOpenPopup => _open is null && QuietMoment.IsAtHome;

    public PopupData? GetPopupWithID(uint id) => popups.Find(kind => kind.PopupId == id);

    /// <summary>Queues a popup. Does nothing if a popup with this id is already waiting, or is open with the same data.</summary>
    public void AddPopupToList(uint id, object? obj)
    {
        if (IsWaiting(id) || _open is var (shown, payload) && shown.PopupId == id && payload == obj)
            return;
        CustomDebug.Log($"AddPopupToList called with id: {id}");
        if (GetPopupWithID(id) is not { } kind)
        {
            CustomDebug.LogError($"No popup has the id {id}; add it to the popups of the manager.");
            return;
        }
        int place = popupIdsWaitingToBeOpened.FindLastIndex(one => one.kind.Priority <= kind.Priority) + 1;
        popupIdsWaitingToBeOpened.Insert(place, (kind, obj));
        if (kind.PopupType.Contains(PopupType.WhenReady) && Scenes.ActiveName != BootScene.Name)
            OpenPopup(place);
    }

    /// <summary>Opens the first popup that waits for this moment. If it can't open now, it opens later.</summary>
    public void StateTriggered(PopupType popupType)
    {
        int place = popupIdsWaitingToBeOpened.FindIndex(one => one.kind.PopupType.Contains(popupType));
        if (place < 0)
            return;
        (lastTriggeredState, _isStateDue) = (popupType, !CanOpenPopup);
        if (!_isStateDue)
            OpenPopup(place);
    }

    public void PopUpClosed()
    {
        CustomDebug.Log("PopUpClosed called");
        (_open, _isStateDue) = (null, true);
    }

    /// <summary>
    /// Removes all waiting popups, including those that <see cref="PopupPanelParent"/> has queued. Doesn't close an open popup.
    /// </summary>
    public void ClearPopups()
    {
        popupIdsWaitingToBeOpened.Clear();
        PopupPanelParent.ForgetQueue();
        _open = null;
    }

    /// <summary>Removes a waiting popup, for example because its reward was claimed elsewhere.</summary>
    public void Forget(uint id) => popupIdsWaitingToBeOpened.RemoveAll(one => one.kind.PopupId == id);

    public bool IsWaiting(uint id) => popupIdsWaitingToBeOpened.Exists(one => one.kind.PopupId == id);

    public void CheckMainMenuUiOpenState() => StateTriggered(PopupType.MainMenuUiOpen);

    protected override void Created() => PopupPanelParent.ForgetQueue();

    protected override void Enabled()
    {
        Listen(true);
        Scenes.Loaded += OnSceneLoaded;
    }

    /// <summary>
    /// Opens a waiting popup in the same frame in which the home screen becomes free. If the popup came later, the player could press it by
    /// mistake.
    /// </summary>
    protected override void LateFrame()
    {
        if (popupIdsWaitingToBeOpened.Count == 0 || !CanOpenPopup)
            return;
        if (_isStateDue)
        {
            _isStateDue = false;
            StateTriggered(lastTriggeredState);
        }
        if (_open is null)
            CheckMainMenuUiOpenState();
    }

    protected override void Disabled()
    {
        Listen(false);
        Scenes.Loaded -= OnSceneLoaded;
    }

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnAddPopupToShowList, AddPopupToList, listens);
        EventManager.Listen(ref EventManager.OnPopupClosed, PopUpClosed, listens);
        EventManager.Listen(ref EventManager.OnGetPopupCountWithStates, GetPopupCountWithStates, listens);
        EventManager.Listen(ref EventManager.OnExpeditionClaimed, ForgetEarnings, listens);
    }

    void ForgetEarnings() => Forget(PopupId.OfflineEarnings);

    (int count, bool isShowing) GetPopupCountWithStates(List<PopupType>? states) =>
        (states is null ? 0 : popupIdsWaitingToBeOpened.Count(one => one.kind.PopupType.Exists(states.Contains)), _open is not null);

    /// <summary>Asks the scene to show a waiting popup. If the scene can't show popups, the popup keeps waiting.</summary>
    void OpenPopup(int place)
    {
        var (kind, payload) = popupIdsWaitingToBeOpened[place];
        CustomDebug.Log($"OpenPopup called with id: {kind.PopupId}");
        if (EventManager.OnShowPopup is null)
            return;
        _open = (kind, payload);
        popupIdsWaitingToBeOpened.RemoveAt(place);
        EventManager.ShowPopup(kind.PopupId, payload);
    }

    void OnSceneLoaded(Scene scene, LoadMode mode)
    {
        if (!IsLessonShown)
            StartRoutine(TriggerStateOf(scene.Name));
    }

    IEnumerator<Wait> TriggerStateOf(string scene)
    {
        for (int frame = 0; frame < 3; frame++)
            yield return Wait.EndOfFrame;
        if (scene == GameManager.MainScene)
        {
            bool isFirst = _isMainSceneOpenedForFirstTimeThisSession;
            _isMainSceneOpenedForFirstTimeThisSession = false;
            StateTriggered(isFirst ? PopupType.GameOpen : PopupType.MainMenuOpen);
        }
        else if (scene.Contains("GameScene"))
        {
            StateTriggered(PopupType.InGameOpen);
        }
    }
}
