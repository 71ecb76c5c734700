namespace Game;

/// <summary>Base class of grids that choose their number of rows or columns by the number of children.</summary>
public abstract class CountedGrid : LayoutGroup
{
    public enum GridPriority { Rows, Columns, FixedRows, FixedColumns }

    /// <summary>
    /// If true, cells keep their alignment even if they don't fit into the grid. If false, cells that don't fit start at the left or top
    /// edge.
    /// </summary>
    public bool allowOutOfBounds;
    public GridPriority gridPriority;
    public int rows, columns;
    public Vector2 cellSize, spacing;

    /// <summary>Whether the cells are stretched to fill the width of the grid.</summary>
    public bool fitX;

    /// <summary>Whether the cells are stretched to fill the height of the grid.</summary>
    public bool fitY;

    /// <summary>Size of the grid when the cells were last placed.</summary>
    Vector2 _space;

    public virtual float rectWidth => Rect.Width;
    public virtual float rectHeight => Rect.Height;
    public float realWidthAfterPadding => rectWidth - Padding.Across;
    public float realHeightAfterPadding => rectHeight - Padding.Down;

    bool FillsColumns => gridPriority is GridPriority.Columns or GridPriority.FixedRows;

    /// <summary>Places all cells, both horizontally and vertically.</summary>
    public override void CalculateLayoutInputHorizontal()
    {
        base.CalculateLayoutInputHorizontal();
        _space = new(rectWidth, rectHeight);
        if (LayoutChildren.Count == 0)
            return;
        (rows, columns) = calculateRowsAndColumns();
        if (rows < 1 || columns < 1)
            Log.Info("Rows/Columns can't be less than 1", this);
        else
            PlaceCells();
    }

    public override void CalculateLayoutInputVertical() { }

    public override void SetLayoutHorizontal() => FollowSpace();

    public override void SetLayoutVertical() => FollowSpace();

    /// <summary>
    /// Returns the numbers of rows and columns for the current children. If one of these numbers is fixed, only the other one is
    /// calculated.
    /// </summary>
    public virtual (int rows, int columns) calculateRowsAndColumns()
    {
        float side = MathF.Sqrt(LayoutChildren.Count);
        int least = (int)MathF.Round(side), most = (int)MathF.Ceiling(side);
        return gridPriority switch
        {
            GridPriority.Rows => (most, least),
            GridPriority.Columns => (least, most),
            GridPriority.FixedRows => (rows, Share(rows)),
            GridPriority.FixedColumns => (Share(columns), columns),
            _ => throw new InvalidOperationException("Grid priority not implemented"),
        };
    }

    public virtual int calculateRowPosition(int cellIndex) => FillsColumns ? cellIndex % rows : cellIndex / columns;

    public virtual int calculateColumnPosition(int cellIndex) => FillsColumns ? cellIndex / rows : cellIndex % columns;

    /// <summary>
    /// Places the cells. Only called if there are children, and after <see cref="rows"/> and <see cref="columns"/> have been set.
    /// </summary>
    private protected abstract void PlaceCells();

    int Share(int lines) => lines < 1 ? 0 : (LayoutChildren.Count + lines - 1) / lines;

    /// <summary>Places the cells again if the size of the grid has changed since they were last placed.</summary>
    void FollowSpace()
    {
        if (_space != new Vector2(rectWidth, rectHeight))
            CalculateLayoutInputHorizontal();
    }
}
