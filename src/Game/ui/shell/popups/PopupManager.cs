namespace Game;

/// <summary>The popups, by the ids under which they are asked for.</summary>
public static class PopupId
{
    public const uint OfflineEarnings = 1, Reward = 2, CommunityEventReward = 3, DailyReward = 4, Notification = 5;
}

/// <summary>Holds popups back until the game has reached a moment that suits them, and lets them out one at a time.</summary>
public sealed class PopupManager : Component
{
    /// <param name="PopupType">The moments at which it may open.</param>
    /// <param name="Priority">The smaller one comes first.</param>
    public sealed record PopupData(uint PopupId, List<PopupType> PopupType, int Priority);

    /// <summary>Every one of them opens on the home screen: a scene that is loaded during a lesson is no moment at all.</summary>
    public List<PopupData> popups =
    [
        new(PopupId.Reward, [PopupType.GameOpen, PopupType.MainMenuUiOpen], 0),
        new(PopupId.OfflineEarnings, [PopupType.GameOpen, PopupType.MainMenuUiOpen], 1),
        new(PopupId.CommunityEventReward, [PopupType.GameOpen, PopupType.MainMenuOpen, PopupType.MainMenuUiOpen], 2),
        new(PopupId.DailyReward, [PopupType.GameOpen, PopupType.MainMenuOpen, PopupType.MainMenuUiOpen], 3),
        new(PopupId.Notification, [PopupType.WhenReady, PopupType.MainMenuUiOpen], 4),
    ];

    /// <summary>By priority; equals in the order of asking.</summary>
    readonly List<(PopupData kind, object? payload)> popupIdsWaitingToBeOpened = [];
    bool _isMainSceneOpenedForFirstTimeThisSession = true;

    /// <summary>The last one that a waiting popup was made for.</summary>
    PopupType lastTriggeredState;

    /// <summary>It is tried again: a popup has closed, or nothing could be seen when it was reached.</summary>
    bool _isStateDue;

    /// <summary>Handed to the host and not closed yet.</summary>
    (PopupData kind, object? payload)? _open;

    internal static bool IsLessonShown => EventManager.GetCurrentTutorialStep() is { isActive: true };

    bool HasRoom => _open is null && QuietMoment.IsAtHome;

    public PopupData? GetPopupWithID(uint id) => popups.Find(kind => kind.PopupId == id);

    /// <summary>One that waits already keeps what it was asked to show. What is being shown needn't come again.</summary>
    public void AddPopupToList(uint id, object? obj)
    {
        if (popupIdsWaitingToBeOpened.Exists(one => one.kind.PopupId == id)
            || _open is var (shown, payload) && shown.PopupId == id && payload == obj)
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

    /// <summary>Nothing opens where it couldn't be seen. It does when the home screen is in front.</summary>
    public void StateTriggered(PopupType popupType)
    {
        int place = popupIdsWaitingToBeOpened.FindIndex(one => one.kind.PopupType.Contains(popupType));
        if (place < 0)
            return;
        (lastTriggeredState, _isStateDue) = (popupType, !HasRoom);
        if (!_isStateDue)
            OpenPopup(place);
    }

    public void PopUpClosed()
    {
        CustomDebug.Log("PopUpClosed called");
        (_open, _isStateDue) = (null, true);
    }

    /// <summary>Those too that were let out and still wait for room. No popup may be open.</summary>
    public void ClearPopups()
    {
        popupIdsWaitingToBeOpened.Clear();
        PopupPanelParent.ForgetQueue();
        _open = null;
    }

    /// <summary>What was claimed elsewhere while its popup waited leaves that nothing to show.</summary>
    public void Forget(uint id) => popupIdsWaitingToBeOpened.RemoveAll(one => one.kind.PopupId == id);

    public void CheckMainMenuUiOpenState() => StateTriggered(PopupType.MainMenuUiOpen);

    protected override void Created() => PopupPanelParent.ForgetQueue();

    protected override void Enabled()
    {
        Listen(true);
        Scenes.Loaded += OnSceneLoaded;
    }

    /// <summary>In the very frame in which the splash or another screen has gone, or a popup would spring open under the player's finger.</summary>
    protected override void LateFrame()
    {
        if (popupIdsWaitingToBeOpened.Count == 0 || !HasRoom)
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

    /// <summary>In a scene without a host it goes on waiting.</summary>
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
            StartRoutine(Arrive(scene.Name));
    }

    IEnumerator<Wait> Arrive(string scene)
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
