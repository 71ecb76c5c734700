namespace Game;

/// <summary>Shows the popups of a scene one at a time, and only in front of the home screen or the store.</summary>
public sealed partial class PopupPanelParent : Component
{
    public readonly record struct PopupRequest(uint Id, object? Data);

    /// <summary>Popups that wait until they can be shown. The queue is static, so it is kept when the scene changes.</summary>
    static readonly Queue<PopupRequest> queuedPopups = [];

    public List<Popup_Base> popups = [];

    Routine? _queuedPopupWaiter;

    internal static void ForgetQueue() => queuedPopups.Clear();

    public void ShowPopup(uint id, object? obj)
    {
        if (IsActiveAndEnabled && CanShowPopupNow())
            ShowPopupNow(id, obj);
        else
            EnqueuePopup(id, obj);
    }

    public bool CanShowPopupNow() =>
        !PopupManager.IsLessonShown && !IsAnyPopupOpen() && (QuietMoment.IsAtHome || QuietMoment.IsStoreInFront);

    public bool IsAnyPopupOpen() => popups.Exists(static popup => popup.Object.ActiveInHierarchy);

    protected override void Created() => EventManager.OnShowPopup += ShowPopup;

    protected override void Enabled() => StartWaiter();

    protected override void Disabled() => StopRoutine(_queuedPopupWaiter);

    protected override void Destroyed()
    {
        EventManager.OnShowPopup -= ShowPopup;
        // A popup that is destroyed with its scene counts as closed. Otherwise, all other popups would wait for it.
        if (popups.Exists(static popup => popup.Object.ActiveSelf))
            EventManager.OnPopupClosed?.Invoke();
    }

    void ShowPopupNow(uint id, object? obj)
    {
        var popup = popups.Find(popup => popup.popupId == id);
        try
        {
            if (popup is null)
                throw new ArgumentException($"{Object.Path} has no popup with the id {id}.");
            Transform.GetChild(0).Object.SetActive(true);
            popup.OpenPopup(obj);
        }
        catch (Exception error)
        {
            // A popup that can't be shown also counts as closed, so that the others can open.
            Log.Error(error, this);
            EventManager.PopupClosed();
        }
    }

    void EnqueuePopup(uint id, object? obj)
    {
        queuedPopups.Enqueue(new(id, obj));
        StartWaiter();
    }

    void StartWaiter()
    {
        if (queuedPopups.Count > 0 && IsActiveAndEnabled && _queuedPopupWaiter is not { HasEnded: false })
            _queuedPopupWaiter = StartRoutine(WaitForRoom());
    }

    IEnumerator<Wait> WaitForRoom()
    {
        while (queuedPopups.Count > 0)
        {
            yield return Wait.Seconds(.5f);
            while (CanShowPopupNow() && queuedPopups.TryDequeue(out var request))
                ShowPopupNow(request.Id, request.Data);
        }
    }
}
