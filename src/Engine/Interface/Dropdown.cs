namespace Engine;

/// <summary>Lets the player choose one of several texts. A tap opens the list, in front of everything else.</summary>
public sealed class Dropdown : Selectable, IPointerClick
{
    readonly List<string> _options = [];
    int _value;
    SceneObject? _list;

    public Listeners<int> Changed { get; } = new();

    /// <summary>Label that shows the chosen option.</summary>
    public Label? Caption { get; set; }

    /// <summary>
    /// Template for one row of the open list. The label of a row shows an option, and its toggle whether this option is chosen.
    /// </summary>
    public Template Row { get; set; } = null!;

    /// <summary>Template for the background of the open list.</summary>
    public Template Panel { get; set; } = null!;

    public float RowHeight { get; set; } = 34;

    public IReadOnlyList<string> Options => _options;

    public bool IsOpen => _list.Exists();

    public int Value { get => _value; set => Set(value, silently: false); }

    public void SetSilently(int value) => Set(value, silently: true);

    public void Add(params ReadOnlySpan<string> options)
    {
        _options.AddRange(options);
        RefreshShownValue();
    }

    public void RemoveLast()
    {
        if (_options.Count > 0)
            _options.RemoveAt(_options.Count - 1);
        RefreshShownValue();
    }

    public void Clear()
    {
        _options.Clear();
        RefreshShownValue();
    }

    public void SetOption(int index, string text)
    {
        _options[index] = text;
        RefreshShownValue();
    }

    public void RefreshShownValue()
    {
        // The chosen option may have been removed.
        _value = Within(_value);
        if (Caption.Exists())
            Caption.Text = _options.Count > 0 ? _options[_value] : "";
    }

    public void PointerClick(PointerEvent pointer)
    {
        if (!CanBeUsed)
            return;
        if (IsOpen)
            Close();
        else
            Open();
    }

    public void Close()
    {
        EngineObject.Destroy(_list);
        _list = null;
    }

    protected override void Disabled()
    {
        base.Disabled();
        Close();
    }

    void Set(int value, bool silently)
    {
        value = Within(value);
        if (value == _value)
            return;
        _value = value;
        RefreshShownValue();
        if (!silently)
            Changed.Raise(value, this);
    }

    int Within(int value) => Math.Clamp(value, 0, Math.Max(0, _options.Count - 1));

    void Open()
    {
        const int AboveEverything = 30000;
        var root = Object.Rect;
        _list = new SceneObject("Dropdown List", root, isRect: true);
        var rect = _list.Rect;
        float height = _options.Count * RowHeight + 8;
        // Opens the list downwards if there is enough room, otherwise upwards. If there is too little room on both sides, the list covers
        // the control.
        bool down = ToCanvasY(root) - height > 6;
        float over = MathF.Max(0, ToCanvasY(root) + root.Height + height + 6 - PhoneFrame.Size.Y);
        rect.AnchorMin = new(0, down ? 0 : 1);
        rect.AnchorMax = new(1, down ? 0 : 1);
        rect.Pivot = new(.5f, down ? 1 : 0);
        rect.SizeDelta = new(0, height);
        rect.AnchoredPosition = new(0, down ? -3 : 3 - over);
        _list.Add<Canvas>(canvas => (canvas.OverrideSorting, canvas.SortingOrder) = (true, AboveEverything));
        // An invisible button around the list closes it.
        var around = new SceneObject("Around", rect, isRect: true);
        around.Rect.SizeDelta = new(4000);
        around.Add<Image>(image => image.Colour = Colour.Clear);
        around.Add<Button>(button => button.Clicked.Bind(Close));
        if (Panel is not null)
            EngineObject.Instantiate(Panel, rect).Rect.Stretch();
        for (int i = 0; i < _options.Count; i++)
        {
            int index = i;
            var row = EngineObject.Instantiate(Row, rect);
            row.Name = $"Option {i}";
            (row.Rect.AnchorMin, row.Rect.AnchorMax) = (new(0, 1), Vector2.One);
            row.Rect.OffsetMin = new(4, -4 - (i + 1) * RowHeight);
            row.Rect.OffsetMax = new(-4, -4 - i * RowHeight);
            if (row.GetInChildren<Label>() is { } label)
                label.Text = _options[i];
            if (row.Get<Toggle>() is { } toggle)
            {
                toggle.SetSilently(i == _value);
                toggle.Changed.Bind(_ => Choose(index));
            }
        }
    }

    void Choose(int index)
    {
        Close();
        Value = index;
    }

    static float ToCanvasY(RectTransform rect) => rect.ToWorld(new(0, rect.Area.Y, 0)).Y;
}
