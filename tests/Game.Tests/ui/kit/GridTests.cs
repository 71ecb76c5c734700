/*
 * Checks where the grid layouts put their cells and how large they make them. The helper Grid
 * builds a box of 320 by 200 with the wanted number of children, applies the settings of the test,
 * lets one step pass so that the layout runs, and returns the corners. Tests that need a grid
 * inside a column or a scrolling box build it themselves. The expected numbers follow from that
 * size, the padding and the spacing.
 */
using Priority = Game.FlexibleGridLayout.GridPriority;

namespace Game.Tests;

public sealed class GridTests : IDisposable
{
    readonly IDisposable _world = World.Start(new() { Seed = 1 });

    public void Dispose() => _world.Dispose();

    static (FlexibleGridLayout grid, Vector2[] cells) Grid(int children, Action<FlexibleGridLayout> setUp)
    {
        var canvas = Ui.Canvas("Canvas");
        var rect = canvas.Box("Grid", () =>
        {
            for (int i = 0; i < children; i++)
                canvas.Box($"Cell {i}", static () => { });
        }).At(0, 0, 320, 200);
        var grid = rect.Object.Add(setUp);
        // The layout runs during this step. Before it, the cells would not be in their places yet.
        World.Step(.01);
        // Returns the upper left corner of each cell, measured from that of the grid.
        return (grid, [.. rect.Children.Select(cell => new Vector2(((RectTransform)cell).OffsetMin.X, -((RectTransform)cell).OffsetMax.Y))]);
    }

    [Fact]
    public void FixedColumnsFillRowByRow()
    {
        var (grid, cells) = Grid(7, static made =>
        {
            (made.gridPriority, made.columns, made.cellSize, made.spacing) = (Priority.FixedColumns, 3, new(80, 40), new(5));
            (made.Padding, made.ChildAlignment) = (new(10), Anchor.UpperCenter);
        });
        Assert.Equal(3, grid.rows);
        // Three cells and two gaps are 3 * 80 + 2 * 5 = 250 wide. Of the 300 between the paddings
        // 50 are left, half of it on each side, so the first cell begins at 10 + 25 = 35. The last
        // row keeps to the columns and is not centred by itself.
        Assert.Equal([new(35, 10), new(120, 10), new(205, 10), new(35, 55), new(120, 55), new(205, 55), new(35, 100)], cells);
    }

    [Theory]
    [InlineData(Priority.Rows, 1, 1, 1)]
    [InlineData(Priority.Rows, 2, 2, 1)]
    [InlineData(Priority.Rows, 3, 2, 2)]
    [InlineData(Priority.Rows, 5, 3, 2)]
    [InlineData(Priority.Rows, 10, 4, 3)]
    [InlineData(Priority.Columns, 5, 2, 3)]
    public void RowsAndColumnsFollowFromTheNumberOfChildren(Priority priority, int children, int rows, int columns)
    {
        // The leading number is the square root of the children, rounded up, and the other is what
        // is needed to hold them all. For 10 children by rows: 3.16 becomes 4 rows, and 10 / 4
        // becomes 3 columns. Priority.Columns swaps the two.
        var (grid, _) = Grid(children, made => made.gridPriority = priority);
        Assert.Equal((rows, columns), (grid.rows, grid.columns));
    }

    [Fact]
    public void FittedCellsFillTheWidthAndMayBeSquare()
    {
        var (square, _) = Grid(3,
            static made => (made.gridPriority, made.columns, made.fitX, made.aspectRatio) = (Priority.FixedColumns, 3, true, true));
        // A third of the width, 320 / 3. With aspectRatio the height follows it.
        Assert.Equal(106.67f, square.cellSize.X, 2);
        Assert.Equal(106.67f, square.cellSize.Y, 2);
        var (filled, _) = Grid(3, static made =>
            (made.gridPriority, made.columns, made.fitX, made.fitY, made.aspectRatio) = (Priority.FixedColumns, 3, true, true, true));
        // If the height is fitted too, that wins over the square shape: one row takes all 200.
        Assert.Equal(200, filled.cellSize.Y, 2);
    }

    [Fact]
    public void CellsFollowTheColumnThatTheGridLiesIn()
    {
        var ui = Ui.Canvas("Canvas");
        RectTransform cell = null!;
        var column = ui.Column(() => ui.Box("Grid", () => cell = ui.Box("Cell", static () => { }))
            .Tall(50).Object.Add<FlexibleGridLayout>(static made =>
                (made.gridPriority, made.columns, made.fitX) = (Priority.FixedColumns, 2, true))).At(0, 0, 300, 100);
        World.Step(.01);
        // Widens the column after the first layout. The grid must notice and go from 300 / 2 = 150
        // to 360 / 2 = 180 for each of its two columns, though one cell is all it has.
        column.SetSize(0, 360);
        World.Step(.01);
        Assert.Equal(180, cell.Width);
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, -40)]
    public void AGridThatIsTooWideStartsAtTheLeftUnlessItMayLeaveItsSpace(bool allowed, float left)
    {
        var (_, cells) = Grid(4, made =>
        {
            (made.gridPriority, made.columns, made.cellSize) = (Priority.FixedColumns, 4, new(100, 40));
            (made.allowOutOfBounds, made.ChildAlignment) = (allowed, Anchor.UpperCenter);
        });
        // Four cells of 100 need 400 in a space of 320. Centred, they would begin at (320 - 400) /
        // 2 = -40, which is held at 0 unless allowed.
        Assert.Equal(left, cells[0].X);
    }

    [Fact]
    public void NoRowsAreReported()
    {
        var lines = new List<string>();
        // A named function, so that the very same handler can be taken off the static event again.
        void AddLine(LogLevel level, string text) => lines.Add(text);
        Log.Written += AddLine;
        Grid(2, static made => made.gridPriority = Priority.FixedRows);
        Log.Written -= AddLine;
        Assert.Contains(lines, static line => line.EndsWith("Rows/Columns can't be less than 1"));
    }

    [Fact]
    public void TheScrollableGridHasExactlyTheSizeOfItsCells()
    {
        var canvas = Ui.Canvas("Canvas");
        FlexibleScrollableGridLayout grid = null!;
        canvas.Box("Outer", () => grid = canvas.Box("Grid", () =>
        {
            for (int i = 0; i < 4; i++)
                canvas.Box("Cell", static () => { });
        }).Object.Add<FlexibleScrollableGridLayout>(made =>
            (made.gridPriority, made.rows, made.cellSize, made.spacing) = (Priority.FixedRows, 1, new(90, 50), new(10)))).At(0, 0, 300, 60);
        World.Step(.01);
        // Four cells and three gaps: 4 * 90 + 3 * 10 = 390. The height is that of the one row, 50,
        // and not the 60 of the box around it.
        Assert.Equal(new Vector2(390, 50), grid.Object.Rect.Size);
        Assert.Equal(-195, grid.Object.Rect.AnchoredPosition.X);
        // Stands for a player's scrolling. A new layout must not throw the content back to where
        // it started.
        grid.Object.Rect.AnchoredPosition = new(-20, 0);
        Layout.Rebuild(grid.Object.Rect);
        Assert.Equal(-20, grid.Object.Rect.AnchoredPosition.X);
    }
}
