namespace Game;

/// <summary>A grid whose rows and columns follow from the number of children. Its cells can be stretched to fill the rectangle.</summary>
public class FlexibleGridLayout : LayoutGroup
{
    public enum GridPriority { Rows, Columns, FixedRows, FixedColumns }

    /// <summary>Keeps the alignment even when the grid is larger than its space.</summary>
    public bool allowOutOfBounds;
    public GridPriority gridPriority;
    public int rows, columns;
    public Vector2 cellSize, spacing;

    /// <summary>The cells share the width, or the height.</summary>
    public bool fitX, fitY;

    /// <summary>The other side of a cell takes the fitted size too. Only with one of the two.</summary>
    public bool aspectRatio;

    /// <summary>What the cells were placed in.</summary>
    Vector2 _space;

    public virtual float rectWidth => Rect.Width;
    public virtual float rectHeight => Rect.Height;
    public float realWidthAfterPadding => rectWidth - Padding.Across;
    public float realHeightAfterPadding => rectHeight - Padding.Down;
    public float totalWidthOfCells => cellSize.X * columns + spacing.X * (columns - 1);
    public float totalHeightOfCells => cellSize.Y * rows + spacing.Y * (rows - 1);
    public float fitCellWidth => (realWidthAfterPadding - spacing.X * (columns - 1)) / columns;
    public float fitCellHeight => (realHeightAfterPadding - spacing.Y * (rows - 1)) / rows;

    /// <summary>Does all the work: both axes are placed here.</summary>
    public override void CalculateLayoutInputHorizontal()
    {
        base.CalculateLayoutInputHorizontal();
        _space = new(rectWidth, rectHeight);
        if (LayoutChildren.Count == 0)
            return;
        (rows, columns) = calculateRowsAndColumns();
        if (rows < 1 || columns < 1)
        {
            Log.Info("Rows/Columns can't be less than 1", this);
            return;
        }
        if (fitX == fitY)
            aspectRatio = false;
        constraintCellSizeIfNeeded();
        bool byColumn = gridPriority is GridPriority.Columns or GridPriority.FixedRows;
        for (int i = 0; i < LayoutChildren.Count; i++)
        {
            int row = byColumn ? i % rows : i / columns, column = byColumn ? i / rows : i % columns;
            PlaceChild(LayoutChildren[i], 0, xPosByChildAlignment(cellSize.X, column), cellSize.X);
            PlaceChild(LayoutChildren[i], 1, yPosByChildAlignment(cellSize.Y, row), cellSize.Y);
        }
    }

    public override void CalculateLayoutInputVertical() { }

    public override void SetLayoutHorizontal() => FollowSpace();

    public override void SetLayoutVertical() => FollowSpace();

    /// <summary>What lies above may have given it another size since it was asked for its needs.</summary>
    void FollowSpace()
    {
        if (_space != new Vector2(rectWidth, rectHeight))
            CalculateLayoutInputHorizontal();
    }

    public (int rows, int columns) calculateRowsAndColumns() => Count(gridPriority, LayoutChildren.Count, rows, columns);

    /// <summary>Rows and columns for so many cells. Of the two that are given, only a fixed one counts.</summary>
    internal static (int rows, int columns) Count(GridPriority gridPriority, int count, int rows, int columns)
    {
        float side = MathF.Sqrt(count);
        int least = (int)MathF.Round(side), most = (int)MathF.Ceiling(side);
        return gridPriority switch
        {
            GridPriority.Rows => (most, least),
            GridPriority.Columns => (least, most),
            GridPriority.FixedRows => (rows, Share(count, rows)),
            GridPriority.FixedColumns => (Share(count, columns), columns),
            _ => throw new InvalidOperationException("Grid priority not implemented"),
        };
    }

    static int Share(int count, int lines) => lines < 1 ? 0 : (count + lines - 1) / lines;

    public void constraintCellSizeIfNeeded()
    {
        if (fitX)
        {
            cellSize.X = fitCellWidth;
            if (aspectRatio)
            {
                cellSize.Y = cellSize.X;
                return;
            }
        }
        if (fitY)
        {
            cellSize.Y = fitCellHeight;
            if (aspectRatio)
                cellSize.X = cellSize.Y;
        }
    }

    /// <summary>From the left edge.</summary>
    public float xPosByChildAlignment(float cellWidth, int columnPosition) =>
        columnPosition * (cellWidth + spacing.X) + Padding.Left + Shift(0, fitX, realWidthAfterPadding - totalWidthOfCells);

    /// <summary>From the top edge.</summary>
    public float yPosByChildAlignment(float cellHeight, int rowPosition) =>
        rowPosition * (cellHeight + spacing.Y) + Padding.Top + Shift(1, fitY, realHeightAfterPadding - totalHeightOfCells);

    float Shift(int axis, bool fits, float spare)
    {
        if (fits || !allowOutOfBounds && spare < 0)
            return 0;
        if (ChildAlignment > Anchor.LowerRight)
            throw new InvalidOperationException("Should not go here honestly");
        return spare * AlignmentOn(axis);
    }
}

/// <summary>The same grid as the content of a scroll view: it always has exactly the size of its cells.</summary>
public sealed class FlexibleScrollableGridLayout : FlexibleGridLayout
{
    public RectTransform? parentRectTransform;
    public bool firstCalculationWithChildren;

    public override float rectWidth => Outer.Width;
    public override float rectHeight => Outer.Height;

    public Vector2 gridSize => new(totalWidthOfCells + Padding.Across, totalHeightOfCells + Padding.Down);

    // A layout can be forced before the first frame.
    RectTransform Outer => parentRectTransform ??= (RectTransform)Transform.Parent!;

    public override void CalculateLayoutInputHorizontal()
    {
        base.CalculateLayoutInputHorizontal();
        Rect.AnchorMin = Rect.AnchorMax = new(.5f);
        if (!firstCalculationWithChildren && LayoutChildren.Count > 0)
        {
            firstCalculationWithChildren = true;
            Rect.AnchoredPosition = Rect.AnchoredPosition with { X = -gridSize.X / 2 };
        }
        Rect.SizeDelta = gridSize;
    }
}
