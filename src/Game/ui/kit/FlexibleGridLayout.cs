namespace Game;

/// <summary>A grid of cells that all have the same size. The cells can be stretched to fill the grid.</summary>
public class FlexibleGridLayout : CountedGrid
{
    /// <summary>
    /// If true, cells that are stretched along one axis are square. Reset to false if cells are stretched along both axes or none.
    /// </summary>
    public bool aspectRatio;

    public float totalWidthOfCells => cellSize.X * columns + spacing.X * (columns - 1);
    public float totalHeightOfCells => cellSize.Y * rows + spacing.Y * (rows - 1);
    public float fitCellWidth => (realWidthAfterPadding - spacing.X * (columns - 1)) / columns;
    public float fitCellHeight => (realHeightAfterPadding - spacing.Y * (rows - 1)) / rows;

    private protected override void PlaceCells()
    {
        if (fitX == fitY)
            aspectRatio = false;
        constraintCellSizeIfNeeded();
        for (int i = 0; i < LayoutChildren.Count; i++)
        {
            var (row, column) = (calculateRowPosition(i), calculateColumnPosition(i));
            PlaceChild(LayoutChildren[i], 0, xPosByChildAlignment(cellSize.X, column), cellSize.X);
            PlaceChild(LayoutChildren[i], 1, yPosByChildAlignment(cellSize.Y, row), cellSize.Y);
        }
    }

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

    /// <summary>Returns the distance from the left edge of the grid to the cells of a column.</summary>
    public float xPosByChildAlignment(float cellWidth, int columnPosition) =>
        columnPosition * (cellWidth + spacing.X) + Padding.Left + Shift(0, fitX, realWidthAfterPadding - totalWidthOfCells);

    /// <summary>Returns the distance from the top edge of the grid to the cells of a row.</summary>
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

/// <summary>
/// A grid for the content of a scroll view. The grid is as large as all its cells together, with their spacing and the padding.
/// </summary>
public sealed class FlexibleScrollableGridLayout : FlexibleGridLayout
{
    public RectTransform? parentRectTransform;
    public bool firstCalculationWithChildren;

    public override float rectWidth => Outer.Width;
    public override float rectHeight => Outer.Height;

    public Vector2 gridSize => new(totalWidthOfCells + Padding.Across, totalHeightOfCells + Padding.Down);

    // Uses the parent if no other rectangle was set.
    RectTransform Outer => parentRectTransform ??= (RectTransform)Transform.Parent!;

    public override void CalculateLayoutInputHorizontal()
    {
        base.CalculateLayoutInputHorizontal();
        Rect.AnchorMin = Rect.AnchorMax = new(.5f);
        // Sets the horizontal position only once, so that later layouts keep the player's scroll position.
        if (!firstCalculationWithChildren && LayoutChildren.Count > 0)
        {
            firstCalculationWithChildren = true;
            Rect.AnchoredPosition = Rect.AnchoredPosition with { X = -gridSize.X / 2 };
        }
        Rect.SizeDelta = gridSize;
    }
}
