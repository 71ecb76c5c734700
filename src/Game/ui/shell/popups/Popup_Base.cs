namespace Game;

/// <summary>A window that asks for attention by itself. Its parent comes and goes with it.</summary>
public abstract partial class Popup_Base : Component
{
    public uint popupId;

    bool _cancelInit;

    public uint PopupId => popupId;

    public void OpenPopup(object? obj)
    {
        InitPopup(obj);
        if (_cancelInit)
        {
            _cancelInit = false;
            ClosePopup();
            return;
        }
        Transform.Parent!.Object.SetActive(true);
        Object.SetActive(true);
    }

    /// <summary>Fills it, before it is shown.</summary>
    public abstract void InitPopup(object? obj);

    public virtual void ClosePopup()
    {
        Object.SetActive(false);
        Transform.Parent!.Object.SetActive(false);
        EventManager.PopupClosed();
    }

    /// <summary>Said while it is filled: it isn't shown after all.</summary>
    public void CancelInit() => _cancelInit = true;
}
