namespace Game;

/// <summary>Base class of the popups. A popup's parent object is shown and hidden with it.</summary>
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

    /// <summary>Fills the popup with its data. Called before the popup is shown.</summary>
    public abstract void InitPopup(object? obj);

    public virtual void ClosePopup()
    {
        Object.SetActive(false);
        Transform.Parent!.Object.SetActive(false);
        EventManager.PopupClosed();
    }

    /// <summary>Prevents the popup from being shown. Only call this in <see cref="InitPopup"/>.</summary>
    public void CancelInit() => _cancelInit = true;
}
