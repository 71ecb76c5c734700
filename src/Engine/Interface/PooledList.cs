namespace Engine;

/// <summary>Base class of the data that a pooled list shows.</summary>
public abstract class CellData;

/// <summary>Base class of the cells in a pooled list. Cells are reused, so <see cref="SetData"/> must set everything again.</summary>
public abstract class CellView : Component
{
    public CellData? Data { get; private set; }

    /// <summary>Index of the data in the list. -1 while the cell isn't in use.</summary>
    public int Index { get; internal set; } = -1;

    /// <summary>Shows other data. Overrides must call the base method first, because it stores the data.</summary>
    public virtual void SetData(CellData data) => Data = data;

    /// <summary>Called by <see cref="PooledList.UpdateViews"/>, after something about the data has changed.</summary>
    public virtual void UpdateView() { }
}

/// <summary>Base class of screens from which a pooled list gets its data.</summary>
public abstract class CellDataProvider : Component
{
    public abstract IReadOnlyList<CellData> GetData();
}

/// <summary>A list or grid of any length, with cells only for what is visible.</summary>
public sealed class PooledList : Component
{
    readonly List<CellData> _data = [];
    readonly List<CellView> _cells = [], _idle = [];

    public ScrollView View { get; set; } = null!;

    public Template Cell { get; set; } = null!;

    public Vector2 CellSize { get; set; } = new(64);

    /// <summary>Units by which the first row is taller than the others.</summary>
    public float FirstRowExtra { get; set; }

    public Vector2 Spacing { get; set; } = new(6);

    public Padding Padding { get; set; }

    /// <summary>Number of columns. With 1, the cells are as wide as the list.</summary>
    public int Columns { get; set; } = 1;

    /// <summary>Provides the data for <see cref="Initialize()"/>.</summary>
    public CellDataProvider? Provider { get; set; }

    /// <summary>Raised with the vertical scroll position: 1 at the top, 0 at the bottom.</summary>
    public Listeners<float> Scrolled { get; } = new();

    public IReadOnlyList<CellData> Data => _data;

    /// <summary>The cells that are shown now.</summary>
    public IReadOnlyList<CellView> Cells => _cells;

    public void Initialize() => Initialize(Provider.OrNull()?.GetData() ?? []);

    /// <summary>Shows other data, from the top.</summary>
    public void Initialize(IEnumerable<CellData> data)
    {
        // Copies the data, because the caller may pass the list that is cleared below.
        var wanted = data.ToArray();
        Clear();
        _data.AddRange(wanted);
        Resize();
        View.Velocity = default;
        View.SetNormalized(1, 1);
        Refill();
    }

    /// <summary>
    /// Shows other data, but keeps the scroll position if the list is long enough. If the list was empty, it starts at the top.
    /// </summary>
    public void Replace(IEnumerable<CellData> data)
    {
        float scrolled = _data.Count == 0 ? 0 : (1 - View.NormalizedPosition.Y) * Hidden;
        Initialize(data);
        ScrollTo(scrolled);
    }

    public void Clear()
    {
        _data.Clear();
        for (int i = _cells.Count - 1; i >= 0; i--)
            PutAway(i);
        Resize();
    }

    /// <summary>Adds data at the end.</summary>
    public void Add(params IEnumerable<CellData> data)
    {
        _data.AddRange(data);
        Resize();
        Refill();
    }

    public void RemoveAt(int index)
    {
        _data.RemoveAt(index);
        for (int i = _cells.Count - 1; i >= 0; i--)
        {
            if (_cells[i].Index >= index)
                PutAway(i);
        }
        Resize();
        Refill();
    }

    /// <summary>Scrolls to an entry, so that it is as near to the top as the list allows.</summary>
    public void SnapTo(int index)
    {
        Layout.ForceUpdate();
        ScrollTo(TopOf(index) - Padding.Top);
    }

