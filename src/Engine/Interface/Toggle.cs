namespace Engine;

/// <summary>On or off. What shows it is switched by itself.</summary>
public sealed class Toggle : Selectable, IPointerClick
{
    bool _isOn;
    ToggleGroup? _group;

    /// <summary>Raised only when the value really changes.</summary>
    public Listeners<bool> Changed { get; } = new();

    /// <summary>Shown while it is on, for example a tick.</summary>
    public SceneObject? Mark { get; set; }

    /// <summary>Shown while it is off.</summary>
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

    /// <summary>Nobody hears of it; others of the group go off without a word too.</summary>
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
        // The one that goes off is heard first: panels close before the next one opens.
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

/// <summary>Of these toggles at most one is on.</summary>
public sealed class ToggleGroup : Component
{
    internal readonly List<Toggle> Members = [];

    /// <summary>A second click on the one that is on switches it off.</summary>
    public bool AllowsNone { get; set; }

    public Toggle? Active => Members.Find(static toggle => toggle.Exists() && toggle.IsOn);

    internal void SwitchOthersOff(Toggle chosen, bool silently)
    {
        // One that was never shown goes without a word.
        Members.RemoveAll(static toggle => !toggle.Exists());
        foreach (var toggle in Members.ToArray())
        {
            if (toggle.IsOn && !ReferenceEquals(toggle, chosen))
                toggle.Put(false, silently);
        }
    }
}
