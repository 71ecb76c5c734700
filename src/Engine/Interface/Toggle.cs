namespace Engine;

/// <summary>A switch that is on or off. It shows and hides its marks itself.</summary>
public sealed class Toggle : Selectable, IPointerClick
{
    bool _isOn;
    ToggleGroup? _group;

    /// <summary>Raised with the new state, but only if it has really changed.</summary>
    public Listeners<bool> Changed { get; } = new();

    /// <summary>Object that is shown while the toggle is on, for example a tick.</summary>
    public SceneObject? Mark { get; set; }

    /// <summary>Object that is shown while the toggle is off.</summary>
    public SceneObject? OffMark { get; set; }

    public ToggleGroup? Group
    {
        get => _group;
        set
        {
            _group?.Members.Remove(this);
            _group = value;
            _group?.Members.Add(this);
            if (_isOn)
                _group?.SwitchOthersOff(this, silently: true);
        }
    }

    public bool IsOn { get => _isOn; set => Set(value, silently: false); }

    /// <summary>Switches the toggle. Raises no events, not even for another toggle of the group that is switched off by this.</summary>
    public void SetSilently(bool on) => Set(on, silently: true);

    public void PointerClick(PointerEvent pointer)
    {
        if (CanBeUsed)
            IsOn = !_isOn;
        else
            Refuse();
    }

    protected override void Created() => Show();

    protected override void Destroyed() => _group?.Members.Remove(this);

    void Set(bool on, bool silently)
    {
        if (on == _isOn || !on && !silently && _group is { AllowsNone: false } && _group.Active == this)
            return;
        // Switches the others off first, so that their panels close before the new one opens.
        if (on)
            _group?.SwitchOthersOff(this, silently);
        Put(on, silently);
    }

    internal void Put(bool on, bool silently)
    {
        _isOn = on;
        Show();
        if (!silently)
            Changed.Raise(on, this);
    }

    void Show()
    {
        Mark.OrNull()?.SetActive(_isOn);
        OffMark.OrNull()?.SetActive(!_isOn);
    }
}

/// <summary>A group of toggles of which at most one is on.</summary>
public sealed class ToggleGroup : Component
{
    internal readonly List<Toggle> Members = [];

    /// <summary>Whether a second click on the active toggle switches it off.</summary>
    public bool AllowsNone { get; set; }

    public Toggle? Active => Members.Find(static toggle => toggle.Exists() && toggle.IsOn);

    internal void SwitchOthersOff(Toggle chosen, bool silently)
    {
        // Removes destroyed toggles. A toggle that was never active can't remove itself, because its Destroyed method isn't called.
        Members.RemoveAll(static toggle => !toggle.Exists());
        foreach (var toggle in Members.ToArray())
        {
            if (toggle.IsOn && !ReferenceEquals(toggle, chosen))
                toggle.Put(false, silently);
        }
    }
}