    /// <summary>Updates all visible cells after something about their data has changed.</summary>
    public void UpdateViews()
    {
        foreach (var cell in _cells.ToArray())
            cell.UpdateView();
    }

    protected override void Created() => View.Changed.Bind(position =>
    {
        Refill();
        Scrolled.Raise(position.Y, this);
    });

    protected override void LateFrame() => Refill();

    int RowCount => (_data.Count + Columns - 1) / Columns;

    /// <summary>Units by which the list is longer than its visible part.</summary>
    float Hidden => View.Content.Height - View.Viewport.Height;

    /// <summary>Scrolls to this distance from the top, in units.</summary>
    void ScrollTo(float distance)
    {
        View.Velocity = default;
        if (Hidden > 0)
            View.SetNormalized(1, 1 - Math.Clamp(distance / Hidden, 0, 1));
        Refill();
    }

    float TopOf(int index) => Padding.Top + index / Columns * (CellSize.Y + Spacing.Y) + (index < Columns ? 0 : FirstRowExtra);

    float HeightOf(int index) => CellSize.Y + (index < Columns ? FirstRowExtra : 0);

    void Resize() =>
        View.Content.SetSize(1, (RowCount == 0 ? 0 : RowCount * (CellSize.Y + Spacing.Y) - Spacing.Y + FirstRowExtra) + Padding.Down);

    void Refill()
    {
        if (!Object.ActiveInHierarchy)
            return;
        float seenFrom = View.Viewport.Area.Top - View.Viewport.ToLocal(View.Content.ToWorld(new(0, View.Content.Area.Top, 0))).Y;
        float row = CellSize.Y + Spacing.Y;
        int first = Math.Max(0, (int)MathF.Floor((-seenFrom - Padding.Top - FirstRowExtra) / row)) * Columns;
        int last = Math.Min(_data.Count - 1, ((int)MathF.Floor((-seenFrom + View.Viewport.Height - Padding.Top) / row) + 1) * Columns - 1);
        for (int i = _cells.Count - 1; i >= 0; i--)
        {
            if (_cells[i].Index < first || _cells[i].Index > last)
                PutAway(i);
        }
        for (int index = first; index <= last; index++)
        {
            if (!Shows(index))
                Show(index);
        }
    }

    bool Shows(int index)
    {
        foreach (var cell in _cells)
        {
            if (cell.Index == index)
                return true;
        }
        return false;
    }

    void Show(int index)
    {
        CellView cell;
        if (_idle.Count > 0)
        {
            cell = _idle[^1];
            _idle.RemoveAt(_idle.Count - 1);
            cell.Object.SetActive(true);
        }
        else
        {
            cell = Instantiate<CellView>(Cell, View.Content);
        }
        _cells.Add(cell);
        cell.Index = index;
        Place(cell.Object.Rect, index);
        cell.SetData(_data[index]);
    }

    /// <summary>
    /// Places a cell relative to the middle or to both edges of the list, so that it needn't be moved when the width of the list changes.
    /// </summary>
    void Place(RectTransform rect, int index)
    {
        float aside = (Padding.Left - Padding.Right) / 2;
        if (Columns == 1)
        {
            (rect.AnchorMin, rect.AnchorMax) = (new(0, 1), Vector2.One);
            rect.SizeDelta = new(-Padding.Across, HeightOf(index));
        }
        else
        {
            rect.AnchorMin = rect.AnchorMax = new(.5f, 1);
            rect.SizeDelta = new(CellSize.X, HeightOf(index));
            aside += (index % Columns - (Columns - 1) / 2f) * (CellSize.X + Spacing.X);
        }
        rect.Pivot = new(.5f, 1);
        rect.AnchoredPosition = new(aside, -TopOf(index));
    }

    void PutAway(int place)
    {
        var cell = _cells[place];
        _cells.RemoveAt(place);
        cell.Index = -1;
        cell.Object.SetActive(false);
        _idle.Add(cell);
    }
}
