namespace Game;

/// <summary>A grid whose rows and columns follow from the number of children.</summary>
public abstract class CountedGrid : LayoutGroup
{
    public enum GridPriority { Rows, Columns, FixedRows, FixedColumns }

    /// <summary>Keeps the alignment even when the cells are larger than their space.</summary>
    public bool allowOutOfBounds;
    public GridPriority gridPriority;
    public int rows, columns;
    public Vector2 cellSize, spacing;

    /// <summary>The cells share the width, or the height.</summary>
    public bool fitX, fitY;

    /// <summary>What the cells were placed in.</summary>
    Vector2 _space;

    public virtual float rectWidth => Rect.Width;
    public virtual float rectHeight => Rect.Height;
    public float realWidthAfterPadding => rectWidth - Padding.Across;
    public float realHeightAfterPadding => rectHeight - Padding.Down;

    bool FillsColumns => gridPriority is GridPriority.Columns or GridPriority.FixedRows;

    /// <summary>Does all the work: both axes are placed here.</summary>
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

    /// <summary>Of the two that are given, only a fixed one counts.</summary>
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

    /// <summary>There is at least one, and rows and columns are known.</summary>
    private protected abstract void PlaceCells();

    int Share(int lines) => lines < 1 ? 0 : (LayoutChildren.Count + lines - 1) / lines;

    /// <summary>What lies above may have given it another size since it was asked for its needs.</summary>
    void FollowSpace()
    {
        if (_space != new Vector2(rectWidth, rectHeight))
            CalculateLayoutInputHorizontal();
    }
}
