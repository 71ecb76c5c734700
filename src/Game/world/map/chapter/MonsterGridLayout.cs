namespace Game;

/// <summary>A grid that can align each row or each column separately. All cells have the same size, or each has its own.</summary>
public class MonsterGridLayout : CountedGrid
{
    public enum FitMode { Unconstrained, MinSize, PreferredSize }

    /// <summary>If true, each cell has the size that its own <see cref="LayoutElement"/> asks for.</summary>
    public bool customCellSize;
    public FitMode horizontalSizePreference, verticalSizePreference;

    /// <summary>If true, each row is as high as its highest cell. Only used with <see cref="customCellSize"/>.</summary>
    public bool rootSpacingFromHighestCellInRow;

    /// <summary>If true, each column is as wide as its widest cell. Only used with <see cref="customCellSize"/>.</summary>
    public bool rootSpacingFromWidestCellInColumn;

    /// <summary>
    /// If true, an incomplete row is aligned by the cells that it has, and not as if it were full. If the grid gives priority to columns,
    /// this applies to columns instead. With <see cref="customCellSize"/>, it always applies to both.
    /// </summary>
    public bool magnetizeCells;

    public Vector2 fitCell;
    public readonly Dictionary<int, List<RectTransform>> cellsInRow = [], cellsInColumn = [];
    public readonly Dictionary<int, float> highestCellInRows = [], widestCellInColumns = [];

    private protected override void PlaceCells()
    {
        setupDefaultProperties();
        calculateCustomRectTransformsAndAdditionalData();
        for (int i = 0; i < LayoutChildren.Count; i++)
        {
            var (cell, row, column) = (LayoutChildren[i], calculateRowPosition(i), calculateColumnPosition(i));
            PlaceChild(cell, 0, xPosForCellsByChildAlignment(column, row), SizeOf(cell).X);
            PlaceChild(cell, 1, yPosForCellsByChildAlignment(row, column), SizeOf(cell).Y);
        }
    }

    /// <summary>Returns the distance of a cell from the left edge.</summary>
    public virtual float xPosForCellsByChildAlignment(int columnPosition, int rowPosition)
    {
        bool isEven = !magnetizeCells || !customCellSize && gridPriority is (GridPriority.Columns or GridPriority.FixedColumns);
        return Padding.Left + Place(0, cellsInRow[rowPosition], columnPosition, isEven ? columns : null,
            rootSpacingFromWidestCellInColumn ? widestCellInColumns : null);
    }

    /// <summary>Returns the distance of a cell from the top edge.</summary>
    public virtual float yPosForCellsByChildAlignment(int rowPosition, int columnPosition)
    {
        bool isEven = !magnetizeCells || !customCellSize && gridPriority is (GridPriority.Rows or GridPriority.FixedRows);
        return Padding.Top + Place(1, cellsInColumn[columnPosition], rowPosition, isEven ? rows : null,
            rootSpacingFromHighestCellInRow ? highestCellInRows : null);
    }

    void setupDefaultProperties()
    {
        if (customCellSize)
            (fitX, fitY, magnetizeCells) = (false, false, true);
        else
            rootSpacingFromHighestCellInRow = rootSpacingFromWidestCellInColumn = false;
    }

    void calculateCustomRectTransformsAndAdditionalData()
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

    /// <summary>Returns where a cell begins in its row or column, without the padding.</summary>
    /// <param name="evenCells">
    /// If set, the length of the line is calculated for this number of equally
    /// large cells. If null, it is calculated from the line's actual cells.
    /// </param>
    /// <param name="largest">Sizes to use instead of the cells' own ones, by their position in the line.</param>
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
