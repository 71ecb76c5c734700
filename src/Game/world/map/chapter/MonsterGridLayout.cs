namespace Game;

/// <summary>A grid whose rows and columns are aligned one by one. Its cells are all of one size, or as large as each child wants.</summary>
public class MonsterGridLayout : LayoutGroup
{
    public enum GridPriority { Rows, Columns, FixedRows, FixedColumns }

    public enum FitMode { Unconstrained, MinSize, PreferredSize }

    /// <summary>Keeps the alignment even when a row or column is larger than its space.</summary>
    public bool allowOutOfBounds;
    public GridPriority gridPriority;
    public int rows, columns;

    /// <summary>Each cell takes its size from its own <see cref="LayoutElement"/>.</summary>
    public bool customCellSize;
    public FitMode horizontalSizePreference, verticalSizePreference;

    /// <summary>With sizes of their own, cells still stand in line: a row is as high as its highest, a column as wide as its widest.</summary>
    public bool rootSpacingFromHighestCellInRow, rootSpacingFromWidestCellInColumn;
    public Vector2 cellSize, spacing;

    /// <summary>A row or column that isn't full is aligned by the cells that it has.</summary>
    public bool magnetizeCells;

    /// <summary>The cells share the width, or the height.</summary>
    public bool fitX, fitY;
    public Vector2 fitCell;
    public readonly Dictionary<int, List<RectTransform>> cellsInRow = [], cellsInColumn = [];
    public readonly Dictionary<int, float> highestCellInRows = [], widestCellInColumns = [];

    /// <summary>What the cells were placed in.</summary>
    Vector2 _space;

    public float rectWidth => Rect.Width;
    public float rectHeight => Rect.Height;
    public float realWidthAfterPadding => rectWidth - Padding.Across;
    public float realHeightAfterPadding => rectHeight - Padding.Down;

    bool FillsColumns => gridPriority is GridPriority.Columns or GridPriority.FixedRows;

    /// <summary>Does all the work: both axes are placed here.</summary>
    public override void CalculateLayoutInputHorizontal()
    {
        base.CalculateLayoutInputHorizontal();
        _space = Rect.Size;
        if (customCellSize)
            (fitX, fitY, magnetizeCells) = (false, false, true);
        else
            rootSpacingFromHighestCellInRow = rootSpacingFromWidestCellInColumn = false;
        if (LayoutChildren.Count == 0)
            return;
        (rows, columns) = calculateRowsAndColumns();
        if (rows < 1 || columns < 1)
        {
            Log.Info("Rows/Columns can't be less than 1", this);
            return;
        }
        SizeCells();
        for (int i = 0; i < LayoutChildren.Count; i++)
        {
            var (cell, row, column) = (LayoutChildren[i], calculateRowPosition(i), calculateColumnPosition(i));
            PlaceChild(cell, 0, xPosForCellsByChildAlignment(column, row), SizeOf(cell).X);
            PlaceChild(cell, 1, yPosForCellsByChildAlignment(row, column), SizeOf(cell).Y);
        }
    }

    public override void CalculateLayoutInputVertical() { }

    public override void SetLayoutHorizontal() => FollowSpace();

    public override void SetLayoutVertical() => FollowSpace();

    public virtual (int rows, int columns) calculateRowsAndColumns() =>
        FlexibleGridLayout.Count((FlexibleGridLayout.GridPriority)gridPriority, LayoutChildren.Count, rows, columns);

    public virtual int calculateRowPosition(int cellIndex) => FillsColumns ? cellIndex % rows : cellIndex / columns;

    public virtual int calculateColumnPosition(int cellIndex) => FillsColumns ? cellIndex / rows : cellIndex % columns;

    /// <summary>From the left edge.</summary>
    public virtual float xPosForCellsByChildAlignment(int columnPosition, int rowPosition)
    {
        bool isEven = !magnetizeCells || !customCellSize && gridPriority is (GridPriority.Columns or GridPriority.FixedColumns);
        return Padding.Left + Place(0, cellsInRow[rowPosition], columnPosition, isEven ? columns : null,
            rootSpacingFromWidestCellInColumn ? widestCellInColumns : null);
    }

    /// <summary>From the top edge.</summary>
    public virtual float yPosForCellsByChildAlignment(int rowPosition, int columnPosition)
    {
        bool isEven = !magnetizeCells || !customCellSize && gridPriority is (GridPriority.Rows or GridPriority.FixedRows);
        return Padding.Top + Place(1, cellsInColumn[columnPosition], rowPosition, isEven ? rows : null,
            rootSpacingFromHighestCellInRow ? highestCellInRows : null);
    }

    /// <summary>What lies above may have given it another size since it was asked for its needs.</summary>
    void FollowSpace()
    {
        if (_space != Rect.Size)
            CalculateLayoutInputHorizontal();
    }

    void SizeCells()
    {
        if (!customCellSize)
        {
            fitCell = new((realWidthAfterPadding - spacing.X * (columns - 1)) / columns, (realHeightAfterPadding - spacing.Y * (rows - 1)) / rows);
            cellSize = new(fitX ? fitCell.X : cellSize.X, fitY ? fitCell.Y : cellSize.Y);
        }
        cellsInRow.Clear();
        cellsInColumn.Clear();
        highestCellInRows.Clear();
        widestCellInColumns.Clear();
        for (int i = 0; i < LayoutChildren.Count; i++)
        {
            Join(cellsInRow, highestCellInRows, calculateRowPosition(i), LayoutChildren[i], axis: 1);
            Join(cellsInColumn, widestCellInColumns, calculateColumnPosition(i), LayoutChildren[i], axis: 0);
        }
    }

    void Join(Dictionary<int, List<RectTransform>> lines, Dictionary<int, float> largest, int line, RectTransform cell, int axis)
    {
        lines.TryAdd(line, []);
        lines[line].Add(cell);
        largest[line] = MathF.Max(largest.GetValueOrDefault(line), SizeOf(cell)[axis]);
    }

    Vector2 SizeOf(RectTransform cell)
    {
        if (!customCellSize)
            return cellSize;
        return cell.Object.Get<LayoutElement>() is { } wish
            ? new(Pick(horizontalSizePreference, wish.MinWidth, wish.PreferredWidth),
                Pick(verticalSizePreference, wish.MinHeight, wish.PreferredHeight))
            : default;

        static float Pick(FitMode mode, float least, float preferred) =>
            MathF.Max(0, mode switch { FitMode.MinSize => least, FitMode.PreferredSize => preferred, _ => 0 });
    }

    /// <summary>Where a cell of a row or column begins, inside the padding.</summary>
    /// <param name="evenCells">The line counts as so many cells of the common size; none measures those that it has.</param>
    /// <param name="largest">Sizes that stand in for the cells' own, by their places in the line.</param>
    float Place(int axis, List<RectTransform> line, int position, int? evenCells, Dictionary<int, float>? largest)
    {
        if (ChildAlignment > Anchor.LowerRight)
            throw new InvalidOperationException("Should not go here honestly");
        float Before(int count) => Enumerable.Range(0, count).Sum(place => (largest?[place] ?? SizeOf(line[place])[axis]) + spacing[axis]);
        float extent = (evenCells * (cellSize[axis] + spacing[axis]) ?? Before(line.Count)) - spacing[axis];
        float spare = (axis == 0 ? realWidthAfterPadding : realHeightAfterPadding) - extent;
        bool isAligned = !(axis == 0 ? fitX : fitY) && (spare >= 0 || allowOutOfBounds);
        return (isAligned ? spare * AlignmentOn(axis) : 0) + Before(position);
    }
}
